/*
 * Computes what the new season's screen shows, from the arguments alone and without touching a
 * view or a model.
 */
#include "client/features/seasons/turnover/ui/new_season_rules.h"

#include <algorithm>

#include "client/features/rewards/reward.h"

namespace qs::seasons {

BadgeList BadgesForSlots(const BadgeList& badges, std::size_t slotCount) {
  BadgeList shown(slotCount);
  const std::size_t count = std::min(badges.size(), slotCount);
  // Copies from the back: 2 badges in 3 slots give null, first, second; 4 badges in 3 slots lose
  // the first.
  std::copy_n(badges.rbegin(), count, shown.rbegin());
  return shown;
}

std::vector<std::shared_ptr<rewards::Reward>> HeadStartRewards(const rewards::RewardTierList& tiers,
                                                               const rewards::RewardTier& current,
                                                               std::int64_t points) {
  std::vector<std::shared_ptr<rewards::Reward>> reached;
  for (const auto& tier : tiers) {
    if (tier->TierIndex > current.TierIndex) continue;
    for (const auto& milestone : tier->Milestones) {
      // The test for emptiness protects front() below, which needs an element.
      if (milestone->RequiredQSPoints > points || milestone->Rewards.empty()) continue;
      reached.push_back(milestone->Rewards.front());
    }
  }
  return reached;
}

float LadderScroll::SecondsTo(int index) const {
  const int hidden = index - (VisibleItems - 1);
  if (hidden <= 0) return 0;
  // With 5 visible items, 0.5 seconds for each further one and limits of 1 and 3, index 6 has 2
  // hidden and takes 2 seconds, and index 20 stops at 3.
  return std::min(std::max(MinimumSeconds + SecondsPerItem * static_cast<float>(hidden), MinimumSeconds),
                  MaximumSeconds);
}

}  // namespace qs::seasons
