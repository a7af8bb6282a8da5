#pragma once

#include <functional>
#include <memory>
#include <utility>
#include <vector>

#include "client/features/notifications/base_notification_container.h"
#include "client/features/notifications/notification_factory.h"
#include "client/features/notifications/notifications_model.h"
#include "client/gui/views/base_presenter.h"
#include "engine/motion/timers.h"

namespace qs::app {
class IUIStateModel;
}
namespace qs::effects {
class ICollectionAnimationModel;
}

namespace qs::notifications {

class IMilestoneNotificationModel;

// The part that does not depend on the container's class: it polls for notifications, updates the UI state and flies
// rewards from banners.
class BaseNotificationPresenter : public views::BasePresenter<IBaseNotificationContainer> {
 public:
  // Overrides must call these base methods.
  void Initialize() override;
  void Dispose() override;

 protected:
  using BannerFactory = std::function<NotificationBaseProperties*(const INotification&)>;

  // Shows a banner for each notification of a type. Call this in Initialize.
  template <class T>
  void ShowBanners(BannerFactory create) {
    Poll<T>({this, [this, create = std::move(create)](std::shared_ptr<T> notification) {
               View().EnqueueNotification({std::move(notification), create});
             }});
  }
  // Calls the handler with each notification of a type. The types are polled once a second, in the order of these
  // calls, until Dispose.
  template <class T>
  void Poll(NotificationHandler<T> handler) {
    Subscribe<T>(std::move(handler));
    StartPolling(&BaseNotificationPresenter::ProcessPendingIfAble<T>);
  }
  // Asked once a second, before the first type is polled.
  virtual bool CanPoll() const { return View().State() == BaseNotificationContainerViewState::Ready; }

  template <class T>
  void Subscribe(NotificationHandler<T> handler) {
    _notifications.Subscribe<T>(std::move(handler));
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
  using ProcessType = void (BaseNotificationPresenter::*)();

  void StartPolling(ProcessType process);
  void PollAll();
  bool AreNotificationsEnabled() const;
  void OnDisplayingChanged(bool isDisplaying);
  void OnPresented(std::shared_ptr<INotification> notification);
  void OnPresentedWithCurrency(std::shared_ptr<INotification> notification, effects::CollectionItemType item,
                               Vector3 position);

  INotificationsModel& _notifications = Inject<INotificationsModel>();
  effects::ICollectionAnimationModel& _collectionAnimations = Inject<effects::ICollectionAnimationModel>();
  app::IUIStateModel& _uiState = Inject<app::IUIStateModel>();
  IMilestoneNotificationModel& _milestones = Inject<IMilestoneNotificationModel>();
  std::vector<ProcessType> _polledTypes;
  Timer _pollTimer;
};

// The base of a container's presenter. A derived presenter says which banner each of its notification types gets:
//
//   void Initialize() override {
//     NotificationPresenter::Initialize();
//     ShowBanners<CrashGameWinNotification>([this](const INotification& win) {
//       return NotificationFactory.CreateCrashGameWinNotification(win, View().WinTemplate.Original());
//     });
//   }
template <class TView>
class NotificationPresenter : public views::Presenter<TView, BaseNotificationPresenter> {};

}  // namespace qs::notifications
