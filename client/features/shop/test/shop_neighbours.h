/*
 * Doubles for the models around the shop, with state that a test sets through public fields. Those
 * that start asynchronous work pass a name to Operations, which logs it and decides whether it
 * succeeds, waits, fails or throws. Purchases come back as ScriptedPurchase objects whose text
 * tells what was to be bought. RestOfTheClient covers analytics, application, time and season
 * interfaces in a single object.
 */
#pragma once

#include <map>
#include <memory>
#include <string>
#include <vector>

#include "api/payments/records.h"
#include "api/piggy_banks/records.h"
#include "base/container.h"
#include "base/promise_utils.h"
#include "client/core/analytics/analytics_model.h"
#include "client/core/analytics/interaction_analytics_model.h"
#include "client/core/app/application_model.h"
#include "client/core/app/server_time_provider.h"
#include "client/core/debug/wistle_model.h"
#include "client/core/errors/error.h"
#include "client/core/utils/timing/time.h"
#include "client/features/crm/crm_store_product.h"
#include "client/features/payments/store/store_product.h"
#include "client/features/piggybank/piggy_bank_store_model.h"
#include "client/features/piggybank/testing/fake_piggy_banks.h"
#include "client/features/seasons/testing/fake_season_model.h"
#include "client/features/shop/drip_package_model.h"
#include "client/features/shop/shop_notifications_model.h"
#include "client/features/shop/shop_perks_model.h"
#include "client/features/shop/shop_sales_model.h"
#include "client/features/store/process_payment_command.h"
#include "client/features/store/store_product_provider.h"
#include "client/features/store/store_transaction_processor.h"
#include "client/features/store/testing/idle_store_model.h"

namespace qs::shop {

// The operations that the shop starts. Each succeeds at once, unless the test holds it or lets it fail. Like the store,
// it answers a second request with the operation that still runs.
struct Operations {
  // Logs the name before anything else, so that failed and throwing calls show up in Started too.
  // A name set in several fields follows the order of the checks: throwing beats failing, and
  // failing beats holding.
  std::shared_ptr<IPromise<>> Start(const std::string& name) {
    Started.push_back(name);
    if (name == Throwing) throw Exception(name);
    if (name == Failing) return FailedPromise(name);
    if (name != Held) return FulfilledPromise();
    // A settled promise cannot be used again, so the next held call gets a new one. There is a
    // single slot: if Held changes to another name while the old promise is pending, the new name
    // gets that old promise.
    if (!Running || Running->State() != PromiseState::Pending) Running = Make<Promise<>>();
    return Running;
  }

  std::vector<std::string> Started;
  // Compared with the whole name, so "poster" does not match "portrait poster".
  std::string Held, Failing, Throwing;
  // The test settles this to end the held operation. It is null until the first held call.
  std::shared_ptr<Promise<>> Running;  // the held one
};

// A purchase whose outcome the test raises.
struct ScriptedPurchase final : Object, store::IStoreTransactionProcessor {
  explicit ScriptedPurchase(std::string what) : What(std::move(what)) {}
  // Does nothing, so that the outcome comes from the test alone.
  void ProcessPayment() override {}
  const std::string What;
};

// Serves as its own product provider. Interfaces names only IStoreModel; callers reach the
// provider through ProductProvider().
struct ScriptedStore final : Object, store::IdleStoreModel, store::IStoreProductProvider {
  using Interfaces = TypeList<IStoreModel>;
  using Currency = store::ShopCurrency;

  IStoreProductProvider& ProductProvider() override { return *this; }
  Processor GetPurchaseProcessor(std::shared_ptr<payments::StoreProduct> product) override {
    return Make<ScriptedPurchase>(product->ProductId());
  }
  // The suffix makes the flag visible: offer "a" gives "a logged" with success logging and "a"
  // without.
  Processor GetPurchaseProcessor(std::shared_ptr<const crm::CrmStoreProduct> product, bool logsSuccess) override {
    return Make<ScriptedPurchase>(product->OfferId + (logsSuccess ? " logged" : ""));
  }
  // With LoadError set, the error event is raised before the failed promise is returned, so
  // listeners run while the caller still waits for its result. This path bypasses Work, and
  // "catalogs" is then missing from Started.
  std::shared_ptr<IPromise<>> ReloadAllCatalogs() override {
    if (!LoadError) return Work->Start("catalogs");
    ErrorHappened(*LoadError);
    return FailedPromise("catalogs");
  }

  // Counted here instead of in Work, as there is no promise to return.
  void LoadProducts() override { ++Loads; }
  std::string GetCatalogTypeForProduct(api::payments::IProduct& product) const override {
    return GetCatalogTypeForProductId(product.ProductId);
  }
  // Searches the coins, then the orbs, then the gems, and the first match wins: an id in both
  // Coins and Gems is "general". Diamonds and Shards are not searched, so their products give
  // "unknown".
  std::string GetCatalogTypeForProductId(const std::string& id) const override {
    for (const auto& [type, products] :
         {std::pair("general", &Coins), std::pair("orbs", &Others.at(Currency::Orbs)), std::pair("secondary", &Gems)}) {
      for (const auto& each : *products) {
        if (each->ProductId() == id) return type;
      }
    }
    return "unknown";
  }
  const Products& GeneralCatalogueProducts() const override { return Coins; }
  const Products& SecondaryCatalogueProducts() const override { return Gems; }
  const OrderedMap<Currency, Products>& ShopProducts() const override { return Others; }
  const std::shared_ptr<payments::StoreProduct>& DripPackageProduct() const override { return Drip; }
  bool IsCatalogueForProductLoaded(Currency) const override { return true; }

  Products Coins, Gems;
  // The three keys exist from the start with empty lists. The lookup of the catalog type needs the
  // one for Orbs, because at() throws on a missing key.
  OrderedMap<Currency, Products> Others{{Currency::Diamonds, {}}, {Currency::Orbs, {}}, {Currency::Shards, {}}};
  // Handed out by reference, so a later assignment also shows through a reference that a caller
  // kept.
  std::shared_ptr<payments::StoreProduct> Drip;
  int Loads = 0;
  std::optional<errors::Error> LoadError;
  // Each double starts with its own log. A test may assign one Operations to several of them, and
  // Started then shows the order of calls across models.
  std::shared_ptr<Operations> Work = std::make_shared<Operations>();
};

struct ScriptedPiggyBanks final : piggybank::FakePiggyBanks {
  using Interfaces = TypeList<IPiggyBankModel>;

  bool IsAvailable() const override { return Available; }
  // Shares Work with nothing else by default, so holding "piggy banks" here does not hold the
  // store's catalogs.
  std::shared_ptr<IPromise<>> Refresh() override { return Work->Start("piggy banks"); }

  bool Available = false;
  std::shared_ptr<Operations> Work = std::make_shared<Operations>();
};

// One object for both the products and the stamps, so their operations land in the same log.
struct ScriptedPiggyBankSales final : piggybank::FakePiggyBankStamps, piggybank::IPiggyBankStoreModel {
  using Interfaces = TypeList<IPiggyBankStoreModel, IPiggyBankStampsModel>;

  const IPiggyBankStoreModel::Products& StoreProductMap() const override { return Products; }
  std::shared_ptr<IPromise<>> LoadStoreProducts(bool includesBundles) override {
    // Two names, so that a test can hold or fail the load with bundles apart from the one without.
    return Work->Start(includesBundles ? "piggy bank bundles" : "piggy bank products");
  }
  std::shared_ptr<store::IStoreTransactionProcessor> GetStoreTransactionProcessor(const std::string& type) override {
    return Make<ScriptedPurchase>(type);
  }
  std::shared_ptr<IPromise<>> Refresh() override { return Work->Start("stamps"); }

  // The field has the name of its type, which is why the type is written with its interface in
  // front.
  IPiggyBankStoreModel::Products Products;
  std::shared_ptr<Operations> Work = std::make_shared<Operations>();
};

// Plain values with no clock behind them: the remaining time stays at three days and the next
// reward does not come nearer unless the test changes the fields.
struct OwnedDripPackage final : IQsDripPackage {
  bool IsReadyToCollect() const override { return Ready; }
  std::optional<TimeSpan> TimeToNextReward() const override { return NextReward; }
  TimeSpan RemainingTime() const override { return Remaining; }
  std::int64_t InitialCoinAmount() const override { return Initial; }
  std::int64_t DailyCoinAmount() const override { return 2'000; }

  bool Ready = true;
  std::optional<TimeSpan> NextReward;
  TimeSpan Remaining = TimeSpan::FromDays(3);
  std::int64_t Initial = 1'000'000;
};

// Stands in for the model without its rules. CollectRecurringReward leaves Ready as it is, and no
// method here raises an event, so a test that needs such an effect has to cause it.
struct ScriptedDripPackages final : Object, IDripPackageModel {
  using Interfaces = TypeList<IDripPackageModel>;

  std::shared_ptr<IQsDripPackage> CurrentDripPackage() const override { return Owned; }
  bool IsHot() const override { return Hot; }
  void SetDripPackageAsActive() override { Hot = false; }
  std::shared_ptr<IPromise<>> Refresh() override { return Work->Start("drip package"); }
  std::shared_ptr<IPromise<>> CollectRecurringReward() override { return Work->Start("collect"); }
  void Startup() override {}

  // Null until the test assigns a package, which stands for a player who owns none.
  std::shared_ptr<OwnedDripPackage> Owned;
  bool Hot = true;
  std::shared_ptr<Operations> Work = std::make_shared<Operations>();
};

// The sale and its data are the same object. SaleData() is null exactly while HasAnySale() is
// false, so the two cannot disagree.
struct ScriptedSales final : Object, IShopSalesModel, IShopTabSaleData {
  using Interfaces = TypeList<IShopSalesModel>;

  bool HasAnySale() const override { return OnSale; }
  std::shared_ptr<IShopTabSaleData> SaleData() const override {
    // The method is const but returns a pointer to mutable data, hence the cast.
    return OnSale ? Self(const_cast<ScriptedSales*>(this)) : nullptr;
  }
  std::shared_ptr<IPromise<>> LoadPosterTextures(bool isPortrait) override {
    return Work->Start(isPortrait ? "portrait poster" : "poster");
  }
  void UpdateAllocatedItemSaleData() override {}
  bool HasTimeEnd() const override { return false; }
  bool IsExpired() const override { return false; }
  TimeSpan TimeToSaleEnd() const override { return {}; }
  std::int64_t OriginalExpirationInSeconds() const override { return 1; }
  std::shared_ptr<Texture> PosterTexture() const override { return nullptr; }
  // Agrees with PosterTexture(), which returns null. LoadPosterTextures changes neither.
  bool HasPoster() const override { return false; }

  bool OnSale = false;
  std::shared_ptr<Operations> Work = std::make_shared<Operations>();
};

struct ScriptedPerks final : Object, IShopPerksModel {
  using Interfaces = TypeList<IShopPerksModel>;

  // The method hides the type of the same name inside this class, so the type needs its namespace.
  const shop::ShopPerk& ShopPerk() const override { return Perk; }
  bool ShouldShowShopPerkTransition() const override { return IsNew; }
  // Clears the flag, so the transition is due once until the test sets IsNew again.
  void SetShopPerkTransitionSeen() override { IsNew = false; }

  shop::ShopPerk Perk;
  bool IsNew = false;
};

struct RecordedNotifications final : Object, IShopNotificationsModel {
  using Interfaces = TypeList<IShopNotificationsModel>;

  RecordedNotifications() {
    // Listens to its own events: whatever the shop raises on this model ends up in Calls, in the
    // order raised.
    ShopItemInteracted += {this, [this] { Calls.push_back("interacted"); }};
    // The flag becomes a word: true is logged as "show", false as "keep".
    ShopNotificationVisibilityStatusUpdated += {this, [this](bool show) { Calls.push_back(show ? "show" : "keep"); }};
  }
  bool AreNotificationsEnabled() const override { return false; }
  std::optional<ShopNotificationMessagePayload> GetNotificationMessage() override { return {}; }

  std::vector<std::string> Calls;
};

// The rest of the client.
struct RestOfTheClient final : Object,
                               analytics::IAnalyticsModel,
                               analytics::IInteractionAnalyticsModel,
                               app::IApplicationModel,
                               app::IServerTimeProvider,
                               debug::IWistleModel,
                               seasons::FakeSeasonModel {
  using Interfaces = TypeList<IAnalyticsModel, IInteractionAnalyticsModel, IApplicationModel, IServerTimeProvider,
                              IWistleModel, ISeasonModel>;

  // Catalog events and interaction recordings share one list, so a test can check their order.
  // Opening catalog "a" from "b" logs "open a b".
  void LogCatalogOpened(const std::string& id, const std::string& location) override {
    Logged.push_back("open " + id + " " + location);
  }
  void LogCatalogClosed(const std::string& id) override { Logged.push_back("close " + id); }
  void StartRecording(const std::string& action, std::source_location) override { Logged.push_back(action); }
  void StopRecording() override { Logged.push_back("stop"); }
  // Measurements are left out of Logged, so tests that compare the whole list need not expect
  // them.
  void StartMeasurement(std::string_view) override {}
  void EndMeasurement() override {}

  // Reads the same clock that Time() hands out, so a change made through one shows in the other.
  DateTime ServerTime() const override { return Clock.Now(); }
  utils::ITime& Time() const override { return Clock; }
  // Both addresses return the same text, so a test cannot tell from the value which one was read.
  const std::string& TermsAndConditionsUrl() const override { return Text; }
  const std::string& PrivatePolicyUrl() const override { return Text; }
  bool IsAppInitialized() const override { return true; }
  void SetApplicationInitialized(bool) override {}
  // Returns the field itself, so a caller's write can be read back from Location.
  Value<std::string>& PreviousLocation() override { return Location; }
  Task<> Startup() override { co_return; }
  void QuitApplication() override {}

  std::vector<std::string> Logged;
  // Mutable because Time() is const yet returns a reference through which the clock can be
  // changed.
  mutable utils::Time Clock;
  std::string Text;
  Value<std::string> Location;
};

}  // namespace qs::shop
