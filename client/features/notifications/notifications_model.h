#pragma once

#include <memory>
#include <unordered_map>
#include <utility>

#include "client/features/notifications/notification.h"
#include "client/features/notifications/notification_callback.h"

namespace qs::notifications {

class INotificationPolicy;

// Keeps notifications until the screen can show a banner. Features queue them at any time; banner presenters subscribe,
// and ask for them when ready. Types are matched exactly.
class INotificationsModel {
 public:
  virtual ~INotificationsModel() = default;

  // A notification whose type has no policy is dropped with a warning.
  virtual void Queue(std::shared_ptr<INotification> notification) = 0;

  template <class T>
  void Subscribe(NotificationHandler<T> handler) {
    CallbackOf<T>().Subscribe(std::move(handler));
  }
  // Keeps the type's other handlers: the next screen may subscribe before the previous one is destroyed.
  template <class T>
  void Unsubscribe(const NotificationHandler<T>& handler) {
    CallbackOf<T>().Unsubscribe(handler);
  }
  // Also removes the policies and the notifications they hold.
  virtual void UnsubscribeAll() = 0;

  // Delivers all pending notifications of the type, oldest first. They are lost if there is no subscriber, and the
  // remaining ones are lost if a handler throws.
  template <class T>
  void ProcessPending() {
    ProcessPending(TypeKey::Of<T>());
  }
  // Forgets them instead: they would tell of what has long passed.
  template <class T>
  void DropPending() {
    DropPending(TypeKey::Of<T>());
  }
  template <class T>
  bool AreNotificationsPending() const {
    return AreNotificationsPending(TypeKey::Of<T>());
  }
  // Processes the types in the order of their policies. Does nothing if there are no subscribers at all.
  virtual void ProcessAllPendingNotifications() = 0;
  virtual bool AreAnyNotificationsPending() const = 0;

  // If the type already has a policy, that policy is kept.
  template <class T>
  void AddPolicy(std::shared_ptr<INotificationPolicy> policy) {
    AddPolicy(TypeKey::Of<T>(), std::move(policy));
  }
  template <class T>
  void RemovePolicy() {
    RemovePolicy(TypeKey::Of<T>());
  }

  virtual void ProcessPending(TypeKey type) = 0;
  virtual void DropPending(TypeKey type) = 0;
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
