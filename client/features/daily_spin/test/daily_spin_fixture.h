/*
 * Runs the daily wheel's models against scripted surroundings, so that a test decides what the
 * server, the shop and the clock do. The constructor binds the fakes and the named composition
 * slots, and Start then initialises the container, turns the feature on and publishes a first set
 * of bonuses. From there a test drives the models in two ways: it pushes data through the router
 * with Receive and JoinExperiment, or it fills the backend's Answers and lets the models ask. The
 * static builders produce the JSON for both ways. What the models did is read back from the
 * recorders that the fixture keeps as members.
 */
#pragma once

#include <gmock/gmock.h>

#include <map>
#include <string>
#include <vector>

#include "api/init/records.h"
#include "api/runtime/http_client.h"
#include "api/runtime/reader.h"
#include "api/shared/records.h"
#include "base/completion_source.h"
#include "base/text.h"
#include "client/core/analytics/testing/recording_analytics.h"
#include "client/core/app/testing/fake_catalog_reload_manager.h"
#include "client/core/app/testing/fake_feature_flags_model.h"
#include "client/core/app/testing/fake_restart_manager.h"
#include "client/core/app/testing/fake_server_time_provider.h"
#include "client/core/errors/testing/recording_error_reporter.h"
#include "client/core/network/data_router.h"
#include "client/core/wiring/testing/composition_slot.h"
#include "client/features/account/testing/fake_user_flags_model.h"
#include "client/features/daily_spin/daily_supreme_spin_model.h"
#include "client/features/daily_spin/daily_supreme_spin_return_bonus_model.h"
#include "client/features/daily_spin/daily_supreme_spin_store_model.h"
#include "client/features/daily_spin/daily_supreme_spin_wheel_rewards_model.h"
#include "client/features/daily_spin/impl/daily_supreme_spin_tutorial.h"
#include "client/features/daily_spin/impl/open_daily_supreme_spin_command.h"
#include "client/features/marketing/testing/recording_notifications_service.h"
#include "client/features/payments/payments_service.h"
#include "client/features/rewards/uncollected/uncollected_rewards_model.h"
#include "client/features/store/shop_currency.h"
#include "client/features/store/store_product_provider.h"
#include "client/features/store/testing/held_store.h"
#include "client/features/store/testing/scripted_payments.h"
#include "client/features/tutorials/testing/fake_journeys_model.h"
#include "client/features/wallet/testing/fake_wallet_model.h"
#include "client/features/wallet/testing/fake_wallets_model.h"
#include "client/features/zarnel/testing/fake_extra_tiers_v2_model.h"
#include "client/gui/views/testing/recording_view_manager.h"
#include "client/gui/views/testing/view_stage.h"
#include "engine/testing/test_clock.h"

namespace qs::daily_spin {

// Answers each request at once with the JSON for its route. Without one, the request fails.
struct SpinBackend final : Object, api::IHttpClient, api::IReadableHttpClientConfiguration {
  Task<std::shared_ptr<const void>> SendFor(api::AnswerType type, std::shared_ptr<api::HttpRequest> request,
                                            CancellationToken) override {
    // The request is noted before its answer is looked up, so failed requests show up in Sent as
    // well.
    Sent.push_back(request->RelativeUrl);
    // Of the query, only the bonus types are added to the entry. Collecting both bonuses is thus
    // noted as "/bonuses/collect spin_wheel_bonus daily_bonus", while a request without them is
    // noted as the bare route.
    for (const auto& [name, value] : *request->QueryParameters()) {
      if (name == "bonus_type[]") Sent.back() += " " + value;
    }
    const auto found = Answers.find(request->RelativeUrl);
    if (found == Answers.end()) return Task<std::shared_ptr<const void>>::FromFailure(Offline());
    // The JSON is parsed anew for each request, so a test can change or erase an answer between
    // two calls and the next request sees the change.
    return Task<std::shared_ptr<const void>>::FromResult(type.Read(found->second));
  }
  // Requests without a typed answer are not scripted. Code that starts to send one gets an
  // exception here instead of a silent success.
  Task<> Send(std::shared_ptr<api::HttpRequest>, CancellationToken) override { throw InvalidOperationException(); }
  std::string BaseUrl() const override { return "/api"; }
  std::string GetApiKey(const std::string&) const override { return "t"; }
  std::string AccessToken() const override { return {}; }

  static std::exception_ptr Offline() { return std::make_exception_ptr(Exception("offline")); }

  std::map<std::string, std::string> Answers;  // by route
  std::vector<std::string> Sent;
};

// Stands in for the list of uncollected rewards. Fetching it settles at once, as a success or as
// the backend's "offline" failure, depending on IsOffline. The two collecting methods return a
// null promise, so a test whose code chains on them needs a fuller fake.
struct SpinRewards final : Object, rewards::IUncollectedRewardsModel {
  bool AnyUncollectedRewardsReceived() const override { return true; }
  int MaxRewardPacksPerCollect() const override { return 0; }
  const std::vector<std::shared_ptr<rewards::IUncollectedReward>>& UncollectedRewards() const override { return List; }
  std::shared_ptr<IPromise<>> GetUncollectedRewards() override {
    return IsOffline ? FailedPromise(SpinBackend::Offline()) : FulfilledPromise();
  }
  std::shared_ptr<IPromise<>> CollectReward(std::shared_ptr<rewards::IUncollectedReward>) override { return nullptr; }
  std::shared_ptr<IPromise<>> CollectRewards(Seq<std::int64_t>) override { return nullptr; }

  std::vector<std::shared_ptr<rewards::IUncollectedReward>> List;
  bool IsOffline = false;
};

// Sells what the scripted payments list.
struct SpinStore final : Object, store::HeldStore, store::IStoreProductProvider {
  bool IsPurchasesDisabled() const override { return IsDisabled; }
  // The store is its own product provider, so the reference is valid for as long as the store is.
  IStoreProductProvider& ProductProvider() override { return *this; }

  // Does nothing, because a test brings the products in itself through SellSupremeWheel.
  void LoadProducts() override {}
  std::string GetCatalogTypeForProduct(api::payments::IProduct&) const override { return ""; }
  std::string GetCatalogTypeForProductId(const std::string&) const override { return ""; }
  const Products& GeneralCatalogueProducts() const override { return _none; }
  const Products& SecondaryCatalogueProducts() const override { return _none; }
  const OrderedMap<store::ShopCurrency, Products>& ShopProducts() const override { return _noCurrencies; }
  const std::shared_ptr<payments::StoreProduct>& DripPackageProduct() const override { return _noProduct; }
  // Diamonds are the one currency that can count as loaded, and they do so once a test sets
  // SellsDiamonds. Any other currency gives false.
  bool IsCatalogueForProductLoaded(store::ShopCurrency currency) const override {
    return currency == store::ShopCurrency::Diamonds && SellsDiamonds;
  }

  bool IsDisabled = false;
  bool SellsDiamonds = false;

 private:
  // The getters above return references, so these empty values have to be members that live as
  // long as the store.
  const Products _none;
  const OrderedMap<store::ShopCurrency, Products> _noCurrencies;
  const std::shared_ptr<payments::StoreProduct> _noProduct;
};

// The real models of the daily wheel and the real bonus store. The test plays the backend and the store.
class DailySpinFixture : public testing::Test {
 protected:
  using Strings = std::vector<std::string>;
  using BonusList = network::RecordList<api::bonuses::IBonus>;
  struct Coins final : Object, wallet::FakeWalletModel<wallet::ICoinWalletModel> {};

  // Fakes that a test has to steer or inspect are bound as instances which the fixture also holds.
  // The others are bound by type, and a test that needs one asks the container for it. Nothing is
  // started here, so a derived fixture or a test can still change the fakes before it calls Start.
  DailySpinFixture() {
    Container& container = _stage.Container();
    container.Bind<network::DataRouterService>().As<network::IDataRouterService>();
    container.Instance(_backend).As<api::IHttpClient, api::IReadableHttpClientConfiguration>();
    container.Bind<marketing::RecordingNotificationsService>().As<marketing::INotificationsService>();
    container.Instance(_flags).As<app::IFeatureFlagsModel>();
    container.Instance(_clock).As<app::IServerTimeProvider>();
    container.Instance(_analytics).As<analytics::IAnalyticsEventService, analytics::IAnalyticsSender>();
    container.Instance(_rewards).As<rewards::IUncollectedRewardsModel>();
    container.Instance(_payments).As<payments::IPaymentsService>();
    container.Instance(_store).As<store::IStoreModel>();
    container.Instance(_catalogReloads).As<app::ICatalogReloadManager>();
    container.Bind<Coins>().As<wallet::ICoinWalletModel>();
    container.Instance(_wallets).As<wallet::IWalletsModel>();
    container.Instance(_journeys).As<tutorials::IJourneysModel>();
    container.Bind<account::FakeUserFlagsModel>().As<account::IUserFlagsModel>();
    container.Instance(_tiers).As<zarnel::IExtraTiersV2Model>();
    // The recording view manager is bound once for each of its two consumers. Another class that
    // needs IQuellstarViewManager does not get the recorder from these bindings and needs its own
    // line.
    container.Instance(_views).As<views::IQuellstarViewManager>().OnlyInto<OpenDailySupremeSpinCommand>();
    container.Instance(_views).As<views::IQuellstarViewManager>().OnlyInto<DailySupremeSpinTutorial>();
    // The slots are found by their names, so these strings have to match the names under which the
    // slots are registered.
    for (const char* each : {"TimeManager", "ABTestModel", "BonusesInstaller", "InitialiseTutorialsCommand",
                             "DailySupremeSpinInstaller"}) {
      app::BindSlot(container, each);
    }
  }

  template <class T>
  T& Get() {
    return _stage.Container().Get<T>();
  }
  IDailySupremeSpinModel& Model() { return Get<IDailySupremeSpinModel>(); }

  // Starts the models. The feature is on, and both bonuses are well configured.
  void Start(const std::string& variant = "enabled_multiplier") {
    // Initialising comes before anything is published, so that the models are there to receive it.
    // The flag and the experiment are set before the bonuses, so the bonuses arrive at a feature
    // that is already on.
    Composition::Initialize(_stage.Container());
    _flags->Enabled = {"daily_wheel_flag"};
    _flags->Available.Set(true);
    JoinExperiment(variant);
    Receive("[" + Wheel() + "," + ReturnBonus() + "]");
  }
  // Publishes init data that holds this one experiment. Start calls it first, and a test may call
  // it again to move the player to another variant while the models run.
  void JoinExperiment(const std::string& variant) {
    Get<network::IDataRouterService>().Publish<api::init::IInitData>(api::Read<api::init::InitData>(
        R"({"ab_testing": [{"experiment_name": "daily_wheel", "value": ")" + variant + "\"}]}"));
  }
  // Delivers a list of bonuses through the router, as if some response had carried it. The backend
  // is bypassed, so the delivery itself leaves no entry in Sent.
  void Receive(const std::string& bonuses) {
    Get<network::IDataRouterService>().Publish<BonusList>(*api::Read<BonusList>(bonuses));
  }
  // The clock moves first and the step follows, so that the step sees the new time and can run
  // what has become due.
  void PassTime(float seconds) {
    _stage.Clock().Advance(TimeSpan::FromSeconds(seconds));
    _stage.Step();
  }

  // The prizes are 100, 200 and so on. `more` are further members, and replace those above.
  static std::string Wheel(const std::string& more = "", int count = 18, const std::string& first = "100") {
    // `count` includes this first prize, and the prize at index i is worth (i + 1) * 100, so index
    // 4 pays 500 and the default 18 prizes have the indexes 0 to 17. `first` is pasted in as raw
    // JSON. `more` has to begin with a comma, because it follows the closing bracket of the
    // prizes.
    std::string prizes = R"({"amount": )" + first + R"(, "segment_type": "daily_wheel_jackpot"})";
    for (int i = 2; i <= count; ++i) prizes += R"(,{"amount": )" + std::to_string(i * 100) + "}";
    return R"({"id": 7, "type": "spin_wheel_bonus", "prizes_array": [)" + prizes + "]" + more + "}";
  }
  static std::string Tier(int start, int end, const std::string& reward = "reward_pack") {
    return R"({"start": )" + std::to_string(start) + R"(, "end": )" + std::to_string(end) +
           R"(, "last_day_rewards": [{"type": ")" + reward + R"("}]})";
  }
  // By default the five visits fall into the second tier, which runs from 4 to 7. A caller that
  // passes its own `more` replaces the visits too, and has to repeat them if they matter.
  static std::string ReturnBonus(const std::string& more = R"(, "visits": 5)",
                                 const std::string& tiers = Tier(1, 3) + "," + Tier(4, 7) + "," + Tier(8, 14)) {
    return R"({"id": 8, "type": "daily_bonus", "tiers": [)" + tiers + "]" + more + "}";
  }
  // The multipliers' ids are 1, 2 and so on.
  static std::string Status(const std::string& multipliers) {
    // Both bonuses appear here without a "time_left", so this answer describes a wheel that is not
    // cooling down. `multipliers` is raw JSON, which lets a test pass "null" or a broken list.
    return R"({"bonuses": [)" + Wheel() + "," + ReturnBonus() +
           R"(], "premium_wheel": {"premium_wheel_tutorial_seen": true, "multipliers": )" + multipliers + "}}";
  }
  // Ids follow the position and start at 1, so {2, 3, 5} gives the id 3 to the multiplier 5. Each
  // entry has the probability 0.1, which adds up to 1 for ten values.
  static std::string SupremeWheel(const std::vector<int>& values) {
    std::string multipliers;
    for (int id = 1; const int value : values) {
      multipliers += (id > 1 ? "," : "") + (R"({"id": )" + std::to_string(id)) +
                     R"(, "probability": 0.1, "multiplier": )" + std::to_string(value) + "}";
      ++id;
    }
    return "[" + multipliers + "]";
  }

  // The payments have to hold the catalog before CatalogsLoaded is raised, because its listeners
  // read the product at that moment.
  void SellSupremeWheel(const std::string& productId = "wheel_1") {
    _payments->Store().UpdateStore(
        api::Read<api::payments::CatalogData>(
            R"({"catalogs": [{"type": "premium_wheel", "products": [{"product_id": ")" + productId + R"("}]}]})"),
        {});
    _store->CatalogsLoaded();
  }

  // What was reported without a popup since the last call.
  Strings TakeSilentReports() {
    // Taking the reports empties the recorder, so each call covers just the time since the one
    // before. A report of any other severity fails the test here, even if the caller ignores the
    // result.
    Strings reports;
    for (const auto& each : std::exchange(_stage.Errors().Reports, {})) {
      EXPECT_EQ(each.Severity, errors::ErrorSeverity::Silent);
      reports.push_back(each.Reported.Description);
    }
    return reports;
  }
  // Empties the recorder as well. A test can call it once and drop the result to get rid of the
  // events from the start.
  Strings TakeEvents() {
    Strings events;
    for (const auto& each : std::exchange(_analytics->Events, {})) events.push_back(each.ActionType);
    return events;
  }

  // The members are built in this order before the constructor body hands them to the container.
  // The stage comes first, so it is destroyed last.
  views::ViewStage _stage;
  const std::shared_ptr<SpinBackend> _backend = Make<SpinBackend>();
  const std::shared_ptr<app::FakeFeatureFlagsModel> _flags = Make<app::FakeFeatureFlagsModel>();
  const std::shared_ptr<app::FakeServerTimeProvider> _clock = Make<app::FakeServerTimeProvider>();
  const std::shared_ptr<analytics::RecordingAnalytics> _analytics = Make<analytics::RecordingAnalytics>();
  const std::shared_ptr<SpinRewards> _rewards = Make<SpinRewards>();
  const std::shared_ptr<store::ScriptedPayments> _payments = Make<store::ScriptedPayments>();
  const std::shared_ptr<SpinStore> _store = Make<SpinStore>();
  const std::shared_ptr<app::FakeCatalogReloadManager> _catalogReloads = Make<app::FakeCatalogReloadManager>();
  const std::shared_ptr<wallet::FakeWalletsModel> _wallets = Make<wallet::FakeWalletsModel>();
  const std::shared_ptr<tutorials::FakeJourneysModel> _journeys = Make<tutorials::FakeJourneysModel>();
  const std::shared_ptr<views::RecordingViewManager> _views = Make<views::RecordingViewManager>();
  const std::shared_ptr<zarnel::FakeExtraTiersV2Model> _tiers = Make<zarnel::FakeExtraTiersV2Model>();
};

}  // namespace qs::daily_spin
