/*
 * Remembers in the persistent store when an ad for a mission began, and derives the wait from
 * that. One key holds one entry, so a new ad overwrites the last, and an entry of another mission
 * causes no wait. Both times come from the server's clock.
 */
#include "client/features/zarnel/strikes/impl/zarnel_strikes_ads_facade.h"

#include <charconv>
#include <cstdint>

#include "client/core/app/application_model.h"
#include "client/core/app/persistent_store_model.h"
#include "client/features/missions/mission_extensions.h"

namespace qs::zarnel {
namespace {

// The value is the mission's id, "_" and the ticks of the time at which the ad began.
const std::string kAdKey = "CurrentZarnelStrikesMission";

// Returns the earliest time if the entry belongs to another mission or is malformed.
DateTime StartOfAd(const std::string& entry, const std::string& missionId) {
  // The last underscore separates the parts, since an id may contain some itself: "day_1_500" is
  // the id "day_1" and 500 ticks.
  const std::size_t end = entry.rfind('_');
  if (end == entry.npos || entry.substr(0, end) != missionId) return DateTime::kMin;
  std::int64_t ticks = 0;
  const char* last = entry.data() + entry.size();
  const auto [stop, error] = std::from_chars(entry.data() + end + 1, last, ticks);
  // Trailing characters, as in "500x", make the whole entry malformed.
  if (error != std::errc() || stop != last || ticks < 0 || ticks > DateTime::kMaxTicks) return DateTime::kMin;
  return DateTime(ticks);
}

}  // namespace

bool ZarnelStrikesAdsFacade::IsAdsCoolingDown(const std::shared_ptr<const missions::Mission>& mission) const {
  const auto objective = missions::MissionExtensions::GetAdObjective(mission);
  std::string entry;
  if (!objective || !_store.GetValueWithKey(kAdKey, entry)) return false;
  if (objective->Status == missions::MissionObjectiveStatusType::Completed) return false;
  const TimeSpan sinceStart = _application.ServerTime() - StartOfAd(entry, mission->InstanceId);
  // An ad begun at 12:00 blocks the next one until 12:30, when this turns false.
  return sinceStart < TimeSpan::FromMinutes(MinutesUntilAdButtonIsEnabled);
}

void ZarnelStrikesAdsFacade::AddMissionEntryToPersistentStore(const std::shared_ptr<const missions::Mission>& mission) {
  if (!mission) return;
  _store.AddOrUpdateKeyAndValue(kAdKey, mission->InstanceId + "_" + std::to_string(_application.ServerTime().Ticks()));
}

void ZarnelStrikesAdsFacade::RemoveMissionEntryFromPersistentStore() { _store.RemoveKey(kAdKey); }

void ZarnelStrikesAdsFacade::RemovePersistantMissionEntryIfApplicable(
    const std::shared_ptr<const missions::Mission>& mission) {
  // This also drops the entry once the ad objective is completed.
  if (mission && !IsAdsCoolingDown(mission)) RemoveMissionEntryFromPersistentStore();
}

}  // namespace qs::zarnel
