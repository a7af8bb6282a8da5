#pragma once

#include "client/features/notifications/base_notification_container.h"
#include "client/features/notifications/notification_factory.h"
#include "client/features/notifications/notifications_model.h"
#include "client/gui/views/base_presenter.h"

namespace qs::app {
class IUIStateModel;
}
namespace qs::effects {
class ICollectionAnimationModel;
}

namespace qs::notifications {

class IMilestoneNotificationModel;

// The part that does not depend on the container's class: it updates the UI state and flies rewards from banners.
class BaseNotificationPresenter : public views::BasePresenter<IBaseNotificationContainer> {
 public:
  // Overrides must call these base methods.
  void Initialize() override;
  void Dispose() override;

 protected:
  template <class T>
  void Subscribe(NotificationHandler<T> handler) {
    _notifications.Subscribe<T>(std::move(handler));
  }
  template <class T>
  void Unsubscribe(const NotificationHandler<T>& handler) {
    _notifications.Unsubscribe<T>(handler);
  }

  template <class T>
  bool AreNotificationsPending() const {
    return _notifications.AreNotificationsPending<T>();
  }
  template <class T>
  bool CanProcessPendingNotifications() const {
    return AreNotificationsEnabled() && AreNotificationsPending<T>();
  }
  template <class T>
  void ProcessPending() {
    _notifications.ProcessPending<T>();
  }
  template <class T>
  void ProcessPendingIfAble() {
    if (CanProcessPendingNotifications<T>()) ProcessPending<T>();
  }

  // Whether any container shows a banner, this one included.
  bool IsOtherNotificationActive() const;

  notifications::NotificationFactory NotificationFactory;

 private:
  bool AreNotificationsEnabled() const;
  void OnDisplayingChanged(bool isDisplaying);
  void OnPresented(std::shared_ptr<INotification> notification);
  void OnPresentedWithCurrency(std::shared_ptr<INotification> notification, effects::CollectionItemType item,
                               Vector3 position);

  INotificationsModel& _notifications = Inject<INotificationsModel>();
  effects::ICollectionAnimationModel& _collectionAnimations = Inject<effects::ICollectionAnimationModel>();
  app::IUIStateModel& _uiState = Inject<app::IUIStateModel>();
  const std::shared_ptr<IMilestoneNotificationModel> _milestones = InjectOptional<IMilestoneNotificationModel>();
};

// The base of a container's presenter. A derived presenter subscribes to its notification types, polls them once a
// second, and turns each notification into a request:
//
//   void OnTick() {
//     if (View().State() != BaseNotificationContainerViewState::Ready || IsOtherNotificationActive()) return;
//     ProcessPendingIfAble<CrashGameWinNotification>();
//   }
//   void OnWin(std::shared_ptr<CrashGameWinNotification> win) {
//     View().EnqueueNotification({win, [this](const INotification& each) {
//       return NotificationFactory.CreateCrashGameWinNotification(each, View().WinTemplate.Original());
//     }});
//   }
template <class TView>
class NotificationPresenter : public views::Presenter<TView, BaseNotificationPresenter> {};

}  // namespace qs::notifications
