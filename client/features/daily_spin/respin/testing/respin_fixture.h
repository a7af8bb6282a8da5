/*
 * Sets up the container in which tests of the respin run. Fakes stand in for the backend, the
 * clock, the shop and the price question, while slots bound by name supply the wallets, the
 * bonuses and the flying coins. A test offers a respin, lets the code under test ask for the
 * price, and replies with Confirm. It then answers the requests in the order in which a purchase
 * makes them, AnswerCollect before AnswerStatus, and can end the flight with LandCoins. The
 * container and the fixture share the fakes, so the test sees what the code did to them.
 */
#pragma once

#include <gmock/gmock.h>

#include <string>
#include <utility>
#include <vector>

#include "api/runtime/reader.h"
#include "api/shared/records.h"
#include "base/enum_name.h"
#include "client/core/app/testing/fake_server_time_provider.h"
#include "client/core/app/testing/fake_ui_state_model.h"
#include "client/core/assets/testing/scripted_asset_bundles.h"
#include "client/core/errors/testing/recording_error_reporter.h"
#include "client/core/localisation/testing/texts.h"
#include "client/core/network/data_router.h"
#include "client/core/utils/engine/application_facade.h"
#include "client/core/wiring/testing/composition_slot.h"
#include "client/features/bonuses/testing/held_bonus_backend.h"
#include "client/features/daily_spin/testing/fake_daily_respin_model.h"
#include "client/features/daily_spin/testing/fake_daily_supreme_spin_analytics_model.h"
#include "client/features/daily_spin/testing/fake_daily_supreme_spin_wheel_rewards_model.h"
#include "client/features/fly_ins/collection_animation_model.h"
#include "client/features/marketing/testing/recording_notifications_service.h"
#include "client/features/shop/testing/idle_open_shop_commands.h"
#include "client/features/wallet/testing/orb_sources.h"
#include "client/features/wallet/trade/diamond_trade_analytics_model.h"
#include "client/features/wallet/trade/trade_diamond_command.h"
#include "client/features/wallet/wallets_model.h"
#include "client/gui/views/base_presenter.h"
#include "client/gui/views/root_view.h"
#include "client/gui/views/testing/view_stage.h"
#include "client/gui/views/view_definitions.h"

namespace qs::daily_spin {

// The features that the respin sends the player to. Records what was asked of them.
struct RespinNeighbours final : Object,
                                shop::IdleOpenShopCommands,
                                wallet::IDiamondTradeAnalyticsModel,
                                wallet::ITradeDiamondCommand {
  using Interfaces = TypeList<IOpenShopCommands, IDiamondTradeAnalyticsModel, ITradeDiamondCommand>;

  // Puts both arguments into one string, so that a test can compare the whole call, its order
  // among the others included.
  void OpenInTabWithHistory(shop::ShopTab tab, bool closePopups) override {
    Calls.push_back("shop " + EnumName(tab) + (closePopups ? ", closing popups" : ""));
  }
  void LogGetMoreClicked(const std::string& location) override { Calls.push_back("get more " + location); }
  // Leaves no entry in Calls, unlike the method above.
  void LogGetMoreClickedFromUrv(const std::string&) override {}
  // Returns a promise that is still pending and keeps it in Answer, so that the test decides when
  // the player replies. A cost of 200 is recorded as "ask 200". A second question replaces Answer,
  // and the earlier promise can then no longer be answered from here.
  std::shared_ptr<IPromise<wallet::DiamondTradeStatus>> Execute(std::int64_t cost, bool) override {
    Calls.push_back("ask " + std::to_string(cost));
    return Answer = Make<Promise<wallet::DiamondTradeStatus>>();
  }
  // Throws instead of returning a task, because Answer would stay null on this route and Confirm
  // could not reply.
  Task<wallet::DiamondTradeStatus> ExecuteAsync(std::int64_t, CancellationToken,
                                                std::shared_ptr<const views::ViewDefinition>) override {
    throw Exception("The respin does not ask this way");
  }

  std::vector<std::string> Calls;
  // Null until Execute has run, then the promise of the latest question.
  std::shared_ptr<Promise<wallet::DiamondTradeStatus>> Answer;
};

// The respin's parts with the real bonus store, wallets and flying coins. The test plays the backend and the player's
// answers, and sets what the models of the wheel know.
class RespinFixture : public testing::Test {
 protected:
  struct Respin final : Object, FakeDailyRespinModel {};
  struct Wheel final : Object, FakeDailySupremeSpinWheelRewardsModel {};
  struct Analytics final : Object, FakeDailySupremeSpinAnalyticsModel {};

  RespinFixture() {
    // The facade is reached through a static Instance and outlives a single test, so each fixture
    // sets its own texts.
    utils::ApplicationFacade::Instance().LocalizationManager = localisation::MakeTexts({});
    _stage.States().Properties.Set(
        std::make_shared<app::StateProperties>(app::StateProperties{.IsTopbarEnabled = true}));
    Container& container = _stage.Container();
    container.Bind<network::DataRouterService>().As<network::IDataRouterService>();
    container.Bind<marketing::RecordingNotificationsService>().As<marketing::INotificationsService>();
    container.Instance(_backend).As<api::IHttpClient, api::IReadableHttpClientConfiguration>();
    container.Instance(_clock).As<app::IServerTimeProvider>();
    container.Instance(_neighbours).AsAllInterfaces();
    container.Instance(_respin).As<IDailyRespinModel>();
    container.Instance(_wheel).As<IDailySupremeSpinWheelRewardsModel>();
    container.Instance(_analytics).As<IDailySupremeSpinAnalyticsModel>();
    wallet::OrbSources::BindTo(container);
    for (const char* each : {"WalletInstaller", "TimeManager", "AlarmScheduler", "TopbarModel",
                             "CollectionAnimationModel", "BonusesInstaller", "DailyRespinInstaller"}) {
      // Parts are chosen by name, so a slot that is renamed must be renamed here too.
      app::BindSlot(container, each);
    }
    // Comes after all the bindings and before the first Publish, so that the parts are set up when
    // the records arrive.
    Composition::Initialize(container);
    Get<network::IDataRouterService>().Publish<network::RecordList<api::bonuses::IBonus>>(
        *api::Read<network::RecordList<api::bonuses::IBonus>>(R"([{"type": "spin_wheel_bonus"}])"));
    // 300 diamonds cover the cost of 200 and leave the 100 that AnswerCollect reports.
    SetBalances(1000, 300);
  }

  template <class T>
  T& Get() {
    return _stage.Container().Get<T>();
  }

  // Builds the text of a player record. It serves both as a record of its own and as the user part
  // of a collect answer.
  static std::string Player(std::int64_t coins, std::int64_t diamonds) {
    return R"({"currencies": [{"type": "coins", "value": )" + std::to_string(coins) +
           R"(}, {"type": "diamonds", "value": )" + std::to_string(diamonds) + "}]}";
  }
  // The counters follow.
  void SetBalances(std::int64_t coins, std::int64_t diamonds) {
    Get<network::IDataRouterService>().Publish<api::shared::IPlayer>(
        api::Read<api::shared::Player>(Player(coins, diamonds)));
    // Publishing the player sets what the server says; the displayed balances are brought level
    // here, so that Counter starts from the new values.
    Get<wallet::IWalletsModel>().SynchroniseDisplayBalance(
        {wallet::CurrencyType::Coins, wallet::CurrencyType::Diamonds});
  }
  // Reads the displayed balance, which can differ from the server's until the two are
  // synchronised.
  std::int64_t Counter(wallet::CurrencyType currency) { return Get<wallet::IWalletsModel>().DisplayBalance(currency); }

  // Sets what the fake model answers but raises no RespinUpdate, so a presenter that is already
  // initialised is not told of the offer.
  void OfferRespin(int left, std::int64_t cost) {
    _respin->IsAvailable = true;
    _respin->Left = left;
    _respin->Cost = cost;
  }
  // Needs an earlier Execute, since Answer is null before it.
  void Confirm() { _neighbours->Answer->Dispatch(wallet::DiamondTradeStatus::Accepted); }
  // The respin wins 700 coins and costs 200 diamonds.
  void AnswerCollect() {
    // The index counts from zero, so 1 selects the prize of 700, and 1000 + 700 gives the balance
    // of 1700. The user part must agree with it: 1700 coins, and 300 - 200 = 100 diamonds.
    _backend->Answer(R"({"bonuses": [{"type": "spin_wheel_bonus", "prizes_array": [{"amount": 100}, {"amount": 700}],
                                      "selected_prize_index": 1, "balance": 1700, "balance_before": 1000,
                                      "unlock_currency": {"available_spins": 1}}], "user": )" +
                     Player(1700, 100) + "}");
  }
  // Comes after AnswerCollect, because the presenter asks for the multipliers once the collect has
  // returned.
  void AnswerStatus() {
    _backend->Answer(R"({"premium_wheel": {"multipliers": [{"id": 1, "multiplier": 2}, {"id": 2, "multiplier": 5}]}})");
  }

  void LandCoins() {
    auto& flights = Get<effects::ICollectionAnimationModel>();
    // Hands the payload of the current flight back to the model, which ends the flight as if its
    // coins had arrived.
    flights.CompleteCollectionAnimation(flights.FlyThroughPayload().Value());
  }

  // Declared first and so destroyed last, after the fixture has let go of its own references to
  // the fakes.
  views::ViewStage _stage;
  const std::shared_ptr<bonuses::HeldBonusBackend> _backend = Make<bonuses::HeldBonusBackend>();
  const std::shared_ptr<app::FakeServerTimeProvider> _clock = Make<app::FakeServerTimeProvider>();
  const std::shared_ptr<RespinNeighbours> _neighbours = Make<RespinNeighbours>();
  const std::shared_ptr<Respin> _respin = Make<Respin>();
  const std::shared_ptr<Wheel> _wheel = Make<Wheel>();
  const std::shared_ptr<Analytics> _analytics = Make<Analytics>();
};

}  // namespace qs::daily_spin
