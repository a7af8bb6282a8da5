/*
 * Declares the read-only queries over the daily missions; they return lists of their own, but the
 * missions and objectives in them are shared with the missions model.
 */
#pragma once

#include "base/container.h"
#include "client/core/wiring/model.h"
#include "client/features/missions/missions_query_model.h"

namespace qs::missions {

class MissionsQueryModel final : public Model, public IMissionsQueryModel {
 public:
  MissionList GetSlotMissionsForGame(int gameId) const override;
  MissionList GetWildMissions() const override;
  MissionList GetCompletedMissions() const override;
  ObjectiveList GetSlotObjectivesForGame(int gameId) const override;
  ObjectiveList GetWildObjectives() const override;
  ObjectiveList GetAllObjectives() const override;
  ObjectiveList GetCompletedObjectives() const override;
  std::shared_ptr<Objective> GetNewObjectiveForMissionSet(const MissionList& slotMissions) const override;

 private:
  // The only member, read afresh by the queries, so there is nothing here to reset or keep in
  // step.
  IMissionsModel& _missions = Inject<IMissionsModel>();
};

}  // namespace qs::missions
