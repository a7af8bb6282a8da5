/*
 * Declares the factory that turns blueprints into items for one orientation, which is fixed on
 * construction, so another orientation needs another factory.
 */
#pragma once

#include <memory>

#include "client/features/shop/items/shop_element_template_configuration.h"

namespace qs::shop {

class ShopItemView;

// Creates the items of the shop's lists.
class ShopViewFactory {
 public:
  ShopViewFactory(std::shared_ptr<ShopElementTemplateConfiguration> templates, bool shouldShowPortraitShop)
      : _templates(std::move(templates)), _isPortrait(shouldShowPortraitShop) {}

  // The item has no parent yet.
  std::shared_ptr<ShopItemView> GetShopItemView(const ShopItemBlueprint& blueprint, bool shouldShowInfoButton) const;
  // Static because it needs no templates, so items outlive the factory that made them and can
  // still be recycled.
  static void Recycle(ShopItemView& item);

 private:
  BaseShopListItemProperties& GetShopItemBody(ShopBundleItemType type) const;
  GameObject* GetBadge(BadgeType type) const;

  std::shared_ptr<ShopElementTemplateConfiguration> _templates;
  bool _isPortrait;
};

}  // namespace qs::shop
