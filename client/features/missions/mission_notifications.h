/*
 * Defines the notifications about mission chases, seasonal challenges, frenzies and premium
 * missions. The first three add no data, so their class is the whole message. The premium ones
 * share a base whose NotificationType tells the cases apart.
 */
#pragma once

#include "client/features/notifications/notification.h"

namespace qs::missions {

class MissionChaseCompletedNotification final : public notifications::INotification {};
class SeasonalChallengeProgressNotification final : public notifications::INotification {};
class FrenzyMissionCompletedNotification final : public notifications::INotification {};

enum class PremiumMissionNotificationType { Available, Unlocked, PreRequisiteObjectiveProgress };

class PremiumMissionBaseNotification : public notifications::INotification {
 public:
  const PremiumMissionNotificationType NotificationType;

 protected:
  // Protected, so only a subclass can be created, and it has to choose the type here because the
  // const field can't be changed later.
  explicit PremiumMissionBaseNotification(PremiumMissionNotificationType type) : NotificationType(type) {}
};

class PremiumMissionAvailableNotification final : public PremiumMissionBaseNotification {
 public:
  PremiumMissionAvailableNotification() : PremiumMissionBaseNotification(PremiumMissionNotificationType::Available) {}
};

// A premium mission was unlocked, or the player made progress towards unlocking it.
class PremiumMissionNotification final : public PremiumMissionBaseNotification {
 public:
  explicit PremiumMissionNotification(PremiumMissionNotificationType type) : PremiumMissionBaseNotification(type) {}
};

}  // namespace qs::missions
