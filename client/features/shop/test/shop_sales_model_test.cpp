/*
 * Checks the life of a shop sale: when it ends, which items shorten it, when the catalog is
 * reloaded and how its poster is fetched. Catalog data goes into the real store, while reloads go
 * to a fake that records them and returns promises the tests leave open. A test therefore decides
 * itself when the next catalog arrives, by loading it directly. The fixture counts sale updates
 * and keeps each announced reload, and time moves through the stage or its clock.
 */
#include "client/features/shop/shop_sales_model.h"

#include "api/payments/records.h"
#include "base/promise_utils.h"
#include "client/core/assets/texture_download_model.h"
#include "client/features/payments/store/bindings.h"
#include "client/features/payments/store/store.h"
#include "client/features/payments/testing/idle_payments_service.h"
#include "client/features/shop/impl/shop_sales_model.h"
#include "client/features/shop/impl/shop_tab_sale_data.h"
#include "client/features/shop/test/shop_models_test.h"
#include "client/features/store/testing/idle_store_model.h"
#include "engine/graphics/texture.h"
#include "engine/testing/log_lines.h"
#include "engine/testing/test_clock.h"

namespace qs::shop {
namespace {

using testing::Contains;
using testing::ElementsAre;
using testing::HasSubstr;

// The real catalogs. Records the requests to reload them.
struct Catalogs final : Object, payments::IdlePaymentsService, store::IdleStoreModel {
  payments::IStoreReader& StoreReader() override { return Store; }
  std::shared_ptr<IPromise<>> ReloadCatalog(std::vector<std::string> types, std::vector<std::string> tags) override {
    // Each reload has to ask for the "general" catalog alone and without tags, whichever test
    // caused it.
    EXPECT_THAT(types, ElementsAre("general"));
    EXPECT_THAT(tags, testing::IsEmpty());
    return Reloads.emplace_back(Make<Promise<>>());
  }

  // Injected while the container creates this object, so the store must be bound by then.
  payments::IStoreWriter& Store = Inject<payments::IStoreWriter>();
  std::vector<std::shared_ptr<Promise<>>> Reloads;
};

struct Posters final : Object, assets::ITextureDownloadModel {
  // Only "wide" can be downloaded. Both outcomes are settled at once, so a test can read the state
  // of the result without waiting.
  std::shared_ptr<IPromise<std::shared_ptr<Texture>>> GetTexture(const std::string& url) override {
    return url == "wide" ? FulfilledPromise(Texture::White())
                         : FailedPromise<std::shared_ptr<Texture>>("nothing at " + url);
  }
  std::shared_ptr<assets::ICachedTexture> GetCachedTexture(const std::string&) override { return nullptr; }
  std::shared_ptr<assets::ICachedTexture> GetFreshCachedTexture(const std::string&) override { return nullptr; }
  bool IsCachedTextureInUse(const std::string&) const override { return false; }
};

class ShopSalesTest : public ShopModelsTest {
 protected:
  ShopSalesTest() {
    Container& container = _stage.Container();
    payments::BindStore(container);
    container.Bind<Catalogs>().As<Catalogs, payments::IPaymentsService, store::IStoreModel>();
    container.Bind<Posters>().As<assets::ITextureDownloadModel>();
    BindModel<IShopSalesModel, ShopSalesModel>(container);
    // Both handlers are attached before the composition is initialised, so nothing raised during
    // start-up is missed.
    Model().SalesUpdated += [this] { ++_updates; };
    Model().SaleCatalogUpdateStarted += [this](const auto& reload) { _announced.push_back(reload); };
    Composition::Initialize(_stage.Container());
  }

  IShopSalesModel& Model() { return Get<IShopSalesModel>(); }
  std::size_t Reloads() { return Get<Catalogs>().Reloads.size(); }
  // Opens the list and its first catalog but closes neither. The caller's text has to supply the
  // "}]" and may add sales after it.
  void LoadCatalog(const std::string& members) {
    Get<payments::IStoreWriter>().UpdateStore(
        api::Read<api::payments::CatalogData>(R"({"catalogs": [{"type": "general", )" + members + "}"), {});
  }
  // The times are in seconds from now.
  void LoadSale(int start, int end, const std::string& members = "") {
    // Counts from the game's clock in whole Unix seconds, so a negative number lies in the past.
    const auto at = [&](int seconds) { return std::to_string(GameTime().Now().ToUnixSeconds() + seconds); };
    LoadCatalog(R"("sale_id": 1}], "sales": [{"id": 1, "start_time": )" + at(start) + R"(, "end_time": )" + at(end) +
                members + "}]");
  }
  void LoadNoSale() { LoadCatalog(R"("catalog_id": "g"}], "sales": [])"); }

  int _updates = 0;
  std::vector<std::shared_ptr<IPromise<>>> _announced;
};

std::string Item(const std::string& type, int id, int secondsToExpire = 600, int original = 900) {
  // Returns the inside of a JSON object without braces. The id is written as text here, while a
  // sale names its item by number.
  return R"("item_type": ")" + type + R"(", "allocated_item_id": ")" + std::to_string(id) +
         R"(", "seconds_to_expire": )" + std::to_string(secondsToExpire) + R"(, "original_expiration_in_seconds": )" +
         std::to_string(original);
}

TEST_F(ShopSalesTest, EndWithWhateverEndsFirst) {
  // Stands for an original length that is not known.
  constexpr std::int64_t kNever = std::numeric_limits<std::int64_t>::max();
  const std::string now = std::to_string(GameTime().Now().ToUnixSeconds());
  const std::string inAnHour =
      R"("start_time": )" + now + R"(, "end_time": )" + std::to_string(GameTime().Now().ToUnixSeconds() + 3600);
  // The earlier end wins and brings its own original length: an item with 600 s left cuts an
  // hour's sale to 600 of 900, but one with 7200 s leaves it at 3600. An exact expire_time goes
  // before the rounded seconds, giving 2.9 and not 2. A time already past still counts as an end.
  const struct {
    std::string Sale;
    const char* Item;
    bool HasEnd;
    double SecondsLeft;
    std::int64_t Original;
  } cases[] = {
      {inAnHour, nullptr, true, 3600, 3600},
      {inAnHour, R"("seconds_to_expire": 600, "original_expiration_in_seconds": 900)", true, 600, 900},
      {inAnHour, R"("seconds_to_expire": 7200, "original_expiration_in_seconds": 9000)", true, 3600, 3600},
      {inAnHour, R"("item_type": "label")", true, 3600, 3600},
      {"", R"("seconds_to_expire": 600, "original_expiration_in_seconds": 900)", true, 600, 900},
      {"", R"("seconds_to_expire": 2, "expire_time": "2026-03-02T12:00:02.9Z")", true, 2.9, kNever},
      {"", R"("seconds_to_expire": -5)", true, -5, kNever},
      {"", R"("item_type": "label")", false, 0, kNever},
      {"", nullptr, false, 0, kNever},
  };
  for (const auto& each : cases) {
    SCOPED_TRACE(each.Sale + " and " + (each.Item ? each.Item : "no item"));
    const auto item = each.Item ? api::Read<api::shared::AllocatedItem>("{" + std::string(each.Item) + "}") : nullptr;
    const ShopTabSaleData sale(api::Read<api::payments::Sale>("{" + each.Sale + "}"), GameTime(), item);
    EXPECT_EQ(sale.HasTimeEnd(), each.HasEnd);
    EXPECT_EQ(sale.TimeToSaleEnd().TotalSeconds(), each.SecondsLeft);
    // Also holds for a sale without an end: its time left is 0, so it reports itself as expired.
    // HasTimeEnd has to be asked to tell the two apart.
    EXPECT_EQ(sale.IsExpired(), each.SecondsLeft <= 0);
    EXPECT_EQ(sale.OriginalExpirationInSeconds(), each.Original);
  }
}

TEST_F(ShopSalesTest, ReloadTheCatalogOnceWhenASaleEnds) {
  EXPECT_FALSE(Model().HasAnySale());
  LoadSale(-60, 30);
  EXPECT_EQ(_updates, 1);
  EXPECT_EQ(Model().SaleData()->TimeToSaleEnd(), TimeSpan::FromSeconds(30));
  // The second sale starts its 30 seconds at second 20. At second 49 the first end has long passed
  // without a reload, so the old sale no longer counts.
  _stage.Wait(20);
  LoadSale(-60, 30);  // replaces the first one
  _stage.Wait(29);
  EXPECT_EQ(Reloads(), 0u);
  EXPECT_TRUE(Model().HasAnySale());

  _stage.Wait(2);
  // Two loads and the end of the sale make three updates.
  EXPECT_EQ(_updates, 3);
  EXPECT_FALSE(Model().HasAnySale());
  ASSERT_EQ(Reloads(), 1u);
  // Listeners receive the very promise that the reload returned, so they can wait for it.
  EXPECT_THAT(_announced, ElementsAre(Get<Catalogs>().Reloads[0]));

  // A reload has already been made, and the answer still contains an ended sale. It is kept as it
  // is, since dropping it and asking again could repeat without end.
  LoadSale(-60, -1);  // the backend is late
  _stage.Wait(60);
  EXPECT_TRUE(Model().HasAnySale());
  EXPECT_EQ(Reloads(), 1u);
  LoadNoSale();
  EXPECT_FALSE(Model().HasAnySale());
  EXPECT_EQ(_updates, 5);
  // No sale follows no sale, so there is nothing to report.
  LoadNoSale();
  EXPECT_EQ(_updates, 5);
}

TEST_F(ShopSalesTest, EndAlsoWhileTheirCatalogIsOnItsWay) {
  // This sale is over when it first arrives and no reload has been made yet, so it is dropped at
  // once and the catalog requested.
  LoadSale(-60, -1);
  EXPECT_FALSE(Model().HasAnySale());
  EXPECT_EQ(Reloads(), 1u);
  const int before = _updates;
  LoadNoSale();
  EXPECT_EQ(_updates, before + 1) << "the shop would keep the sale's amounts";
}

TEST_F(ShopSalesTest, EndSoonAfterAnAbsence) {
  LoadSale(0, 3600);
  // The clock jumps past the end with no frame in between. A countdown by frames would still have
  // an hour to run, but a few seconds of frames must be enough to notice the end.
  _stage.Clock().Advance(TimeSpan::FromHours(2));  // without frames
  _stage.Wait(6);
  EXPECT_EQ(Reloads(), 1u);
}

TEST_F(ShopSalesTest, LastAsLongAsTheItemToWhichTheyBelong) {
  // Only labels and tokens with id 7 belong to the sale. That rules out the 300 of id 8 and the
  // 200 of the reward multiplier, and the label without an expiry sets no limit. Of 500 and 400
  // the earlier remains.
  SetItems({Item("label", 7, 500), Item("token", 7, 400), Item("label", 8, 300), Item("reward_multiplier", 7, 200),
            R"("item_type": "label", "allocated_item_id": "7")"});
  LoadSale(0, 3600, R"(, "allocated_item_id": 7)");
  EXPECT_EQ(Model().SaleData()->TimeToSaleEnd().TotalSeconds(), 400);

  SetItems({Item("label", 7, 50), Item("token", 7, 40)});
  // Works out the end of the current sale again from the new items, without a new catalog: 40
  // seconds are left, and listeners get a second update.
  Model().UpdateAllocatedItemSaleData();
  EXPECT_EQ(_updates, 2);
  EXPECT_EQ(Model().SaleData()->TimeToSaleEnd().TotalSeconds(), 40);
  _stage.Wait(41);
  EXPECT_EQ(Reloads(), 1u);
}

TEST_F(ShopSalesTest, ReloadTheCatalogOnceForEachItemThatMayBringOne) {
  // The counts run on from case to case, because the model is the same throughout. An XP
  // multiplier asks for nothing, the other three types ask for one reload each, and only the coin
  // purchase multiplier has it announced.
  const struct {
    const char* Item;
    std::size_t Reloads;
    std::size_t Announced;
  } cases[] = {{"xp_multiplier", 0, 0}, {"label", 1, 0}, {"token", 2, 0}, {"coins_purchase_multiplier", 3, 1}};
  int id = 0;
  for (const auto& each : cases) {
    SCOPED_TRACE(each.Item);
    SetItems({Item(each.Item, ++id)});
    // The second round repeats the call with the same item, which must not ask again.
    for (int i = 0; i < 2; ++i) {
      Model().UpdateAllocatedItemSaleData();
      EXPECT_EQ(Reloads(), each.Reloads);
      EXPECT_EQ(_announced.size(), each.Announced);
    }
  }
  // The multiplier keeps the id that was already handled, and only the label is new.
  SetItems({Item("coins_purchase_multiplier", id), Item("label", id + 1)});
  Model().UpdateAllocatedItemSaleData();
  EXPECT_EQ(Reloads(), 4u) << "the multiplier must not hide a new item";
}

TEST_F(ShopSalesTest, CountMultipliersOnlyAsTheFeatureFlagSays) {
  // The sale names no item, yet the multiplier limits it to 100 seconds while the flag is not set.
  SetItems({Item("coins_purchase_multiplier", 5, 100)});
  LoadSale(0, 3600);
  const auto secondsLeft = [this] { return Model().SaleData()->TimeToSaleEnd().TotalSeconds(); };
  EXPECT_EQ(secondsLeft(), 100);

  PublishFlag("sales_and_tier_perks_rollout", "tier_perks_enabled");
  LoadSale(0, 3600);
  EXPECT_EQ(secondsLeft(), 3600);
  // A new multiplier would cause a reload without the flag, as the test above shows; with perks
  // enabled it causes none.
  SetItems({Item("coins_purchase_multiplier", 6)});
  LoadNoSale();
  Model().UpdateAllocatedItemSaleData();
  EXPECT_EQ(Reloads(), 0u);
}

TEST_F(ShopSalesTest, KeepMultipliersWithTheOtherValueOfTheFeatureFlag) {
  // This value leaves multipliers in force, so only "tier_perks_enabled" takes them out of the
  // sale's end.
  PublishFlag("sales_and_tier_perks_rollout", "sales_migration_enabled");
  SetItems({Item("coins_purchase_multiplier", 5, 100)});
  LoadSale(0, 3600);
  EXPECT_EQ(Model().SaleData()->TimeToSaleEnd().TotalSeconds(), 100);
}

TEST_F(ShopSalesTest, HaveAPosterIfItCanBeDownloaded) {
  const auto load = [this](bool isPortrait) { return Model().LoadPosterTextures(isPortrait)->State(); };
  // Without a sale there is no poster to fetch, and the promise is fulfilled all the same.
  EXPECT_EQ(load(false), PromiseState::Fulfilled);
  LoadCatalog(
      R"("sale_id": 1, "poster": {"image_landscape": "wide", "image_portrait": "high"}}], "sales": [{"id": 1}])");
  const LogLines warnings{LogLevel::Warn};
  // A failed download does not fail the promise. The sale still has a poster but no texture, and
  // the reason goes to the log as a warning.
  EXPECT_EQ(load(true), PromiseState::Fulfilled);
  EXPECT_TRUE(Model().SaleData()->HasPoster());
  EXPECT_EQ(Model().SaleData()->PosterTexture(), nullptr);
  EXPECT_THAT(warnings(), Contains(HasSubstr("Default texture will be used instead. Error message: nothing at high")));

  // The other orientation has its own image, so this call succeeds after the failed one and sets
  // the texture.
  EXPECT_EQ(load(false), PromiseState::Fulfilled);
  EXPECT_EQ(Model().SaleData()->PosterTexture(), Texture::White());
}

}  // namespace
}  // namespace qs::shop
