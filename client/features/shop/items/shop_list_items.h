/*
 * Declares one component for each way in which a shop item presents its goods. ShopItemView calls
 * ApplyParameters when it is created and again for each new blueprint, so every override has to
 * bear repeated calls on the same component. Setting a text again is harmless, but orbs are newly
 * created objects, so the two kinds that have them keep a flag.
 */
#pragma once

#include "client/features/shop/items/base_shop_list_item_properties.h"
#include "client/features/shop/items/orb_item_views.h"

namespace qs::shop {

// Coins or gems.
class ShopListItemProperties final : public BaseShopListItemProperties {
 public:
  // Holds the coins or the gems, whichever the blueprint's product sells.
  Ref<Text> AmountText{"_amountText"};
  Ref<Text> DifferencePercentText{"_differencePercentText"};

  void ApplyParameters(const ShopItemBlueprint& blueprint) override;
};

// Coins and gems.
class ShopListBundleItemProperties final : public BaseShopListItemProperties {
 public:
  Ref<Text> CoinAmountText{"_coinAmountText"};
  Ref<Text> GemAmountText{"_gemAmountText"};

  void ApplyParameters(const ShopItemBlueprint& blueprint) override;
};

// Coins or gems, and orbs of up to two kinds.
class ShopListRewardPackBundleItemProperties final : public BaseShopListItemProperties {
 public:
  Ref<Text> AmountText{"_amountText"};
  Ref<Text> DifferencePercentText{"_differencePercentText"};
  // Its instances go below the layout made from OrbLayoutTemplate, which in turn goes below
  // CoinImagePlaceholder.
  TemplateRef<ShopListRewardPackBundleItemView> OrbItemTemplate{"_orbItemTemplate"};
  TemplateRef<GameObject> OrbLayoutTemplate{"_orbLayoutTemplate"};

  void ApplyParameters(const ShopItemBlueprint& blueprint) override;

 private:
  void ShowOrbs(const ShopItemBlueprint& blueprint);

  // Set when the first orbs are created and not reset afterwards, so those pictures stay for the
  // life of the component.
  bool _hasOrbs = false;
};

// Orbs of up to two kinds, and coins.
class ShopListOrbBundleItemProperties final : public BaseShopListItemProperties {
 public:
  Ref<Text> AmountText{"_amountText"};
  Ref<Text> DifferencePercentText{"_differencePercentText"};
  TemplateRef<ShopListOrbPackWithCoinsBundleItemView> OrbWithCoinsTemplate{"_orbWithCoinsTemplate"};

  void ApplyParameters(const ShopItemBlueprint& blueprint) override;

 private:
  void ShowOrbs(const ShopItemBlueprint& blueprint);

  // Guards against a second set of orbs, and within ShowOrbs also marks whether the first orb is
  // done.
  bool _hasOrbs = false;
};

// Diamonds alone, with the bonus text.
class ShopListItemDiamondProperties final : public BaseShopListItemProperties {
 public:
  Ref<Text> AmountText{"_amountText"};
  Ref<Text> DifferencePercentText{"_differencePercentText"};

  void ApplyParameters(const ShopItemBlueprint& blueprint) override;
};

// Shards of one or both currencies.
class ShopListItemShardsProperties final : public BaseShopListItemProperties {
 public:
  Ref<Text> NormalShardsText{"_normalShardsText"};
  // Inactive while the blueprint's amount of normal shards is zero.
  Ref<GameObject> NormalShardsContainer{"_normalShardsContainer"};
  Ref<Text> SpecialShardsText{"_specialShardsText"};
  Ref<GameObject> SpecialShardsContainer{"_specialShardsContainer"};
  Ref<Text> DifferencePercentText{"_differencePercentText"};

  void ApplyParameters(const ShopItemBlueprint& blueprint) override;
};

}  // namespace qs::shop
