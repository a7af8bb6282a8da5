/*
 * Ties one product to its on-screen component: it applies the blueprint, then passes the
 * component's clicks on as events that carry the item itself.
 */
#include "client/features/shop/items/shop_item_view.h"

namespace qs::shop {

ShopItemView::ShopItemView(BaseShopListItemProperties& properties, const ShopItemBlueprint& blueprint,
                           bool shouldShowInfoButton)
    : _properties(&properties), _storeProduct(blueprint.StoreProduct) {
  UpdateBlueprint(blueprint);
  properties.SetInfoButtonVisibility(shouldShowInfoButton);
  properties.BuyClicked += {this, &ShopItemView::OnBuyClicked};
  properties.InformationButtonClicked += {this, &ShopItemView::OnInformationClicked};
}

void ShopItemView::Dispose() {
  // Once both events are cleared, a click that still arrives reaches no listener.
  PurchaseButtonClicked.Clear();
  InformationButtonClicked.Clear();
}

}  // namespace qs::shop
