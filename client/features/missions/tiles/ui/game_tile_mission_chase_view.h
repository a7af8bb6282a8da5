#pragma once

#include <memory>

#include "client/features/missions/tiles/game_tile_mission_view_models.h"
#include "client/features/missions/tiles/game_tile_missions_view.h"
#include "client/features/missions/timers/mission_chase_progress_view.h"
#include "client/features/missions/timers/mission_timer_view.h"
#include "client/features/rewards/strips/rewards_infinite_scroll_view.h"
#include "client/gui/widgets/base_progress_bar.h"
#include "engine/motion/animator.h"

namespace qs::missions {

// One half of the panel of a mission chase.
class MissionChasePanelView : public Component {
 public:
  Ref<rewards::RewardsInfiniteScrollView> RewardsScrollView{"_rewardsInfiniteScrollView"};

  void PlayRewardAnimation();
  void ResetRewardAnimation() { RewardsScrollView->ResetRewardAnimation(); }
  void Dispose() { RewardsScrollView->Dispose(); }

  // If false, the half shows a single reward or none, and never finishes.
  bool IsScrolling() const { return RewardsScrollView->GroupedRewardCount() > 1; }
  // Whether each reward has been shown since PlayRewardAnimation.
  bool IsScrollComplete() const { return _isScrollComplete; }

 private:
  void OnCreated() override;
  void OnStepComplete() { _isScrollComplete = true; }

  bool _isScrollComplete = false;
};

class GameTileMissionChaseMissionView final : public MissionChasePanelView {
 public:
  Ref<Text> MissionDescription{"_missionDescription"};
  Ref<missions::MissionChaseProgressView> MissionChaseProgressView{"_missionChaseProgressView"};
  Ref<MissionTimerView> MissionChaseTimer{"_missionChaseTimer"};
  Ref<GameObject> SpinToStartText{"_spinToStartText"};  // until the chase starts

  void SetData(const GameTileMissionChaseMissionViewModel& mission);

 private:
  void OnStarted() { SpinToStartText->SetActive(false); }

  std::shared_ptr<MissionChaseTimerViewModel> _timer;
};

class GameTileMissionChaseObjectiveView final : public MissionChasePanelView {
 public:
  Ref<Text> ObjectiveDescription{"_objectiveDescription"};
  Ref<widgets::BaseProgressBar> CurrentObjectiveProgressBar{"_currentObjectiveProgressBar"};

  void SetData(const GameTileMissionChaseObjectiveViewModel& objective);
};

// The panel of a mission chase. Its halves take turns: one shows the whole chase, the other its current objective.
class GameTileMissionChaseView final : public Component, public IGameTileMissionChaseView {
 public:
  static constexpr const char* IsMissionsView = "isMission";  // the animator's parameter

  Ref<GameObject> MissionsPanel{"_missionsPanel"};
  Ref<GameTileMissionChaseObjectiveView> GameTileObjectiveView{"_gameTileObjectiveView"};
  Ref<GameTileMissionChaseMissionView> GameTileMissionView{"_gameTileMissionView"};
  Ref<Animator> MissionChasePanelAnimator{"_missionChasePanelAnimator"};
  Ref<MissionTimerView> TimedMissionObjectiveTimer{"_timedMissionObjectiveTimer", Presence::Optional};
  Setting<float> DefaultDelayForPanelSwap{"_defaultDelayForPanelSwap", 3};  // for a half that does not scroll

  void ConfigureTimedObjective(const GameTileTimedObjectiveViewModel& objective) override;
  void ToggleMissionPanel(bool isShown) override;
  void Dispose() override;
  void StartPanelSwapAnimation() override;
  void StopPanelSwapAnimation() override;
  void ConfigureMissionChase(const GameTileMissionChaseMissionViewModel& mission,
                             const GameTileMissionChaseObjectiveViewModel& objective) override;

 private:
  Routine TakeTurns();

  RoutineHandle _turns;
};

}  // namespace qs::missions
