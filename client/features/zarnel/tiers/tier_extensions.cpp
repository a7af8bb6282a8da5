/*
 * Looks things up in tier data: the milestones that carry a reward of given types, and the text
 * for a tooltip type. Both searches go through their input in order and leave it unchanged.
 */
#include "client/features/zarnel/tiers/tier_extensions.h"

#include <algorithm>

#include "api/shared/records.h"
#include "client/features/rewards/reward.h"

namespace qs::zarnel {

TierExtensions::Milestones TierExtensions::GetMilestonesWith(const rewards::RewardTier& tier,
                                                             const std::vector<rewards::RewardType>& rewardTypes) {
  const auto isWanted = [&](const auto& reward) { return std::ranges::count(rewardTypes, reward->Type) > 0; };
  Milestones found;
  // The copies are shared pointers, so the result refers to the tier's own milestones. An empty
  // list of types matches nothing.
  std::ranges::copy_if(tier.Milestones, std::back_inserter(found),
                       [&](const auto& each) { return std::ranges::any_of(each->Rewards, isWanted); });
  return found;
}

std::string TierExtensions::GetTooltipDescription(const Tooltips& tooltips, std::string_view tooltipType) {
  const auto found = std::ranges::find_if(tooltips, [&](const auto& each) { return each->Type == tooltipType; });
  return found != tooltips.end() ? (*found)->Description : "";
}

}  // namespace qs::zarnel
