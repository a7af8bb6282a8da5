/*
 * Collects the templates from which the items of the shop's lists are made. Apart from the shards
 * item and the badges, a kind comes twice, once under its plain name and once with the prefix
 * Portrait. Both have the same component type, so code can pick one by orientation and treat the
 * result alike. Only the badges may be missing.
 */
#pragma once

#include "client/features/shop/items/shop_list_items.h"
#include "engine/assets/data_asset.h"

namespace qs::shop {

// The templates for the items of the shop's lists, by their kind and the orientation of the screen.
class ShopElementTemplateConfiguration final : public DataAsset {
 public:
  // A missing badge fits SetBadge of BaseShopListItemProperties, which takes null and then shows
  // the default background.
  TemplateRef<GameObject> BestValueBadge{"BestValueBadge", Presence::Optional};
  TemplateRef<GameObject> MostPopularBadge{"MostPopularBadge", Presence::Optional};

  TemplateRef<ShopListItemProperties> ShopListItem{"ShopListItem"};
  // Has the component type of ShopListItem, so the same code can fill either.
  TemplateRef<ShopListItemProperties> ShopListStellarItem{"ShopListStellarItem"};
  TemplateRef<ShopListBundleItemProperties> ShopListBundleItem{"ShopListBundleItem"};
  // Four templates share this component type: the plain and the Stellar one, each in two
  // orientations.
  TemplateRef<ShopListRewardPackBundleItemProperties> ShopListRewardPackBundleItem{"ShopListRewardPackBundleItem"};
  TemplateRef<ShopListRewardPackBundleItemProperties> ShopListStellarRewardPackBundleItem{
      "ShopListStellarRewardPackBundleItem"};
  TemplateRef<ShopListItemDiamondProperties> ShopListDiamondItem{"ShopListDiamondItem"};

  TemplateRef<ShopListItemProperties> PortraitShopListItem{"PortraitShopListItem"};
  TemplateRef<ShopListItemProperties> PortraitShopListStellarItem{"PortraitShopListStellarItem"};
  TemplateRef<ShopListBundleItemProperties> PortraitShopListBundleItem{"PortraitShopListBundleItem"};
  TemplateRef<ShopListRewardPackBundleItemProperties> PortraitShopListRewardPackBundleItem{
      "PortraitShopListRewardPackBundleItem"};
  TemplateRef<ShopListRewardPackBundleItemProperties> PortraitShopListStellarRewardPackBundleItem{
      "PortraitShopListStellarRewardPackBundleItem"};
  TemplateRef<ShopListItemDiamondProperties> PortraitShopListDiamondItem{"PortraitShopListDiamondItem"};

  TemplateRef<ShopListOrbBundleItemProperties> ShopListOrbWithCoinsBundleItem{"ShopListOrbWithCoinsBundleItem"};
  TemplateRef<ShopListOrbBundleItemProperties> PortraitShopListOrbWithCoinsBundleItem{
      "PortraitShopListOrbWithCoinsBundleItem"};
  TemplateRef<ShopListItemShardsProperties> ShopListShardsItem{"ShopListShardsItem"};
};

}  // namespace qs::shop
