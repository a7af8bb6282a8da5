#pragma once

#include <memory>
#include <optional>
#include <vector>

#include "client/features/shop/items/shop_balance_view.h"
#include "client/features/shop/items/shop_view_factory.h"
#include "client/features/shop/shop_item_blueprint.h"
#include "client/features/shop/shop_perks_model.h"
#include "client/features/shop/shop_tab.h"
#include "client/gui/widgets/base_container.h"

namespace qs::shop {

class IShopTabSaleData;
class ShopItemView;

// A tab of the shop with a list of products.
class ShopPanelView : public ShopBalanceView {
 public:
  using StoreProduct = std::shared_ptr<payments::StoreProduct>;

  Event<StoreProduct, ShopTab> Purchase;  // with the panel's tab
  Event<StoreProduct> InformationButtonClicked;

  Asset<ShopElementTemplateConfiguration> ItemTemplates{"_shopElementTemplateConfiguration"};
  Ref<widgets::BaseContainer> ItemList{"_shopListContainer"};
  Setting<ShopTab> Tab{"_shopTab"};
  Ref<RectTransform> LayoutParent{"_layoutParent"};

  // Creates all items anew. Configure the panel first.
  void PopulateShopItems(const std::vector<ShopItemBlueprint>& blueprints, bool showInformationButton);
  // Keeps the items if they show the same products.
  void UpdateItemBlueprints(const std::vector<ShopItemBlueprint>& blueprints);

  virtual void SetShopPerkData(const ShopPerk& perk);
  virtual void SetSaleData(std::shared_ptr<IShopTabSaleData> sale);
  virtual void RemoveSaleData();

  void ShowSalesInfoAnimations();
  // Lets the items wait for ShowSalesInfoAnimations. Call it right after they were populated.
  void SetSalesAnimationInitialState();

  void OnEnabled() override;
  void OnLateUpdate() override;

 protected:
  void UseTemplatesFor(bool isPortrait);
  // Lays the list out once at the end of the frame, since opening the shop changes it several times.
  void RebuildLayout() { _needsLayout = true; }
  virtual void OnInformationButtonClick(const ShopItemView& item);

 private:
  void OnPurchaseButtonClick(const ShopItemView& item);
  void RemoveItems();
  void UpdatePromotion();
  void ShowPromotion();

  std::optional<ShopViewFactory> _factory;
  std::vector<std::shared_ptr<ShopItemView>> _items;
  bool _needsLayout = false;
  bool _hasInformationButtons = false;
  bool _hasSale = false;
  bool _isPerkActive = false;
  ShopPromotionType _promotion = ShopPromotionType::None;
};

}  // namespace qs::shop
