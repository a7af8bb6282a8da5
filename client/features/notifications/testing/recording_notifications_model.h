#pragma once

#include "client/features/notifications/impl/notifications_model.h"

namespace qs::notifications {

// For tests of senders: keeps all that is queued, whatever its type, and hands over none of it.
class RecordingNotificationsModel final : public NotificationsModel {
 public:
  void Queue(std::shared_ptr<INotification> notification) override { Queued.push_back(std::move(notification)); }

  INotificationPolicy::List Queued;
};

}  // namespace qs::notifications
