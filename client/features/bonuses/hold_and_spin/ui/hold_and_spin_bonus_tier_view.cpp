/*
 * Fills the tier panel once, when its presenter is initialized: the badge goes on the images, and
 * the tier's index picks the text. Nothing here follows a later change of the tier.
 */
#include "client/features/bonuses/hold_and_spin/ui/hold_and_spin_bonus_tier_view.h"

#include "client/features/rewards/tiers/tier_rewards_model.h"
#include "client/features/seasons/season_assets_download_manager.h"

namespace qs::bonuses {

void HoldAndSpinBonusTierView::SetTierSprite(const std::shared_ptr<const Sprite>& sprite) {
  // Both images get the badge, so it is right whichever container SetIsMoreThanTierOne shows.
  TierOneImage->SetSprite(sprite);
  OtherTiersImage->SetSprite(sprite);
}

void HoldAndSpinBonusTierView::SetIsMoreThanTierOne(bool isMore) {
  TierOneTextContainer->SetActive(!isMore);
  OtherTiersTextContainer->SetActive(isMore);
}

void HoldAndSpinBonusTierPresenter::Initialize() {
  const auto tier = _tierRewardsModel.CurrentTier().Value();  // null if the backend sent no tiers
  // Without a badge, the template's picture stays.
  if (const auto badge = _seasonAssets.GetBadgeSprite(tier)) View().SetTierSprite(badge);
  View().SetIsMoreThanTierOne(tier && tier->TierIndex > 0);
}

}  // namespace qs::bonuses
