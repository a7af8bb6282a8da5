#pragma once

#include <vector>

#include "client/core/wiring/model.h"
#include "client/features/notifications/notification_policy.h"
#include "client/features/notifications/notifications_model.h"

namespace qs::notifications {

// A soft restart does not reset this model: queued notifications are shown afterwards, unless another game account is
// loaded.
class NotificationsModel : public Model, public INotificationsModel {
 public:
  void OnUserChanged();

  void Queue(std::shared_ptr<INotification> notification) override;
  void UnsubscribeAll() override;
  void ProcessAllPendingNotifications() override;
  bool AreAnyNotificationsPending() const override;

  void ProcessPending(TypeKey type) override;
  void DropPending(TypeKey type) override;
  bool AreNotificationsPending(TypeKey type) const override;
  void AddPolicy(TypeKey type, std::shared_ptr<INotificationPolicy> policy) override;
  void RemovePolicy(TypeKey type) override;

 private:
  struct Registered {
    TypeKey Type;
    std::shared_ptr<INotificationPolicy> Policy;
  };

  INotificationPolicy* PolicyOf(TypeKey type) const;
  bool HasSubscribers() const;
  void Publish(const INotificationPolicy::List& notifications) const;

  std::vector<Registered> _policies;  // in the order of registration
};

}  // namespace qs::notifications
