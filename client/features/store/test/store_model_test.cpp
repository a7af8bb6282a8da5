/*
 * Checks the store model together with the product provider and the catalog reload manager, run
 * against scripted payments, flags and device. A test sets the catalogs, failures or flags first,
 * then drives the model and compares the events and calls that this caused. The model is created
 * on first use, so the fakes can be prepared before it exists. Composition::Reset in the middle of
 * a test ends one session and begins the next.
 */
#include "client/features/store/store_model.h"

#include <gmock/gmock.h>

#include "client/core/app/catalog_reload_manager.h"
#include "client/core/app/testing/fake_feature_flags_model.h"
#include "client/core/device/kit/scripted_async_payload.h"
#include "client/core/errors/error.h"
#include "client/core/utils/engine/engine_lifecycle.h"
#include "client/core/wiring/testing/composition_slot.h"
#include "client/features/crm/testing/crm_analytics.h"
#include "client/features/payments/app_store_product_stub.h"
#include "client/features/payments/kit/app_store_error.h"
#include "client/features/payments/payment_exception.h"
#include "client/features/store/store_product_provider.h"
#include "client/features/store/testing/scripted_payments.h"
#include "engine/device/device.h"
#include "engine/testing/device/fake_device.h"
#include "engine/testing/log_lines.h"

namespace qs::store {
namespace {

using payments::AppStoreError;
using payments::ErrorType;
using testing::ElementsAre;
using testing::IsEmpty;
using testing::SizeIs;

// Some products are repeated so that the tests can tell which catalog wins: both is in general and
// orbs, gems in secondary and orbs. The two drip packages show that the first one is taken.
constexpr const char* kCatalogs = R"({"catalogs": [
    {"type": "general", "products": [{"product_id": "coins"}, {"product_id": "both"}]},
    {"type": "secondary", "products": [{"product_id": "gems"}]},
    {"type": "diamonds", "products": [{"product_id": "diamonds"}]},
    {"type": "orbs", "products": [{"product_id": "both"}, {"product_id": "orbs"}, {"product_id": "gems"}]},
    {"type": "shards", "products": [{"product_id": "shards"}]},
    {"type": "drip_package", "products": [{"product_id": "drip"}, {"product_id": "drip2"}]}]})";

class Store : public testing::Test {
 protected:
  Store() {
    _container->Instance(_payments).As<payments::IPaymentsService>();
    _container->Instance(_flags).As<app::IFeatureFlagsModel>();
    _container->Instance(_device).As<IDevice>();
    _container->Instance(std::make_shared<utils::IEngineLifecycle>()).As<utils::IEngineLifecycle>();
    crm::BindCrmAnalytics(*_container);
    for (const char* each : {"StoreProductProvider", "StoreModel", "CatalogReloadManager"}) {
      app::BindSlot(*_container, each);
    }
    _payments->Catalogs = kCatalogs;
  }

  IStoreModel& Model() {
    // The listeners are attached only when the model is created; attaching them on each call would
    // record an event several times.
    if (!_model) {
      _model = _container->Resolve<IStoreModel>();
      _model->CatalogsLoaded += [this] { _events.push_back("loaded"); };
      _model->ErrorHappened += [this](const errors::Error& error) { _events.push_back(error.Description); };
    }
    return *_model;
  }
  IStoreProductProvider& Products() { return Model().ProductProvider(); }

  static std::vector<std::string> IdsOf(const IStoreProductProvider::Products& products) {
    std::vector<std::string> ids;
    for (const auto& each : products) ids.push_back(each->ProductId());
    return ids;
  }
  // Empties the list as well, so that each check sees only what happened since the last one.
  std::vector<std::string> TakeEvents() { return std::exchange(_events, {}); }
  // Counts the recorded calls without looking at their kind, so a resync would count too.
  std::size_t CountLoads() { return _payments->TakeCalls().size(); }

  const std::shared_ptr<Container> _container = Make<Container>();
  const std::shared_ptr<ScriptedPayments> _payments = Make<ScriptedPayments>();
  const std::shared_ptr<app::FakeFeatureFlagsModel> _flags = Make<app::FakeFeatureFlagsModel>();
  const std::shared_ptr<FakeDevice> _device = std::make_shared<FakeDevice>();
  // Stays the same object across Composition::Reset, and its listeners go on recording events
  // afterwards.
  std::shared_ptr<IStoreModel> _model;
  std::vector<std::string> _events;
};

TEST_F(Store, GroupsTheProductsOfTheEnabledTabs) {
  // Both references are taken while the lists are still empty, so the checks below also show that
  // the lists are refilled and not replaced.
  const auto& coins = Products().GeneralCatalogueProducts();
  const auto& shards = Products().ShopProducts().at(ShopCurrency::Shards);
  Model().StartupAsync();
  EXPECT_THAT(TakeEvents(), ElementsAre("loaded"));
  EXPECT_THAT(IdsOf(coins), ElementsAre("coins", "both"));
  EXPECT_THAT(IdsOf(Products().SecondaryCatalogueProducts()), ElementsAre("gems"));
  EXPECT_EQ(Products().DripPackageProduct()->ProductId(), "drip");
  // No flag is enabled yet, so the list stays empty although the catalog has a product for it.
  EXPECT_THAT(shards, IsEmpty());
  EXPECT_EQ(Products().GetCatalogTypeForProductId("orbs"), "unknown") << "the tab is off";

  // The flags alone fill nothing: the diamonds count as loaded only after LoadProducts has run
  // again.
  _flags->Enabled = {"feature_charms", "feature_show_orbs_tab_in_shop", "feature_show_diamonds_tab_in_shop"};
  EXPECT_FALSE(Products().IsCatalogueForProductLoaded(ShopCurrency::Diamonds));
  Products().LoadProducts();
  EXPECT_THAT(IdsOf(shards), ElementsAre("shards"));
  EXPECT_TRUE(Products().IsCatalogueForProductLoaded(ShopCurrency::Diamonds));
  EXPECT_FALSE(Products().IsCatalogueForProductLoaded(ShopCurrency::Gems)) << "it has no list of its own";
  // A product in several catalogs gets one type: both counts as general and gems as orbs, so coins
  // are matched before orbs, and orbs before gems. Diamonds and shards stay unknown even while
  // their lists are filled.
  for (const auto& [id, type] : std::map<std::string, std::string>{
           {"both", "general"}, {"gems", "orbs"}, {"orbs", "orbs"}, {"diamonds", "unknown"}, {"shards", "unknown"}}) {
    EXPECT_EQ(Products().GetCatalogTypeForProductId(id), type) << id;
  }

  // An answer without catalogs has to clear the old products, not leave them in the shop.
  _payments->Catalogs = R"({"catalogs": []})";
  Model().ReloadAllCatalogs();
  EXPECT_THAT(coins, IsEmpty());
  EXPECT_EQ(Products().DripPackageProduct(), nullptr);
}

TEST_F(Store, LoadsOnceAfterUnfinishedPurchasesAreResumed) {
  _payments->SetResumptionRequired(true);
  Model().StartupAsync();
  // While a resumption is required, neither the repeated flag nor a recovered purchase may start a
  // load.
  _payments->SetResumptionRequired(true);
  _payments->PurchaseRecovered("coins");
  EXPECT_THAT(_payments->TakeCalls(), IsEmpty());

  // The change to false brings the load that the start held back, and the repeated false brings no
  // second one.
  _payments->SetResumptionRequired(false);
  _payments->SetResumptionRequired(false);
  EXPECT_EQ(CountLoads(), 1u);
  EXPECT_THAT(TakeEvents(), ElementsAre("loaded"));

  // The recovery reported during the resumption above has not used up the one reload that a
  // recovery brings here.
  _payments->PurchaseRecovered("coins");
  _payments->PurchaseRecovered("coins");
  EXPECT_EQ(CountLoads(), 1u) << "only the first recovered purchase";
}

TEST_F(Store, ForgetsTheUnfinishedPurchasesOfTheLastSession) {
  _payments->SetResumptionRequired(true);
  Model().StartupAsync();
  Model().SetResumptionAttempted(true);
  // The held-back load and the mark of the attempt belong to the ended session, so the flag
  // turning false afterwards must load nothing.
  Composition::Reset(*_container);
  _payments->SetResumptionRequired(false);
  EXPECT_EQ(CountLoads(), 0u);
  EXPECT_FALSE(Model().ResumptionAttempted());
}

TEST_F(Store, ReportsAFailedLoadButNotAtTheStart) {
  const auto storeError = std::make_exception_ptr(AppStoreError("no", ErrorType::PaymentNotAllowed));
  // Adds one more payment exception around a failure, so nested calls build chains of a chosen
  // depth.
  const auto wrap = [](std::exception_ptr inner) {
    return std::make_exception_ptr(payments::PaymentException(payments::PaymentError::LoadCatalog, "closed", inner));
  };
  const LogLines warnings(LogLevel::Warn);
  // Here the resync fails and not the load. The start then publishes no products and raises no
  // event, and the failure shows only as a warning in the log.
  _payments->ResyncFailure = storeError;
  Model().StartupAsync();
  EXPECT_THAT(TakeEvents(), IsEmpty());
  EXPECT_THAT(Products().GeneralCatalogueProducts(), IsEmpty());
  EXPECT_THAT(warnings(), ElementsAre(testing::HasSubstr("Startup async failed: AppStoreError")));

  // The depth of the chain matters. PaymentNotAllowed means disabled purchases only under one or
  // two wrappers; bare or under three it counts as a failed load. An unknown store error under one
  // wrapper is a general failure.
  const struct {
    std::exception_ptr Failure;
    const char* Error;
    bool IsDisabled;
  } cases[] = {
      {storeError, "ERROR_PAYMENT_LOAD_CATALOG", false},
      {wrap(wrap(wrap(storeError))), "ERROR_PAYMENT_LOAD_CATALOG", false},
      {wrap(std::make_exception_ptr(AppStoreError("no", ErrorType::Unknown))), "ERROR_PAYMENT_FAILED", false},
      {wrap(storeError), "ERROR_PAYMENT_DISABLED", true},
      {wrap(wrap(storeError)), "ERROR_PAYMENT_DISABLED", true},
  };
  for (const auto& each : cases) {
    SCOPED_TRACE(FullTextOf(each.Failure));
    // Each case begins a new session, so that the disabled state of one case cannot carry over
    // into the next.
    Composition::Reset(*_container);
    _payments->LoadFailure = each.Failure;
    EXPECT_EQ(Model().ReloadAllCatalogs()->State(), PromiseState::Failed);
    EXPECT_THAT(TakeEvents(), ElementsAre(each.Error));
    EXPECT_EQ(Model().IsPurchasesDisabled(), each.IsDisabled);
  }
}

TEST_F(Store, SearchesForUnfinishedPurchasesEvenWithoutTheCatalogs) {
  _payments->LoadFailure = std::make_exception_ptr(Exception("no connection"));
  Model().StartupAsync();
  EXPECT_EQ(_payments->TakeCalls().back(), "resync");
  // A cancelled load is told apart from a failed one: the start ends there and does not go on to
  // the resync.
  _payments->LoadFailure = std::make_exception_ptr(OperationCancelledException());
  Model().StartupAsync();
  EXPECT_NE(_payments->TakeCalls().back(), "resync") << "a soft restart begins again";
  EXPECT_THAT(TakeEvents(), IsEmpty());
}

TEST_F(Store, ReloadsInTheBackgroundWithoutAnError) {
  _payments->LoadFailure = std::make_exception_ptr(Exception("no connection"));
  Model().ReloadAllCatalogsInBackground();
  EXPECT_THAT(TakeEvents(), IsEmpty());
  // Once the load works, the same call raises the loaded event, so only the error is kept silent.
  _payments->LoadFailure = nullptr;
  Model().ReloadAllCatalogsInBackground();
  EXPECT_THAT(TakeEvents(), ElementsAre("loaded"));
  EXPECT_THAT(Products().GeneralCatalogueProducts(), SizeIs(2));

  Composition::Reset(*_container);
  EXPECT_THAT(Products().GeneralCatalogueProducts(), IsEmpty()) << "the next account may have others";
  EXPECT_EQ(Products().DripPackageProduct(), nullptr);
}

TEST_F(Store, RefreshesItsProductsOnlyAfterAFullReload) {
  app::ICatalogReloadManager& reloads = _container->Get<app::ICatalogReloadManager>();
  reloads.BlockCatalogReload();
  // Two reloads requested during the block end in a single loaded event once it is lifted, and
  // that event comes before the caller's own continuation.
  Model().ReloadAllCatalogs();
  const auto reload = Model().ReloadAllCatalogs();
  EXPECT_EQ(reload->State(), PromiseState::Pending);
  reload->Then([this] { _events.push_back("caller"); });
  reloads.UnBlockCatalogReload();
  EXPECT_THAT(TakeEvents(), ElementsAre("loaded", "caller"));

  // The server no longer lists any coins, so the two products that remain prove that ReloadCatalog
  // left the lists alone.
  _payments->Catalogs = R"({"catalogs": [{"type": "general", "products": []}]})";
  EXPECT_EQ(Model().ReloadCatalog({"general"})->State(), PromiseState::Fulfilled);
  EXPECT_THAT(Products().GeneralCatalogueProducts(), SizeIs(2));
  EXPECT_THAT(TakeEvents(), IsEmpty());
}

TEST_F(Store, TakesItsProductsFromTheEditorThatHasNoStore) {
  using Payload = kit::ScriptedAsyncPayload<std::vector<payments::AppStoreProductStub>>;
  std::vector<std::string> published;
  // Subscribed before the store is updated, so that no published payload is missed.
  _container->Get<network::IDataRouterService>().Subscribe<Payload>([&](const std::shared_ptr<const Payload>& payload) {
    for (const auto& each : payload->P1) published.push_back(payload->Channel + " " + each.ProductId);
  });
  _device->Facts.IsEditor = true;
  // Called only to create the model, which has to exist when the payments' store is updated
  // directly below, without a reload.
  Model();
  _payments->Store().UpdateStore(
      api::Read<api::payments::CatalogData>(
          R"({"catalogs": [{"type": "general", "products": [{"product_id": "p", "store_product_id": "s"}]}]})"),
      {});
  // The stub goes out under the store_product_id s, while the product list keeps the product_id p.
  EXPECT_THAT(published, ElementsAre("Payments s"));
  EXPECT_THAT(IdsOf(Products().GeneralCatalogueProducts()), ElementsAre("p"));
}

}  // namespace
}  // namespace qs::store
