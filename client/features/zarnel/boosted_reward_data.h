#pragma once

#include <cstdint>
#include <memory>
#include <utility>
#include <vector>

#include "client/features/rewards/reward_types.h"

namespace qs::zarnel {

// What a boost or a frenzy adds to a milestone's rewards.
class IMilestoneExtraReward {
 public:
  virtual ~IMilestoneExtraReward() = default;
};

class BoostedRewardData final : public IMilestoneExtraReward {
 public:
  using Rewards = std::vector<std::shared_ptr<rewards::IReward>>;

  BoostedRewardData(std::int64_t milestoneValue, Rewards boostedRewards)
      : MilestoneValue(milestoneValue), BoostedRewards(std::move(boostedRewards)) {}

  const std::int64_t MilestoneValue;  // the points of the milestone that it belongs to
  const Rewards BoostedRewards;
};

}  // namespace qs::zarnel
