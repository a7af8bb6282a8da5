#pragma once

#include <cstdint>
#include <memory>
#include <optional>
#include <string>
#include <vector>

#include "client/features/missions/mission.h"

namespace qs::missions {

class IMissionsModel;

using MissionSeq = Seq<std::shared_ptr<Mission>>;
using ObjectiveSeq = Seq<std::shared_ptr<Objective>>;

// Shared queries about missions. A null argument gives a neutral result.
struct MissionExtensions {
  using MissionPtr = std::shared_ptr<const Mission>;
  using ObjectivePtr = std::shared_ptr<const Objective>;

  static bool IsPremiumMission(const MissionPtr& mission);
  static bool IsDailyMission(const MissionPtr& mission);  // also true without a display type
  static bool IsSeasonalChallengeMission(const MissionPtr& mission);
  static bool IsSeasonalChallenge(const MissionPtr& mission);
  static bool IsMissionChase(const MissionPtr& mission);
  static bool IsMissionFrenzy(const MissionPtr& mission);
  static bool IsZarnelStrike(const MissionPtr& mission);
  static bool IsProgressPack(const MissionPtr& mission);
  static bool IsLabOverdrive(const MissionPtr& mission);
  static bool IsTimedObjectiveMission(const MissionPtr& mission);
  static bool IsComplete(const MissionPtr& mission);  // also true without objectives
  // True for a premium mission whose first objective, which unlocks it, is not completed.
  static bool IsLockedPremiumMission(const MissionPtr& mission);
  static bool IsBoltOnMissionWithDiamonds(const MissionPtr& mission);  // each objective's first reward is diamonds
  static bool IsMissionAvailable(const MissionPtr& mission, DateTime currentTime);

  // Returns the first objective that is neither completed nor unknown, or null.
  static std::shared_ptr<Objective> GetCurrentObjective(const MissionPtr& mission);
  static std::shared_ptr<Objective> GetFirstUncompletedObjective(const MissionPtr& mission);
  static float GetCurrentObjectiveProgress(const MissionPtr& mission);  // 1 if there is no current objective
  // Can exceed 1 when the progress is past the target.
  static float CalculateMissionItemProgress(const ObjectivePtr& objective);
  static std::int64_t GetMinBet(const ObjectivePtr& objective);  // 0 without a minimum
  static bool IsPreRequisiteObjective(const ObjectivePtr& objective);
  static bool HasAds(const ObjectivePtr& objective);
  static std::shared_ptr<Objective> GetAdObjective(const MissionPtr& mission);
  static bool HasAdObjectives(const MissionPtr& mission);
  static std::shared_ptr<Objective> GetObjectiveById(const MissionPtr& mission, const std::string& objectiveId);
  // Returns the objective's own rewards, then the objective-count rewards for its position in the mission.
  static rewards::RewardSeq GetObjectiveRewards(const MissionPtr& mission, const std::string& objectiveId);
  static rewards::RewardSeq GetObjectiveRewardsOfType(const MissionPtr& mission, const std::string& objectiveId,
                                                      std::vector<rewards::RewardType> types);

  static ObjectiveSeq GetAllObjectives(const MissionSeq& missions);
  static ObjectiveSeq GetCompletedObjectives(const MissionSeq& missions);
  static Seq<std::string> GetObjectiveIds(const MissionSeq& missions);
  static std::shared_ptr<Mission> GetActivePremiumMission(const IMissionsModel& missions);

  static rewards::UncollectedRewardSeq GetUncollectedRewards(const ObjectivePtr& objective,
                                                             const rewards::UncollectedRewardSeq& available);
  // Returns nullopt, not an empty sequence, if either argument is nullopt.
  static std::optional<rewards::UncollectedRewardSeq> GetAssociatedUncollectedRewards(
      const std::optional<rewards::RewardSeq>& rewards, const std::optional<rewards::UncollectedRewardSeq>& available);
  static rewards::UncollectedRewardSeq FilterByMissions(const rewards::UncollectedRewardSeq& rewards,
                                                        const MissionSeq& missions);
  static rewards::UncollectedRewardSeq FilterByMission(const rewards::UncollectedRewardSeq& rewards,
                                                       const MissionPtr& mission);
};

struct LabOverdriveMissionExtensions {
  static const std::vector<rewards::RewardSourceType> LabOverdriveRewardSourceTypes;

  static bool IsPersistentLabOverdrive(const std::shared_ptr<const Mission>& mission);
  // Returns whether such a mission was found.
  static bool TryGetPersistentLabOverdriveMission(const MissionSeq& missions, std::shared_ptr<Mission>& mission);
  static rewards::UncollectedRewardSeq FilterByLabOverdriveMission(const rewards::UncollectedRewardSeq& rewards,
                                                                   const std::shared_ptr<const Mission>& mission);
};

}  // namespace qs::missions
