/*
 * Tests the store through IStoreWriter, as bound in a real container, with backend responses given
 * as JSON. Most tests load kShop and then look up products, replace catalogs, set prices or attach
 * offers. Counters and lists filled by event handlers show when the store notifies, and captured
 * log lines show when it warns.
 */
#include "client/features/payments/store/store.h"

#include <gmock/gmock.h>

#include "api/payments/records.h"
#include "api/runtime/reader.h"
#include "base/container.h"
#include "client/features/payments/store/bindings.h"
#include "engine/testing/log_lines.h"

namespace qs::payments {
namespace {

using testing::ElementsAre;
using testing::IsEmpty;

std::shared_ptr<api::payments::ICatalogData> CatalogData(const std::string& json) {
  return api::Read<api::payments::CatalogData>(json);
}

class StoreTest : public testing::Test {
 protected:
  void Load(const std::string& json, const std::optional<std::vector<std::string>>& types = std::nullopt) {
    _store.UpdateStore(CatalogData(json), types);
  }
  // "product id@catalog id" of each product.
  std::vector<std::string> ProductsOf(const std::string& type) const {
    std::vector<std::string> products;
    for (const auto& each : _store.GetProductsFromCatalog(type)) {
      products.push_back(each->ProductId() + "@" + each->CatalogId().value_or("none"));
    }
    return products;
  }

  const std::shared_ptr<Container> _container = Make<Container>();
  // The comma expression binds the store before asking for it. _container must stay declared
  // above, since members are initialized in the order of declaration.
  IStoreWriter& _store = (BindStore(*_container), _container->Get<IStoreWriter>());
};

// The product p1 is in both catalogs under the store id s1. Only p1 has an upsale, u1, because
// that list has a single entry. Sale 7 goes to "general" through its sale_id.
constexpr const char* kShop = R"({"catalogs": [
  {"type": "general", "catalog_id": "g", "sale_id": 7, "poster": {"image_portrait": "old"},
   "products": [{"product_id": "p1", "store_product_id": "s1"}, {"product_id": "p2"}, {"product_id": "p3"}],
   "upsale_catalog": {"catalog_id": "u", "products": [{"product_id": "u1", "store_product_id": "s9"}]}},
  {"type": "orbs", "catalog_id": "o", "products": [{"product_id": "p1", "store_product_id": "s1"}]}],
  "sales": [{"id": 7, "end_time": 100}]})";

TEST_F(StoreTest, FindsProductsInAllCatalogs) {
  EXPECT_EQ(_store.GetProduct("p1"), nullptr);
  EXPECT_THAT(_store.StoreProductsIds(), IsEmpty());
  Load(kShop);

  EXPECT_THAT(ProductsOf("general"), ElementsAre("p1@g", "p2@g", "p3@g"));
  // s9 follows s1 because an upsale product is visited right after its product. p2 and p3 have no
  // store id and appear under their product ids. The second s1, from "orbs", is dropped.
  EXPECT_THAT(_store.StoreProductsIds(), ElementsAre("s1", "s9", "p2", "p3"));
  EXPECT_EQ(_store.GetProduct("p1")->CatalogId(), "g");
  EXPECT_EQ(_store.GetProductWithProductAndCatalogId("p1", "o")->CatalogId(), "o");
  EXPECT_EQ(_store.GetProductWithStoreAndCatalogId("s1", "o")->CatalogId(), "o");
  EXPECT_EQ(_store.GetProductWithStoreAndCatalogId("s1", "u"), nullptr);
  // s1 matches once in "general" and once in "orbs", and p2 once, which makes three.
  EXPECT_EQ(_store.GetStoreProducts({"s1", "p2"}).size(), 3u);
  EXPECT_FALSE(_store.GetStoreProduct("p2")->IsPricePoint());

  const auto product = _store.GetProduct("p1");
  product->SetOfferId("offer");
  EXPECT_EQ(product->UpsaleProduct(), _store.GetStoreProduct("s9"));
  EXPECT_EQ(product->UpsaleProduct()->OfferId(), "offer");
  product->SetOfferId("");
  EXPECT_EQ(product->UpsaleProduct()->OfferId(), std::nullopt);
  EXPECT_EQ(_store.GetProduct("p2")->UpsaleProduct(), nullptr);
}

TEST_F(StoreTest, ReplacesWhatTheBackendSent) {
  struct Case {
    std::string Json;
    std::optional<std::vector<std::string>> Types;
    std::vector<std::string> General;
    // Empty if no poster is expected.
    std::string Poster;
    bool HasSale;
  };
  const std::string catalog =
      R"({"catalogs": [{"type": "general", "catalog_id": "n", "poster": {"image_portrait": "new"})";
  const std::vector<std::string> old{"p1@g", "p2@g", "p3@g"};
  // Without requested types, the old poster stays, and so do the products if the response has no
  // list of them. With "general" requested, both are erased first. The sale goes only when the
  // response has both a list of catalogs and a list of sales; the last case sends a single
  // catalog, so its empty sales change nothing.
  const Case cases[] = {
      {catalog + R"(, "products": [{"product_id": "p4"}]}]})", std::nullopt, {"p4@n"}, "old", true},
      {catalog + R"(, "products": [{"product_id": "p4"}]}], "sales": []})", {{"general"}}, {"p4@n"}, "new", false},
      {catalog + R"(, "products": []}]})", std::nullopt, {}, "old", true},
      {catalog + "}]}", std::nullopt, old, "old", true},
      {catalog + "}]}", {{"general"}}, {}, "new", true},
      {"{}", {{"general"}}, {}, "", true},
      {"null", {{"orbs"}}, old, "old", true},
      {R"({"catalog": {"type": "general", "catalog_id": "c", "products": [{"product_id": "p5"}]},
           "upsale_catalog": {"products": [{"product_id": "u5"}]}, "sales": []})",
       std::nullopt,
       {"p5@c"},
       "old",
       true},
  };
  int updates = 0;
  _store.ShopUpdated += [&] { ++updates; };
  for (const Case& each : cases) {
    // Requesting both types erases the poster left by the previous case, so that each case starts
    // from "old". This load raises ShopUpdated as well, hence the reset of the counter after it.
    Load(kShop, {{"general", "orbs"}});
    updates = 0;
    Load(each.Json, each.Types);
    EXPECT_EQ(updates, 1) << each.Json;
    EXPECT_EQ(ProductsOf("general"), each.General) << each.Json;
    const auto poster = _store.GetPosterFromCatalog("general");
    EXPECT_EQ(poster ? poster->ImagePortrait : "", each.Poster) << each.Json;
    EXPECT_EQ(_store.GetSaleForCatalog("general") != nullptr, each.HasSale) << each.Json;
  }
}

TEST_F(StoreTest, RefusesAnUpdateWithoutDataAndASaleWithoutACatalog) {
  const LogLines warnings(LogLevel::Warn);
  int updates = 0;
  _store.ShopUpdated += [&] { ++updates; };
  _store.UpdateStore(nullptr, std::nullopt);
  EXPECT_EQ(warnings().size(), 1u);
  // No catalog refers to sale 1, so UpdateSales throws before ShopUpdated is raised.
  EXPECT_THROW(Load(R"({"catalogs": [{"type": "general", "products": []}], "sales": [{"id": 1}]})"), Exception);
  EXPECT_EQ(updates, 0);
}

TEST_F(StoreTest, TakesPricesAndTheCurrencyFromThePlatformsStore) {
  Load(kShop);
  std::vector<std::string> currencies;
  _store.CurrencyCodeUpdated += [&] { currencies.push_back(_store.CurrencyCode()); };
  _store.UpdateLocalizationForProduct("s1", "1,99 €", "EUR", Decimal::Parse("1.99"));
  _store.UpdateLocalizationForProduct("p2", "£2", "GBP", 2);
  // Neither this call nor the next raises the event: here the currency is already GBP, and there
  // it is empty.
  _store.UpdateLocalizationForProduct("none", "£2", "GBP", 2);
  _store.UpdateLocalizationForProduct("p2", "2", "", 2);
  EXPECT_THAT(currencies, ElementsAre("EUR", "GBP"));

  // Covers p1 in both catalogs, as one call prices them all.
  for (const auto& product : _store.GetStoreProducts({"s1"})) {
    EXPECT_TRUE(product->IsProductAvailable());
    EXPECT_EQ(product->LocalizedPriceString(), "1,99 €");
    // The amount is stored as a float, so it is compared with a float literal.
    EXPECT_EQ(product->PriceLocalized()->Amount, 1.99f);
    EXPECT_EQ(product->PriceLocalized()->Currency, "EUR");
  }
  EXPECT_FALSE(_store.GetProduct("p3")->IsProductAvailable());

  // An open shop sells the new products at once.
  std::optional<std::string> price;
  // Reads the price inside the handler, because a check after Load could not tell whether the
  // price was there when ShopUpdated was raised.
  _store.ShopUpdated += [&] { price = _store.GetProduct("p1")->LocalizedPriceString(); };
  Load(kShop, {{"general", "orbs"}});
  EXPECT_EQ(price, "1,99 €");
  EXPECT_TRUE(_store.GetProduct("p1")->IsProductAvailable());
  EXPECT_FALSE(_store.GetProduct("p3")->IsProductAvailable());
}

TEST_F(StoreTest, AttachesUpsaleOffersToTheirProduct) {
  Load(kShop);
  const auto offer = std::make_shared<api::payments::UpsaleOffer>();
  offer->ProductId = "o1";
  offer->StoreProductId = "so1";
  const LogLines warnings(LogLevel::Warn);
  _store.UpdateUpsale("p2", {offer});
  // The unknown product accounts for the single warning; the call before it logs none.
  _store.UpdateUpsale("none", {offer});
  EXPECT_EQ(warnings().size(), 1u);

  // Finds the offer by its store id, which shows that pricing reaches attached offers.
  _store.UpdateLocalizationForProduct("so1", "$1", "USD", 1);
  const auto attached = _store.GetProduct("p2")->UpsaleOffers;
  ASSERT_EQ(attached.size(), 1u);
  EXPECT_EQ(&attached[0]->Offer(), offer.get());
  EXPECT_EQ(attached[0]->CatalogId(), std::nullopt);
  EXPECT_TRUE(attached[0]->IsProductAvailable());
  _store.UpdateUpsale("p2", {});
  // With its offer list emptied, p2 no longer leads Select to o1.
  EXPECT_EQ(_store.GetProduct("o1"), nullptr);
}

}  // namespace
}  // namespace qs::payments
