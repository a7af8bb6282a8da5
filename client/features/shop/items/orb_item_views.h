#pragma once

#include <string>

#include "client/features/rewards/packs/reward_pack_icon_source.h"
#include "engine/ui/image.h"
#include "engine/ui/text.h"

namespace qs::shop {

struct OrbCountTextProperties {
  Setting<float> FontSize{"FontSize", 36};
  Setting<Alignment> TextAlignment{"TextAlignment", Alignment::MiddleCenter};
};

// Orbs of one kind that come with coins or gems.
class ShopListRewardPackBundleItemView final : public Component {
 public:
  Asset<rewards::RewardPackIconSource> Icons{"_iconSource"};
  Ref<Text> CountText{"_countText"};
  Ref<Image> Icon{"_icon"};
  Ref<Image> CentreShadow{"_centreShadow"};
  Ref<Image> RightShadow{"_rightShadow"};
  Record<OrbCountTextProperties> SingleCountTextProperties{"SingleCountTextProperties"};
  Record<OrbCountTextProperties> MultipleCountTextProperties{"MultipleCountTextProperties"};

  // hasMultiple: the item has orbs of another kind too.
  void Setup(const std::string& assetId, int count, bool hasMultiple);
};

// Orbs of one kind in an item whose main content they are.
class ShopListOrbPackWithCoinsBundleItemView final : public Component {
 public:
  Asset<rewards::RewardPackIconSource> Icons{"_iconSource"};
  Ref<Text> CountText{"_countText"};
  Ref<Image> Icon{"_icon"};
  Ref<GameObject> CoinsIconParent{"_coinsIconParent"};
  Ref<GameObject> RightShadow{"_rightShadow"};

  void Setup(const std::string& assetId, int count, bool showCoinsIcon);
};

}  // namespace qs::shop
