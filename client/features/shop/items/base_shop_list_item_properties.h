#pragma once

#include <string>

#include "base/event.h"
#include "client/features/shop/shop_item_blueprint.h"
#include "engine/motion/animator.h"
#include "engine/ui/button.h"
#include "engine/ui/text.h"

namespace qs::shop {

// The pictures of an item, for small amounts first.
class ShopItemIconsConfiguration final : public DataAsset {
 public:
  FieldList<TemplateRef<GameObject>> Icons{"Icons"};
};

// What all items of the shop's lists have in common.
class BaseShopListItemProperties : public Component {
 public:
  Event<> BuyClicked;
  Event<> InformationButtonClicked;

  Asset<ShopItemIconsConfiguration> IconsConfiguration{"IconsConfiguration"};
  Ref<Text> CurrencyAmountText{"CurrencyAmountText"};  // the price
  RefList<Button> PurchaseButtons{"PurchaseButtons"};
  RefList<GameObject> DefaultSprites{"DefaultSprites"};          // the background
  RefList<GameObject> HighlightedSprites{"HighlightedSprites"};  // the background with a badge
  Ref<GameObject> CoinImagePlaceholder{"CoinImagePlaceholder"};
  Ref<GameObject> BadgePlaceholder{"BadgePlaceholder"};
  Ref<Button> InformationButton{"InformationButton"};
  Ref<GameObject> SalesBadge{"_salesBadge"};
  Ref<GameObject> ShopPerkBadge{"_shopPerkBadge"};
  Ref<GameObject> StrikeThroughPanel{"_strikeThroughPanel"};
  Ref<Text> SalesPercentText{"_salesPercentText"};
  Ref<Text> ShopPerkPercentText{"_shopPerkPercentText"};
  Ref<Text> StrikeThroughText{"_strikeThroughText"};
  Ref<Animator> SaleAnimator{"_saleAnimator"};

  // The icon is the one of the first blueprint.
  virtual void ApplyParameters(const ShopItemBlueprint& blueprint);
  void SetBadge(GameObject* badge);
  void SetInfoButtonVisibility(bool isVisible) { InformationButton->Owner().SetActive(isVisible); }
  void UpdateShopPromotionType(ShopPromotionType type);

  // The item starts without its raised amount, which ShowSalesInfoAnimation then fades in. Takes effect only before the
  // item's first frame.
  void SetSalesInfoAnimationInitialState() { _waitsForSalesInfo = true; }
  void ShowSalesInfoAnimation();

  void OnCreated() override;
  void OnStart() override;

 protected:
  void ShowPrice(const ShopItemBlueprint& blueprint);
  // Shows the amount that a sale or a perk has raised.
  void ShowIncrease(const ShopItemCurrency& coins);
  static std::string BonusText(const ShopItemBlueprint& blueprint);

 private:
  void ShowIcon(int index);

  bool _hasIcon = false;
  bool _hasIncreasedValue = false;
  bool _waitsForSalesInfo = false;
};

}  // namespace qs::shop
