#pragma once

#include <memory>
#include <string>
#include <vector>

#include "client/features/missions/mission_extensions.h"

namespace qs::missions {

// Queries about persistence missions, which progress while a slot is played. They are shown as a bar (version 3) or as
// a map with milestones (version 4).
struct PersistenceExtensions {
  using MissionPtr = std::shared_ptr<const Mission>;
  using ObjectivePtr = std::shared_ptr<const Objective>;
  using SharedRewardList = std::shared_ptr<const rewards::RewardList>;

  static const std::vector<rewards::RewardSourceType> PersistenceRewardSourceTypes;

  static bool IsPersistenceMission(const MissionPtr& mission);
  static bool IsPersistenceV3Mission(const MissionPtr& mission);
  static bool IsPersistenceV4Mission(const MissionPtr& mission);

  // Prefers a lab-overdrive mission, then maps over bars, then the most advanced mission. Returns null if the game has
  // no persistence mission.
  static std::shared_ptr<Mission> GetCurrentPersistenceMissionForGame(const MissionSeq& missions, int gameId);

  // Returns the first objective in progress, else the first not started, else the last completed, else null.
  static std::shared_ptr<Objective> GetCurrentObjectiveFromMission(const MissionPtr& mission);
  static bool IsCurrentObjective(const ObjectivePtr& objective, const MissionPtr& mission);
  static std::shared_ptr<Objective> GetLastCompletedObjectiveFromMission(const MissionPtr& mission);
  // Returns the objective before the last completed one, whatever its status, or null.
  static std::shared_ptr<Objective> GetSecondToLastCompletedObjectiveFromMission(const MissionPtr& mission);
  static bool IsFinalObjective(const MissionPtr& mission, const ObjectivePtr& objective);
  static bool IsComplete(const ObjectivePtr& objective);
  static bool IsInProgress(const ObjectivePtr& objective);
  // Returns whether the objective was found. If not, `index` is the number of objectives.
  static bool TryGetMissionObjectiveIndex(const MissionPtr& mission, const std::string& objectiveId, int& index);

  // Returns the objective's rewards, then those of the milestone it reaches. Without milestone rewards, the result is
  // the objective's own list, not a copy.
  static SharedRewardList GetPersistenceMissionObjectiveRewards(const MissionPtr& mission,
                                                                const std::string& objectiveId);
  // Returns the rewards of the map's next milestone, or null.
  static SharedRewardList GetNextRewardForPersistenceV4(const MissionPtr& mission);
  static float GetV4ProgressFromCurrentToNextMilestone(const MissionPtr& mission);

  static rewards::UncollectedRewardSeq FilterByPersistenceMission(const rewards::UncollectedRewardSeq& rewards,
                                                                  const MissionPtr& mission);
  static rewards::UncollectedRewardSeq FilterByActivePersistenceMissions(const rewards::UncollectedRewardSeq& rewards,
                                                                         const MissionSeq& activeMissions);
  // Returns the rewards left over from missions that have ended.
  static rewards::UncollectedRewardSeq FilterByInactivePersistenceMissions(const rewards::UncollectedRewardSeq& rewards,
                                                                           const MissionSeq& activeMissions);
};

}  // namespace qs::missions
