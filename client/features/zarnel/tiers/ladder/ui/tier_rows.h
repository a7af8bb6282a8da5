#pragma once

#include <cstdint>
#include <memory>
#include <vector>

#include "client/features/rewards/tiers/reward_tier.h"
#include "client/features/zarnel/tiers/tier_group_reward_provider.h"

namespace qs::zarnel {

// Decides what the ladder lists for a tier.
struct TierRows {
  using PerkTemplate = TemplateRef<GameObject> TierGroupRewardProvider::*;

  // Returns the milestones with a row. The last one leads into the next tier, whose header stands for it.
  static std::vector<std::shared_ptr<rewards::RewardMilestone>> MilestonesOf(const rewards::RewardTier& tier);

  // Returns the templates of the perks that reaching the tier grants, except for its boxes of cards.
  static std::vector<PerkTemplate> PerksOf(const rewards::RewardTier& tier);
  static std::vector<std::shared_ptr<rewards::IReward>> BoxesOf(const rewards::RewardTier& tier);

  // Whether the second form of the ladder shows the tier's milestones at first.
  static bool IsOpenAtFirst(const rewards::RewardTier& tier, int currentTierIndex, std::int64_t zarnelBalance);
};

}  // namespace qs::zarnel
