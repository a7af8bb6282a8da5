#pragma once

#include <memory>
#include <string>
#include <vector>

#include "client/features/missions/mission_extensions.h"

namespace qs::liveops {
class ILiveOpsModel;
}

namespace qs::missions {

// Questions about the missions that run along while a slot is played: as a bar (version 3), or as a map with milestones
// (version 4).
struct PersistenceExtensions {
  using MissionPtr = std::shared_ptr<const Mission>;
  using ObjectivePtr = std::shared_ptr<const Objective>;
  using RewardList = std::vector<std::shared_ptr<rewards::IReward>>;
  using SharedRewardList = std::shared_ptr<const RewardList>;

  static const std::vector<rewards::RewardSourceType> PersistenceRewardSourceTypes;

  static bool IsPersistenceMission(const MissionPtr& mission);
  static bool IsPersistenceV3Mission(const MissionPtr& mission);
  static bool IsPersistenceV4Mission(const MissionPtr& mission);

  // A lab-overdrive mission before all others, maps before bars, then the one that is farthest. None for a game
  // without.
  static std::shared_ptr<Mission> GetCurrentPersistenceMissionForGame(const MissionSeq& missions, int gameId);

  // The first in progress, else the first not started, else the last completed, or none.
  static std::shared_ptr<Objective> GetCurrentObjectiveFromMission(const MissionPtr& mission);
  static bool IsCurrentObjective(const ObjectivePtr& objective, const MissionPtr& mission);
  static std::shared_ptr<Objective> GetLastCompletedObjectiveFromMission(const MissionPtr& mission);
  // The one before the last completed, whatever its own status, or none.
  static std::shared_ptr<Objective> GetSecondToLastCompletedObjectiveFromMission(const MissionPtr& mission);
  static bool IsFinalObjective(const MissionPtr& mission, const ObjectivePtr& objective);
  static bool IsComplete(const ObjectivePtr& objective);
  static bool IsInProgress(const ObjectivePtr& objective);
  // Returns whether it is there; the index is the number of objectives when it is not.
  static bool TryGetMissionObjectiveIndex(const MissionPtr& mission, const std::string& objectiveId, int& index);

  // Its own, then those of a milestone that it reaches. Where there are none of a milestone, it is the objective's
  // list.
  static SharedRewardList GetPersistenceMissionObjectiveRewards(const MissionPtr& mission,
                                                                const std::string& objectiveId);
  // Of the next milestone of a map, or none.
  static SharedRewardList GetNextRewardForPersistenceV4(const MissionPtr& mission);
  static float GetV4ProgressFromCurrentToNextMilestone(const MissionPtr& mission);

  // What belongs to an event is worth nothing once that is over. The sequences ask the model while they are walked.
  static bool CheckRewardValidity(const std::shared_ptr<rewards::IReward>& reward,
                                  const liveops::ILiveOpsModel& events);
  static rewards::UncollectedRewardSeq FilterOutFinishedLiveOpsEvents(const rewards::UncollectedRewardSeq& rewards,
                                                                      const liveops::ILiveOpsModel& events);
  static rewards::RewardSeq FilterOutFinishedLiveOpsEvents(const rewards::RewardSeq& rewards,
                                                           const liveops::ILiveOpsModel& events);

  static rewards::UncollectedRewardSeq FilterByPersistenceMission(const rewards::UncollectedRewardSeq& rewards,
                                                                  const MissionPtr& mission);
  static rewards::UncollectedRewardSeq FilterByActivePersistenceMissions(const rewards::UncollectedRewardSeq& rewards,
                                                                         const MissionSeq& activeMissions);
  // What is left of missions that are over.
  static rewards::UncollectedRewardSeq FilterByInactivePersistenceMissions(const rewards::UncollectedRewardSeq& rewards,
                                                                           const MissionSeq& activeMissions);
};

}  // namespace qs::missions
