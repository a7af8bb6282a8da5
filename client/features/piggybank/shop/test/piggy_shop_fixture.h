/*
 * Gives tests of the piggy bank shop a stage on which the real popup runs against fakes. The
 * constructor puts the fakes into the stage's container, where the shop finds them by interface,
 * and adds two banks, their prices and a season's end. What the shop loads goes through one shared
 * Loading, so a test can pause or break a step by its name and read the order of the steps.
 * Purchases and analytics are written down as text instead of being carried out. A test sets up
 * the fakes first and then calls Open.
 */
#pragma once

#include <gmock/gmock.h>

#include <memory>
#include <string>
#include <utility>
#include <vector>

#include "api/payments/records.h"
#include "api/piggy_banks/records.h"
#include "base/promise_utils.h"
#include "client/core/analytics/interaction_analytics_model.h"
#include "client/core/analytics/qs_analytics_model.h"
#include "client/core/app/application_model.h"
#include "client/core/app/testing/fake_clocks.h"
#include "client/core/app/testing/fake_ui_state_model.h"
#include "client/core/localisation/testing/texts.h"
#include "client/core/utils/engine/application_facade.h"
#include "client/core/wiring/testing/composition_slot.h"
#include "client/features/collectables/open_collectables_command.h"
#include "client/features/payments/store/store_product.h"
#include "client/features/piggybank/open_piggy_bank_command.h"
#include "client/features/piggybank/piggy_bank_upgrade_notification_model.h"
#include "client/features/piggybank/shop/ui/piggy_bank_shop_popup_view.h"
#include "client/features/piggybank/testing/fake_piggy_banks.h"
#include "client/features/rewards/odds/reward_pack_drop_rates_model.h"
#include "client/features/seasons/testing/fake_season_model.h"
#include "client/features/slots/player/testing/fake_unified_player.h"
#include "client/features/slots/testing/fake_game_session.h"
#include "client/features/store/process_payment_command.h"
#include "client/features/store/store_transaction_processor.h"
#include "client/features/store/testing/idle_store_model.h"
#include "client/features/tutorials/testing/fake_tutorial_models.h"
#include "client/features/tutorials/tutorial_manager.h"
#include "client/gui/views/testing/view_stage.h"
#include "client/gui/views/view_definitions.h"
#include "client/gui/views/view_manager.h"

namespace qs::piggybank {

using api::piggy_banks::ContributionType;

// What the shop loads. Each step succeeds at once, unless the test holds it or lets it fail.
struct Loading {
  // The step is recorded before its outcome is chosen, so Steps also lists the one that fails or
  // waits. Failing is checked first and wins if both name the same step. With Held set to
  // "products", banks and catalogs succeed, while the products stay pending until the test settles
  // Running.
  std::shared_ptr<IPromise<>> Load(const std::string& step) {
    Steps.push_back(step);
    if (step == Failing) return FailedPromise(Failure);
    return step == Held ? Running = Make<Promise<>>() : FulfilledPromise();
  }

  std::vector<std::string> Steps;
  std::string Held, Failing;
  std::exception_ptr Failure = std::make_exception_ptr(Exception("offline"));
  // Null until the held step is loaded. Loading that step again replaces the promise, so a test
  // that needs the earlier one must keep its own pointer.
  std::shared_ptr<Promise<>> Running;
};

// One object stands behind three interfaces, so the banks and the upgrade flag that the shop reads
// belong together.
struct OwnedBanks final : FakePiggyBanks, IPiggyBankUpgradeNotificationModel {
  using Interfaces = TypeList<IPiggyBankModel, IPiggyBankAssetsModel, IPiggyBankUpgradeNotificationModel>;

  std::shared_ptr<IPromise<>> Refresh() override { return Loads->Load("banks"); }
  // Clears the flag as the real acknowledgement would be seen by the shop: the next question about
  // an upgrade gets false.
  void SetCoinPiggyBankUpgradeSeen() override { IsUpgraded = false; }
  void SetCoinPiggyBankUpgradeNotificationSeen() override {}
  bool IsCoinPiggyBankUpgraded() const override { return IsUpgraded; }
  bool WasCoinPiggyUpgradeNotificationSeen() const override { return false; }

  bool IsUpgraded = false;
  // Set by the fixture's constructor. Refresh needs it, so a fake made elsewhere must be given one
  // too.
  std::shared_ptr<Loading> Loads;
};

// Carries the product type from GetStoreTransactionProcessor to Execute, where it is read back.
// Processing the payment does nothing here.
struct SoldProduct final : Object, store::IStoreTransactionProcessor {
  explicit SoldProduct(std::string type) : ProductType(std::move(type)) {}
  void ProcessPayment() override {}
  const std::string ProductType;
};

struct BankStore final : Object, store::IdleStoreModel, store::IProcessPaymentCommand, IPiggyBankStoreModel {
  using Interfaces = TypeList<store::IStoreModel, store::IProcessPaymentCommand, IPiggyBankStoreModel>;

  // Adding the same type again replaces its product, so a test can change a price that the fixture
  // has set.
  void Add(const std::string& type, const std::string& price) {
    const auto product = Make<payments::StoreProduct>(std::make_shared<api::payments::Product>(), "");
    product->Update(price, "GBP", 1);
    Prices[type] = product;
  }

  // Answers with the current flag and puts HasOneLater in its place. With true and false the
  // answers are true, false, false; with false and true they are false, true, true. Asking changes
  // the state even though the method is const, hence the mutable field.
  bool IsResumptionRequired() const override { return std::exchange(HasUnfinishedPurchase, HasOneLater); }
  std::shared_ptr<IPromise<>> ReloadAllCatalogs() override { return Loads->Load("catalogs"); }
  const Products& StoreProductMap() const override { return Prices; }
  std::shared_ptr<IPromise<>> LoadStoreProducts(bool) override { return Loads->Load("products"); }
  std::shared_ptr<store::IStoreTransactionProcessor> GetStoreTransactionProcessor(const std::string& type) override {
    return Make<SoldProduct>(type);
  }
  void Execute(std::shared_ptr<store::IStoreTransactionProcessor> sold, bool clearsHistory, bool) override {
    // The cast throws if the processor isn't a SoldProduct. A purchase that clears the history is
    // stored as "bundle", and one that keeps it as "bundle, then the shop again".
    Purchases.push_back(dynamic_cast<SoldProduct&>(*sold).ProductType + (clearsHistory ? "" : ", then the shop again"));
  }

  mutable bool HasUnfinishedPurchase = false;  // when the shop asks for the first time
  bool HasOneLater = false;
  Products Prices;
  std::vector<std::string> Purchases;
  std::shared_ptr<Loading> Loads;
};

// Ties the refresh of the stamps to the shared steps; the rest comes from the base.
struct StampCard final : FakePiggyBankStamps {
  std::shared_ptr<IPromise<>> Refresh() override { return Loads->Load("stamps"); }
  std::shared_ptr<Loading> Loads;
};

// The rest of the client.
struct ShopNeighbours final : Object,
                              analytics::IQsAnalyticsModel,
                              analytics::IInteractionAnalyticsModel,
                              app::IApplicationModel,
                              collectables::IOpenCollectablesCommand,
                              rewards::IRewardPackDropRatesModel,
                              seasons::FakeSeasonModel,
                              slots::FakeUnifiedPlayer,
                              slots::FakeGameSession,
                              tutorials::FakeTutorialModel,
                              tutorials::FakeTutorialV3Model,
                              tutorials::ITutorialManager {
  using Interfaces = TypeList<IQsAnalyticsModel, IInteractionAnalyticsModel, IApplicationModel,
                              IOpenCollectablesCommand, IRewardPackDropRatesModel, ISeasonModel, slots::IUnifiedPlayer,
                              slots::ICurrentGameSession, ITutorialModel, ITutorialV3Model, ITutorialManager>;

  // Views shown and recordings share one list, so a test can also check their order relative to
  // each other.
  void LogPiggyBankShown(const std::string& location) override { Logged.push_back("shown from " + location); }
  void StartRecording(const std::string& action, std::source_location) override { Logged.push_back(action); }
  void StopRecording() override { Logged.push_back("stop"); }

  DateTime ServerTime() const override { return Now; }
  const std::string& TermsAndConditionsUrl() const override { return Text; }
  const std::string& PrivatePolicyUrl() const override { return Text; }
  bool IsAppInitialized() const override { return true; }
  void SetApplicationInitialized(bool) override {}
  Value<std::string>& PreviousLocation() override { return Location; }
  Task<> Startup() override { return Task<>::FromResult(); }
  void QuitApplication() override {}

  void Execute(Action) override {}
  void Execute(bool, std::string) override {}
  void OpenTutorialGame() override {}

  Task<> GetRewardPackDropRates(std::vector<int> ids) override {
    // Keeps the ids of the latest request alone. The task is already complete when it returns, and
    // DropRates gives Odds whatever ids were asked for, so a test fills Odds itself.
    AskedOdds = std::move(ids);
    return Task<>::FromResult();
  }
  const rewards::RewardPackDropRatesList& DropRates() const override { return Odds; }

  std::vector<std::string> Logged;
  // A fixed time, so that results don't depend on the day of the run.
  DateTime Now = DateTime::FromUnixSeconds(1'000'000);
  std::string Text;
  Value<std::string> Location;
  std::vector<int> AskedOdds;
  rewards::RewardPackDropRatesList Odds;
};

// The shop and the popups that it opens, with a bank of coins and a bank of gems.
class PiggyShopTest : public testing::Test {
 protected:
  PiggyShopTest() {
    // The facade is a single global instance, so each test puts its own texts there before a view
    // can ask for them.
    utils::ApplicationFacade::Instance().LocalizationManager = localisation::MakeTexts({});
    // One Loading for all three, so Steps shows the order across banks, catalogs, products and
    // stamps.
    _banks->Loads = _store->Loads = _card->Loads = _loading;
    Container& container = _stage.Container();
    container.Instance(_banks).AsAllInterfaces();
    container.Instance(_store).AsAllInterfaces();
    container.Instance(_card).As<IPiggyBankStampsModel>();
    container.Instance(_client).AsAllInterfaces();
    container.Instance(_clock).As<app::ITimeManager>();
    app::BindSlot(container, "PiggyBankShopInstaller");

    _banks->Add(ContributionType::Coins, {.Balance = 1500, .IsFull = true});
    _banks->Add(ContributionType::Gems, {.Balance = 70}, true);
    // All four products have a price although the player owns two banks. An item for a bank that
    // isn't owned is therefore absent for lack of the bank, not of a price.
    for (const char* each : {"piggy_bank", "piggy_bank_gems", "piggy_bank_zarnel", "bundle"}) {
      _store->Add(each, std::string("£ for ") + each);
    }
    // Season's end is at 1,086,400 Unix seconds, far outside the last minutes in which purchases
    // stop. A test of those minutes has to move the end or the time.
    _client->SeasonEnd.Set(_client->Now + TimeSpan::FromDays(1));
  }

  // Opens the shop as if from the lobby and runs a few frames, which lets steps that succeed at
  // once finish. A held step is still pending on return. Pass another number of frames to look at
  // an earlier or later moment.
  PiggyBankShopPopupView& Open(int frames = 2) {
    auto& view = _stage.OpenView<PiggyBankShopPopupView>(ViewDefinitions::PiggyBankShopPopup,
                                                         {.Payload = views::Payload("lobby")});
    _stage.Step(frames);
    return view;
  }
  // Runs three frames before it looks, so that a popup just requested or closed has time to
  // change. Asking therefore moves the test's time forward.
  bool IsOpen(const views::ViewDefinition& definition) {
    _stage.Step(3);
    return _stage.Views().IsViewOpen(definition);
  }
  // Looks below ItemContainer for an item of the given class, so a test names the kind of item
  // instead of its position.
  template <class Item>
  static Item* Find(const PiggyBankShopPopupView& view) {
    return view.ItemContainer->GetInChildren<Item>();
  }

  using ViewDefinitions = views::ViewDefinitions;

  views::ViewStage _stage;
  const std::shared_ptr<Loading> _loading = std::make_shared<Loading>();
  const std::shared_ptr<OwnedBanks> _banks = Make<OwnedBanks>();
  const std::shared_ptr<BankStore> _store = Make<BankStore>();
  const std::shared_ptr<StampCard> _card = Make<StampCard>();
  const std::shared_ptr<ShopNeighbours> _client = Make<ShopNeighbours>();
  const std::shared_ptr<app::FakeClocks> _clock = Make<app::FakeClocks>();
};

}  // namespace qs::piggybank
