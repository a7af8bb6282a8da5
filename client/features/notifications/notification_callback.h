/*
 * Lets the hub hold subscribers of different notification types behind one untyped interface,
 * while each subscriber receives its own type.
 */
#pragma once

#include <memory>

#include "base/event.h"
#include "client/features/notifications/notification.h"

namespace qs::notifications {

template <class T>
using NotificationHandler = Callback<std::shared_ptr<T>>;

// The subscribers to the notifications of one type.
class NotificationCallback {
 public:
  virtual ~NotificationCallback() = default;
  virtual void Publish(const std::shared_ptr<INotification>& notification) const = 0;
  virtual bool HasSubscribers() const = 0;
};

template <class T>
class NotificationCallbackOf final : public NotificationCallback {
 public:
  void Subscribe(NotificationHandler<T> handler) { _handlers += std::move(handler); }
  void Unsubscribe(const NotificationHandler<T>& handler) { _handlers -= handler; }

  void Publish(const std::shared_ptr<INotification>& notification) const override {
    // The cast is not checked at run time, so the caller must pass a T.
    // NotificationsModel::Publish therefore picks the callback by the notification's Type().
    _handlers(std::static_pointer_cast<T>(notification));
  }
  bool HasSubscribers() const override { return !_handlers.IsEmpty(); }

 private:
  Event<std::shared_ptr<T>> _handlers;
};

}  // namespace qs::notifications
