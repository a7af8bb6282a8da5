#pragma once

#include <memory>

#include "client/features/missions/missions_model.h"

namespace qs::missions {

// Questions about IMissionsModel::DailyMissions. The results hold the model's own objects, in its order.
class IMissionsQueryModel {
 public:
  virtual ~IMissionsQueryModel() = default;

  // The missions that list this game. A mission for all games is wild, and is not among them.
  virtual MissionList GetSlotMissionsForGame(int gameId) const = 0;
  virtual MissionList GetWildMissions() const = 0;
  virtual MissionList GetCompletedMissions() const = 0;

  // These two return the objectives of the first such mission only.
  virtual ObjectiveList GetSlotObjectivesForGame(int gameId) const = 0;
  virtual ObjectiveList GetWildObjectives() const = 0;
  virtual ObjectiveList GetAllObjectives() const = 0;
  virtual ObjectiveList GetCompletedObjectives() const = 0;

  // Takes the first mission that has no objective in progress, and returns its first unstarted objective or null.
  virtual std::shared_ptr<Objective> GetNewObjectiveForMissionSet(const MissionList& slotMissions) const = 0;
};

}  // namespace qs::missions
