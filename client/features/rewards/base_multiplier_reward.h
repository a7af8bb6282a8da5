/*
 * Pairs a multiplier with the reward types it applies to. Both fields are const, so they are fixed
 * at construction and an object cannot be assigned over.
 */
#pragma once

#include <memory>
#include <utility>
#include <vector>

#include "api/shared/forward.h"

namespace qs::rewards {

// Multiplies rewards of some types.
class BaseMultiplierReward {
 public:
  using Types = std::vector<std::shared_ptr<api::shared::IRewardMultiplierItemReward>>;

  BaseMultiplierReward(Types rewardTypes, float multiplierValue)
      : RewardTypes(std::move(rewardTypes)), MultiplierValue(multiplierValue) {}
  virtual ~BaseMultiplierReward() = default;

  const Types RewardTypes;
  const float MultiplierValue;
};

}  // namespace qs::rewards
