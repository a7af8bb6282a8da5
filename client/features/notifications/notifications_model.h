#pragma once

#include <memory>
#include <unordered_map>
#include <utility>

#include "client/features/notifications/notification.h"
#include "client/features/notifications/notification_callback.h"

namespace qs::notifications {

class INotificationPolicy;

// Keeps notifications until the screen has room for a banner. Features queue them whenever something happens; the
// presenters of banners subscribe, and ask for them when they can show them. Types are told apart exactly.
class INotificationsModel {
 public:
  virtual ~INotificationsModel() = default;

  // One whose type has no policy is dropped, with a warning.
  virtual void Queue(std::shared_ptr<INotification> notification) = 0;

  template <class T>
  void Subscribe(NotificationHandler<T> handler) {
    CallbackOf<T>().Subscribe(std::move(handler));
  }
  // The other handlers of the type stay: the next screen may have subscribed before the last one goes.
  template <class T>
  void Unsubscribe(const NotificationHandler<T>& handler) {
    CallbackOf<T>().Unsubscribe(handler);
  }
  // Drops the policies as well, with all that they hold.
  virtual void UnsubscribeAll() = 0;

  // Hands over all that waits, the oldest first. What nobody has subscribed to is lost, and so is the rest when a
  // handler throws.
  template <class T>
  void ProcessPending() {
    ProcessPending(TypeKey::Of<T>());
  }
  template <class T>
  bool AreNotificationsPending() const {
    return AreNotificationsPending(TypeKey::Of<T>());
  }
  // In the order of the policies. Does nothing while there is no subscriber at all.
  virtual void ProcessAllPendingNotifications() = 0;
  virtual bool AreAnyNotificationsPending() const = 0;

  // The first of a type stays.
  template <class T>
  void AddPolicy(std::shared_ptr<INotificationPolicy> policy) {
    AddPolicy(TypeKey::Of<T>(), std::move(policy));
  }
  template <class T>
  void RemovePolicy() {
    RemovePolicy(TypeKey::Of<T>());
  }

  virtual void ProcessPending(TypeKey type) = 0;
  virtual bool AreNotificationsPending(TypeKey type) const = 0;
  virtual void AddPolicy(TypeKey type, std::shared_ptr<INotificationPolicy> policy) = 0;
  virtual void RemovePolicy(TypeKey type) = 0;

 protected:
  std::unordered_map<TypeKey, std::shared_ptr<NotificationCallback>> _callbacks;

 private:
  template <class T>
  NotificationCallbackOf<T>& CallbackOf() {
    auto& callback = _callbacks[TypeKey::Of<T>()];
    if (!callback) callback = std::make_shared<NotificationCallbackOf<T>>();
    return static_cast<NotificationCallbackOf<T>&>(*callback);
  }
};

}  // namespace qs::notifications
