/*
 * Checks how the tiles of a variable CRM turn a product into visible parts: rewards, price, coin
 * pile and icons, and the order and size of tiles in a template. Products are read from short JSON
 * snippets, a tile is initialised with one of them, and its active parts are written out as a
 * string to compare. No model or store is involved, so a tile sees just the product it is given.
 */
#include <gmock/gmock.h>

#include "api/crm/records.h"
#include "api/payments/records.h"
#include "api/runtime/reader.h"
#include "client/features/crm/variable/variable_crm_template.h"
#include "client/features/payments/store/store_product.h"
#include "engine/testing/stage.h"

namespace qs::crm {
namespace {

// The game amount is 9000 in every product, so a 9,000 on a tile comes from there and not from an
// award. StoreProduct stays unset, which leaves the catalog's price. The orbs are named from "orb
// 0" upwards.
VariableCrmStoreProduct Sell(const std::string& awards, int orbs = 0, const std::string& more = "") {
  VariableCrmStoreProduct product;
  product.Product =
      api::Read<api::payments::Product>(R"({"game_amount": 9000, "awards": [)" + awards + "]" + more + "}");
  for (int i = 0; i < orbs; ++i) {
    product.RewardPacks.push_back(api::Read<api::crm::CrmTargetRewardPack>(
        R"({"asset_id": "gold", "amount": 1, "name": "orb )" + std::to_string(i) + "\"}"));
  }
  return product;
}

// The data is the inside of award_data, without its braces.
std::string Award(const std::string& type, const std::string& data) {
  return R"({"type": ")" + type + R"(", "award_data": {)" + data + "}}";
}
std::string Amount(const std::string& type, int amount) {
  return Award(type, R"("amount": )" + std::to_string(amount));
}

// The visible rewards, with their texts.
std::string Describe(const VariableCatalogCrmTileView& tile) {
  // Goes through the parts in a fixed order that has nothing to do with the order of the awards,
  // and leaves out inactive ones.
  std::string shown;
  const auto add = [&](const std::string& name, const GameObject& part, const std::string& text = "") {
    // Orbs are added without a name, so their text keeps the leading blank: two of them read " orb
    // 0,  orb 1".
    if (part.IsActive()) shown += (shown.empty() ? "" : ", ") + name + (text.empty() ? "" : " " + text);
  };
  const auto addAmount = [&](const std::string& name, const rewards::CurrencyRewardView& view) {
    add(name, view.Owner(), view.Amount->GetText());
  };
  addAmount("was", *tile.OldCoinAward);
  // Every text is listed, so a tile that writes its coins in two places gives "coins 9,000" twice.
  for (const auto& each : tile.CoinsAwardTexts) addAmount("coins", *each);
  for (const auto& each : tile.GemsAwardTexts) addAmount("gems", *each);
  addAmount("diamonds", *tile.DiamondsAward);
  addAmount("wildcards", *tile.WildcardAward);
  addAmount("zarnel", *tile.ZarnelAward);
  add("boost", tile.ZarnelBoostAward->Owner());
  // The number is hidden for a bonus of 1, which reads "bonus", while 3 reads "bonus X3".
  add("bonus", tile.BonusReadyView->Owner(),
      tile.BonusReadyView->Amount->Owner().IsActive() ? tile.BonusReadyView->Amount->GetText() : "");
  for (const auto& each : tile.RewardPackViews) add("", each->Owner(), each->OrbName->GetText());
  add("web store", *tile.AppChargeCheckoutIndicator);
  return shown;
}

TEST(VariableCrmTilesTest, ShowWhatAProductBrings) {
  // Breaks off before the value of item_type, which the cases add. Only the zarnel multiplier is
  // shown as a boost; a label shows nothing.
  const std::string boost = R"("original_expiration_in_seconds": 60, "item_type": )";
  // Coins show the game amount, 9,000, whatever their award says. Gems do so only without coins;
  // beside coins they show their own 500. An old amount of 0 shows nothing, shards are left out,
  // and of three orbs the tile shows two.
  const struct {
    VariableCrmStoreProduct Product;
    std::string Shown;
  } cases[] = {
      {Sell(Amount("coins", 1)), "coins 9,000, coins 9,000"},
      {Sell(Amount("gems", 500)), "gems 9,000, gems 9,000"},
      {Sell(Amount("coins", 1) + "," + Amount("gems", 500)), "coins 9,000, coins 9,000, gems 500, gems 500"},
      {Sell("", 0, R"(, "old_game_amount": 7000)"), "was 7,000"},
      {Sell("", 0, R"(, "old_game_amount": 0)"), ""},
      {Sell(Award("currency", R"("type": "shards", "value": 4)") + "," +
            Award("currency", R"("type": "Diamonds", "value": 5)")),
       "diamonds 5"},
      {Sell(Award("collectables_box", R"("wildcard_shard_amount": 1500)") + "," + Amount("zarnel", 30)),
       "wildcards 1,500, zarnel 30"},
      {Sell(Award("allocated_item", boost + "\"zarnel_multiplier\"")), "boost"},
      {Sell(Award("allocated_item", boost + "\"label\"")), ""},
      {Sell(Amount("extra_zarnel_bonus", 1)), "bonus"},
      {Sell(Amount("extra_zarnel_bonus", 3)), "bonus X3"},
      {Sell("", 1), " orb 0"},
      {Sell("", 3), " orb 0,  orb 1"},
  };
  for (const auto& each : cases) {
    Stage stage;
    auto& tile = stage.Open<VariableCatalogCrmTileView>();
    tile.Initialise(each.Product, 0);
    EXPECT_EQ(Describe(tile), each.Shown);
    // Counts the product's packs, not the visible orbs, so it also holds for the case with a third
    // orb that finds no place.
    EXPECT_EQ(tile.HasBundle(), !each.Product.RewardPacks.empty());
  }
}

TEST(VariableCrmTilesTest, ShowThePriceOfTheStoreOrElseOfTheCatalog) {
  Stage stage;
  const auto priceOf = [&](const VariableCrmStoreProduct& product) {
    auto& tile = stage.Open<VariableCatalogCrmTileView>();
    tile.Initialise(product, 0);
    return tile.PriceTexts[1]->GetText();
  };
  // Without a store product the price is made from the catalog's amount, 4.99.
  auto product = Sell("", 0, R"(, "price": {"amount": 4.99})");
  EXPECT_EQ(priceOf(product), "$4.99");
  product.StoreProduct = Make<payments::StoreProduct>(product.Product, "");
  // The store's text is shown as it is: the amount of 4 beside it must not turn up in the price.
  product.StoreProduct->Update("4,49 €", "EUR", 4);
  EXPECT_EQ(priceOf(product), "4,49 €");
}

TEST(VariableCrmTilesTest, ShowThePileThatLeavesRoom) {
  const std::string coins = Amount("coins", 1);
  const std::string wildcards = Award("collectables_box", R"("wildcard_shard_amount": 1)");
  const struct {
    VariableCrmStoreProduct Product;
    // Pile belongs to the plain tile, PileWithBigIcons and BigIcons to the one with the big
    // button. On the plain tile a wildcard outranks a single orb, and three orbs leave no room for
    // a pile. With big icons, a wildcard or any number of orbs gives the "double" pile.
    std::string Pile, PileWithBigIcons, BigIcons;
  } cases[] = {
      {Sell(coins), "just coins", "just coins", ""},
      {Sell(coins + "," + Amount("gems", 1)), "no special", "no special", ""},
      {Sell(coins + "," + wildcards, 1), "wildcard", "double", "wildcard orb "},
      {Sell(coins + "," + wildcards), "wildcard", "double", "wildcard "},
      {Sell(coins, 1), "single", "double", "orb "},
      {Sell(coins, 2), "double", "double", "orb "},
      {Sell(coins, 3), "", "double", "orb "},
  };
  for (const auto& each : cases) {
    Stage stage;
    const auto nameOf = [](std::initializer_list<std::pair<const char*, GameObject*>> piles) {
      std::string shown;
      // Joins the names of all active piles, so two piles shown at once fail the comparison just
      // as a wrong one does.
      for (const auto& [name, pile] : piles) shown += pile->IsActive() ? name : "";
      return shown;
    };
    auto& tile = stage.Open<VariableCrmTileViewWithCoinPile>();
    tile.Initialise(each.Product, 0);
    EXPECT_EQ(nameOf({{"just coins", tile.JustCoinsCoinPile.Get()},
                      {"no special", tile.NoSpecialRewardsCoinPile.Get()},
                      {"single", tile.SingleOrbCoinPile.Get()},
                      {"wildcard", tile.SingleWildcardCoinPile.Get()},
                      {"double", tile.DoubleOrbsCoinPile.Get()}}),
              each.Pile);
    const bool hasSingleOrb = each.Product.RewardPacks.size() == 1;
    EXPECT_EQ(tile.SingleOrbView->Owner().IsActive(), hasSingleOrb);
    // A single orb has a view of its own. The row of orb views is used from two orbs upwards, or
    // the one orb would appear twice.
    EXPECT_EQ(tile.RewardPackViews[0]->Owner().IsActive(), each.Product.RewardPacks.size() > 1);

    auto& big = stage.Open<VariableCrmTileWithBigButton>();
    // Makes the second icon the one for orbs. The first keeps its type and answers to wildcards,
    // so a product with both shows "wildcard orb ".
    big.BigIcons[1]->IconType = VariableCrmSpecialRewardBigIconView::BigIconType::RewardPack;
    big.Initialise(each.Product, 0);
    EXPECT_EQ(nameOf({{"just coins", big.JustCoinsCoinPile.Get()},
                      {"no special", big.NoSpecialRewardsCoinPile.Get()},
                      {"double", big.DoubleOrbsCoinPile.Get()}}),
              each.PileWithBigIcons);
    EXPECT_EQ(nameOf({{"wildcard ", &big.BigIcons[0]->Owner()}, {"orb ", &big.BigIcons[1]->Owner()}}), each.BigIcons);
  }
}

TEST(VariableCrmTilesTest, AreFilledInOrderAndAsWideAsTheImage) {
  Stage stage;
  auto& shown = stage.Open<VariableCrmTemplate>();
  std::vector<int> bought;
  shown.TriggerPurchase += {&stage.Container(), [&](int index) { bought.push_back(index); }};
  const auto product = std::make_shared<VariableCrmStoreProduct>(Sell(""));
  shown.Initialise({product, product, product});  // one more than there are tiles
  EXPECT_FALSE(shown.ContainsBundles());
  // Clicked in reverse, so that the expected 1, 0 shows the index to be the tile's place and not
  // the order of the clicks.
  shown.Tiles[1]->PurchaseButton->Click();
  shown.Tiles[0]->PurchaseButton->Click();
  EXPECT_THAT(bought, testing::ElementsAre(1, 0));

  auto& image = stage.Canvas().AddChild("Image").Rect();
  // The image is three times as wide as the template, so fitting the template to it must give a
  // scale of 3.
  image.SetSize(Axis::Horizontal, 3 * shown.Rect().Size().X);
  shown.ScaleForImageContainer(image, stage.Canvas().Rect());
  EXPECT_EQ(shown.Rect().LocalScale().X, 3);
}

}  // namespace
}  // namespace qs::crm
