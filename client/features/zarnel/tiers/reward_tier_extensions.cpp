/*
 * Compares a point balance with the thresholds of a tier's milestones, both for the share of
 * progress and for rewards still to collect. The tier overload of HasAnyUncollectedRewards asks
 * the milestone overload and stops at the first hit.
 */
#include "client/features/zarnel/tiers/reward_tier_extensions.h"

#include <algorithm>

#include "client/features/rewards/reward.h"

namespace qs::zarnel {

float RewardTierExtensions::GetTierProgress(const rewards::RewardTier& tier, std::int64_t balance) {
  // Fewer than two milestones would make the divisor below zero or wrap it around.
  if (balance < tier.From || tier.Milestones.size() < 2) return 0;
  const auto end = std::prev(tier.Milestones.end());
  // Needs ascending thresholds. With 100, 200, 300 and a balance of 150, the first unreached one
  // has index 1, so the result is 1 / 2 = 0.5.
  const auto next = std::find_if(tier.Milestones.begin(), end,
                                 [balance](const auto& each) { return balance < each->RequiredQSPoints; });
  return static_cast<float>(next - tier.Milestones.begin()) / static_cast<float>(tier.Milestones.size() - 1);
}

bool RewardTierExtensions::HasAnyUncollectedRewards(const rewards::RewardTier& tier, std::int64_t balance) {
  return std::ranges::any_of(tier.Milestones,
                             [balance](const auto& each) { return HasAnyUncollectedRewards(*each, balance); });
}

bool RewardTierExtensions::HasAnyUncollectedRewards(const rewards::RewardMilestone& milestone, std::int64_t balance) {
  return balance >= milestone.RequiredQSPoints &&
         std::ranges::any_of(milestone.Rewards, [](const auto& each) { return !each->IsCollected(); });
}

}  // namespace qs::zarnel
