#pragma once

#include "client/features/notifications/notification.h"

namespace qs::tutorials {

enum class FtueNextGenMissionNotificationType { FirstMission, MissionComplete };

// Points a new player to the first mission.
class FtueNextGenMissionNotification final : public notifications::INotification {
 public:
  explicit FtueNextGenMissionNotification(FtueNextGenMissionNotificationType type) : NotificationType(type) {}

  const FtueNextGenMissionNotificationType NotificationType;
};

}  // namespace qs::tutorials
