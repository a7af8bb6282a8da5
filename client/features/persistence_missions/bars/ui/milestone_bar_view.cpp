/*
 * Runs a mission's bars as a small state machine. A mission update sets _newMilestone and the fill
 * that the bars should move to, while _milestone stays at what the player still sees. When the big
 * bar asks for a check and finds _milestone behind, the reward animation starts, and its events
 * move _milestone forward and fill the tooltip for the next objective. State, fill, reward and
 * animator flags go to everything in Bars(), but events, tooltip and timer belong to BigBar alone.
 * Configure must come before SetupInitialState, which may ask the bet check.
 */
#include "client/features/persistence_missions/bars/ui/milestone_bar_view.h"

#include <utility>

#include "base/log/log.h"
#include "client/features/missions/mission_extensions.h"

namespace qs::persistence_missions {

using missions::LabOverdriveMissionExtensions;
using missions::MissionExtensions;

void MilestoneBarView::Initialize() {
  SetShown(false);
  BigBar->ToolTip->Initialise();
  // The tooltip also closes outside of a collection, and then nothing is to be done. During one,
  // its end is the moment to take the mission's latest progress as the new target.
  BigBar->ToolTip->NotificationToToolTipCompleted += {this, [this] {
                                                        if (BigBar->State == PersistenceBarState::CollectingReward)
                                                          ProcessPersistenceMissionUpdate(_mission);
                                                      }};
  BigBar->CollectButtonClicked += {this, [this] { OnBigBarClicked(); }};
  BigBar->CheckMilestoneCompleted += {this, &MilestoneBarView::CheckMilestoneCompleted};
  BigBar->BarAnimator->AddListener(PersistenceBigBar::OnRewardCollectionAnimSetUp,
                                   {this, &MilestoneBarView::OnRewardFlies});
  BigBar->BarAnimator->AddListener(PersistenceBar::OnRewardCollected, {this, &MilestoneBarView::OnRewardCollected});
}

void MilestoneBarView::Reset() {
  for (PersistenceBar* each : Bars()) each->Reset();
  _milestone = 0;
  _newMilestone = 0;
  // No milestone has index -1, so neither the reward nor the tooltip of the first one is held
  // back.
  _collectedMilestone = -1;
  _shouldHideTimer = false;
  // Lets the switch to "time is up" happen again for the next mission.
  _isTimeUp = false;
}

// A mission that is over but has 2 rewards waiting is shown with rewards only; with 0 waiting, the
// bar hides and resets. A mission without objectives is hidden in either case. The mission must
// not be null.
void MilestoneBarView::SetupInitialState(MissionPtr mission, int uncollectedRewards, TimeSpan timeLeft) {
  _mission = std::move(mission);
  const bool isActive = timeLeft > TimeSpan() && !MissionExtensions::IsComplete(_mission);
  const bool isShown = !_mission->Objectives.empty() && (isActive || uncollectedRewards > 0);
  SetShown(isShown);
  if (!isShown) return Reset();

  for (PersistenceBar* each : Bars()) {
    each->MilestoneParent->SetActive(true);
    each->BarAnimator->SetBool(PersistenceBar::Completed, !isActive);
    if (!isActive) each->BarAnimator->Play(PersistenceBar::BarInRewardsOnly);
    // Has to precede the update below, which looks up the current milestone in this list and sets
    // no target fill if it isn't there.
    each->InstantiateMilestoneList(*_mission);
  }
  if (isActive) BigBar->BarAnimator->SetBool(PersistenceBigBar::Replay, HasReplaysLeft(*_mission));
  BigBar->ToolTip->Owner().SetActive(isActive);
  SetState(PersistenceBarState::Normal);

  ProcessPersistenceMissionUpdate(_mission);
  const bool isLabOverdrive = LabOverdriveMissionExtensions::IsPersistentLabOverdrive(_mission);
  const auto& objectives = _mission->Objectives;
  // Lab overdrive shows the reward of the current objective, other missions that of the last. With
  // the third of four in progress, that is index 2 or index 3. The list can't be empty here, since
  // the bar would have been hidden.
  const auto& rewarded = isLabOverdrive ? objectives.at(static_cast<std::size_t>(_newMilestone)) : objectives.back();
  for (PersistenceBar* each : Bars()) {
    each->SetReward(*rewarded);
    // Puts the fill at its target at once, so progress made earlier isn't animated.
    each->ObjectiveProgress->SetProgress(each->TargetFill);
  }
  // Brings _milestone level with _newMilestone, so no rewards fly for milestones that were passed
  // before the bar appeared.
  SetUpNextMilestone();
  OnUncollectedRewardsUpdated(uncollectedRewards);
}

// Leaves _milestone alone on purpose: the gap to _newMilestone is how CheckMilestoneCompleted
// notices that a reward is due. If the list has no view for the milestone, the bars keep their
// former target.
void MilestoneBarView::ProcessPersistenceMissionUpdate(MissionPtr mission) {
  _mission = std::move(mission);
  _shouldHideTimer = _mission->ShouldHideTimer;
  _newMilestone = FindCurrentMilestone(*_mission);
  PersistenceMilestoneBar* milestone = BigBar->FindMilestone(_newMilestone);
  if (!milestone) {
    Log::Warn(this, "There was an issue with an objective reward for the " + _mission->Name + " mission!");
    Log::Warn(this, "No objective reward view for current milestone index {0}!", _newMilestone);
    Log::Warn(this, "Current reward view count is {0}!", BigBar->MilestoneCount());
    return;
  }
  // The mission may have brought new objective objects, and the tooltip reads its texts from this
  // one.
  milestone->Milestone = _mission->Objectives.at(static_cast<std::size_t>(_newMilestone));
  for (PersistenceBar* each : Bars()) each->TargetFill = CalculateFill(*_mission, _newMilestone);
}

void MilestoneBarView::OnProgressChanged() {
  // A completed mission keeps its state, because OnTimeLeftChanged relies on it to leave the timer
  // hidden.
  if (BigBar->State != PersistenceBarState::MissionCompleted) SetState(PersistenceBarState::AnimatingProgress);
  ProcessPersistenceMissionUpdate(_mission);
}

void MilestoneBarView::CompleteObjective() {
  ProcessPersistenceMissionUpdate(_mission);
  // Other missions show the last objective's reward throughout, so nothing changes for them.
  if (!LabOverdriveMissionExtensions::IsPersistentLabOverdrive(_mission)) return;
  for (PersistenceBar* each : Bars())
    each->SetReward(*_mission->Objectives.at(static_cast<std::size_t>(_newMilestone)));
}

void MilestoneBarView::CompleteMission() {
  // Comes with HideTimer below: without this state, the next frame's time would bring the timer
  // back.
  SetState(PersistenceBarState::MissionCompleted);
  for (PersistenceBar* each : Bars()) each->ObjectiveProgress->SetProgress(1);
  SetBool(PersistenceBar::Completed, true);
  BigBar->ToolTip->Owner().SetActive(false);
  SetShown(true);
  BigBar->BarTimer->HideTimer();
}

void MilestoneBarView::OnUncollectedRewardsUpdated(int count) {
  for (PersistenceBar* each : Bars()) each->UpdateUncollectedRewards(count);
}

void MilestoneBarView::OnTimeLeftChanged(TimeSpan timeLeft) {
  if (BigBar->State == PersistenceBarState::MissionCompleted) return;
  BigBar->ToolTip->SetTime(timeLeft, _shouldHideTimer);
  if (timeLeft > TimeSpan()) return BigBar->BarTimer->SetTime(timeLeft, _shouldHideTimer);
  // This is called each frame, but the switch needs to be made only once until Reset.
  if (std::exchange(_isTimeUp, true)) return;
  BigBar->BarTimer->SetTimeUp();
  SetBool(PersistenceBar::TimeUp, true);
}

void MilestoneBarView::CheckMilestoneCompleted() {
  // With _milestone 1 and _newMilestone 2 a collection begins. After the last objective the index
  // stays where it is, so the two are equal and the finish is left to CompleteMission.
  if (_milestone >= _newMilestone) return ProcessPersistenceMissionUpdate(_mission);
  SetState(PersistenceBarState::CollectingReward);
  SetBool(PersistenceBar::RewardCollection, true);
}

void MilestoneBarView::OnRewardFlies() {
  // Keeps the reward of one milestone from flying twice.
  if (_milestone != _collectedMilestone) BigBar->FlyReward(_milestone);
  OnNewsInToolTip();
}

void MilestoneBarView::OnRewardCollected() {
  BigBar->ToolTip->AnimateNotificationToolTip(false);
  BigBar->RewardAnimation->Reset();
  // Must be noted before SetUpNextMilestone moves _milestone on.
  _collectedMilestone = _milestone;
  // Progress can pass several milestones at once. From 0 to 2, only the reward of 0 flies, but
  // both 0 and 1 are marked as completed.
  for (int i = 0; i < _newMilestone; ++i) {
    if (const auto* each = BigBar->FindMilestone(i)) {
      each->MilestoneProperties->SetPersistentValues(missions::MissionObjectiveStatusType::Completed);
    }
  }
  OnNewsInToolTip();
  SetUpNextMilestone();
}

void MilestoneBarView::SetUpNextMilestone() {
  _milestone = _newMilestone;
  if (const auto* next = BigBar->FindMilestone(_milestone)) {
    next->MilestoneProperties->SetPersistentValues(missions::MissionObjectiveStatusType::InProgress);
  }
  SetNotificationToolTip();
}

void MilestoneBarView::SetNotificationToolTip() {
  const PersistenceMilestoneBar* milestone = BigBar->FindMilestone(_milestone);
  // A milestone whose reward has just been collected gets no tooltip again.
  if (!milestone || _milestone == _collectedMilestone) return;
  const bool qualifies = _doesQualifyForBet(milestone->Milestone);
  OnBetChecked(qualifies);
  // The hook for news runs only when the answer differs from last time, while OnBetChecked above
  // runs on every check.
  if (std::exchange(_qualifiedForBet, qualifies) != qualifies) OnNewsInToolTip();
  BigBar->ToolTip->SetNotificationToolTip(*milestone, qualifies);
}

void MilestoneBarView::SetBool(AnimatorHash name, bool value) {
  for (PersistenceBar* each : Bars()) each->BarAnimator->SetBool(name, value);
}

void MilestoneBarView::SetState(PersistenceBarState state) {
  for (PersistenceBar* each : Bars()) each->State = state;
}

}  // namespace qs::persistence_missions
