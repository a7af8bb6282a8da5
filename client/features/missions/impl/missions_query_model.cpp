/*
 * Answers questions about the current daily missions by filtering the missions model's list anew
 * on each call. Nothing is cached, so the answers follow fetches and pushes without any
 * notification. The objective queries for a game or for wild missions build on the matching
 * mission queries and use only the first hit, while the last method searches a list that the
 * caller supplies.
 */
#include "client/features/missions/impl/missions_query_model.h"

#include <algorithm>

#include "client/features/missions/mission_extensions.h"

namespace qs::missions {
namespace {

// Gives an empty list if there is no mission, and ignores the missions after the first.
ObjectiveList ObjectivesOfFirst(const MissionList& missions) {
  return missions.empty() ? ObjectiveList() : missions.front()->Objectives;
}

}  // namespace

MissionList MissionsQueryModel::GetSlotMissionsForGame(int gameId) const {
  const auto listsGame = [gameId](const auto& mission) {
    return mission->Type() == MissionType::Slot && MissionExtension::IsValidForGameId(mission, gameId);
  };
  return MissionSeq(_missions.DailyMissions()).Where(listsGame).ToVector();
}

MissionList MissionsQueryModel::GetWildMissions() const {
  const auto isWild = [](const auto& mission) { return mission->Type() == MissionType::Wild; };
  return MissionSeq(_missions.DailyMissions()).Where(isWild).ToVector();
}

MissionList MissionsQueryModel::GetCompletedMissions() const {
  return MissionSeq(_missions.DailyMissions()).Where(&MissionExtensions::IsComplete).ToVector();
}

ObjectiveList MissionsQueryModel::GetSlotObjectivesForGame(int gameId) const {
  return ObjectivesOfFirst(GetSlotMissionsForGame(gameId));
}

ObjectiveList MissionsQueryModel::GetWildObjectives() const { return ObjectivesOfFirst(GetWildMissions()); }

// Unlike the queries for a game or for wild missions, this one takes in the objectives of all
// daily missions.
ObjectiveList MissionsQueryModel::GetAllObjectives() const {
  return MissionExtensions::GetAllObjectives(_missions.DailyMissions()).ToVector();
}

ObjectiveList MissionsQueryModel::GetCompletedObjectives() const {
  return MissionExtensions::GetCompletedObjectives(_missions.DailyMissions()).ToVector();
}

std::shared_ptr<Objective> MissionsQueryModel::GetNewObjectiveForMissionSet(const MissionList& slotMissions) const {
  for (const auto& mission : slotMissions) {
    // The first mission that is not in progress decides alone: if it has no objective left to
    // start, the result is null and later missions are not searched.
    if (mission->ProgressStatus() == MissionObjectiveStatusType::InProgress) continue;
    const auto found = std::ranges::find_if(mission->Objectives, HasStatus(MissionObjectiveStatusType::NotStarted));
    return found == mission->Objectives.end() ? nullptr : *found;
  }
  return nullptr;
}

}  // namespace qs::missions
