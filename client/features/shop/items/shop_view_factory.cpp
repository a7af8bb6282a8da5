/*
 * Builds a shop item in steps: the bundle kind and the orientation pick a template, a badge is
 * attached if there is one, and the new view then applies the blueprint to the component. Recycle
 * removes the component and silences the view.
 */
#include "client/features/shop/items/shop_view_factory.h"

#include "client/core/utils/scene_object_extensions.h"
#include "client/features/shop/items/shop_item_view.h"

namespace qs::shop {

std::shared_ptr<ShopItemView> ShopViewFactory::GetShopItemView(const ShopItemBlueprint& blueprint,
                                                               bool shouldShowInfoButton) const {
  BaseShopListItemProperties& body = GetShopItemBody(blueprint.ShopBundleItemType);
  if (GameObject* badge = GetBadge(blueprint.BadgeType)) body.SetBadge(badge);
  return Make<ShopItemView>(body, blueprint, shouldShowInfoButton);
}

void ShopViewFactory::Recycle(ShopItemView& item) {
  // The view object lives on while someone holds it, but its component must not be used after
  // this.
  utils::SceneObjectExtensions::HideAndDestroy(item.Properties().Owner());
  item.Dispose();
}

BaseShopListItemProperties& ShopViewFactory::GetShopItemBody(ShopBundleItemType type) const {
  // The return type is spelled out because the templates have different component types and
  // because a deduced one would return a copy instead of a reference.
  const auto create = [this](const auto& landscape, const auto& portrait) -> BaseShopListItemProperties& {
    return (_isPortrait ? portrait : landscape).Create(nullptr);
  };
  const ShopElementTemplateConfiguration& all = *_templates;
  switch (type) {
    case ShopBundleItemType::CoinsAndGems:
      return create(all.ShopListBundleItem, all.PortraitShopListBundleItem);
    case ShopBundleItemType::CoinsAndOrbs:
      return create(all.ShopListRewardPackBundleItem, all.PortraitShopListRewardPackBundleItem);
    case ShopBundleItemType::Gems:
      return create(all.ShopListStellarItem, all.PortraitShopListStellarItem);
    case ShopBundleItemType::GemsAndOrbs:
      return create(all.ShopListStellarRewardPackBundleItem, all.PortraitShopListStellarRewardPackBundleItem);
    case ShopBundleItemType::Diamonds:
      return create(all.ShopListDiamondItem, all.PortraitShopListDiamondItem);
    case ShopBundleItemType::Orbs:
      return create(all.ShopListOrbWithCoinsBundleItem, all.PortraitShopListOrbWithCoinsBundleItem);
    case ShopBundleItemType::Shards:
      // Shards use the same template in both orientations.
      return create(all.ShopListShardsItem, all.ShopListShardsItem);
    case ShopBundleItemType::Coins:
      // Coins share the return below with values outside the enumeration, so every path yields an
      // item. Without a default label, the compiler can warn about a kind that is not listed.
      break;
  }
  return create(all.ShopListItem, all.PortraitShopListItem);
}

GameObject* ShopViewFactory::GetBadge(BadgeType type) const {
  if (type == BadgeType::None) return nullptr;
  const auto& badge = type == BadgeType::BestValue ? _templates->BestValueBadge : _templates->MostPopularBadge;
  // A template that is not set counts as no badge.
  return badge ? &badge.Create(nullptr) : nullptr;
}

}  // namespace qs::shop
