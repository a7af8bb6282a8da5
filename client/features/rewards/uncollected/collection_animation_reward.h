#pragma once

#include <memory>

#include "client/features/rewards/reward_types.h"
#include "engine/math.h"

namespace qs::rewards {

// A reward that flies to its counter.
struct CollectionAnimationReward {
  std::shared_ptr<IReward> Reward;
  RewardSourceType Source{};
  Vector3 OriginPosition;
};

}  // namespace qs::rewards
