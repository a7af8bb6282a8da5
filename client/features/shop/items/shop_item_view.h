#pragma once

#include <memory>

#include "base/event.h"
#include "client/features/shop/items/base_shop_list_item_properties.h"

namespace qs::shop {

// One item of a list: a product, and the component that shows it.
class ShopItemView final : public Object {
 public:
  Event<const ShopItemView&> PurchaseButtonClicked;
  Event<const ShopItemView&> InformationButtonClicked;

  ShopItemView(BaseShopListItemProperties& properties, const ShopItemBlueprint& blueprint, bool shouldShowInfoButton);

  BaseShopListItemProperties& Properties() const { return *_properties; }
  // The product of the first blueprint.
  const std::shared_ptr<payments::StoreProduct>& StoreProduct() const { return _storeProduct; }

  void UpdateBlueprint(const ShopItemBlueprint& blueprint) { _properties->ApplyParameters(blueprint); }
  void Dispose();

 private:
  void OnBuyClicked() { PurchaseButtonClicked(*this); }
  void OnInformationClicked() { InformationButtonClicked(*this); }

  const Handle<BaseShopListItemProperties> _properties;
  const std::shared_ptr<payments::StoreProduct> _storeProduct;
};

}  // namespace qs::shop
