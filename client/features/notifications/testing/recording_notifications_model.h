#pragma once

#include "client/features/notifications/impl/notifications_model.h"

namespace qs::notifications {

// For tests of senders: records every queued notification, whatever its type, and delivers none.
class RecordingNotificationsModel final : public NotificationsModel {
 public:
  void Queue(std::shared_ptr<INotification> notification) override { Queued.push_back(std::move(notification)); }

  INotificationPolicy::List Queued;
};

}  // namespace qs::notifications
