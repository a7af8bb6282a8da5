/*
 * Gives the shop tests a stage, a few known texts and builders for products and blueprints with
 * fixed amounts. A test starts from Blueprint, changes single fields or passes the result through
 * Raised, and then creates an item from it.
 */
#pragma once

#include <gmock/gmock.h>

#include <string>
#include <utility>
#include <vector>

#include "api/payments/records.h"
#include "api/shared/records.h"
#include "client/core/localisation/testing/texts.h"
#include "client/core/utils/engine/application_facade.h"
#include "client/features/payments/store/store_product.h"
#include "client/features/shop/shop_item_blueprint.h"
#include "engine/motion/animator_script.h"
#include "engine/testing/stage.h"

namespace qs::shop {

class ShopItemsFixture : public testing::Test {
 protected:
  using Orbs = std::vector<std::pair<std::string, int>>;

  // The texts go into a facade shared by the whole process, so they are set before each test and
  // the destructor replaces them with an empty setup, which keeps them out of other tests.
  ShopItemsFixture() {
    utils::ApplicationFacade::Initialize(
        {.LocalizationManager = localisation::MakeTexts({{"PAYMENT_SHOP_NOT_AVAILABLE_BUTTON", "Not available"},
                                                         {"POPUP:SHOP_COIN_BONUS_GOOD_VALUE_TEXT", "Good value"},
                                                         {"POPUP:SHOP_ITEM_DIFFERENCE_AMOUNT_MORE", "{0}% more"}})});
  }
  ~ShopItemsFixture() override { utils::ApplicationFacade::Initialize({}); }

  static std::shared_ptr<payments::StoreProduct> Product(std::string id, std::string type = "coins",
                                                         const Orbs& orbs = {}) {
    auto product = std::make_shared<api::payments::Product>();
    product->ProductId = std::move(id);
    product->ProductType = std::move(type);
    // Each pair becomes one award in the given order, which matters because only the first two
    // kinds of orbs are shown.
    for (const auto& [assetId, amount] : orbs) {
      auto pack = std::make_shared<api::shared::RewardPack>();
      pack->AssetId = assetId;
      pack->Amount = amount;
      auto award = std::make_shared<api::shared::TypedAward<api::shared::RewardPack>>(std::move(pack));
      award->Type = api::shared::AwardType::RewardPack;
      product->Awards.push_back(std::move(award));
    }
    return Make<payments::StoreProduct>(product, "catalog");
  }
  static ShopItemBlueprint Blueprint(ShopBundleItemType type = ShopBundleItemType::Coins, const Orbs& orbs = {}) {
    // The product type has to match the kind: a Gems item whose product was of type coins would
    // show 1,500,000 instead of 2,000.
    const bool isGems = type == ShopBundleItemType::Gems || type == ShopBundleItemType::GemsAndOrbs;
    // Both coin amounts are equal and the increase is 0, so the item shows no struck-through
    // price. With no special shards, only the normal ones are visible.
    return {.CoinAmount = {1'500'000, 1'500'000, 0},
            .GemAmount = 2'000,
            .CurrencyAmount = "$4.99",
            .DifferencePercentAmount = "25",
            .StoreProduct = Product("product", isGems ? "gems" : "coins", orbs),
            .ShopBundleItemType = type,
            .DiamondsValue = 300,
            .NormalShardsValue = 40,
            .SpecialShardsValue = 0};
  }
  static ShopItemBlueprint Raised(ShopItemBlueprint blueprint) {
    // The coins rise from 1,200,000 by 25 percent, and 1,200,000 × 1.25 is 1,500,000.
    blueprint.CoinAmount = {1'500'000, 1'200'000, 25};
    return blueprint;
  }

  // GoogleTest makes a new fixture object for each test, so each has its own stage.
  Stage _stage;
};

}  // namespace qs::shop
