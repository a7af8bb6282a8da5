#pragma once

#include <optional>

#include "base/event.h"
#include "client/features/rewards/tiers/reward_tier.h"

namespace qs::zarnel {

// Turns the backend's description of the season's track into tiers. Screens read them from ITierRewardsModel.
class ITierRewardsService {
 public:
  virtual ~ITierRewardsService() = default;

  Event<const rewards::RewardTierList&> RewardsReceived;  // the whole track, in the backend's order
  Event<std::optional<int>> TierIdReceived;               // the player's tier, from every current player record
};

}  // namespace qs::zarnel
