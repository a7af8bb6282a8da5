/*
 * Builds small missions and objectives for tests, with just the fields set that the arguments and
 * a few fixed values supply. Objectives are made first and then handed to the mission, which
 * shares ownership of them, so a test can keep a pointer and change an objective later.
 */
#pragma once

#include <memory>
#include <string>
#include <utility>
#include <vector>

#include "client/features/missions/mission.h"
#include "client/features/missions/mission_display_type.h"

namespace qs::missions {

inline std::shared_ptr<Objective> MakeObjective(std::string id, int progress = 0,
                                                std::vector<std::shared_ptr<rewards::IReward>> rewards = {}) {
  const auto objective = std::make_shared<Objective>();
  // The assignment runs from right to left: Name takes the moved string and InstanceId copies it
  // from there.
  objective->InstanceId = objective->Name = std::move(id);
  // The status follows from the fixed target of 10: progress 9 is in progress, 10 or 12 is
  // completed.
  objective->Status = progress >= 10 ? MissionObjectiveStatusType::Completed : MissionObjectiveStatusType::InProgress;
  objective->Targets = {std::make_shared<ObjectiveTarget>()};
  objective->Targets.front()->Value = progress;
  objective->Targets.front()->TargetValue = 10;
  objective->Rewards = std::move(rewards);
  return objective;
}

// A mission for game 1.
inline std::shared_ptr<Mission> MakeMission(std::string id, std::vector<std::shared_ptr<Objective>> objectives,
                                            std::string type = MissionDisplayType::DailyMission) {
  const auto mission = std::make_shared<Mission>();
  mission->InstanceId = std::move(id);
  mission->DisplayType = std::move(type);
  mission->GameIds = {1};
  mission->Objectives = std::move(objectives);
  return mission;
}

}  // namespace qs::missions
