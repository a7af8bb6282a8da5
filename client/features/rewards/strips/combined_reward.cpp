/*
 * Turns a list of rewards into strip items, grouping packs by orb and other rewards by their
 * wrapped type.
 */
#include "client/features/rewards/strips/combined_reward.h"

#include "api/shared/records.h"
#include "base/ordered_map.h"
#include "client/features/rewards/reward_extensions.h"

namespace qs::rewards {

std::vector<CombinedReward> CombinedReward::Combine(const WrappedRewardList& rewards) {
  const auto [others, packs] = WrappedRewardExtension::SplitRewardPacks(rewards);
  OrderedMap<WrappedRewardType, WrappedRewardList> groups;
  // A group is created together with its first reward, so it is not empty and RewardType() can
  // read front().
  for (const auto& each : others) groups[each->Type].push_back(each);

  std::vector<CombinedReward> combined;
  for (const auto& group : groups) combined.push_back({group.second});
  for (const OrbGroup& orbs : RewardExtensions::GroupOrbs(packs)) {
    combined.push_back({WrappedRewardExtension::ToWrappedRewards(orbs.Orbs)});
  }
  return combined;
}

}  // namespace qs::rewards
