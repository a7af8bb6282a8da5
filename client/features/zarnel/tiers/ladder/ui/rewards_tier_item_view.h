#pragma once

#include "client/features/rewards/tiers/reward_tier.h"
#include "client/features/zarnel/tiers/ladder/reward_item_view.h"

namespace qs::zarnel {

// The header of a tier in the ladder.
class RewardsTierItemView final : public RewardItemView {
 public:
  Ref<GameObject> TierItemParent{"_tierItemParent"};
  Ref<Image> TierBadgeImage{"_tierBadgeImage"};

  void Configure(const rewards::RewardTier& tier, std::shared_ptr<const Sprite> badge, bool isUnlocked, bool isShown);
};

}  // namespace qs::zarnel
