/*
 * Answers questions about missions and their objectives, and matches uncollected rewards to them.
 * Single-objective lookups go through FirstObjective, which handles a null mission and respects
 * the objectives' order. Queries over several missions flatten them with GetAllObjectives and then
 * filter or project the result. Uncollected rewards are tied to a mission by comparing their
 * LinkedId with the objectives' InstanceId, or to given rewards by item id. The functions here
 * leave missions and objectives unchanged; TryGetPersistentLabOverdriveMission writes only to its
 * output argument.
 */
#include "client/features/missions/mission_extensions.h"

#include <algorithm>

#include "api/shared/records.h"
#include "client/features/missions/eligibility_extension.h"
#include "client/features/missions/mission_display_type.h"
#include "client/features/missions/missions_model.h"
#include "client/features/rewards/uncollected/uncollected_rewards_utilities.h"
#include "client/features/rewards/wrapped_reward_extension.h"

namespace qs::missions {
namespace {

using rewards::RewardSeq;
using rewards::UncollectedRewardSeq;
using rewards::UncollectedRewardsUtilities;

// An absent display type equals no text, so such a mission is of no kind here. IsDailyMission
// treats that case differently and therefore does not use this.
bool IsOfKind(const std::shared_ptr<const Mission>& mission, const char* displayType) {
  return mission && mission->DisplayType == displayType;
}

// Names the two open statuses instead of excluding Completed, so an objective with status Unknown
// is not picked as the current one.
bool IsOpen(const std::shared_ptr<Objective>& objective) {
  return objective->Status == MissionObjectiveStatusType::NotStarted ||
         objective->Status == MissionObjectiveStatusType::InProgress;
}

// Mission order decides between several matches. A null mission and a search without a match both
// give null, so callers can't tell them apart.
template <class Predicate>
std::shared_ptr<Objective> FirstObjective(const std::shared_ptr<const Mission>& mission, Predicate fits) {
  if (!mission) return nullptr;
  const auto found = std::ranges::find_if(mission->Objectives, fits);
  return found == mission->Objectives.end() ? nullptr : *found;
}

bool HasObjective(const std::shared_ptr<const Mission>& mission, const std::string& objectiveId) {
  return MissionExtensions::GetObjectiveById(mission, objectiveId) != nullptr;
}

// The emptiness test must come first, because front() on an empty list is undefined.
bool StartsWithDiamonds(const std::shared_ptr<Objective>& objective) {
  return !objective->Rewards.empty() && rewards::WrappedRewardExtension::ToWrappedRewardType(
                                            objective->Rewards.front()) == rewards::WrappedRewardType::Diamonds;
}

// An id that is not in the mission gives an empty list.
std::vector<std::shared_ptr<rewards::IReward>> RewardsOf(const Mission& mission, const std::string& objectiveId) {
  const auto found =
      std::ranges::find(mission.Objectives, objectiveId, [](const auto& each) { return each->InstanceId; });
  if (found == mission.Objectives.end()) return {};
  // Positions count from 1: the objective at index 2 has count 3 and so also earns the
  // objective-count rewards whose Count is 3.
  const auto count = found - mission.Objectives.begin() + 1;

  // This is a copy of the list, so the appended rewards don't end up in the objective itself.
  // Several entries with the same count all contribute.
  auto rewards = (*found)->Rewards;
  for (const auto& each : mission.ObjectiveCountRewards) {
    if (each->Count == count) rewards.insert(rewards.end(), each->Rewards.begin(), each->Rewards.end());
  }
  return rewards;
}

}  // namespace

bool MissionExtensions::IsPremiumMission(const MissionPtr& mission) {
  return IsOfKind(mission, MissionDisplayType::PremiumMission);
}

bool MissionExtensions::IsDailyMission(const MissionPtr& mission) {
  // A mission without a display type falls back to the daily one.
  return mission && mission->DisplayType.value_or(MissionDisplayType::DailyMission) == MissionDisplayType::DailyMission;
}

bool MissionExtensions::IsSeasonalChallengeMission(const MissionPtr& mission) {
  return IsOfKind(mission, MissionDisplayType::SeasonalChallengeMission);
}

bool MissionExtensions::IsSeasonalChallenge(const MissionPtr& mission) {
  return IsOfKind(mission, MissionDisplayType::SeasonalChallenge);
}

bool MissionExtensions::IsMissionChase(const MissionPtr& mission) {
  return IsOfKind(mission, MissionDisplayType::MissionChase);
}

bool MissionExtensions::IsMissionFrenzy(const MissionPtr& mission) {
  return IsOfKind(mission, MissionDisplayType::TiersFrenzyMission);
}

bool MissionExtensions::IsZarnelStrike(const MissionPtr& mission) {
  return IsOfKind(mission, MissionDisplayType::ZarnelStrike);
}

bool MissionExtensions::IsProgressPack(const MissionPtr& mission) {
  return IsOfKind(mission, MissionDisplayType::ProgressPack);
}

bool MissionExtensions::IsLabOverdrive(const MissionPtr& mission) {
  return IsOfKind(mission, MissionDisplayType::LabOverdrive);
}

bool MissionExtensions::IsTimedObjectiveMission(const MissionPtr& mission) {
  return mission && mission->HasTimedObjectives;
}

bool MissionExtensions::IsComplete(const MissionPtr& mission) {
  // Compares 0 with 0 for a mission without objectives, which makes it complete. Null is not
  // complete.
  return mission && mission->CompletedObjectiveCount() == mission->TotalObjectiveCount();
}

bool MissionExtensions::IsLockedPremiumMission(const MissionPtr& mission) {
  // The emptiness test guards front(). Only the first objective decides, so completing it unlocks
  // the mission however many others are open.
  return IsPremiumMission(mission) && !mission->Objectives.empty() &&
         mission->Objectives.front()->Status != MissionObjectiveStatusType::Completed;
}

bool MissionExtensions::IsBoltOnMissionWithDiamonds(const MissionPtr& mission) {
  // This also holds for a mission without objectives, as there is none to fail the test.
  return mission && std::ranges::all_of(mission->Objectives, StartsWithDiamonds);
}

bool MissionExtensions::IsMissionAvailable(const MissionPtr& mission, DateTime currentTime) {
  // The start belongs to the period and the end doesn't: a mission from 10:00 to 12:00 is
  // available at 10:00 but no longer at 12:00.
  return mission && mission->StartTime <= currentTime && currentTime < mission->EndTime;
}

std::shared_ptr<Objective> MissionExtensions::GetCurrentObjective(const MissionPtr& mission) {
  return FirstObjective(mission, IsOpen);
}

std::shared_ptr<Objective> MissionExtensions::GetFirstUncompletedObjective(const MissionPtr& mission) {
  return GetCurrentObjective(mission);
}

float MissionExtensions::GetCurrentObjectiveProgress(const MissionPtr& mission) {
  const auto current = GetCurrentObjective(mission);
  // A null mission has no current objective either, so it also gives 1.
  return current ? CalculateMissionItemProgress(current) : 1;
}

// The status takes precedence over the numbers: a completed objective counts as 1 whatever its
// targets say, and one that is not in progress as 0. Otherwise only the first target is measured.
float MissionExtensions::CalculateMissionItemProgress(const ObjectivePtr& objective) {
  if (!objective) return 0;
  if (objective->Status == MissionObjectiveStatusType::Completed) return 1;
  if (objective->Status != MissionObjectiveStatusType::InProgress || objective->Targets.empty()) return 0;
  const ObjectiveTarget& target = *objective->Targets.front();
  if (!target.TargetValue || target.Value == 0) return 0;  // 0 / 0 would be NaN
  // The casts avoid integer division, which would turn 30 of 120 into 0 instead of 0.25. There is
  // no upper clamp, so 150 of 120 gives 1.25.
  return static_cast<float>(target.Value) / static_cast<float>(*target.TargetValue);
}

std::int64_t MissionExtensions::GetMinBet(const ObjectivePtr& objective) {
  const auto wager = EligibilityExtension::GetWagerRequirement(objective);
  // Only a "greater than or equal" requirement counts as a minimum. A threshold with another
  // operator is ignored and gives 0.
  const bool isMinimum = wager && wager->RelationalOperator == api::shared::RelationalOperator::GreaterThanOrEqual;
  return isMinimum ? wager->Threshold : 0;
}

bool MissionExtensions::IsPreRequisiteObjective(const ObjectivePtr& objective) {
  // Both conditions are needed: a coin purchase objective that carries rewards of its own is not a
  // prerequisite.
  return objective && objective->Type == MissionObjectiveType::CoinsBought && objective->Rewards.empty();
}

bool MissionExtensions::HasAds(const ObjectivePtr& objective) {
  return objective && objective->Type == MissionObjectiveType::WatchAds;
}

std::shared_ptr<Objective> MissionExtensions::GetAdObjective(const MissionPtr& mission) {
  return FirstObjective(mission, HasAds);
}

bool MissionExtensions::HasAdObjectives(const MissionPtr& mission) { return GetAdObjective(mission) != nullptr; }

std::shared_ptr<Objective> MissionExtensions::GetObjectiveById(const MissionPtr& mission,
                                                               const std::string& objectiveId) {
  return FirstObjective(mission, [&](const auto& objective) { return objective->InstanceId == objectiveId; });
}

RewardSeq MissionExtensions::GetObjectiveRewards(const MissionPtr& mission, const std::string& objectiveId) {
  if (!mission) return {};
  // Captures by value, so the mission and the id stay alive for as long as the sequence holds this
  // function, even after the caller has dropped its own.
  return RewardSeq::Deferred([mission, objectiveId] { return RewardsOf(*mission, objectiveId); });
}

RewardSeq MissionExtensions::GetObjectiveRewardsOfType(const MissionPtr& mission, const std::string& objectiveId,
                                                       std::vector<rewards::RewardType> types) {
  // Filters the combined list, so objective-count rewards are subject to the types just like the
  // objective's own.
  return UncollectedRewardsUtilities::FilterByType(GetObjectiveRewards(mission, objectiveId), std::move(types));
}

ObjectiveSeq MissionExtensions::GetAllObjectives(const MissionSeq& missions) {
  // Dereferences each mission without a check, so the sequence must not contain null.
  // GetCompletedObjectives and GetObjectiveIds inherit this rule.
  return missions.SelectMany<std::shared_ptr<Objective>>([](const auto& mission) { return mission->Objectives; });
}

ObjectiveSeq MissionExtensions::GetCompletedObjectives(const MissionSeq& missions) {
  return GetAllObjectives(missions).Where(
      [](const auto& objective) { return objective->Status == MissionObjectiveStatusType::Completed; });
}

Seq<std::string> MissionExtensions::GetObjectiveIds(const MissionSeq& missions) {
  return GetAllObjectives(missions).Select([](const auto& objective) { return objective->InstanceId; });
}

std::shared_ptr<Mission> MissionExtensions::GetActivePremiumMission(const IMissionsModel& missions) {
  return MissionSeq(missions.DailyMissions()).First([](const auto& mission) {
    // A premium mission without objectives counts as complete and is therefore passed over.
    return IsPremiumMission(mission) && !IsComplete(mission);
  });
}

UncollectedRewardSeq MissionExtensions::GetUncollectedRewards(const ObjectivePtr& objective,
                                                              const UncollectedRewardSeq& available) {
  if (!objective) return {};
  return available.Where([objective](const auto& reward) { return reward->LinkedId == objective->InstanceId; });
}

std::optional<UncollectedRewardSeq> MissionExtensions::GetAssociatedUncollectedRewards(
    const std::optional<RewardSeq>& rewards, const std::optional<UncollectedRewardSeq>& available) {
  if (!rewards || !available) return std::nullopt;
  return available->Where([rewards = *rewards](const auto& uncollected) {
    // Some uncollected rewards may have no item; they are dropped before the id is read. The match
    // is by item id alone, without regard to LinkedId.
    return uncollected->Item && rewards.Any([&](const auto& reward) { return reward->Id == uncollected->Item->Id; });
  });
}

UncollectedRewardSeq MissionExtensions::FilterByMissions(const UncollectedRewardSeq& rewards,
                                                         const MissionSeq& missions) {
  return rewards.Where([missions](const auto& reward) {
    // One mission with the linked objective is enough. A null mission in the sequence matches
    // nothing.
    return missions.Any([&](const auto& mission) { return HasObjective(mission, reward->LinkedId); });
  });
}

UncollectedRewardSeq MissionExtensions::FilterByMission(const UncollectedRewardSeq& rewards,
                                                        const MissionPtr& mission) {
  // With a null mission no reward passes, rather than all of them.
  return rewards.Where([mission](const auto& reward) { return HasObjective(mission, reward->LinkedId); });
}

const std::vector<rewards::RewardSourceType> LabOverdriveMissionExtensions::LabOverdriveRewardSourceTypes = {
    rewards::RewardSourceType::PersistentFrenzyMissionsObjective};

bool LabOverdriveMissionExtensions::IsPersistentLabOverdrive(const std::shared_ptr<const Mission>& mission) {
  return IsOfKind(mission, MissionDisplayType::PersistentLabOverdrive);
}

bool LabOverdriveMissionExtensions::TryGetPersistentLabOverdriveMission(const MissionSeq& missions,
                                                                        std::shared_ptr<Mission>& mission) {
  // The output is overwritten even if the search fails, so don't pass a pointer whose old value is
  // still needed.
  mission = missions.First(IsPersistentLabOverdrive);
  return mission != nullptr;
}

UncollectedRewardSeq LabOverdriveMissionExtensions::FilterByLabOverdriveMission(
    const UncollectedRewardSeq& rewards, const std::shared_ptr<const Mission>& mission) {
  // A reward must pass both filters: it comes from a listed source type, and it is linked to an
  // objective of this mission.
  return MissionExtensions::FilterByMission(
      UncollectedRewardsUtilities::FilterBySourceTypes(rewards, LabOverdriveRewardSourceTypes), mission);
}

}  // namespace qs::missions
