/*
 * Holds the prefabs for the store's list items and badges as fields of a data asset. Each is
 * optional, so whoever uses one must be ready for its absence. The text in braces repeats the
 * member's name; the compiler doesn't compare the two, so a renaming has to look at both.
 */
#pragma once

#include "engine/assets/data_asset.h"
#include "engine/scene/fields.h"

namespace qs::app {

// The templates of what the store's lists are made of.
class ShopElementTemplateConfiguration final : public DataAsset {
 public:
  // The two badges have no portrait counterpart.
  Prefab<GameObject> BestValueBadge{"BestValueBadge", Presence::Optional};
  Prefab<GameObject> MostPopularBadge{"MostPopularBadge", Presence::Optional};
  Prefab<GameObject> ShopListItem{"ShopListItem", Presence::Optional};
  Prefab<GameObject> ShopListStellarItem{"ShopListStellarItem", Presence::Optional};
  Prefab<GameObject> ShopListBundleItem{"ShopListBundleItem", Presence::Optional};
  Prefab<GameObject> ShopListRewardPackBundleItem{"ShopListRewardPackBundleItem", Presence::Optional};
  Prefab<GameObject> ShopListStellarRewardPackBundleItem{"ShopListStellarRewardPackBundleItem", Presence::Optional};
  Prefab<GameObject> ShopListDiamondItem{"ShopListDiamondItem", Presence::Optional};
  // The six kinds from ShopListItem to ShopListDiamondItem again, in the same order, for portrait.
  Prefab<GameObject> PortraitShopListItem{"PortraitShopListItem", Presence::Optional};
  Prefab<GameObject> PortraitShopListStellarItem{"PortraitShopListStellarItem", Presence::Optional};
  Prefab<GameObject> PortraitShopListBundleItem{"PortraitShopListBundleItem", Presence::Optional};
  Prefab<GameObject> PortraitShopListRewardPackBundleItem{"PortraitShopListRewardPackBundleItem", Presence::Optional};
  Prefab<GameObject> PortraitShopListStellarRewardPackBundleItem{"PortraitShopListStellarRewardPackBundleItem",
                                                                 Presence::Optional};
  Prefab<GameObject> PortraitShopListDiamondItem{"PortraitShopListDiamondItem", Presence::Optional};
  // This kind has both forms too, but they stand together here, outside the two blocks above.
  Prefab<GameObject> ShopListOrbWithCoinsBundleItem{"ShopListOrbWithCoinsBundleItem", Presence::Optional};
  Prefab<GameObject> PortraitShopListOrbWithCoinsBundleItem{"PortraitShopListOrbWithCoinsBundleItem",
                                                            Presence::Optional};
  // Has no portrait form, unlike the other list items.
  Prefab<GameObject> ShopListShardsItem{"ShopListShardsItem", Presence::Optional};
};

}  // namespace qs::app
