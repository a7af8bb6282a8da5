/*
 * Checks the static helpers that turn a store product into a price text, a bonus text or a reward
 * type, and that search and narrow catalogs. Records are parsed from short JSON literals, so a
 * case spells out just the fields that matter to it. The price and bonus tests need the localised
 * texts that the fixture installs in the application facade, while the award and list tests run
 * without any facade.
 */
#include "client/features/store/store_product_extensions.h"

#include <gtest/gtest.h>

#include "api/payments/records.h"
#include "api/runtime/reader.h"
#include "api/shared/records.h"
#include "client/core/localisation/testing/texts.h"
#include "client/core/utils/engine/application_facade.h"
#include "client/features/payments/store/store_product.h"
#include "client/features/store/catalog_extensions.h"

namespace qs::store {
namespace {

using api::shared::RewardType;
using Extensions = StoreProductExtensions;

std::shared_ptr<payments::StoreProduct> ProductOf(const std::string& json) {
  return Make<payments::StoreProduct>(api::Read<api::payments::Product>(json), "");
}

class ProductTexts : public testing::Test {
 protected:
  // The facade is global state. GoogleTest builds a new fixture for each test, so the texts are
  // installed before the test body and cleared after it, and nothing leaks into the next test.
  ProductTexts() {
    utils::ApplicationFacade::Initialize(
        {.LocalizationManager = localisation::MakeTexts({{"PAYMENT_SHOP_NOT_AVAILABLE_BUTTON", "Not available"},
                                                         {"POPUP:SHOP_COIN_BONUS_GOOD_VALUE_TEXT", "Good value"},
                                                         {"POPUP:SHOP_ITEM_DIFFERENCE_AMOUNT_MORE", "{0}% more"}})});
  }
  ~ProductTexts() override { utils::ApplicationFacade::Clear(); }
};

TEST_F(ProductTexts, ShowThePriceOfTheStoreOrWhatIsKnown) {
  const auto product = ProductOf(R"({"price": {"amount": 5}})");
  // A product shows nothing until the store has reported, although its record has an amount of 5.
  // An upsale offer, further down, falls back on its record instead.
  EXPECT_EQ(Extensions::GetLocalizedPrice(*product), "");
  // With an empty store text the price is built from currency and amount: USD and 4.99 give
  // "$4.99".
  product->Update("", "USD", Decimal::Parse("4.99"));
  EXPECT_EQ(Extensions::GetLocalizedPrice(*product), "$4.99");
  product->Update("4,99 €", "EUR", Decimal::Parse("4.99"));
  EXPECT_EQ(Extensions::GetLocalizedPrice(*product, false), "4,99 €");
  // A store text is shown verbatim, but the flag overrides even a known price.
  EXPECT_EQ(Extensions::GetLocalizedPrice(*product, true), "Not available");

  const auto priceOf = [](const std::string& json) {
    return Extensions::GetLocalizedPrice(*Make<payments::UpsaleOffer>(api::Read<api::payments::UpsaleOffer>(json)));
  };
  // For an offer a missing price and a price of zero both show as a dash, and 1.5 is padded to two
  // decimals.
  EXPECT_EQ(priceOf("{}"), "-");
  EXPECT_EQ(priceOf(R"({"price": {"amount": 0}})"), "-");
  EXPECT_EQ(priceOf(R"({"price": {"amount": 1.5}})"), "$1.50");
  const auto offer = Make<payments::UpsaleOffer>(api::Read<api::payments::UpsaleOffer>(R"({"price": {"amount": 5}})"));
  // A blank text counts as no text, so the amount of 0 decides.
  offer->Update(" ", "USD", 0);
  EXPECT_EQ(Extensions::GetLocalizedPrice(*offer), "-") << "the store's price counts, not the backend's";
}

TEST_F(ProductTexts, PraiseTheBonus) {
  EXPECT_EQ(Extensions::GetGoodValuePercentage(nullptr), "");
  EXPECT_EQ(Extensions::GetGoodValuePercentage(ProductOf("{}").get()), "Good value");
  EXPECT_EQ(Extensions::GetGoodValuePercentage(ProductOf(R"({"coin_bonus_amount_percent": 1234})").get()),
            "1,234% more");
}

TEST(ProductAwards, DecideTheTypeOfReward) {
  const std::string coins = R"({"type": "coins", "award_data": {}})";
  const std::string gems = R"({"type": "gems", "award_data": {}})";
  const std::string box = R"({"type": "collectables_box", "award_data": {}})";
  const std::string diamonds = R"({"type": "currency", "award_data": {"type": "diamonds"}})";
  const std::string shards = R"({"type": "currency", "award_data": {"type": "normal_shards"}})";
  // Badge is the fallback handed in, so it stands for "no decision". Coins and gems decide only
  // when the other is absent, and shards are ignored. A box or diamonds outrank both, and the
  // earlier of the two wins: box before diamonds gives CollectablesBox, diamonds before box gives
  // Currency.
  const struct {
    std::string Awards;
    RewardType Expected;
  } cases[] = {
      {"", RewardType::Badge},
      {shards, RewardType::Badge},
      {coins + "," + shards, RewardType::Coins},
      {gems, RewardType::Gems},
      {coins + "," + gems, RewardType::Badge},
      {coins + "," + gems + "," + box + "," + diamonds, RewardType::CollectablesBox},
      {diamonds + "," + box, RewardType::Currency},
  };
  for (const auto& each : cases) {
    const auto product = ProductOf(R"({"awards": [)" + each.Awards + "]}");
    EXPECT_EQ(Extensions::GetProductRewardType(product->Server(), RewardType::Badge), each.Expected) << each.Awards;
  }

  const auto pack =
      ProductOf(R"({"awards": [{"type": "coins", "award_data": {}}, {"type": "reward_pack", "award_data": {}}]})");
  // One product with a pack is enough, wherever the pack stands among its awards.
  EXPECT_TRUE(Extensions::HasRewardPacks({ProductOf("{}"), pack}));
  EXPECT_FALSE(Extensions::HasRewardPacks({ProductOf("{}")}));
}

TEST(ProductLists, FindAProductAndNarrowACatalog) {
  const auto catalog = api::Read<api::payments::Catalog>(R"({"catalog_id": "c", "sale_id": 7, "poster": {},
      "upsale_catalog": {}, "products": [{"product_id": "a"}, {"product_id": "b"}, {"product_id": "b"}]})");
  const auto& products = *catalog->Products;
  // With a duplicated id the first match counts, index 1 and not 2.
  EXPECT_EQ(Extensions::GetProductIndex(products, "b"), 1);
  // An unknown id yields 0, which is also the index of the first product, so the result alone
  // cannot tell the two apart.
  EXPECT_EQ(Extensions::GetProductIndex(products, "c"), 0);

  const auto data = CatalogExtensions::DataWithProducts(*catalog, {products[1]});
  // Shared pointers compare by address, so the other product with id "b" would not pass here.
  EXPECT_EQ(data->Catalog->Products, std::vector{products[1]});
  EXPECT_EQ(data->Catalog->CatalogId, "c");
  EXPECT_EQ(data->Catalog->SaleId, 7);
  EXPECT_EQ(data->Catalog->UpsaleCatalog, catalog->UpsaleCatalog);
  // The source catalog does have a poster. The narrowed one drops it but keeps the ids and the
  // same upsale catalog object.
  EXPECT_EQ(data->Catalog->Poster, nullptr);
}

}  // namespace
}  // namespace qs::store
