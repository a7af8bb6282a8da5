/*
 * Sorts and counts the uncollected rewards of the strikes. LinkedId ties a reward to its mission:
 * an objective-count reward has exactly the mission's InstanceId, while an objective's reward has
 * a longer id that contains it. The filters fetch the current mission once and hold it in their
 * predicate, so a result stays tied to the mission of the time of the call.
 */
#include "client/features/zarnel/zarnel_strikes_extensions.h"

#include <set>
#include <string>

#include "api/shared/records.h"
#include "client/core/app/server_time_provider.h"
#include "client/core/utils/timing/time.h"
#include "client/features/missions/mission.h"
#include "client/features/zarnel/zarnel_strikes_model.h"

namespace qs::zarnel {

using rewards::UncollectedRewardSeq;

namespace {

// Whether an objective of the mission has brought the reward.
bool IsOf(const missions::Mission* mission, const rewards::IUncollectedReward& reward) {
  // For example, a mission "m7" matches the linked id "m7_2". Without a mission nothing matches.
  return mission && reward.LinkedId.find(mission->InstanceId) != std::string::npos;
}

}  // namespace

rewards::RewardSeq ZarnelStrikesExtensions::FilterVisibleRewardsTypes(const rewards::RewardSeq& rewards) {
  return rewards.Where(
      [](const auto& reward) { return rewards::TypeOf(reward) != rewards::RewardType::ZarnelStrikePoints; });
}

UncollectedRewardSeq ZarnelStrikesExtensions::FilterZarnelStrikesObjectiveCountRewards(
    const IZarnelStrikesModel& strikes, const UncollectedRewardSeq& rewards) {
  return rewards.Where([mission = strikes.ZarnelStrikesMission()](const auto& reward) {
    if (reward->Source != rewards::RewardSourceType::ZarnelStrikeObjectiveCount) return false;
    // Without a current mission, all objective-count rewards count as earlier ones.
    return !mission || reward->LinkedId != mission->InstanceId;
  });
}

UncollectedRewardSeq ZarnelStrikesExtensions::FilterObjectiveRewardsOfEarlierMissions(
    const IZarnelStrikesModel& strikes, const UncollectedRewardSeq& rewards) {
  return rewards.Where([mission = strikes.ZarnelStrikesMission()](const auto& reward) {
    // IsOf is false for a null mission, so then every objective reward passes.
    return reward->Source == rewards::RewardSourceType::ZarnelStrikeObjective && !IsOf(mission.get(), *reward);
  });
}

UncollectedRewardSeq ZarnelStrikesExtensions::FilterRewardsReadyToCollect(const UncollectedRewardSeq& rewards,
                                                                          const app::IServerTimeProvider& serverTime) {
  // The time is read once, so all rewards are compared with the same moment. A reward that is due
  // exactly now passes.
  return rewards.Where(
      [now = serverTime.Time().Now()](const auto& reward) { return reward->CollectionTimestamp <= now; });
}

int ZarnelStrikesExtensions::GetUncollectedObjectiveRewardsCount(const UncollectedRewardSeq& rewards,
                                                                 const IZarnelStrikesModel& strikes) {
  const auto mission = strikes.ZarnelStrikesMission();
  if (!mission) return 0;
  // An objective can bring several rewards with the same LinkedId, and the set counts it once: the
  // ids "a", "a" and "b" give 2.
  std::set<std::string> objectives;
  for (const auto& reward : rewards) {
    if (reward->Source != rewards::RewardSourceType::ZarnelStrikeObjective) continue;
    if (IsOf(mission.get(), *reward)) objectives.insert(reward->LinkedId);
  }
  return static_cast<int>(objectives.size());
}

std::shared_ptr<api::missions::IObjectiveCountReward>
ZarnelStrikesExtensions::TryGetZarnelStrikeMissionObjectiveCountReward(const missions::Mission& mission) {
  // Only the first reward is used, even if the mission lists more.
  return mission.ObjectiveCountRewards.empty() ? nullptr : mission.ObjectiveCountRewards.front();
}

}  // namespace qs::zarnel
