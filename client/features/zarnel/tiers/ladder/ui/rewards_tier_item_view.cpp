#include "client/features/zarnel/tiers/ladder/ui/rewards_tier_item_view.h"

#include <utility>

template class qs::KnownComponent<qs::zarnel::RewardsTierItemView>;

namespace qs::zarnel {

void RewardsTierItemView::Configure(const rewards::RewardTier& tier, std::shared_ptr<const Sprite> badge,
                                    bool isUnlocked, bool isShown) {
  TierBadgeImage->SetEnabled(badge != nullptr);  // an image without a sprite is a white box
  TierBadgeImage->SetSprite(std::move(badge));
  SetRequiredPoints(tier.From);
  SetIsUnlocked(isUnlocked);
  TierItemParent->SetActive(isShown);
  if (!isShown) Rect().SetSize(Axis::Vertical, 0);  // or it would leave a gap in the list
}

}  // namespace qs::zarnel
