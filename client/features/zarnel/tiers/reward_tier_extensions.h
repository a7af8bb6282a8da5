#pragma once

#include <cstdint>

#include "client/features/rewards/tiers/reward_tier.h"

namespace qs::zarnel {

// How far a player with a balance of Zarnel points is in a tier.
struct RewardTierExtensions {
  // Returns the share of the tier's milestones that the balance reaches, from 0 to 1. The last milestone does not
  // count, because it leads into the next tier.
  static float GetTierProgress(const rewards::RewardTier& tier, std::int64_t balance);
  static bool HasAnyUncollectedRewards(const rewards::RewardTier& tier, std::int64_t balance);
  static bool HasAnyUncollectedRewards(const rewards::RewardMilestone& milestone, std::int64_t balance);
};

}  // namespace qs::zarnel
