/*
 * Drives a progress bar through a small state machine. SetupInitialState shows a mission at once;
 * later updates set _targetFill, and OnUpdate moves the fill towards it while the state is
 * AnimatingProgress. When the fill of a completed objective arrives, OnTargetReached starts the
 * milestone animation, whose event brings OnMilestoneReached, and that takes up the next objective
 * from an empty bar. CompleteMission leaves this cycle: in its state, time updates are ignored and
 * a late milestone event only lowers its animator flag.
 */
#include "client/features/persistence_missions/bars/ui/persistence_v4_bar_view.h"

#include <utility>

#include "client/core/utils/scene_object_extensions.h"
#include "client/features/missions/persistence_extensions.h"

template class qs::KnownComponent<qs::persistence_missions::PersistenceV4BarView>;

namespace qs::persistence_missions {
namespace {

using missions::MissionExtensions;
using missions::PersistenceExtensions;

// Removes the former copy before the handle is pointed at the new one; otherwise each set-up would
// stack another object under `parent`.
void Replace(Handle<GameObject>& shown, const TemplateRef<GameObject>& original, GameObject& parent) {
  if (shown) utils::SceneObjectExtensions::HideAndDestroy(*shown);
  shown = &original.Create(&parent);
}

}  // namespace

void PersistenceV4BarView::Initialize() {
  // Both stay hidden until there is a mission; SetupInitialState decides whether the widget
  // appears.
  PersistenceWidget->SetActive(false);
  ProgressTooltip->SetActive(false);
  BarAnimator->AddListener(OnHideBar, {this, [this] { HideAnimationFinished(); }});
  BarAnimator->AddListener(MilestoneReached, {this, &PersistenceV4BarView::OnMilestoneReached});
  NotificationTooltip->Initialise();
  // Both buttons raise the same event, so a listener need not know which one was pressed.
  CollectButton->Clicked += {this, [this] { CollectButtonClicked(); }};
  NotificationTooltip->CollectBarButtonClicked += {this, [this] { CollectButtonClicked(); }};
}

// Clears the progress and the flags but keeps the mission, the game name and the created icons.
// Only here is _isTimeUp lowered; while it is up, OnTimeLeftChanged does not announce the end of
// the time again.
void PersistenceV4BarView::Reset() {
  BarAnimator->Rebind();
  BarTimer->Reset();
  NotificationTooltip->Reset();
  ObjectiveProgress->SetProgress(0);
  _state = PersistenceBarState::Initial;
  _fill.Reset();
  _targetFill = 0;
  _shouldHideTimer = false;
  _isTimeUp = false;
  _isObjectiveCompleted = false;
}

// The bar has two forms: active, while time is left and the mission is incomplete, and
// rewards-only. With no time left and 2 rewards to collect, it plays the rewards-only animation
// and hides the notification; with 0 rewards the widget hides and the rest is reset.
void PersistenceV4BarView::SetupInitialState(MissionPtr mission, int uncollectedRewards, TimeSpan timeLeft) {
  _mission = std::move(mission);
  _objective = CurrentObjective();
  NotificationTooltip->SetCurrentMission(_mission);
  const bool isActive = timeLeft > TimeSpan() && !MissionExtensions::IsComplete(_mission);
  PersistenceWidget->SetActive(isActive || uncollectedRewards > 0);
  if (!PersistenceWidget->IsActive()) return Reset();

  BarAnimator->SetBool(Completed, !isActive);
  NotificationTooltip->SetCurrentObjectiveCompleted(!isActive);
  if (!isActive) BarAnimator->Play(BarInRewardsOnly);
  _state = PersistenceBarState::Normal;
  // Comes before the notification is built, because NotificationOf copies _qualifiesForBet.
  CheckBet();
  UpdateProgress();
  // Sets the fill straight to the target, so that the bar starts at the present progress instead
  // of running up to it.
  ObjectiveProgress->SetProgress(_targetFill);
  if (_objective) NotificationTooltip->SetNotificationToolTip(NotificationOf(_objective));
  NotificationTooltip->Owner().SetActive(isActive);
  OnUncollectedRewardsUpdated(uncollectedRewards);
  // Dereferences the mission, so a bar that stays visible needs one.
  const auto& templates = Templates->GetProviderForMission(*_mission);
  Replace(_finalReward, templates.FinalReward, *FinalRewardParent);
  Replace(_milestoneAnimation, templates.CompleteMilestoneAnimation, *CompleteMilestoneAnimationParent);
}

// Takes the new data but leaves the state and _objective alone. The target may move, yet the fill
// follows only in the state AnimatingProgress, which OnProgressChanged and CompleteObjective set.
void PersistenceV4BarView::ProcessPersistenceMissionUpdate(MissionPtr mission) {
  _mission = std::move(mission);
  NotificationTooltip->UpdateMission(_mission);
  CheckBet();
  UpdateProgress();
}

void PersistenceV4BarView::OnProgressChanged() {
  const bool isCelebrating =
      _state == PersistenceBarState::MissionCompleted || _state == PersistenceBarState::MilestoneCompleted;
  // A celebration must run to its end. From MilestoneCompleted, a return to AnimatingProgress
  // would let OnTargetReached start the milestone animation a second time.
  if (!isCelebrating) _state = PersistenceBarState::AnimatingProgress;
  UpdateProgress();
}

void PersistenceV4BarView::CompleteObjective() {
  _state = PersistenceBarState::AnimatingProgress;
  // Must be set before UpdateProgress, which then aims at 1 even if the mission is already at its
  // next objective. A bar at 0.6 thus fills up first and celebrates afterwards.
  _isObjectiveCompleted = true;
  NotificationTooltip->SetCurrentObjectiveCompleted(true);
  UpdateProgress();
}

void PersistenceV4BarView::CompleteMission() {
  _state = PersistenceBarState::MissionCompleted;
  // Fills the bar directly, since OnUpdate does not move the fill in this state.
  ObjectiveProgress->SetProgress(1);
  BarAnimator->SetBool(Completed, true);
  PersistenceWidget->SetActive(true);
  BarTimer->HideTimer();
  NotificationTooltip->SetObjectiveCompletedNotificationTooltip();
}

void PersistenceV4BarView::OnTotalBetChanged() {
  CheckBet();
  // Asks the mission for its objective instead of using _objective, so the notification can be
  // ahead of the bar while that still fills.
  if (const auto objective = CurrentObjective()) {
    NotificationTooltip->SetNotificationToolTip(NotificationOf(objective));
  }
}

void PersistenceV4BarView::OnUncollectedRewardsUpdated(int count) {
  RewardsIndicatorPanel->SetActive(count > 0);
  RewardsCount->SetText(std::to_string(count));
  BarAnimator->SetBool(NoRewards, count == 0);
}

// Once the time is up, the bar hides, and comes back if rewards wait.
void PersistenceV4BarView::OnTimeLeftChanged(TimeSpan timeLeft) {
  if (_state == PersistenceBarState::MissionCompleted) return;
  NotificationTooltip->SetTime(timeLeft, _shouldHideTimer);
  if (timeLeft > TimeSpan()) return BarTimer->SetTime(timeLeft, _shouldHideTimer);
  // Lets the steps below run once; further calls with no time left return here.
  if (std::exchange(_isTimeUp, true)) return;
  BarTimer->SetTimeUp();
  BarAnimator->SetBool(TimeUp, true);
}

void PersistenceV4BarView::OnCanOpenPopupChanged(bool canOpenPopup) {
  CollectButton->Interactable = canOpenPopup;
  NotificationTooltip->SetIsInteractable(canOpenPopup);
}

void PersistenceV4BarView::OnUpdate(float seconds) {
  const bool isAnimating = _state == PersistenceBarState::AnimatingProgress;
  // Writes the animator flag only when it changes, not on every update.
  if (BarAnimator->GetBool(IsProgressing) != isAnimating) BarAnimator->SetBool(IsProgressing, isAnimating);
  if (isAnimating && _fill.Advance(*ObjectiveProgress, _targetFill, seconds)) OnTargetReached();
}

// Plain progress ends in Normal. After a completed objective the bar goes on to MilestoneCompleted
// and stays there until the animator's event calls OnMilestoneReached.
void PersistenceV4BarView::OnTargetReached() {
  _state = PersistenceBarState::Normal;
  if (!_isObjectiveCompleted) return;
  NotificationTooltip->SetObjectiveCompletedNotificationTooltip();
  BarAnimator->SetBool(MilestoneReached, true);
  _state = PersistenceBarState::MilestoneCompleted;
}

void PersistenceV4BarView::OnMilestoneReached() {
  BarAnimator->SetBool(MilestoneReached, false);
  if (_state == PersistenceBarState::MissionCompleted) return;  // meanwhile the player has completed the last one
  NotificationTooltip->SetToolTipVisibility(false);
  // _objective moves on and the flag falls before UpdateProgress; otherwise the target would stay
  // at 1 and the tooltip would show the rewards of the objective just celebrated.
  _objective = CurrentObjective();
  _isObjectiveCompleted = false;
  ObjectiveProgress->SetProgress(0);
  NotificationTooltip->SetCurrentObjectiveCompleted(false);
  UpdateProgress();
  if (_objective) NotificationTooltip->SetObjectiveNotificationToolTip(NotificationOf(_objective));
  _state = PersistenceBarState::Normal;
}

PersistenceV4BarView::ObjectivePtr PersistenceV4BarView::CurrentObjective() const {
  return PersistenceExtensions::GetCurrentObjectiveFromMission(_mission);
}

// Works out the target, not the fill itself: 1 for a complete mission or an objective awaiting its
// celebration, the objective's own progress otherwise, such as 0.25, and 0 without an objective.
void PersistenceV4BarView::UpdateProgress() {
  if (!_mission) return;
  const bool isComplete = MissionExtensions::IsComplete(_mission);
  const auto objective = CurrentObjective();
  // The mission may be at the next objective while the bar still fills for the one before.
  _targetFill = isComplete || _isObjectiveCompleted ? 1
                : objective                         ? MissionExtensions::CalculateMissionItemProgress(objective)
                                                    : 0;
  // A complete mission keeps the timer setting and the tooltip it had last.
  if (!isComplete) {
    _shouldHideTimer = _mission->ShouldHideTimer;
    ShowProgressTooltip();
  }
  ShowFinalRewardIcon();
}

// Exactly one of the three icons is on: the completed one for a complete mission, else the final
// one if the shown objective is the last, else the locked one.
void PersistenceV4BarView::ShowFinalRewardIcon() {
  const bool isComplete = MissionExtensions::IsComplete(_mission);
  const bool isFinal = PersistenceExtensions::IsFinalObjective(_mission, _objective);
  GenericRewardLockedIcon->SetActive(!isComplete && !isFinal);
  GenericRewardCompletedIcon->SetActive(isComplete);
  FinalObjectiveIcon->SetActive(isFinal && !isComplete);
}

void PersistenceV4BarView::ShowProgressTooltip() {
  // Follows the shown objective, so the rewards match the bar while it still fills for it.
  if (!_objective) return;
  ProgressTooltip->SetPlatformTemplate(Templates->GetProviderForMission(*_mission).Platform);
  ProgressTooltip->SetRewards(
      PersistenceExtensions::GetPersistenceMissionObjectiveRewards(_mission, _objective->InstanceId));
  ProgressTooltip->SetIsFinalObjective(PersistenceExtensions::IsFinalObjective(_mission, _objective));
}

void PersistenceV4BarView::CheckBet() {
  const auto objective = CurrentObjective();
  // Without an objective the bet counts as sufficient and the check is not called. With one,
  // Configure must have supplied the check before.
  _qualifiesForBet = !objective || _doesQualifyForBet(objective);
  ProgressTooltip->SetQualifyForBet(_qualifiesForBet);
  ProgressBarImage->SetSprite((_qualifiesForBet ? DefaultProgressBarSprite : LockedProgressBarSprite).Get());
  for (const auto& each : LockedSceneObjects) each->SetActive(!_qualifiesForBet);
}

// `objective` must not be null; the callers test it first. The bet result is the one of the last
// CheckBet.
ObjectiveNotification PersistenceV4BarView::NotificationOf(const ObjectivePtr& objective) const {
  return {.Description = objective->Description,
          .QualifiesForBet = _qualifiesForBet,
          .MinimumBet = MissionExtensions::GetMinBet(objective),
          .GameName = _gameName};
}

}  // namespace qs::persistence_missions
