#pragma once

#include <cstddef>
#include <cstdint>
#include <memory>
#include <vector>

#include "api/shared/forward.h"
#include "client/features/rewards/tiers/reward_tier.h"

namespace qs::seasons {

using BadgeList = std::vector<std::shared_ptr<api::shared::IBadge>>;

// The badge of each slot, null for an empty one. The slots fill from the last one; the earliest badges may get none.
BadgeList BadgesForSlots(const BadgeList& badges, std::size_t slotCount);

// The first reward of each milestone that the player has already reached when the season starts.
std::vector<std::shared_ptr<rewards::Reward>> HeadStartRewards(const rewards::RewardTierList& tiers,
                                                               const rewards::RewardTier& current, std::int64_t points);

struct LadderScroll {
  int VisibleItems = 0;
  float MinimumSeconds = 0;
  float MaximumSeconds = 0;
  float SecondsPerItem = 0;  // for each item beyond the visible ones

  // Zero if the item is visible from the start.
  float SecondsTo(int index) const;
};

}  // namespace qs::seasons
