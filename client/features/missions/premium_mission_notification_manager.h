#pragma once

namespace qs::missions {

// Queues the banners of premium missions, and remembers which mission's arrival the player has seen.
class IPremiumMissionNotificationManager {
 public:
  virtual ~IPremiumMissionNotificationManager() = default;

  virtual void NotifyPremiumMissionAvailable(int missionId) = 0;
  virtual void NotifyPremiumMissionUnlocked() = 0;
  virtual void NotifyPreRequisiteObjectiveProgress() = 0;
  virtual bool IsPremiumMissionNotificationSeen(int missionId) const = 0;
};

}  // namespace qs::missions
