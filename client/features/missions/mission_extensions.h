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

// Questions about missions that everybody answers alike. What is missing gives a neutral answer.
struct MissionExtensions {
  using MissionPtr = std::shared_ptr<const Mission>;
  using ObjectivePtr = std::shared_ptr<const Objective>;

  static bool IsPremiumMission(const MissionPtr& mission);
  static bool IsDailyMission(const MissionPtr& mission);  // also one that says nothing of its kind
  static bool IsSeasonalChallengeMission(const MissionPtr& mission);
  static bool IsSeasonalChallenge(const MissionPtr& mission);
  static bool IsMissionChase(const MissionPtr& mission);
  static bool IsMissionFrenzy(const MissionPtr& mission);
  static bool IsProgressPack(const MissionPtr& mission);
  static bool IsLabOverdrive(const MissionPtr& mission);
  static bool IsTimedObjectiveMission(const MissionPtr& mission);
  static bool IsComplete(const MissionPtr& mission);  // also one without objectives
  // Its first objective opens a premium mission.
  static bool IsLockedPremiumMission(const MissionPtr& mission);
  static bool IsBoltOnMissionWithDiamonds(const MissionPtr& mission);  // each objective's first reward is diamonds
  static bool IsMissionAvailable(const MissionPtr& mission, DateTime currentTime);

  // The first that is neither completed nor unknown, or none.
  static std::shared_ptr<Objective> GetCurrentObjective(const MissionPtr& mission);
  static std::shared_ptr<Objective> GetFirstUncompletedObjective(const MissionPtr& mission);
  static float GetCurrentObjectiveProgress(const MissionPtr& mission);  // 1 when there is none
  // More than 1 beyond the goal.
  static float CalculateMissionItemProgress(const ObjectivePtr& objective);
  static std::int64_t GetMinBet(const ObjectivePtr& objective);  // 0 when any will do
  static bool IsPreRequisiteObjective(const ObjectivePtr& objective);
  static bool HasAds(const ObjectivePtr& objective);
  static std::shared_ptr<Objective> GetAdObjective(const MissionPtr& mission);
  static bool HasAdObjectives(const MissionPtr& mission);
  static std::shared_ptr<Objective> GetObjectiveById(const MissionPtr& mission, const std::string& objectiveId);
  // Its own, then those for having completed as many objectives as stand up to it.
  static rewards::RewardSeq GetObjectiveRewards(const MissionPtr& mission, const std::string& objectiveId);
  static rewards::RewardSeq GetObjectiveRewardsOfType(const MissionPtr& mission, const std::string& objectiveId,
                                                      std::vector<rewards::RewardType> types);

  static ObjectiveSeq GetAllObjectives(const MissionSeq& missions);
  static ObjectiveSeq GetCompletedObjectives(const MissionSeq& missions);
  static Seq<std::string> GetObjectiveIds(const MissionSeq& missions);
  static std::shared_ptr<Mission> GetActivePremiumMission(const IMissionsModel& missions);

  static rewards::UncollectedRewardSeq GetUncollectedRewards(const ObjectivePtr& objective,
                                                             const rewards::UncollectedRewardSeq& available);
  // None, rather than nothing in a list, when either is missing.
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
  // Returns whether there is one.
  static bool TryGetPersistentLabOverdriveMission(const MissionSeq& missions, std::shared_ptr<Mission>& mission);
  static rewards::UncollectedRewardSeq FilterByLabOverdriveMission(const rewards::UncollectedRewardSeq& rewards,
                                                                   const std::shared_ptr<const Mission>& mission);
};

}  // namespace qs::missions
