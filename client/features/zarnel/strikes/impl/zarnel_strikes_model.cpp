/*
 * Tracks the day's mission and the running week, and tells the player about progress. Mission
 * updates replace _mission, while status fetches replace _data through Apply; init data, mission
 * updates and an alarm at the next period boundary all start such a fetch. A completed objective
 * at first only sets a flag, and its banner follows with the next mission update. The marks for
 * animations and popups live in the persistent store, so Reset leaves them alone.
 */
#include "client/features/zarnel/strikes/impl/zarnel_strikes_model.h"

#include <algorithm>
#include <utility>

#include "api/init/records.h"
#include "api/missions/records.h"
#include "api/zarnel_strike/client.h"
#include "api/zarnel_strike/records.h"
#include "client/core/account/user_service.h"
#include "client/core/app/persistent_store_model_extension.h"
#include "client/core/app/server_time_provider.h"
#include "client/core/app/time_manager.h"
#include "client/core/app/ui_state_model.h"
#include "client/core/network/data_router.h"
#include "client/core/utils/timing/time.h"
#include "client/features/missions/mission_extensions.h"
#include "client/features/notifications/notifications.h"
#include "client/features/notifications/notifications_model.h"
#include "client/features/rewards/uncollected/refresh_uncollected_rewards_and_orb_balance_command.h"
#include "client/features/slots/unified_player.h"
#include "client/features/zarnel/zarnel_strikes_analytics_model.h"
#include "client/features/zarnel/zarnel_strikes_extensions.h"
#include "engine/device/base64.h"
#include "engine/device/hashes.h"

namespace qs::zarnel {
namespace {

using app::PersistentStoreModelExtension;
using missions::MissionExtensions;

constexpr std::string_view kRewardUnlockMark = "_zsRewardUnlock";
constexpr std::string_view kOrbUpgradeMark = "_zsOrbUpgrade";

// Holds neither mission nor account, unlike the keys from KeyOf.
std::string AnnouncementKeyOf(std::int64_t periodId) { return "prev_zs_" + std::to_string(periodId); }

}  // namespace

void ZarnelStrikesModel::Initialize() {
  _router.Subscribe<api::init::IInitData>({this, &ZarnelStrikesModel::OnInitData});
  _missions.MissionsUpdatedPreprocess += {this, &ZarnelStrikesModel::UpdateZarnelStrikes};
  _missions.ObjectivesCompleted += {this, &ZarnelStrikesModel::OnObjectivesCompleted};
  _player.PlayEnded += {this, &ZarnelStrikesModel::OnPlayEnded};
}

void ZarnelStrikesModel::Reset() {
  // An alarm left behind would start a fetch after the reset.
  _timeManager.RemoveAlarm({this, &ZarnelStrikesModel::RefreshZarnelStrikes});
  _mission = nullptr;
  _data = nullptr;
  _unannouncedPeriods.clear();
  _lastObjectiveCount = 0;
  _isNotificationPending = false;
  _shouldTellAfterRound = false;
}

void ZarnelStrikesModel::AsyncPopupShown() {
  // The list is emptied first, so AsyncRewardsInProgress turns false at once. The stored marks
  // then keep Apply from adding the same periods again.
  for (const std::int64_t each : std::exchange(_unannouncedPeriods, {})) {
    PersistentStoreModelExtension::WriteBool(_store, AnnouncementKeyOf(each), true);
  }
  _analytics.LogAsyncPopupShown();
}

Task<> ZarnelStrikesModel::FetchStatus() {
  try {
    Apply(*co_await _api.ZarnelStrikeStatus());
  } catch (const OperationCancelledException&) {  // by a soft restart
    throw;
  } catch (...) {
    _data = nullptr;
    throw;
  }
}

void ZarnelStrikesModel::Apply(const api::zarnel_strike::IZarnelStrikeStatusResponse& status) {
  // Thrown inside the try of FetchStatus, so a status without a list clears the week just as a
  // failed request does.
  if (!status.ZarnelStrikes) throw ArgumentException("The strikes' status has no list of periods");
  auto periods = *status.ZarnelStrikes;
  // Sorted by start, so that the search for the next period finds the nearest one. The copy is
  // needed because the status is const.
  std::ranges::stable_sort(periods, {}, [](const auto& each) { return each->StartTime; });
  const DateTime now = Now();
  const auto running =
      std::ranges::find_if(periods, [now](const auto& each) { return each->StartTime <= now && each->EndTime >= now; });
  const auto next = std::ranges::find_if(periods, [now](const auto& each) { return each->StartTime > now; });
  // Has to be worked out before _data is replaced, as it asks about the week known until now.
  const bool hasWeekEnded = _data && _data->EndOfWeekTime < now;
  _data = running == periods.end() ? nullptr : std::make_shared<const zarnel::ZarnelStrikesData>(**running);

  if (status.AsyncProcessStarted) {
    for (const std::int64_t each : status.PreviousZsIds) {
      // Later fetches can name the same periods again, so those already announced or already
      // listed are skipped.
      if (PersistentStoreModelExtension::ReadBool(_store, AnnouncementKeyOf(each))) continue;
      if (std::ranges::count(_unannouncedPeriods, each) == 0) _unannouncedPeriods.push_back(each);
    }
  }
  // Raised once both the week and the unannounced periods are up to date, so listeners read the
  // new state.
  ZarnelStrikesUpdated();
  if (hasWeekEnded) _refreshRewards.Execute();  // the orb of the week is one of them

  const Action refresh{this, &ZarnelStrikesModel::RefreshZarnelStrikes};
  // Removing the former alarm first leaves one at most. For a week that ends on the 5th at 00:00,
  // a fetch on the 2nd at 15:00 sets it 57 hours ahead.
  _timeManager.RemoveAlarm(refresh);
  if (running != periods.end()) {
    _timeManager.AddAlarm((*running)->EndTime - now, refresh);
  } else if (next != periods.end()) {
    _timeManager.AddAlarm((*next)->StartTime - now, refresh);
  }
}

void ZarnelStrikesModel::UpdateZarnelStrikes() {
  const auto former = std::exchange(_mission, FindRunningMission());
  if (_mission) {
    _refreshRewards.Execute();
    RefreshZarnelStrikes();
    // For a new mission the count starts at what is already completed, so only later progress can
    // cross the reward's threshold. The same mission keeps its count, which QueueNotification
    // still has to compare.
    if (!former || former->InstanceId != _mission->InstanceId)
      _lastObjectiveCount = _mission->CompletedObjectiveCount();
  }
  if (!std::exchange(_isNotificationPending, false)) return;
  // The banner may wait until it is outdated. In the crash game, nothing holds it up once the player has cashed out.
  _shouldTellAfterRound = _uiState.GetActiveStatus(app::UIState::IsPlaying);
  QueueNotification();
}

std::shared_ptr<missions::Mission> ZarnelStrikesModel::FindRunningMission() const {
  const auto& missions = _missions.AllMissions();
  const auto running = std::ranges::find_if(missions, [now = Now()](const auto& each) {
    return MissionExtensions::IsZarnelStrike(each) && MissionExtensions::IsMissionAvailable(each, now);
  });
  return running == missions.end() ? nullptr : *running;
}

void ZarnelStrikesModel::OnObjectivesCompleted(const missions::ObjectiveList& completed) {
  // The list can hold objectives of other missions; without a mission of ours none should match.
  const bool isOurs = std::ranges::any_of(completed, [this](const auto& each) {
    return MissionExtensions::GetObjectiveById(_mission, each->InstanceId) != nullptr;
  });
  if (!isOurs) return;
  _refreshRewards.Execute();
  // The banner waits for UpdateZarnelStrikes, because QueueNotification counts the objectives of
  // _mission, which that update replaces.
  _isNotificationPending = true;
}

void ZarnelStrikesModel::QueueNotification() {
  if (!_mission) return;
  const auto reward = ZarnelStrikesExtensions::TryGetZarnelStrikeMissionObjectiveCountReward(*_mission);
  const int completed = _mission->CompletedObjectiveCount();
  const int previous = std::exchange(_lastObjectiveCount, completed);
  // True only on the step that reaches the threshold. With 3 needed, going from 2 to 3, or from 2
  // to 4, completes the day, while going from 3 to 4 gives the plain objective banner.
  if (reward && previous < reward->Count && reward->Count <= completed) {
    RefreshZarnelStrikes();
    _notifications.Queue(Make<notifications::ZarnelStrikesMissionCompletedNotification>(_mission));
  } else {
    _notifications.Queue(Make<notifications::ZarnelStrikesObjectiveCompletedNotification>());
  }
}

void ZarnelStrikesModel::OnPlayEnded() {
  // The flag is cleared even if a banner is on the screen, so a later round doesn't repeat the
  // news.
  if (std::exchange(_shouldTellAfterRound, false) && ShownNotifications == 0) QueueNotification();
}

bool ZarnelStrikesModel::DidSeeRewardUnlock() const {
  // Without a mission there is nothing to animate, so it counts as seen. The check also guards
  // KeyOf, which dereferences _mission.
  return !_mission || PersistentStoreModelExtension::ReadBool(_store, KeyOf(kRewardUnlockMark));
}

void ZarnelStrikesModel::MarkRewardUnlockSeen() {
  if (_mission) PersistentStoreModelExtension::WriteBool(_store, KeyOf(kRewardUnlockMark), true);
}

bool ZarnelStrikesModel::DidSeeOrbUpgrade() const {
  if (!IsAvailable()) return true;
  std::int64_t level = 0;
  _store.GetValueWithKey(KeyOf(kOrbUpgradeMark), level);
  // Stores the level instead of a flag: after level 2 was marked, level 3 counts as unseen again.
  return level == _data->CurrentOrbLevel;
}

void ZarnelStrikesModel::MarkOrbUpgradeSeen() {
  if (IsAvailable()) _store.AddOrUpdateKeyAndValue(KeyOf(kOrbUpgradeMark), _data->CurrentOrbLevel);
}

void ZarnelStrikesModel::ResetAnimationFlags() {
  if (!_mission) return;
  PersistentStoreModelExtension::WriteBool(_store, KeyOf(kRewardUnlockMark), false);
  if (_data) PersistentStoreModelExtension::WriteBool(_store, KeyOf(kOrbUpgradeMark), false);
}

// Each mission and account has marks of its own. Earlier versions put the player's token into the key itself.
std::string ZarnelStrikesModel::KeyOf(std::string_view mark) const {
  // For the mission "day" and the orb mark this gives "day_", the account's part and
  // "_zsOrbUpgrade".
  const auto key = [&](const std::string& account) { return _mission->InstanceId + "_" + account + std::string(mark); };
  const std::string current = key(ToHex(Sha256(_user.ApiToken())));
  const std::string former = key(_user.ApiToken());
  // Though const, this moves an entry from the former key to the current one. A value already
  // under the current key wins, and the former key is removed either way.
  if (std::int64_t value = 0; _store.GetValueWithKey(former, value)) {
    if (!_store.ContainsKey(current)) _store.AddOrUpdateKeyAndValue(current, value);
    _store.RemoveKey(former);
  }
  return current;
}

DateTime ZarnelStrikesModel::Now() const { return _serverTime.Time().Now(); }

}  // namespace qs::zarnel
