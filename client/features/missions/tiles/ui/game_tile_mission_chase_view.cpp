/*
 * Runs the chase panel, which shows a mission and its current objective in turns. Configuring
 * fills both halves with data; starting the swap launches a routine that shows one half, plays its
 * rewards, waits and moves on to the other. Stopping ends the routine and returns to the mission
 * half, and hiding or disposing the panel stops it too. The mission half also listens to its
 * countdown to learn when the chase starts.
 */
#include "client/features/missions/tiles/ui/game_tile_mission_chase_view.h"

namespace qs::missions {
namespace {

// The comma expression runs the registration while static objects are initialized; the value true
// only gives the constant something to hold.
const bool kChaseStandsIn = (ComponentType::UseStandIn<IGameTileMissionChaseView, GameTileMissionChaseView>(), true);

}  // namespace

void MissionChasePanelView::OnCreated() {
  RewardsScrollView->StepComplete += {this, &MissionChasePanelView::OnStepComplete};
}

void MissionChasePanelView::PlayRewardAnimation() {
  // Cleared before playing, or the flag left from the half's previous turn would end the wait in
  // TakeTurns at once.
  _isScrollComplete = false;
  RewardsScrollView->PlayRewardAnimation();
}

void GameTileMissionChaseMissionView::SetData(const GameTileMissionChaseMissionViewModel& mission) {
  // Without this, a replaced countdown would still call the view, and configuring twice with the
  // same one would subscribe twice.
  if (_timer) _timer->MissionDurationOverResetDuration -= {this, &GameTileMissionChaseMissionView::OnStarted};
  _timer = mission.Timer;
  // The timer is used without a check, so the view model must carry one.
  _timer->MissionDurationOverResetDuration += {this, &GameTileMissionChaseMissionView::OnStarted};

  MissionDescription->SetText(mission.Description);
  RewardsScrollView->Clear();
  RewardsScrollView->SetRewards(mission.Rewards);
  MissionChaseProgressView->SetProgress(mission.Progress);
  MissionChaseTimer->Initialize(_timer);
  // The chase may have started before this call, so the state is read here as well as followed
  // through the event.
  SpinToStartText->SetActive(!_timer->HasMissionChaseStarted());
}

void GameTileMissionChaseObjectiveView::SetData(const GameTileMissionChaseObjectiveViewModel& objective) {
  ObjectiveDescription->SetText(objective.Description);
  CurrentObjectiveProgressBar->SetProgress(objective.Progress);
  RewardsScrollView->Clear();
  RewardsScrollView->SetRewards(rewards::WrappedRewardExtension::ToWrappedRewards(objective.Rewards));
}

void GameTileMissionChaseView::ConfigureTimedObjective(const GameTileTimedObjectiveViewModel& objective) {
  if (TimedMissionObjectiveTimer) TimedMissionObjectiveTimer->Initialize(objective.TimedMissionObjectiveTimerViewModel);
}

void GameTileMissionChaseView::ToggleMissionPanel(bool isShown) {
  // Stopping also resets both halves, so the panel reappears on the mission half.
  if (!isShown) StopPanelSwapAnimation();
  MissionsPanel->SetActive(isShown);
}

void GameTileMissionChaseView::Dispose() {
  StopPanelSwapAnimation();
  GameTileObjectiveView->Dispose();
  GameTileMissionView->Dispose();
}

void GameTileMissionChaseView::ConfigureMissionChase(const GameTileMissionChaseMissionViewModel& mission,
                                                     const GameTileMissionChaseObjectiveViewModel& objective) {
  MissionsPanel->SetActive(true);
  GameTileMissionView->SetData(mission);
  GameTileObjectiveView->SetData(objective);
}

void GameTileMissionChaseView::StartPanelSwapAnimation() {
  // Ends a running routine first, so two never drive the same animator, and each start begins with
  // the mission half.
  StopPanelSwapAnimation();
  MissionsPanel->SetActive(true);
  // Under an inactive parent no routine starts, and the panel rests on the mission half until the
  // next call.
  if (MissionsPanel->IsActiveInHierarchy()) _turns = StartRoutine(TakeTurns());
}

void GameTileMissionChaseView::StopPanelSwapAnimation() {
  // The routine ends before the resets, so it cannot start a reward animation or flip the flag
  // after them.
  StopRoutine(_turns);
  GameTileObjectiveView->ResetRewardAnimation();
  GameTileMissionView->ResetRewardAnimation();
  MissionChasePanelAnimator->SetBool(IsMissionsView, true);
}

Routine GameTileMissionChaseView::TakeTurns() {
  // The loop has no end of its own; StopPanelSwapAnimation ends it.
  for (bool isMission = true;; isMission = !isMission) {
    MissionChasePanelAnimator->SetBool(IsMissionsView, isMission);
    MissionChasePanelView& half = isMission ? static_cast<MissionChasePanelView&>(*GameTileMissionView)
                                            : static_cast<MissionChasePanelView&>(*GameTileObjectiveView);
    half.PlayRewardAnimation();
    // The rewards can change while the half is shown.
    co_yield Wait::UntilTrue([&half] { return half.IsScrollComplete() || !half.IsScrolling(); });
    // A strip that scrolls has already used up its time in the wait above. One that doesn't, or
    // that stopped because its rewards changed, passes that wait at once and gets the fixed delay
    // instead.
    if (!half.IsScrolling()) co_yield Wait::ForSeconds(DefaultDelayForPanelSwap);
    half.ResetRewardAnimation();
  }
}

}  // namespace qs::missions
