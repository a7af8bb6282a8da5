#pragma once

#include <memory>
#include <string>

#include "base/container.h"
#include "client/features/missions/premium_mission_notification_manager.h"

namespace qs::app {
class IPersistentStoreModel;
}
namespace qs::notifications {
class INotification;
class INotificationsModel;
}  // namespace qs::notifications

namespace qs::missions {

class PremiumMissionAvailableNotification;

class PremiumMissionNotificationManager final : public Object, public IPremiumMissionNotificationManager {
 public:
  // The store's key for the latest premium mission and its status, such as "1234_seen".
  static constexpr const char* PremiumMissionAvailableShownKey = "PremiumMissionAvailableShown";

  PremiumMissionNotificationManager();

  void NotifyPremiumMissionAvailable(int missionId) override;
  void NotifyPremiumMissionUnlocked() override;
  void NotifyPreRequisiteObjectiveProgress() override;
  bool IsPremiumMissionNotificationSeen(int missionId) const override;

 private:
  struct Entry {
    int MissionId = 0;
    std::string Status;
  };

  // Called when a screen takes the notification, although its banner may still have to wait for others.
  void MarkPremiumMissionNotificationSeen(std::shared_ptr<PremiumMissionAvailableNotification>);
  Entry ReadEntry() const;
  void WriteEntry(const Entry& entry);

  notifications::INotificationsModel& _notificationsModel = Inject<notifications::INotificationsModel>();
  app::IPersistentStoreModel& _persistentStoreModel = Inject<app::IPersistentStoreModel>();
};

}  // namespace qs::missions
