/*
 * Holds the season header of the missions hub: a logo with its glow, and below it a scrollable row
 * with an item for each reward tier. SetupLogo and SetupRewardTiers are separate entry points, one
 * fed by the season's badge configuration and the other by tiers that arrive already paired with
 * their badge sprites. Scene objects are reached through references built from string keys, so
 * renaming a member here does not change the key it is looked up by.
 */
#pragma once

#include <memory>
#include <utility>
#include <vector>

#include "client/core/app/configuration/tier_badges_configuration.h"
#include "client/gui/views/sub_view.h"
#include "engine/ui/image.h"
#include "engine/ui/scroll_view.h"
#include "engine/ui/text.h"

namespace qs::rewards {
struct RewardTier;
}

namespace qs::missions {

class MissionsHubSeasonHeaderTierItem final : public Component {
 public:
  // The key is independent of the member's name and has to stay in step with the object it refers
  // to.
  Ref<Image> TierBadgeImage{"_tierBadgeImage"};
  Ref<GameObject> CurrentTierIndicator{"_currentTierIndicator"};
  Ref<GameObject> UnlockedIndicator{"_unlockedIndicator"};
  Ref<GameObject> LockedIndicator{"_lockedIndicator"};
  Ref<Text> RequiredZarnelText{"_requiredZarnelText"};
  Ref<GameObject> ProgressFillIndicator{"_progressFillIndicator"};
  Ref<GameObject> LinkObject{"_linkObject"};  // leads to the previous tier
  Ref<GameObject> FinalTierActiveIndicator{"_finalTierActiveIndicator"};

  // Takes shared ownership of the tier and the badge, both as const, so an item can read them but
  // not alter them.
  void SetUp(std::shared_ptr<const rewards::RewardTier> tier, std::shared_ptr<const Sprite> badge, bool isFinalTier);
  void SetAsCurrentTier();
  void SetLocked(bool isLocked);

 private:
  // Keeps the tier alive for as long as the item refers to it.
  std::shared_ptr<const rewards::RewardTier> _rewardTier;
  bool _isFinalTier = false;
};

// The season's logo above the row of its Zarnel tiers.
class MissionHubSeasonHeaderView final : public views::SubView {
 public:
  using TierWithBadge = std::pair<std::shared_ptr<rewards::RewardTier>, std::shared_ptr<const Sprite>>;

  Ref<Image> SeasonLogoImage{"_seasonLogoImage"};
  Ref<Image> SeasonLogoGlowImage{"_seasonLogoGlowImage"};
  Ref<RectTransform> TiersTargetContainer{"_tiersTargetContainer"};
  TemplateRef<MissionsHubSeasonHeaderTierItem> TierItemTemplate{"_tierItemTemplate"};
  Ref<ScrollView> TiersScrollRect{"_tiersScrollRect"};
  Ref<RectTransform> TileItemTemplateRectTransform{"_tileItemTemplateRectTransform"};  // as wide as one tier
  Ref<RectTransform> ScrollContainerRectTransform{"_scrollContainerRectTransform"};
  Setting<float> ExtraPadding{"_extraPadding", 100};

  void SetupLogo(const app::TierBadgesConfiguration& season);
  // The tiers are ascending. Without a current tier, all are locked.
  void SetupRewardTiers(const std::vector<TierWithBadge>& tiers,
                        const std::shared_ptr<rewards::RewardTier>& currentTier);

 private:
  std::vector<Handle<MissionsHubSeasonHeaderTierItem>> _rewardTierItems;
};

}  // namespace qs::missions
