#pragma once

#include <memory>
#include <vector>

#include "client/features/rewards/reward_types.h"

namespace qs::jackpot_tower {

struct JackpotTowerRewardExtensions {
  using Reward = std::shared_ptr<rewards::IReward>;
  using UncollectedReward = std::shared_ptr<rewards::IUncollectedReward>;
  using RewardPackReward = std::shared_ptr<api::shared::IRewardPackReward>;

  // Whether the screen may show the two rewards as one item.
  static bool CanCombineWith(const Reward& reward, const Reward& other);
  // The first jackpot tower orb among the rewards, or null.
  static RewardPackReward GetJackpotTowerOrb(const std::vector<Reward>& rewards);
  static RewardPackReward GetJackpotTowerOrb(const std::vector<UncollectedReward>& uncollectedRewards);
};

}  // namespace qs::jackpot_tower
