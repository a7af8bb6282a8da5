/*
 * Builds the row of season tiers and shows the logo above the data it is given. SetupRewardTiers
 * discards the previous items and creates one per tier, calling SetUp on each before the current
 * and locked states, which rely on what SetUp stores. It then sizes the scroll area and moves it
 * to the half with the player's tier.
 */
#include "client/features/missions/hub/ui/mission_hub_season_header_view.h"

#include <ranges>

#include "client/core/utils/currency_format_util.h"
#include "client/core/utils/scene_object_extensions.h"
#include "client/features/rewards/tiers/reward_tier.h"
#include "engine/assets/skeleton_rule.h"
#include "engine/scene/game_object.h"

namespace qs::missions {
namespace {

// The initializer is what counts here, not the value. SetAsCurrentTier only switches these two
// marks on, so they have to start hidden.
const bool kIsNotTheCurrentTier =
    FinishSkeleton<MissionsHubSeasonHeaderTierItem>([](MissionsHubSeasonHeaderTierItem& item) {
      item.CurrentTierIndicator->SetActive(false);
      item.FinalTierActiveIndicator->SetActive(false);
    });

}  // namespace

void MissionsHubSeasonHeaderTierItem::SetUp(std::shared_ptr<const rewards::RewardTier> tier,
                                            std::shared_ptr<const Sprite> badge, bool isFinalTier) {
  _rewardTier = std::move(tier);
  _isFinalTier = isFinalTier;
  TierBadgeImage->SetSprite(std::move(badge));
  // The lowest tier has no tier before it to be linked with.
  if (_rewardTier->TierIndex == 0) LinkObject->SetActive(false);
}

void MissionsHubSeasonHeaderTierItem::SetAsCurrentTier() {
  CurrentTierIndicator->SetActive(true);
  if (_isFinalTier) FinalTierActiveIndicator->SetActive(true);
}

void MissionsHubSeasonHeaderTierItem::SetLocked(bool isLocked) {
  UnlockedIndicator->SetActive(!isLocked);
  ProgressFillIndicator->SetActive(!isLocked);
  LockedIndicator->SetActive(isLocked);
  // An unlocked item hides its requirement along with the locked indicator, so the text needs no
  // update.
  if (!isLocked) return;
  RequiredZarnelText->SetText(
      utils::CurrencyFormatUtil::Format(_rewardTier->From, effects::CollectionItemType::Zarnel, true, false));
}

void MissionHubSeasonHeaderView::SetupLogo(const app::TierBadgesConfiguration& season) {
  SeasonLogoImage->SetSprite(season.Logo());
  SeasonLogoGlowImage->SetSprite(season.LogoGlow.Get());
  // A season may come without a glow, and the object is then hidden instead of showing an image
  // without a sprite.
  SeasonLogoGlowImage->Owner().SetActive(season.LogoGlow.Get() != nullptr);
}

void MissionHubSeasonHeaderView::SetupRewardTiers(const std::vector<TierWithBadge>& tiers,
                                                  const std::shared_ptr<rewards::RewardTier>& currentTier) {
  for (const auto& each : _rewardTierItems) {
    if (each) utils::SceneObjectExtensions::HideAndDestroy(each->Owner());
  }
  _rewardTierItems.clear();
  // Reading the last tier and dividing by the count below both need at least one tier.
  if (tiers.empty()) return;

  // Without a current tier, -1 lies below index 0, so the tiers from 0 up are all locked and none
  // is marked.
  const int currentIndex = currentTier ? currentTier->TierIndex : -1;
  // Taken from the end of the list, so the tiers have to arrive in ascending order.
  const int finalIndex = tiers.back().first->TierIndex;
  for (const auto& [tier, badge] : tiers | std::views::reverse) {
    auto& item = TierItemTemplate.Create(&TiersTargetContainer->Owner());
    item.Owner().SetName("RewardTierItem_" + std::to_string(tier->TierIndex));
    item.SetUp(tier, badge, tier->TierIndex == finalIndex);
    if (tier->TierIndex == currentIndex) item.SetAsCurrentTier();
    // The player's own tier is open: at index 1 of 0 to 3, tiers 0 and 1 are unlocked and 2 and 3
    // are locked.
    item.SetLocked(currentIndex < tier->TierIndex);
    _rewardTierItems.push_back(&item);
  }

  const auto count = static_cast<float>(tiers.size());
  ScrollContainerRectTransform->SetSize(Axis::Horizontal,
                                        ExtraPadding + TileItemTemplateRectTransform->Size().X * count);
  // The index is raised by 1 to count tiers reached: of four, index 0 gives 0.25 and index 1 gives
  // 0.5, which already scrolls to the end.
  const bool isInSecondHalf = static_cast<float>(currentIndex + 1) / count >= 0.5f;
  TiersScrollRect->SetNormalizedPosition(Axis::Horizontal, isInSecondHalf ? 1 : 0);
}

}  // namespace qs::missions
