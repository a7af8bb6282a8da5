/*
 * Checks how store products become the blueprints that the shop displays: icon ranks, granted
 * amounts, percentages, badges, drip package totals and the piggy bank panel. Products are built
 * from JSON awards, and scripted fakes for the piggy banks, their sales and the drip packages
 * stand behind the helper. The clock is fixed because a period given in months depends on the
 * date. The last test covers the mapping between shop currencies and catalog names.
 */
#include "client/features/shop/impl/shop_presenter_helper.h"

#include <gmock/gmock.h>

#include "api/piggy_banks/records.h"
#include "client/core/utils/timing/time.h"
#include "client/features/shop/impl/shop_utils.h"
#include "client/features/shop/test/shop_neighbours.h"
#include "client/features/shop/test/shop_products.h"

namespace qs::shop {
namespace {

using api::piggy_banks::ContributionType;
using testing::ElementsAre;
using testing::IsEmpty;
using testing::Pair;

class ShopPresenterHelperTest : public testing::Test {
 protected:
  using Catalog = ShopPresenterHelper::Catalog;

  std::vector<int> IconsOf(const ShopPresenterHelper::Blueprints& blueprints) {
    std::vector<int> icons;
    for (const auto& each : blueprints) icons.push_back(each.IconViewIndex);
    return icons;
  }
  // Gives no value when the awards do not make up an offer. The product id "drip" shows up again
  // in the price text.
  std::optional<DripPackageBlueprint> OfferOf(JsonArray awards) {
    return _helper.MakeDripPackageBlueprint(Product("drip", std::move(awards)), _clock);
  }

  ScriptedPiggyBanks _banks;
  ScriptedPiggyBankSales _bankSales;
  ScriptedDripPackages _dripPackages;
  // A date in December, so that one month counts as 31 days.
  utils::Time _clock{DateTime(2026, 12, 9)};
  // Stands last because members are built in the order of their declaration and the helper is
  // given the fakes and refers to them. The sales fake fills two of its parameters.
  ShopPresenterHelper _helper{_banks, _bankSales, _bankSales, _dripPackages};
};

TEST_F(ShopPresenterHelperTest, KeepsTheOrderOfACatalogAndGivesGreaterAmountsGreaterIcons) {
  // Starts with seven entries to show that the list is refilled: three products leave three
  // blueprints.
  ShopPresenterHelper::Blueprints blueprints(7);
  const Catalog catalog{Product("a", {}, {{"game_amount", 500}}), Product("b", {}, {{"game_amount", 100}}),
                        Product("c", {}, {{"game_amount", 300}})};
  _helper.SetBluePrints(catalog, blueprints, "general");
  // Icons follow the amounts, 100, 300 and 500 giving 0, 1 and 2, while the blueprints stay in
  // catalog order.
  EXPECT_THAT(IconsOf(blueprints), ElementsAre(2, 0, 1));
  EXPECT_EQ(blueprints[1].StoreProduct, catalog[1]);
  EXPECT_EQ(blueprints[1].CurrencyAmount, "£b");
}

TEST_F(ShopPresenterHelperTest, RanksShardsByTheirCurrencyFirst) {
  const auto shards = [](const char* type, int amount) {
    return Product("shards", {Currency(type, 1)}, {{"game_amount", amount}});
  };
  const Json both[] = {Currency("normal_shards", 1), Currency("special_shards", 1)};
  ShopPresenterHelper::Blueprints blueprints;
  // The currency outweighs the amount: 10 special shards rank above 50 normal ones, and a product
  // with both kinds ranks highest with an amount of only 5. Within one currency the amount
  // decides. Three currency awards do not count as both kinds, so the last product gets icon 0.
  _helper.SetShardsTabBluePrint(
      {Product("both", {both[0], both[1]}, {{"game_amount", 5}}), shards("special_shards", 10),
       shards("normal_shards", 50), shards("normal_shards", 20), Product("unknown", {both[0], both[1], both[0]})},
      blueprints, "shards");
  EXPECT_THAT(IconsOf(blueprints), ElementsAre(3, 2, 1, 0, 0));
}

TEST_F(ShopPresenterHelperTest, ShowsWhatAProductGrants) {
  using enum ShopBundleItemType;
  struct Case {
    const char* CatalogType;
    JsonArray Awards;
    JsonObject Members;
    ShopBundleItemType Type;
    const char* Percent;
    std::int64_t Coins, Gems, Diamonds, NormalShards;
  };
  // Carries both percentages with different values, so the text reveals which one was read: 1250
  // shows as "1,250" and 12.5 as "13". The half goes up here, where rounding to even would give
  // 12.
  const JsonObject bonus{{"coin_bonus_amount_percent", 1250}, {"bonus_percent", 12.5}};
  JsonObject bundle = bonus;
  bundle["product_type"] = "bundle";
  // The functions need their namespace, because the enumerators brought in above have the same
  // names and hide them.
  const JsonArray everything{shop::Coins(100), shop::Gems(20), Currency("diamonds", 3), Currency("normal_shards", 4)};
  // The catalog shapes the result as much as the awards do. Coins with gems are CoinsAndGems in
  // "general" but Gems in "secondary". The same four awards leave diamonds and shards at 0 in
  // "general", yet fill all amounts in "diamonds" and "shards".
  for (const auto& [catalogType, awards, members, type, percent, coins, gems, diamonds, shards] : {
           Case{"general", {shop::Coins(100)}, {}, Coins, "0", 100, 0, 0, 0},
           Case{"general", everything, bundle, CoinsAndGems, "1,250", 100, 20, 0, 0},
           Case{"general", {shop::Coins(5), Orb()}, {}, CoinsAndOrbs, "0", 5, 0, 0, 0},
           Case{"secondary", {shop::Coins(5), shop::Gems(6)}, bonus, Gems, "1,250", 5, 6, 0, 0},
           Case{"secondary", {shop::Gems(6), Orb()}, bundle, GemsAndOrbs, "13", 0, 6, 0, 0},
           Case{"diamonds", everything, bonus, Diamonds, "13", 100, 20, 3, 4},
           Case{"orbs", {Orb()}, bonus, Orbs, "1,250", 0, 0, 0, 0},
           Case{"shards", everything, bonus, Shards, "13", 100, 20, 3, 4},
       }) {
    SCOPED_TRACE(std::string(catalogType) + " " + Json(awards).ToString());
    const ShopItemBlueprint blueprint = _helper.MakeBlueprint(Product("p", awards, members), 4, catalogType);
    EXPECT_EQ(blueprint.ShopBundleItemType, type);
    EXPECT_EQ(blueprint.DifferencePercentAmount, percent);
    EXPECT_EQ(blueprint.CoinAmount.Value, coins);
    EXPECT_EQ(blueprint.GemAmount, gems);
    EXPECT_EQ(blueprint.DiamondsValue, diamonds);
    EXPECT_EQ(blueprint.NormalShardsValue, shards);
  }
}

TEST_F(ShopPresenterHelperTest, MarksProducts) {
  const auto badgeOf = [&](JsonObject members) {
    return _helper.MakeBlueprint(Product("p", {}, std::move(members)), 0, "general").BadgeType;
  };
  // A product marked as both shows only the best value badge.
  EXPECT_EQ(badgeOf({{"best_value", true}, {"most_popular", true}}), BadgeType::BestValue);
  EXPECT_EQ(badgeOf({{"most_popular", true}}), BadgeType::MostPopular);
  EXPECT_EQ(badgeOf({}), BadgeType::None);
}

TEST_F(ShopPresenterHelperTest, AddsUpADripPackage) {
  // The total is the initial amount plus the daily one for each day: 1,000,000 + 31 * 2,000 =
  // 1,062,000. The other one-time reward, 9, is not added, and the badge is passed over because it
  // is not coins.
  const auto offer = OfferOf({DripPackage(
      {DripReward(false, 9), DripReward(false, 1'000'000), DripReward(true, 2'000), DripReward(true, 7, "badge")},
      "months", 1)});
  ASSERT_TRUE(offer);
  EXPECT_EQ(offer->ExpirationPeriodInDays, 31) << "in December";
  EXPECT_EQ(offer->InitialCoinAmount, "1,000,000");
  EXPECT_EQ(offer->RecurrenceCoinAmount, "2,000");
  EXPECT_EQ(offer->TotalCoinAmount, "1,062,000");
  EXPECT_EQ(offer->CurrencyAmount, "£drip");
  EXPECT_TRUE(offer->IsHot);

  const JsonArray both{DripReward(false, 1), DripReward(true, 2)};
  // Seven days of 2 on top of 1 make 15.
  EXPECT_EQ(OfferOf({DripPackage(both, "days", 7)})->TotalCoinAmount, "15");
  // An offer needs coins at once as well as recurring coins, and a package that is not preceded by
  // another award. No awards or a null product give none either.
  EXPECT_FALSE(OfferOf({DripPackage({DripReward(false, 1)}, "days", 7)}));
  EXPECT_FALSE(OfferOf({DripPackage({DripReward(true, 1)}, "days", 7)}));
  EXPECT_FALSE(OfferOf({Coins(1), DripPackage(both, "days", 7)}));
  EXPECT_FALSE(OfferOf({}));
  // Seven times half of the largest 64-bit number does not fit, and the result is no offer instead
  // of a wrapped total.
  EXPECT_FALSE(OfferOf({DripPackage({DripReward(false, 1), DripReward(true, INT64_MAX / 2)}, "days", 7)}));
  EXPECT_FALSE(_helper.MakeDripPackageBlueprint(nullptr, _clock));
}

TEST_F(ShopPresenterHelperTest, ReadsThePiggyBanks) {
  // The bank has a balance and a product on sale before it becomes available, so the empty map is
  // due to availability alone.
  _banks.Add(ContributionType::Coins, {.Balance = 500, .IsFull = true});
  _bankSales.Products["piggy_bank"] = Product("bank");
  EXPECT_THAT(_helper.GetPiggyBankPanelConfig().PiggyBankCurrentBalanceMap, IsEmpty()) << "while they are off";

  _banks.Available = true;
  _helper.PaymentDisabled = true;
  const PiggyBankPanelConfig config = _helper.GetPiggyBankPanelConfig();
  EXPECT_TRUE(config.IsPiggyBankAvailable && config.PaymentDisabled);
  // Only the coin bank was added, yet gems appear in every map with 0, an empty price and false,
  // so a reader finds both keys.
  EXPECT_THAT(config.PiggyBankCurrentBalanceMap,
              ElementsAre(Pair(ContributionType::Coins, 500), Pair(ContributionType::Gems, 0)));
  EXPECT_THAT(config.PiggyBankPurchasePriceMap,
              ElementsAre(Pair(ContributionType::Coins, "£bank"), Pair(ContributionType::Gems, "")));
  EXPECT_THAT(config.PiggyBankFullnessMap,
              ElementsAre(Pair(ContributionType::Coins, true), Pair(ContributionType::Gems, false)));
}

TEST(ShopUtilsTest, ConvertsBetweenCurrenciesAndCatalogs) {
  using enum store::ShopCurrency;
  for (const auto each : {store::ShopCurrency::Coins, store::ShopCurrency::Gems, Diamonds, Orbs, Shards}) {
    // Goes from currency to catalog and back, so two currencies sharing a catalog would fail here.
    EXPECT_EQ(ShopUtils::GetShopCurrency(ShopUtils::GetCatalogType(each)), each);
  }
  EXPECT_EQ(ShopUtils::GetCatalogType(store::ShopCurrency::Gems), "secondary");
  // A catalog without a shop currency and a number outside the enumeration both throw; there is no
  // fallback value.
  EXPECT_THROW(ShopUtils::GetShopCurrency("piggy_bank"), ArgumentOutOfRangeException);
  EXPECT_THROW(ShopUtils::GetCatalogType(static_cast<store::ShopCurrency>(9)), ArgumentOutOfRangeException);
}

}  // namespace
}  // namespace qs::shop
