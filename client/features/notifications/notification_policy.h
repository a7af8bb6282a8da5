#pragma once

#include <memory>
#include <vector>

namespace qs::notifications {

class INotification;

// Stores the pending notifications of one type and decides which are kept. Lists start with the oldest.
class INotificationPolicy {
 public:
  using List = std::vector<std::shared_ptr<INotification>>;

  virtual ~INotificationPolicy() = default;

  virtual const List& Notifications() const = 0;
  virtual void Queue(std::shared_ptr<INotification> notification) = 0;
  // Throws if there are no notifications.
  virtual std::shared_ptr<INotification> Dequeue() = 0;
  virtual List DequeueAll() = 0;
  virtual bool HasNotifications() const = 0;
};

// When the queue is full, the oldest notification is dropped.
class QueuedNotificationPolicy : public INotificationPolicy {
 public:
  static constexpr int kUnbounded = 0;

  explicit QueuedNotificationPolicy(int capacity = kUnbounded);

  const List& Notifications() const override { return _queue; }
  void Queue(std::shared_ptr<INotification> notification) override;
  std::shared_ptr<INotification> Dequeue() override;
  List DequeueAll() override;
  bool HasNotifications() const override { return !_queue.empty(); }

 private:
  const int _capacity;
  List _queue;
};

// Keeps only the latest.
class UniqueNotificationPolicy final : public QueuedNotificationPolicy {
 public:
  UniqueNotificationPolicy() : QueuedNotificationPolicy(1) {}
};

}  // namespace qs::notifications
