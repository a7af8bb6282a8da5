/*
 * Holds notifications in a vector from oldest to newest, and makes room in a full queue by
 * removing the front one before the new one is appended.
 */
#include "client/features/notifications/notification_policy.h"

#include <utility>

#include "base/exception.h"

namespace qs::notifications {

QueuedNotificationPolicy::QueuedNotificationPolicy(int capacity) : _capacity(capacity) {
  if (capacity > 0) _queue.reserve(capacity);
}

void QueuedNotificationPolicy::Queue(std::shared_ptr<INotification> notification) {
  // Without the kUnbounded test, an empty unbounded queue would match its capacity of 0 and
  // Dequeue would throw.
  if (_capacity != kUnbounded && std::ssize(_queue) == _capacity) Dequeue();
  _queue.push_back(std::move(notification));
}

std::shared_ptr<INotification> QueuedNotificationPolicy::Dequeue() {
  if (_queue.empty()) throw InvalidOperationException("No notification is queued");
  auto oldest = std::move(_queue.front());
  _queue.erase(_queue.begin());
  return oldest;
}

INotificationPolicy::List QueuedNotificationPolicy::DequeueAll() { return std::exchange(_queue, {}); }

}  // namespace qs::notifications
