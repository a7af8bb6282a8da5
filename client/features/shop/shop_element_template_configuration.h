/*
 * Holds references to the prefabs from which the store's lists and their badges are built, as one
 * data asset. Each reference is optional, so an asset may leave some unset and code that
 * instantiates one has to allow for that. The string given to a reference repeats the name of its
 * field.
 */
#pragma once

#include "engine/assets/data_asset.h"
#include "engine/scene/fields.h"

namespace qs::app {

// The templates for the elements of the store's lists.
class ShopElementTemplateConfiguration final : public DataAsset {
 public:
  TemplateRef<GameObject> BestValueBadge{"BestValueBadge", Presence::Optional};
  TemplateRef<GameObject> MostPopularBadge{"MostPopularBadge", Presence::Optional};
  // The templates for items come in pairs, one plain and one with the prefix Portrait. A new kind
  // of item that looks different in portrait needs both.
  TemplateRef<GameObject> ShopListItem{"ShopListItem", Presence::Optional};
  TemplateRef<GameObject> ShopListStellarItem{"ShopListStellarItem", Presence::Optional};
  TemplateRef<GameObject> ShopListBundleItem{"ShopListBundleItem", Presence::Optional};
  TemplateRef<GameObject> ShopListRewardPackBundleItem{"ShopListRewardPackBundleItem", Presence::Optional};
  TemplateRef<GameObject> ShopListStellarRewardPackBundleItem{"ShopListStellarRewardPackBundleItem",
                                                              Presence::Optional};
  TemplateRef<GameObject> ShopListDiamondItem{"ShopListDiamondItem", Presence::Optional};
  TemplateRef<GameObject> PortraitShopListItem{"PortraitShopListItem", Presence::Optional};
  TemplateRef<GameObject> PortraitShopListStellarItem{"PortraitShopListStellarItem", Presence::Optional};
  TemplateRef<GameObject> PortraitShopListBundleItem{"PortraitShopListBundleItem", Presence::Optional};
  TemplateRef<GameObject> PortraitShopListRewardPackBundleItem{"PortraitShopListRewardPackBundleItem",
                                                               Presence::Optional};
  TemplateRef<GameObject> PortraitShopListStellarRewardPackBundleItem{"PortraitShopListStellarRewardPackBundleItem",
                                                                      Presence::Optional};
  TemplateRef<GameObject> PortraitShopListDiamondItem{"PortraitShopListDiamondItem", Presence::Optional};
  // This pair stands apart from the others, with its portrait form right below it.
  TemplateRef<GameObject> ShopListOrbWithCoinsBundleItem{"ShopListOrbWithCoinsBundleItem", Presence::Optional};
  TemplateRef<GameObject> PortraitShopListOrbWithCoinsBundleItem{"PortraitShopListOrbWithCoinsBundleItem",
                                                                 Presence::Optional};
  // The one item template without a portrait twin, so a lookup by orientation has to treat shards
  // separately.
  TemplateRef<GameObject> ShopListShardsItem{"ShopListShardsItem", Presence::Optional};
};

}  // namespace qs::app
