#pragma once

#include <vector>

#include "client/features/rewards/wrapped_reward_extension.h"

namespace qs::rewards {

// Rewards of one kind, which share an item in a strip. Never empty.
struct CombinedReward {
  WrappedRewardList Rewards;

  WrappedRewardType RewardType() const { return Rewards.front()->Type; }

  // Packs come last, one item for each kind of orb.
  static std::vector<CombinedReward> Combine(const WrappedRewardList& rewards);
};

}  // namespace qs::rewards
