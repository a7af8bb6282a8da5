#pragma once

#include <memory>
#include <vector>

#include "client/features/rewards/base_multiplier_reward.h"
#include "client/features/zarnel/boosted_reward_data.h"

namespace qs::zarnel {

// Multiplies a milestone's rewards of some types.
class MultiplierRewardData final : public rewards::BaseMultiplierReward, public IMilestoneExtraReward {
 public:
  using BaseMultiplierReward::BaseMultiplierReward;
};

// The extra rewards of a tiers frenzy.
struct MilestoneRewardsData {
  std::shared_ptr<zarnel::MultiplierRewardData> MultiplierRewardData;  // null if nothing is multiplied
  std::vector<std::shared_ptr<zarnel::BoostedRewardData>> BoostedRewardData;
};

}  // namespace qs::zarnel
