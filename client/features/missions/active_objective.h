#pragma once

#include <memory>
#include <string>
#include <vector>

#include "client/features/missions/game_info.h"
#include "client/features/missions/objective.h"

namespace qs::missions {

// An objective as a list of missions shows it. Two records of the same objective are different, so compare pointers.
struct ActiveObjective {
  void Dispose() {
    for (const auto& game : Games) game->Dispose();
  }

  std::vector<std::shared_ptr<GameInfo>> Games;
  float Progress = 0;  // 1 at the goal, which it can exceed
  std::shared_ptr<missions::Objective> Objective;
  std::string IconTemplateName;  // a key of MissionAssetsConfig
  std::string MissionAssetName;
  std::string MissionType;  // a MissionDisplayType
  bool IsTimedObjective = false;
};

struct SeasonalChallengeObjective : ActiveObjective {
  const std::string& InstanceId() const { return Objective->InstanceId; }
  const std::vector<std::shared_ptr<rewards::IReward>>& Rewards() const { return Objective->Rewards; }

  bool HasUncollectedRewards = false;
};

}  // namespace qs::missions
