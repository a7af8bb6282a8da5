/*
 * Queues the banners about premium missions and remembers in the persistent store whether the
 * player has seen the latest announcement. The store holds one entry, a mission id and a status:
 * announcing a mission writes it as queued, and the handler subscribed in the constructor turns it
 * to seen when the notification is taken. The other two notifications leave the entry alone.
 */
#include "client/features/missions/notifications/impl/premium_mission_notification_manager.h"

#include "base/format.h"
#include "base/parse_number.h"
#include "base/text.h"
#include "client/core/app/persistent_store_model.h"
#include "client/features/missions/mission_notifications.h"
#include "client/features/notifications/notifications_model.h"

namespace qs::missions {
namespace {

constexpr char kPremiumMissionAvailableQueuedStatus[] = "queued";
// This text is saved and compared later, so after a change the missions already stored as seen
// would count as unseen.
constexpr char kPremiumMissionAvailableSeenStatus[] = "seen";
constexpr char kPremiumMissionEntrySeparator = '_';

}  // namespace

PremiumMissionNotificationManager::PremiumMissionNotificationManager() {
  _notificationsModel.Subscribe<PremiumMissionAvailableNotification>(
      {this, &PremiumMissionNotificationManager::MarkPremiumMissionNotificationSeen});
}

void PremiumMissionNotificationManager::NotifyPremiumMissionAvailable(int missionId) {
  _notificationsModel.Queue(Make<PremiumMissionAvailableNotification>());
  // This replaces any entry, even a seen one for the same mission, so ask
  // IsPremiumMissionNotificationSeen before announcing.
  WriteEntry({missionId, kPremiumMissionAvailableQueuedStatus});
}

void PremiumMissionNotificationManager::NotifyPremiumMissionUnlocked() {
  _notificationsModel.Queue(Make<PremiumMissionNotification>(PremiumMissionNotificationType::Unlocked));
}

void PremiumMissionNotificationManager::NotifyPreRequisiteObjectiveProgress() {
  _notificationsModel.Queue(
      Make<PremiumMissionNotification>(PremiumMissionNotificationType::PreRequisiteObjectiveProgress));
}

bool PremiumMissionNotificationManager::IsPremiumMissionNotificationSeen(int missionId) const {
  const Entry entry = ReadEntry();
  // The id alone is not enough: a missing entry has the id 0, and only its empty status keeps
  // mission 0 unseen.
  return entry.MissionId == missionId && entry.Status == kPremiumMissionAvailableSeenStatus;
}

void PremiumMissionNotificationManager::MarkPremiumMissionNotificationSeen(
    std::shared_ptr<PremiumMissionAvailableNotification>) {
  // The id comes from the store, so the mission announced last is the one that becomes seen.
  WriteEntry({ReadEntry().MissionId, kPremiumMissionAvailableSeenStatus});
}

// A malformed entry counts as missing.
PremiumMissionNotificationManager::Entry PremiumMissionNotificationManager::ReadEntry() const {
  std::string stored;
  _persistentStoreModel.GetValueWithKey(PremiumMissionAvailableShownKey, stored);
  const auto parts = Split(stored, kPremiumMissionEntrySeparator);
  // "1234_seen" gives two parts and the id 1234. An empty text, "x_seen" or a second separator
  // gives no id, and the result is an empty entry.
  const auto id = parts.size() == 2 ? TryParseNumber<int>(parts[0]) : std::nullopt;
  return id ? Entry{*id, parts[1]} : Entry{};
}

void PremiumMissionNotificationManager::WriteEntry(const Entry& entry) {
  _persistentStoreModel.AddOrUpdateKeyAndValue(
      PremiumMissionAvailableShownKey,
      Format("{0}{1}{2}", entry.MissionId, std::string(1, kPremiumMissionEntrySeparator), entry.Status));
}

}  // namespace qs::missions
