#pragma once

#include <memory>
#include <string>
#include <vector>

#include "client/features/missions/timers/mission_timer_view_models.h"
#include "client/features/rewards/wrapped_reward_extension.h"

// What the expanded lobby tile gives to its mission panels. The tile disposes the countdowns.
namespace qs::missions {

struct GameTileTimedObjectiveViewModel {
  std::shared_ptr<TimedMissionObjectiveTimerViewModel> TimedMissionObjectiveTimerViewModel;
};

struct MissionChaseProgressViewModel {
  int CompletedObjectiveCount = 0;
  int TotalObjectiveCount = 0;
};

struct GameTileMissionChaseMissionViewModel {
  std::string Description;
  rewards::WrappedRewardList Rewards;
  MissionChaseProgressViewModel Progress;
  std::shared_ptr<MissionChaseTimerViewModel> Timer;
};

struct GameTileMissionChaseObjectiveViewModel {
  std::string Description;
  float Progress = 0;
  std::vector<std::shared_ptr<rewards::IReward>> Rewards;
};

}  // namespace qs::missions
