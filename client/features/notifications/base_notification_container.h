#pragma once

#include <deque>
#include <functional>
#include <memory>

#include "base/bindings/bindable_property.h"
#include "client/core/utils/collection_item_type.h"
#include "client/features/notifications/notification.h"
#include "client/features/notifications/notification_base_properties.h"
#include "engine/motion/animator.h"
#include "engine/motion/timers.h"

namespace qs::notifications {

enum class BaseNotificationContainerViewState { Initializing, Ready, Disposed, Destroyed };

// A queued banner. It is created only when its turn comes; if creation fails, the next banner is shown.
struct NotificationCreationObject {
  std::shared_ptr<INotification> Payload;
  std::function<NotificationBaseProperties*(const INotification&)> NotificationFactoryMethod;
};

// The place of a screen where banners slide in, one at a time.
class IBaseNotificationContainer : public virtual views::ISubView {
 public:
  // One of these two is raised when a banner has slid in. The second is for a banner from which a reward flies, and
  // carries the start position in world coordinates.
  Event<std::shared_ptr<INotification>> NotificationPresented;
  Event<std::shared_ptr<INotification>, effects::CollectionItemType, Vector3> NotificationWithCurrencyPresented;

  // Stays true from one banner to the next.
  virtual bindings::IBindableProperty<bool>& IsDisplayingNotification() const = 0;
  virtual BaseNotificationContainerViewState State() const = 0;
  // The banner is shown only while the container is ready. Disabling the container drops the queued banners.
  virtual void EnqueueNotification(NotificationCreationObject request) = 0;
};

// A feature derives its own container, with the templates of its banners:
//
//   class CrashGameNotificationContainer : public BaseNotificationContainer {
//    public:
//     TemplateRef<CrashGameWinNotificationProperties> WinTemplate{"_winTemplate"};
//   };
class BaseNotificationContainer : public views::SubView, public virtual IBaseNotificationContainer {
 public:
  Ref<GameObject> Container{"Container"};  // parent for banners that were created without one

  bindings::IBindableProperty<bool>& IsDisplayingNotification() const override { return _isDisplayingNotification; }
  BaseNotificationContainerViewState State() const override { return _state; }
  void EnqueueNotification(NotificationCreationObject request) override;

  void Initialize() override;
  void Dispose() override;
  void OnDisabled() override;
  void OnDestroyed() override;

 private:
  bool IsReady() const { return _state == BaseNotificationContainerViewState::Ready; }
  void SetState(BaseNotificationContainerViewState state);

  void ShowNext();
  void MakeBanner(const NotificationCreationObject& request);
  void SlideIn(std::shared_ptr<INotification> notification);
  void OnSlidIn(std::shared_ptr<INotification> notification);
  void Discard();
  void DestroyBanner();
  void DropAll();
  void SetTriggers(AnimatorHash trigger);

  Ref<Animator> _animator{"_animator"};
  bindings::BindableProperty<bool> _isDisplayingNotification;
  std::deque<NotificationCreationObject> _queue;
  Handle<NotificationBaseProperties> _currentNotification;
  Timer _displayTimer;
  bool _isWaitingForOutAnimation = false;
  BaseNotificationContainerViewState _state = BaseNotificationContainerViewState::Initializing;
};

}  // namespace qs::notifications
