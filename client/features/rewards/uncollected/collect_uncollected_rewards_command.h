#pragma once

#include "base/cancellation.h"
#include "base/task.h"
#include "client/features/rewards/reward_types.h"
#include "engine/math.h"

namespace qs::rewards {

// Collects rewards from the button that the player pressed, and reveals the packs among them. If all are already
// collected, it only plays the animations. If the token is cancelled meanwhile, their contents are only counted.
// Returns whether the packs are revealed, which replaces the popup that offered them.
class ICollectUncollectedRewardsCommand {
 public:
  virtual ~ICollectUncollectedRewardsCommand() = default;
  virtual Task<bool> Execute(UncollectedRewardSeq rewards, Vector3 buttonPosition, CancellationToken token = {}) = 0;
};

}  // namespace qs::rewards
