/*
 * Runs the main strikes view: the day's objectives, the week's rewards, claims and ads. Model
 * events lead to ShowData, but the handlers first compare against the remembered mission, counts
 * and end of week, so that updates without news do not rebuild the view. RememberMission sets that
 * baseline and the reward filter, and so comes before ShowData. Claims run as a coroutine that
 * reports back to the row, and ads keep a stored entry while they are pending.
 */
#include "client/features/zarnel/strikes/ui/zarnel_strikes_presenter.h"

#include "api/missions/records.h"
#include "base/promise_bridge.h"
#include "client/core/analytics/interaction_analytics_model.h"
#include "client/core/app/server_time_provider.h"
#include "client/core/app/time_manager.h"
#include "client/core/app/ui_state_model.h"
#include "client/core/monitoring/interaction.h"
#include "client/core/utils/timing/time.h"
#include "client/features/account/user_flags_model.h"
#include "client/features/marketing/show_ads_without_rewards_command.h"
#include "client/features/missions/mission_extensions.h"
#include "client/features/missions/missions_model.h"
#include "client/features/notifications/notifications.h"
#include "client/features/notifications/notifications_model.h"
#include "client/features/rewards/reveal/show_reward_pack_reveal_command.h"
#include "client/features/rewards/uncollected/uncollected_rewards_collection_helper.h"
#include "client/features/rewards/uncollected/uncollected_rewards_model.h"
#include "client/features/zarnel/strikes/impl/zarnel_strikes_ads_facade.h"
#include "client/features/zarnel/strikes/impl/zarnel_strikes_model.h"
#include "client/features/zarnel/zarnel_strikes_analytics_model.h"
#include "client/features/zarnel/zarnel_strikes_extensions.h"
#include "client/gui/views/quellstar_view_manager.h"
#include "client/gui/views/view_definitions.h"

namespace qs::zarnel {
namespace {

const std::string kInfoFlag = "zarnel_strikes_introduction_seen";
const std::string kAdPlacement = "zs_mission";

}  // namespace

void ZarnelStrikesPresenter::Initialize() {
  _analytics.LogZarnelStrikesViewed(_sourceLocation);
  _uiState.UpdateState(app::UIState::ZarnelStrikes, true);
  ShowIntroductionOnce();

  _missions.MissionsUpdatedPostprocess += {this, &ZarnelStrikesPresenter::OnMissionsUpdated};
  _strikes.ZarnelStrikesUpdated += {this, &ZarnelStrikesPresenter::OnStrikesUpdated};
  _rewards.Updated += {this, &ZarnelStrikesPresenter::OnRewardsUpdated};
  _time.TimeChanged += {this, &ZarnelStrikesPresenter::OnTimeChanged};
  View().CloseClicked += {this, &ZarnelStrikesPresenter::CloseView};
  View().InfoPressed += {this, &ZarnelStrikesPresenter::OpenInfo};
  View().WeeklyRewardsPressed += {this, &ZarnelStrikesPresenter::OpenWeeklyRewards};
  View().WatchAdPressed += {this, &ZarnelStrikesPresenter::WatchAd};
  // Bound straight to the model, so an upgrade counts as seen when its animation starts and not
  // when the data is shown.
  View().OrbUpgradeAnimationStarted += {&_strikes, &ZarnelStrikesModel::MarkOrbUpgradeSeen};
  View().CollectPressed += {this, &ZarnelStrikesPresenter::OnCollectPressed};

  // Comes before ShowData, which asks _collection about rewards and needs the filter for the
  // current mission.
  RememberMission();
  _ads.RemovePersistantMissionEntryIfApplicable(_strikes.ZarnelStrikesMission());
  ShowData();
  ShowTimeLeft();
  _interactions.StartRecording(monitoring::Interaction::ZarnelStrikes);
}

void ZarnelStrikesPresenter::Dispose() {
  // The player has seen here what their banners would tell.
  _notifications.DropPending<notifications::ZarnelStrikesObjectiveCompletedNotification>();
  // Runs when the view closes, so news that was queued while it was open does not turn into
  // banners afterwards.
  _notifications.DropPending<notifications::ZarnelStrikesMissionCompletedNotification>();
  _uiState.UpdateState(app::UIState::ZarnelStrikes, false);
  _interactions.StopRecording();
}

// An unknown flag counts as seen.
void ZarnelStrikesPresenter::ShowIntroductionOnce() {
  if (_userFlags.GetFlag(kInfoFlag, true)) return;
  // Stored before the popup opens, so the introduction is not offered again even if the player
  // leaves while reading it.
  _userFlags.SetFlag(kInfoFlag, true);
  OpenInfo();
}

void ZarnelStrikesPresenter::OpenInfo() { _viewManager.OpenView(views::ViewDefinitions::ZarnelStrikesInfoPopup); }

void ZarnelStrikesPresenter::OpenWeeklyRewards() {
  _viewManager.OpenView(views::ViewDefinitions::ZarnelStrikesWeeklyRewardsPopup);
}

void ZarnelStrikesPresenter::OnMissionsUpdated() {
  const auto mission = _strikes.ZarnelStrikesMission();
  const std::string id = mission ? mission->InstanceId : "";
  // A new mission or another number of completed objectives redraws the view. Other updates leave
  // the rows alone, and the baseline moves before the drawing.
  if (id != _missionId || (mission && mission->CompletedObjectiveCount() != _completedObjectives)) {
    RememberMission();
    ShowData();
  }
  _ads.RemovePersistantMissionEntryIfApplicable(mission);
  if (missions::MissionExtensions::HasAdObjectives(mission)) {
    // The cooldown can end without a change to the mission, so the button is updated apart from
    // the redraw above.
    View().SetWatchAdAvailability(!_ads.IsAdsCoolingDown(mission));
  }
}

void ZarnelStrikesPresenter::OnStrikesUpdated() {
  const auto& week = _strikes.ZarnelStrikesData();
  // Without week data nothing is redrawn. Otherwise an upgrade the player has not seen, or a
  // different end of the week, is reason enough.
  if (week && (ShouldPlayOrbUpgradeAnimation() || week->EndOfWeekTime != _endOfWeek)) ShowData();
}

// Collected rewards need no new list: their rows have an animation of their own.
void ZarnelStrikesPresenter::OnRewardsUpdated() {
  // The new count is stored whichever way it moved. Going from 3 to 2 just lowers the baseline,
  // and a later rise to 3 then redraws.
  const std::size_t former = std::exchange(_uncollectedRewards, CountUncollectedRewards());
  if (_uncollectedRewards > former) ShowData();
}

void ZarnelStrikesPresenter::RememberMission() {
  const auto mission = _strikes.ZarnelStrikesMission();
  // The filter has to be set before the count at the end of this method, which goes through it. A
  // count under the former filter would make the next comparison in OnRewardsUpdated meaningless.
  _collection.SetFilteringByMissionAndSourceType(mission, {rewards::RewardSourceType::ZarnelStrikeObjective});
  _missionId = mission ? mission->InstanceId : "";
  _completedObjectives = mission ? mission->CompletedObjectiveCount() : 0;
  _uncollectedRewards = CountUncollectedRewards();
}

std::size_t ZarnelStrikesPresenter::CountUncollectedRewards() const {
  return _collection.UncollectedRewards().ToVector().size();
}

bool ZarnelStrikesPresenter::ShouldPlayOrbUpgradeAnimation() const { return !_strikes.DidSeeOrbUpgrade(); }

void ZarnelStrikesPresenter::ShowData() {
  const auto mission = _strikes.ZarnelStrikesMission();
  View().ExpiredPanel->SetShown(!mission);
  // The expired panel is already shown by now, and the rest of the view is left as it was.
  if (!mission) return;
  ShowDailyMission(*mission);
  const auto& week = _strikes.ZarnelStrikesData();
  // Remembered here so that OnStrikesUpdated can tell a new week from an update of the same one.
  _endOfWeek = week ? week->EndOfWeekTime : DateTime();
  if (week) View().PopulateZarnelStrikesData(week, ShouldPlayOrbUpgradeAnimation());
}

void ZarnelStrikesPresenter::ShowDailyMission(const missions::Mission& mission) {
  ZarnelStrikesDailyObjectivesData data{.IsAdsCoolingDown = _ads.IsAdsCoolingDown(_strikes.ZarnelStrikesMission())};
  for (const auto& each : mission.Objectives) {
    // Each objective is paired with whether its rewards have been collected, as seen through the
    // current filter.
    data.Objectives.push_back({each, _collection.AreAllRewardsCollected(*each)});
  }
  const auto reward = ZarnelStrikesExtensions::TryGetZarnelStrikeMissionObjectiveCountReward(mission);
  const int completed = mission.CompletedObjectiveCount();
  const int target = reward ? reward->Count : 0;
  // Without a reward the target is 0, which any count would meet, so the reward itself is tested
  // too.
  const bool isTargetMet = reward && completed >= target;
  View().PopulateDailyMission(data, reward, isTargetMet);

  using enum ZarnelStrikesPortalState;
  if (isTargetMet && !_strikes.DidSeeRewardUnlock()) {
    View().SetObjectiveCountState(Progress, completed - 2, target);
    // Marked before the animation starts, so the next ShowData takes the other branch and shows
    // the completed state without replaying it.
    _strikes.MarkRewardUnlockSeen();
    View().PlayRewardUnlockAnimation();
  } else {
    // With a target of 4, four completed objectives give Completed, one gives Progress and none
    // gives Start. Without a reward it is Start whatever the count.
    const auto state = isTargetMet ? Completed : reward && completed > 0 ? Progress : Start;
    View().SetObjectiveCountState(state, completed, target);
  }
}

void ZarnelStrikesPresenter::ShowTimeLeft() {
  // Read once, so both countdowns are measured from the same moment.
  const DateTime now = _serverTime.Time().Now();
  if (const auto mission = _strikes.ZarnelStrikesMission()) View().SetTimeLeftInDay(mission->EndTime - now);
  if (const auto& data = _strikes.ZarnelStrikesData()) View().WeeklyTimer->SetTime(data->EndOfWeekTime - now);
}

// The objective is a shared pointer taken by value, which keeps it alive across the wait even if
// an update replaces the mission.
Task<> ZarnelStrikesPresenter::Collect(std::shared_ptr<const missions::Objective> objective, Vector3 position) {
  // Must be taken before the wait. If the view closes meanwhile, the coroutine ends without
  // touching the row or opening a reveal.
  const CancellationToken closed = Token();
  try {
    const auto result = co_await ToTask(_collection.Collect(*objective, position));
    if (closed.IsCancelled()) co_return;
    // The row is finished even when there is no payload; the reveal follows just for results that
    // carry one.
    View().FinishCollection(*objective);
    if (result.Payload) _reveal.Execute(result.Payload);
  } catch (...) {  // the helper has told the player
    if (!closed.IsCancelled()) View().FailCollection(*objective);
  }
}

void ZarnelStrikesPresenter::WatchAd() {
  // Stored before the ad starts, so the entry is there while the ad runs. OnAdEnded removes it
  // unless the ad was completed.
  _ads.AddMissionEntryToPersistentStore(_strikes.ZarnelStrikesMission());
  // Blocks a second ad while this one runs. OnAdEnded or an update of the missions can enable the
  // button again.
  View().SetWatchAdAvailability(false);
  _showAds.Execute(kAdPlacement)
      ->Then({this, &ZarnelStrikesPresenter::OnAdEnded})
      ->Fail({this, [this](std::exception_ptr) { OnAdEnded(marketing::WatchAdResponse::Failed); }});
}

// After a complete ad the button waits, and the next update of the missions brings the progress.
void ZarnelStrikesPresenter::OnAdEnded(marketing::WatchAdResponse response) {
  // The stored entry stays as well; OnMissionsUpdated is what offers it for removal.
  if (response == marketing::WatchAdResponse::Complete) return;
  _ads.RemoveMissionEntryFromPersistentStore();
  View().SetWatchAdAvailability(true);
}

}  // namespace qs::zarnel
