/*
 * Builds the rows of the day's objectives and the track of weekly orbs, and runs the two progress
 * animations. A press on a claim button puts the objective's id into _claimed and raises
 * CollectPressed; the answer comes back through FinishCollection or FailCollection. The reward
 * unlock and the orb upgrade share _animationStart, so an upgrade that arrives during an unlock
 * waits in _isOrbUpgradeWaiting until OnRewardUnlocked starts it.
 */
#include "client/features/zarnel/strikes/ui/zarnel_strikes_view.h"

#include <algorithm>
#include <utility>

#include "api/missions/records.h"
#include "client/features/missions/mission_extensions.h"
#include "client/features/zarnel/zarnel_strikes_extensions.h"
#include "engine/motion/value_tween.h"

namespace qs::zarnel {
namespace {

using missions::MissionExtensions;

// First what can be claimed, last what is done.
int OrderOf(const ZarnelStrikesDailyObjective& daily) {
  // The collected flag counts for completed objectives alone. A collected, an open and a claimable
  // objective get 2, 1 and 0, so they are listed as claimable, open, collected.
  if (daily.Objective->Status != missions::MissionObjectiveStatusType::Completed) return 1;
  return daily.IsRewardCollected ? 2 : 0;
}

}  // namespace

void ZarnelStrikesView::Initialize() {
  BaseClosableView::Initialize();
  WeeklyRewardsButton->Clicked += {this, [this] { WeeklyRewardsPressed(); }};
  InfoButton->Clicked += {this, [this] { InfoPressed(); }};
  ExpiredPanel->CloseButton->Clicked += {this, &ZarnelStrikesView::OnCloseButtonClick};
}

void ZarnelStrikesView::Dispose() {
  // The tweens call back into this view, so they have to end before it is torn down. SetTarget
  // ties them to the view, which is how they are found here.
  Tween::KillAllOf(*this);
  BaseClosableView::Dispose();
}

void ZarnelStrikesView::PopulateDailyMission(const ZarnelStrikesDailyObjectivesData& data,
                                             const std::shared_ptr<api::missions::IObjectiveCountReward>& reward,
                                             bool isTargetMet) {
  ShowObjectives(data);
  // With a reward, exactly one of these two panels is visible; without one, both are hidden.
  RewardChargedPanel->SetActive(reward && isTargetMet);
  ObjectiveCountPanel->SetActive(reward && !isTargetMet);
  if (!reward) return DailyRewards->Clear();
  ChargeRewardPanel->SetActive(!isTargetMet);
  DailyRewards->SetRewards(ZarnelStrikesExtensions::FilterVisibleRewardsTypes(reward->Rewards));
  ObjectiveCount->Translate(ObjectiveCount->TranslationKey, {reward->Count});
}

void ZarnelStrikesView::ShowObjectives(const ZarnelStrikesDailyObjectivesData& data) {
  // The exchange empties the map before the first row is destroyed, so no entry is left that
  // points to a dead row.
  for (const auto& [id, row] : std::exchange(_objectives, {})) {
    if (row) DestroyNow(row->Owner());
  }
  // Sorting needs a copy because the data is const. The stable sort keeps the incoming order among
  // objectives of equal rank.
  auto objectives = data.Objectives;
  std::ranges::stable_sort(objectives, {}, OrderOf);
  for (const auto& each : objectives) AddObjective(each);
  // Has to follow the loop, because AddObjective is what finds the row with the ad button.
  SetWatchAdAvailability(!data.IsAdsCoolingDown);
}

void ZarnelStrikesView::AddObjective(const ZarnelStrikesDailyObjective& daily) {
  const auto& objective = daily.Objective;
  auto& row = ObjectiveTemplate.Create(&ObjectivesContainer->Owner());
  row.Owner().SetActive(true);
  row.ApplyObjectiveData(objective, !daily.IsRewardCollected);
  // Rows may be rebuilt while a collection is still running. The new row then starts with its
  // button disabled, so the same reward cannot be claimed a second time.
  row.SetCollectAvailability(!_claimed.contains(objective->InstanceId));
  // The objective is captured as a copy of the shared pointer, because the local name is a
  // reference into the caller's data. The row can be captured by reference, since the event
  // belongs to that row.
  row.OnClaimButtonClicked += {this, [this, &row, objective] {
                                 row.SetCollectAvailability(false);
                                 // Recorded before the event is raised, so a handler that answers
                                 // at once finds the id to erase.
                                 _claimed.insert(objective->InstanceId);
                                 CollectPressed(objective, row.ButtonClaimPosition());
                               }};
  row.OnWatchAdClicked += {this, [this] { WatchAdPressed(); }};
  // If several objectives have ads, the last one in sorted order is kept.
  if (MissionExtensions::HasAds(objective)) _adObjective = &row;
  _objectives[objective->InstanceId] = &row;
}

void ZarnelStrikesView::SetObjectiveCountState(ZarnelStrikesPortalState state, int current, int target) {
  if (_isRewardUnlocking && state == ZarnelStrikesPortalState::Completed) return;  // the animation leads there
  // Any other state overrules the unlock animation. Without stopping the tweens, their next step
  // would overwrite the progress set below.
  _isRewardUnlocking = false;
  Tween::KillAllOf(*this);
  DailyPortal->ApplyData(state);
  // A target of 0 counts as reached, which also avoids dividing by zero. 3 of 4 gives 0.75, and 5
  // of 4 gives 1.25, which is clamped to 1.
  SetCompletedObjectives(target == 0 ? 1 : static_cast<float>(current) / static_cast<float>(target));
}

void ZarnelStrikesView::SetCompletedObjectives(float progress) {
  CompletedObjectives->SetProgress(std::clamp(progress, 0.0f, 1.0f));
  CompletedObjectivesTrails->SetProgress(std::clamp(progress, 0.0f, 1.0f));
}

void ZarnelStrikesView::PlayRewardUnlockAnimation() {
  // While this is set, SetObjectiveCountState ignores Completed and an orb upgrade is held back,
  // so the animation must be started before either of those calls.
  _isRewardUnlocking = true;
  _animationStart = CompletedObjectives->Progress();
  // The tween delivers plain time from 0 to 1. Its easing stays linear because the curve in the
  // step method already shapes the movement.
  TweenValue(0.0f, 1, RewardUnlockSeconds, {this, &ZarnelStrikesView::OnRewardUnlockStep})
      .SetEase(Easing::Linear)
      .SetTarget(*this)
      .OnComplete({this, &ZarnelStrikesView::OnRewardUnlocked});
}

void ZarnelStrikesView::OnRewardUnlockStep(float time) {
  // The curve gives the share of the remaining way. From a start of 0.6, a curve value of 0.5
  // leads to 0.6 + 0.4 * 0.5 = 0.8.
  SetCompletedObjectives(_animationStart + (1 - _animationStart) * RewardUnlockCurve->Evaluate(time));
}

void ZarnelStrikesView::OnRewardUnlocked() {
  _isRewardUnlocking = false;
  DailyPortal->ApplyData(ZarnelStrikesPortalState::Completed);
  // The exchange clears the request as it reads it, so a waiting upgrade plays once.
  if (std::exchange(_isOrbUpgradeWaiting, false)) PlayOrbUpgradeAnimation();
}

void ZarnelStrikesView::PopulateZarnelStrikesData(std::shared_ptr<const ZarnelStrikesData> week, bool playOrbUpgrade) {
  _week = std::move(week);
  TotalDays->Translate(TotalDays->TranslationKey, {_week->TotalDays});
  // An upgrade to level 3 first draws the week as level 2, so the orb of level 3 is still locked
  // when the animation begins.
  ShowWeek(playOrbUpgrade ? _week->CurrentOrbLevel - 1 : _week->CurrentOrbLevel);
  // Assigned on each call, so a later call without an upgrade withdraws one that is still waiting.
  _isOrbUpgradeWaiting = playOrbUpgrade && _isRewardUnlocking;
  if (playOrbUpgrade && !_isRewardUnlocking) PlayOrbUpgradeAnimation();
}

void ZarnelStrikesView::ShowWeek(int level) {
  const auto& rewards = _week->WeeklyRewards;
  // The container needs the final number of orbs up front, because AddChild derives the positions
  // from it.
  WeeklyRewards->Clear(rewards.size());
  int place = 0;
  for (const WeeklyReward& each : rewards) {
    auto& orb = WeeklyRewardTemplate.Create(&WeeklyRewards->Owner());
    orb.Owner().SetActive(true);
    // The state follows from the place in the list, counted from 1, and not from the reward's own
    // level.
    orb.ApplyData(each, TileStateOf(++place, level));
    WeeklyRewards->AddChild(orb.Owner());
  }
  WeeklyRewards->AdjustScale();
  WeeklyProgress->SetProgress(ProgressOfLevels(level, rewards.size()));
}

void ZarnelStrikesView::PlayOrbUpgradeAnimation() {
  OrbUpgradeAnimationStarted();
  _animationStart = WeeklyProgress->Progress();
  TweenValue(0.0f, 1, OrbUpgradeSeconds, {this, &ZarnelStrikesView::OnOrbUpgradeStep})
      .SetEase(Easing::Linear)
      .SetTarget(*this)
      .OnComplete({this, &ZarnelStrikesView::OnOrbUpgraded});
}

void ZarnelStrikesView::OnOrbUpgradeStep(float time) {
  // Read from the current week at each step. With five rewards, an upgrade from level 2 to 3 moves
  // the bar from 0.25 to 0.5.
  const float target = ProgressOfLevels(_week->CurrentOrbLevel, _week->WeeklyRewards.size());
  WeeklyProgress->SetProgress(_animationStart + (target - _animationStart) * OrbUpgradeCurve->Evaluate(time));
}

// Draws the week again at its real level. The argument is a copy of the shared pointer, so the
// week stays alive while _week is reassigned.
void ZarnelStrikesView::OnOrbUpgraded() { PopulateZarnelStrikesData(_week, false); }

void ZarnelStrikesView::SetTimeLeftInDay(TimeSpan time) {
  DailyTimer->SetTime(time);
  ClaimTimer->SetTime(time);
}

void ZarnelStrikesView::FinishCollection(const missions::Objective& objective) {
  // Erased before the lookup, so the claim is settled even if the row has gone.
  _claimed.erase(objective.InstanceId);
  const auto found = _objectives.find(objective.InstanceId);
  if (found == _objectives.end() || !found->second) return;
  // Moving the row to the end matches the place that OrderOf gives a collected objective at the
  // next rebuild.
  found->second->PlayCollectAnimation({this, [row = found->second] { row->Owner().MoveToEnd(); }});
}

void ZarnelStrikesView::FailCollection(const missions::Objective& objective) {
  // If the row is gone, erasing the id is enough: the next row for this objective starts with its
  // button enabled.
  _claimed.erase(objective.InstanceId);
  const auto found = _objectives.find(objective.InstanceId);
  if (found != _objectives.end() && found->second) found->second->SetCollectAvailability(true);
}

void ZarnelStrikesView::SetWatchAdAvailability(bool isAvailable) {
  if (_adObjective) _adObjective->SetWatchAdAvailability(isAvailable);
}

}  // namespace qs::zarnel
