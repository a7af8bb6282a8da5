/*
 * Answers questions about persistence missions: which mission and objective are current, what
 * rewards come next and how far the map has advanced. Objectives are identified by InstanceId and
 * located by their index in the mission's list. Milestones use counts that start at 1, so a
 * milestone with count n belongs to the objective at index n - 1, and several methods convert
 * between the two. A null mission is treated as one without objectives by the lookups that go
 * through ObjectivesOf. The reward filters first narrow by source type, then by mission.
 */
#include "client/features/missions/persistence_extensions.h"

#include <algorithm>
#include <compare>

#include "api/shared/records.h"
#include "client/features/missions/mission_display_type.h"
#include "client/features/rewards/uncollected/uncollected_rewards_utilities.h"

namespace qs::missions {
namespace {

using rewards::UncollectedRewardSeq;
using MissionPtr = std::shared_ptr<const Mission>;
using Objectives = std::vector<std::shared_ptr<Objective>>;

// Replays count as exhausted only when enabled, with both numbers known and the current one above
// the limit. With a limit of 3, a current value of 3 still passes and 4 does not.
bool AreReplaysExhausted(const Mission& mission) {
  const auto& replays = mission.Replayability;
  return replays && replays->Enabled && replays->Current && replays->Limit && *replays->Current > *replays->Limit;
}

float ShareOfCompleted(const Mission& mission) {
  // Returns early so that a mission without objectives ranks lowest and is never divided by its
  // count.
  if (mission.Objectives.empty()) return 0;
  return static_cast<float>(mission.CompletedObjectiveCount()) / static_cast<float>(mission.TotalObjectiveCount());
}

// Orders the more advanced mission first. The share of completed objectives decides, and the
// progress percentage only breaks ties: 3 of 4 objectives (0.75) beats 2 of 4 (0.5) whatever the
// percentages are.
bool IsFarther(const std::shared_ptr<Mission>& a, const std::shared_ptr<Mission>& b) {
  const float shareOfA = ShareOfCompleted(*a);
  const float shareOfB = ShareOfCompleted(*b);
  return shareOfA != shareOfB ? shareOfA > shareOfB : a->ProgressPercentage() > b->ProgressPercentage();
}

// Spares the callers a null check. The result refers into the mission, or to a static empty list,
// so the mission has to stay alive while it is used.
const Objectives& ObjectivesOf(const MissionPtr& mission) {
  static const Objectives none;
  return mission ? mission->Objectives : none;
}

// Returns the index of the last completed objective, or -1.
int LastCompleted(const Objectives& objectives) {
  const auto found =
      std::find_if(objectives.rbegin(), objectives.rend(), HasStatus(MissionObjectiveStatusType::Completed));
  // Converts the reverse iterator to a forward index. If index 2 of 5 is the last completed, the
  // search stops 2 steps in, rend() - found is 3 and the result is 2. If none is completed, found
  // equals rend() and the result is -1.
  return static_cast<int>(objectives.rend() - found) - 1;
}

UncollectedRewardSeq FilterBySource(const UncollectedRewardSeq& rewards) {
  return rewards::UncollectedRewardsUtilities::FilterBySourceTypes(rewards,
                                                                   PersistenceExtensions::PersistenceRewardSourceTypes);
}

}  // namespace

const std::vector<rewards::RewardSourceType> PersistenceExtensions::PersistenceRewardSourceTypes = {
    rewards::RewardSourceType::Objective, rewards::RewardSourceType::ObjectiveCount,
    rewards::RewardSourceType::PersistentFrenzyMissionsObjective};

bool PersistenceExtensions::IsPersistenceMission(const MissionPtr& mission) {
  return IsPersistenceV3Mission(mission) || IsPersistenceV4Mission(mission);
}

bool PersistenceExtensions::IsPersistenceV3Mission(const MissionPtr& mission) {
  return mission && mission->DisplayType == MissionDisplayType::PersistenceV3;
}

bool PersistenceExtensions::IsPersistenceV4Mission(const MissionPtr& mission) {
  return mission && (mission->DisplayType == MissionDisplayType::PersistenceV4 ||
                     mission->DisplayType == MissionDisplayType::PersistenceV4CaveExplorer);
}

std::shared_ptr<Mission> PersistenceExtensions::GetCurrentPersistenceMissionForGame(const MissionSeq& missions,
                                                                                    int gameId) {
  auto candidates = missions
                        .Where([gameId](const auto& mission) {
                          return MissionExtension::IsValidForGameId(mission, gameId) && !AreReplaysExhausted(*mission);
                        })
                        .ToVector();
  std::shared_ptr<Mission> labOverdrive;
  if (LabOverdriveMissionExtensions::TryGetPersistentLabOverdriveMission(candidates, labOverdrive)) return labOverdrive;

  // Only when both versions are present is everything but version 4 removed. With one version
  // alone the list stays as it is, so a lone bar can still be chosen.
  if (std::ranges::any_of(candidates, IsPersistenceV3Mission) &&
      std::ranges::any_of(candidates, IsPersistenceV4Mission)) {
    std::erase_if(candidates, std::not_fn(IsPersistenceV4Mission));
  }
  // IsFarther puts the most advanced mission first, so the minimum is the one farthest along. On a
  // full tie the earlier candidate wins, and an empty list yields end().
  const auto farthest = std::ranges::min_element(candidates, IsFarther);
  return farthest == candidates.end() ? nullptr : *farthest;
}

std::shared_ptr<Objective> PersistenceExtensions::GetCurrentObjectiveFromMission(const MissionPtr& mission) {
  const Objectives& objectives = ObjectivesOf(mission);
  // Each status gets its own pass over the whole list, so an objective in progress at index 2 wins
  // over one not started at index 1.
  for (const auto status : {MissionObjectiveStatusType::InProgress, MissionObjectiveStatusType::NotStarted}) {
    const auto found = std::ranges::find_if(objectives, HasStatus(status));
    if (found != objectives.end()) return *found;
  }
  return GetLastCompletedObjectiveFromMission(mission);
}

bool PersistenceExtensions::IsCurrentObjective(const ObjectivePtr& objective, const MissionPtr& mission) {
  const auto current = GetCurrentObjectiveFromMission(mission);
  // Compares ids, not pointers, so a clone of the current objective matches too.
  return current && objective && current->InstanceId == objective->InstanceId;
}

std::shared_ptr<Objective> PersistenceExtensions::GetLastCompletedObjectiveFromMission(const MissionPtr& mission) {
  const int index = LastCompleted(ObjectivesOf(mission));
  return index < 0 ? nullptr : ObjectivesOf(mission)[static_cast<std::size_t>(index)];
}

std::shared_ptr<Objective> PersistenceExtensions::GetSecondToLastCompletedObjectiveFromMission(
    const MissionPtr& mission) {
  const int index = LastCompleted(ObjectivesOf(mission));
  // Rejects both -1, where nothing is completed, and 0, where the completed objective has no
  // predecessor.
  return index < 1 ? nullptr : ObjectivesOf(mission)[static_cast<std::size_t>(index) - 1];
}

bool PersistenceExtensions::IsFinalObjective(const MissionPtr& mission, const ObjectivePtr& objective) {
  const Objectives& objectives = ObjectivesOf(mission);
  // Goes by position in the list alone; the status of the objective plays no part.
  return objective && !objectives.empty() && objectives.back()->InstanceId == objective->InstanceId;
}

bool PersistenceExtensions::IsComplete(const ObjectivePtr& objective) {
  return objective && objective->Status == MissionObjectiveStatusType::Completed;
}

bool PersistenceExtensions::IsInProgress(const ObjectivePtr& objective) {
  return objective && objective->Status == MissionObjectiveStatusType::InProgress;
}

bool PersistenceExtensions::TryGetMissionObjectiveIndex(const MissionPtr& mission, const std::string& objectiveId,
                                                        int& index) {
  const Objectives& objectives = ObjectivesOf(mission);
  const auto found = std::ranges::find(objectives, objectiveId, [](const auto& each) { return each->InstanceId; });
  index = static_cast<int>(found - objectives.begin());
  return found != objectives.end();
}

PersistenceExtensions::SharedRewardList PersistenceExtensions::GetPersistenceMissionObjectiveRewards(
    const MissionPtr& mission, const std::string& objectiveId) {
  // Shared by all calls that find nothing, so callers get an empty list here and never null.
  static const auto none = std::make_shared<const rewards::RewardList>();
  int index = 0;
  if (!TryGetMissionObjectiveIndex(mission, objectiveId, index)) return none;
  const auto& objective = mission->Objectives[static_cast<std::size_t>(index)];

  // If several milestones have the same count, only the first is used here.
  const auto milestone =
      std::ranges::find_if(mission->ObjectiveCountRewards, [&](const auto& each) { return each->Count == index + 1; });
  if (milestone == mission->ObjectiveCountRewards.end() || (*milestone)->Rewards.empty()) {
    // The pointer shares ownership of the objective but points at its reward list. The list thus
    // stays valid while the caller holds the result, and later changes to it show through.
    return objective->Rewards.empty() ? none : SharedRewardList(objective, &objective->Rewards);
  }
  // Works on a copy, because appending the milestone's rewards to the objective's own list would
  // add them again on each call.
  auto rewards = std::make_shared<rewards::RewardList>(objective->Rewards);
  rewards->insert(rewards->end(), (*milestone)->Rewards.begin(), (*milestone)->Rewards.end());
  return rewards;
}

PersistenceExtensions::SharedRewardList PersistenceExtensions::GetNextRewardForPersistenceV4(
    const MissionPtr& mission) {
  if (!IsPersistenceV4Mission(mission)) return nullptr;
  auto reference = MissionExtensions::GetCurrentObjective(mission);
  // Without a current objective, for instance, the last completed one marks the player's position.
  if (!reference) reference = GetLastCompletedObjectiveFromMission(mission);
  int index = 0;
  if (!reference || !TryGetMissionObjectiveIndex(mission, reference->InstanceId, index)) return nullptr;

  for (const auto& each : mission->ObjectiveCountRewards) {
    // Takes the first milestone at or after the reference, which relies on ascending counts. With
    // counts 3 and 6, index 2 still gives the milestone of 3, since 3 - 1 >= 2, while index 3
    // gives that of 6.
    if (each->Count - 1 >= index) return std::make_shared<const rewards::RewardList>(each->Rewards);
  }
  return nullptr;
}

// Returns the fraction of the way between the two milestones around the current objective, from 0
// to 1. With counts 3 and 7 the milestones sit at indices 2 and 6: index 1 gives 1 / 2 = 0.5,
// index 2 gives 1, and index 3 gives (3 - 2) / (6 - 2) = 0.25. The counts have to ascend.
float PersistenceExtensions::GetV4ProgressFromCurrentToNextMilestone(const MissionPtr& mission) {
  if (!IsPersistenceV4Mission(mission)) return 0;
  const auto current = MissionExtensions::GetCurrentObjective(mission);
  if (!current) return MissionExtensions::IsComplete(mission) ? 1 : 0;
  int index = 0;
  if (!TryGetMissionObjectiveIndex(mission, current->InstanceId, index)) return 0;

  // The first stretch starts at the first objective, as no milestone precedes it.
  int from = 0;
  for (const auto& each : mission->ObjectiveCountRewards) {
    const int to = each->Count - 1;
    // Skip two milestones at the same position, which would divide by zero.
    if (from <= index && index <= to && from < to) {
      return static_cast<float>(index - from) / static_cast<float>(to - from);
    }
    from = to;
  }
  // Reached when the objective lies past the last milestone or the mission has no milestones.
  return 1;
}

UncollectedRewardSeq PersistenceExtensions::FilterByPersistenceMission(const UncollectedRewardSeq& rewards,
                                                                       const MissionPtr& mission) {
  return MissionExtensions::FilterByMission(FilterBySource(rewards), mission);
}

UncollectedRewardSeq PersistenceExtensions::FilterByActivePersistenceMissions(const UncollectedRewardSeq& rewards,
                                                                              const MissionSeq& activeMissions) {
  return MissionExtensions::FilterByMissions(FilterBySource(rewards), activeMissions);
}

UncollectedRewardSeq PersistenceExtensions::FilterByInactivePersistenceMissions(const UncollectedRewardSeq& rewards,
                                                                                const MissionSeq& activeMissions) {
  return FilterBySource(rewards).Where([activeMissions](const auto& reward) {
    // Keeps a reward only if no active mission has an objective with its LinkedId. The missions
    // are captured by value, so the filter does not depend on the caller's argument staying alive.
    return !activeMissions.Any(
        [&](const auto& mission) { return MissionExtensions::GetObjectiveById(mission, reward->LinkedId) != nullptr; });
  });
}

}  // namespace qs::missions
