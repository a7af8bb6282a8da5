#pragma once

#include <memory>
#include <string>
#include <utility>
#include <vector>

#include "api/payments/records.h"
#include "client/core/analytics/testing/recording_analytics.h"
#include "client/core/app/testing/fake_ab_test_model.h"
#include "client/core/app/testing/fake_feature_flags_model.h"
#include "client/core/assets/testing/scripted_asset_bundles.h"
#include "client/features/crm/crm_click_result.h"
#include "client/features/crm/show_crm_command.h"
#include "client/features/crm/testing/crm_analytics.h"
#include "client/features/crm/testing/fake_crm_item.h"
#include "client/features/crm/testing/fake_crm_payload.h"
#include "client/features/crm/variable/impl/variable_crm_model.h"
#include "client/features/crm/variable/variable_crm_template.h"
#include "client/features/payments/store/bindings.h"
#include "client/features/payments/store/store.h"
#include "client/features/payments/testing/idle_payments_service.h"
#include "client/features/rewards/odds/test/odds_test.h"
#include "client/features/shop/webstore/app_charge_web_checkout_command.h"
#include "client/features/store/process_payment_command.h"
#include "client/features/store/testing/held_purchase.h"
#include "client/features/store/testing/idle_store_model.h"
#include "engine/assets/sprite_sheet.h"

namespace qs::crm {

// Records what the popups of a variable CRM start elsewhere.
struct OtherFeatures final : Object,
                             store::IdleStoreModel,
                             store::IProcessPaymentCommand,
                             shop::IAppChargeWebCheckoutCommand,
                             ICloseCrmOnFailureCommand,
                             ICrmProcessEndLocationCommand {
  using Interfaces = TypeList<IStoreModel, IProcessPaymentCommand, IAppChargeWebCheckoutCommand,
                              ICloseCrmOnFailureCommand, ICrmProcessEndLocationCommand>;

  // Lets a test choose between a payment and the dismissal that an unfinished purchase leads to.
  bool IsResumptionRequired() const override { return HasUnfinishedPurchase; }
  // Keeps the product's name for the Execute below, which receives only the processor. The
  // processor must therefore be fetched before the payment is executed.
  Processor GetPurchaseProcessor(std::shared_ptr<const CrmStoreProduct> product, bool logsSuccess) override {
    _sold = product->Product->ProductId + (logsSuccess ? " logged" : "");
    return Make<store::HeldPurchase>();
  }
  // Spells out the flags: product b, logged, with clearsOnSuccess alone gives "pay b logged and
  // leave".
  void Execute(std::shared_ptr<store::IStoreTransactionProcessor>, bool clearsOnSuccess, bool clearsAlways) override {
    Calls->push_back("pay " + _sold + (clearsOnSuccess ? " and leave" : "") + (clearsAlways ? " always" : ""));
  }
  void Execute(const CrmStoreProduct& product) override { Calls->push_back("check out " + product.Product->ProductId); }
  void Execute(std::shared_ptr<ICrmItem> item) override { Calls->push_back("give up " + item->OfferId()); }
  void Execute() override { Calls->push_back("go to the end location"); }

  // Shared, because the payloads hold on to the same list.
  std::shared_ptr<std::vector<std::string>> Calls = std::make_shared<std::vector<std::string>>();
  bool HasUnfinishedPurchase = false;

 private:
  std::string _sold;
};

// Has the real store. The test ends each load of prices.
struct HeldPrices final : Object, payments::IdlePaymentsService {
  payments::IStoreReader& StoreReader() override { return Store->Get<payments::IStoreReader>(); }
  // The products enter the store at once but have no local price until Succeed. A new call
  // replaces Answer, so only the latest load can be ended.
  Task<> LoadCatalogAsync(std::shared_ptr<api::payments::ICatalogData> data, std::optional<std::string>, Texts,
                          CancellationToken) override {
    Requested = data;
    Store->Get<payments::IStoreWriter>().UpdateStore(data, std::nullopt);
    return Answer.emplace().GetTask();
  }
  // Call it only after a load has begun, as Answer is empty before that. Prices are set first, so
  // that they are in place when the waiting code goes on.
  void Succeed() {
    auto& store = Store->Get<payments::IStoreWriter>();
    // Walks a copy of the ids, so that an update cannot disturb the loop.
    for (const std::string& each : std::vector(store.StoreProductsIds())) {
      store.UpdateLocalizationForProduct(each, "£" + each, "GBP", 1);
    }
    Answer->TrySetResult();
  }

  // The store lives in a container of its own and is reached through the payments service, not
  // through the stage's container.
  std::shared_ptr<Container> Store = [] {
    auto container = Make<Container>();
    payments::BindStore(*container);
    return container;
  }();
  std::shared_ptr<api::payments::ICatalogData> Requested;
  std::optional<CompletionSource<>> Answer;
};

// The real model and popups. Their templates are generated, for CRMs without an internal name.
class VariableCrmTest : public rewards::OddsTest {
 protected:
  // The model injects its services while it is being built, so all bindings must be in place
  // before the first call of Model().
  VariableCrmTest() {
    Container& container = _stage.Container();
    container.Instance(_others).AsAllInterfaces();
    container.Instance(_prices).As<payments::IPaymentsService>();
    container.Instance(_flags).As<app::IFeatureFlagsModel>();
    container.Instance(_experiments).As<app::IABTestModel>();
    container.Instance(Make<analytics::RecordingAnalytics>())
        .As<analytics::IAnalyticsEventService, analytics::IAnalyticsSender>();
    container.Instance(std::make_shared<QuietInteractions>()).As<analytics::IInteractionAnalyticsModel>();
    container.Instance(Make<network::DataRouterService>()).As<network::IDataRouterService>();
    container.Bind<CrmAnalyticsModel>();
    app::BindSlot(container, "VariableCrmInstaller");
    // Both assets have to be known to the bundles before a test shows an offer: the model looks
    // for them under these paths.
    _stage.Bundles().Add(VariableCrmModel::TemplateProviderPath, GrowData<VariableCrmTemplateProvider>());
    _stage.Bundles().Add(VariableCrmModel::SpriteSheetPath, Make<SpriteSheet>());
    Model().Initialize();
  }

  // Gives access to Reset, Initialize and the other members of the class. The cast throws if
  // something else is bound to the interface.
  VariableCrmModel& Model() { return dynamic_cast<VariableCrmModel&>(_stage.Container().Get<IVariableCrmModel>()); }

  // A catalog with a product for each id. The price of the first is $4.50.
  static std::string Catalog(const std::string& type, const std::vector<std::string>& productIds) {
    std::string products;
    for (const std::string& each : productIds) {
      // The product id serves as store product id too, so that after Succeed the product "a" costs
      // "£a".
      products += (products.empty() ? "" : ",") + (R"({"product_id": ")" + each + R"(", "store_product_id": ")" + each +
                                                   R"(", "price": {"amount": 4.5}})");
    }
    return R"({"type": ")" + type + R"(", "products": [)" + products + "]}";
  }
  // The catalogs are JSON objects joined by commas. An orb of 0 leaves the list of reward packs
  // empty, and "more" is pasted in before the closing brace, so it must start with a comma.
  static std::string ProductTarget(const std::string& catalogs, int orb = 0, const std::string& more = "") {
    const std::string orbs = orb ? R"({"reward_pack_id": )" + std::to_string(orb) + R"(, "asset_id": "gold"})" : "";
    return R"({"type": "product", "catalogs": [)" + catalogs + R"(], "product_target_reward_packs": [)" + orbs + "]" +
           more + "}";
  }
  std::shared_ptr<FakeCrmPayload> Offer(const std::string& target, const std::string& id = "offer",
                                        const std::string& internalName = "") {
    // The target goes in as raw JSON, which allows "null" as well. Each call makes a new item, so
    // two offers with one id are still different items to the model.
    auto payload = std::make_shared<FakeCrmPayload>(std::make_shared<FakeCrmItem>(
        id, R"({"type": "variable_crm", "internal_name": ")" + internalName + R"(", "target": )" + target + "}"));
    payload->Reports = _others->Calls;
    return payload;
  }

  // Empties the list too, so the next check sees only what happened since.
  std::vector<std::string> TakeCalls() { return std::exchange(*_others->Calls, {}); }

  // These members are ready before the constructor's body runs, which hands them to the container.
  const std::shared_ptr<OtherFeatures> _others = Make<OtherFeatures>();
  const std::shared_ptr<HeldPrices> _prices = Make<HeldPrices>();
  const std::shared_ptr<app::FakeFeatureFlagsModel> _flags = Make<app::FakeFeatureFlagsModel>();
  const std::shared_ptr<app::FakeABTestModel> _experiments = Make<app::FakeABTestModel>();
};

}  // namespace qs::crm
