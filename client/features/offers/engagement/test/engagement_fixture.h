/*
 * Sets up the real engagement models, popups and bonus store on a test stage, and stands in for
 * what surrounds them: wallets, rewards, the backend, the out-of-coins model and the game. The
 * fixture binds the fakes into the container, starts the composition and keeps pointers to the
 * same instances, so the flow sees what a test changes in them. Requests for free coins are held
 * until the test completes them, and calls to other features are recorded as text. EnterLobby and
 * EnterGame move the player, SetCoins and ReceiveBonuses feed him, and OpenPopup tells what came
 * of it.
 */
#pragma once

#include <gmock/gmock.h>

#include <deque>
#include <string>
#include <vector>

#include "api/bonuses/records.h"
#include "api/runtime/reader.h"
#include "base/completion_source.h"
#include "base/promise_utils.h"
#include "client/core/analytics/interaction_analytics_model.h"
#include "client/core/analytics/testing/recording_analytics.h"
#include "client/core/app/testing/fake_feature_flags_model.h"
#include "client/core/app/testing/fake_restart_manager.h"
#include "client/core/app/ui_state_model.h"
#include "client/core/errors/testing/recording_error_reporter.h"
#include "client/core/network/data_router.h"
#include "client/core/wiring/testing/composition_slot.h"
#include "client/features/bonuses/testing/held_bonus_backend.h"
#include "client/features/marketing/testing/recording_notifications_service.h"
#include "client/features/offers/engagement/impl/open_bonus_ready_from_slot_command.h"
#include "client/features/offers/engagement/ui/out_of_coins_popups.h"
#include "client/features/offers/engagement_extension_model.h"
#include "client/features/offers/free_spin_service.h"
#include "client/features/offers/out_of_coins_model.h"
#include "client/features/rewards/testing/make_rewards.h"
#include "client/features/rewards/tiers/testing/fake_tier_rewards_model.h"
#include "client/features/rewards/uncollected/currency_collection_helper.h"
#include "client/features/rewards/uncollected/testing/fake_uncollected_rewards_model.h"
#include "client/features/seasons/open_seasons_view_command.h"
#include "client/features/shop/testing/idle_open_shop_commands.h"
#include "client/features/slots/exit_game_command.h"
#include "client/features/slots/games_storage.h"
#include "client/features/slots/player/bet_configuration.h"
#include "client/features/slots/player/testing/fake_unified_player.h"
#include "client/features/slots/slot_game_loader.h"
#include "client/features/wallet/testing/fake_wallet_model.h"
#include "client/features/zarnel/open_zarnel_strikes_command.h"
#include "client/features/zarnel/testing/fake_extra_tiers_v2_model.h"
#include "client/features/zarnel/zarnel_strikes_model.h"
#include "client/gui/views/testing/recording_view_manager.h"
#include "client/gui/views/testing/ui_state_bridge.h"
#include "client/gui/views/testing/view_stage.h"
#include "client/gui/views/view_definitions.h"
#include "client/gui/views/view_layer_names.h"
#include "client/gui/views/view_manager.h"

namespace qs::offers {

using rewards::RewardSourceType;
using views::ViewDefinitions;

struct Coins final : Object, wallet::FakeWalletModel<wallet::ICoinWalletModel> {};
struct Tiers final : Object, rewards::FakeTierRewardsModel {};
struct Waiting final : rewards::FakeUncollectedRewardsModel {
  // Completes at once and leaves the list as the test made it; the count shows how often the
  // client asked.
  std::shared_ptr<IPromise<>> GetUncollectedRewards() override {
    ++Fetches;
    return FulfilledPromise();
  }
  int Fetches = 0;
};

// The test completes the requests, the oldest first.
struct HeldOutOfCoins final : Object, IOutOfCoinsModel, IFreeSpinService {
  using Interfaces = TypeList<IOutOfCoinsModel, IFreeSpinService>;

  std::vector<std::shared_ptr<api::bonuses::IOutOfCoinsAttempt>> WheelAttempts() const override { return {}; }
  std::vector<std::shared_ptr<api::shared::IReward>> Rewards() const override { return {}; }
  std::shared_ptr<const api::shared::IAllocatedItem> FreeSpinToken() const override { return Token; }
  std::shared_ptr<api::shared::IReward> OutOfCoinsReward() const override { return nullptr; }
  bool IsOutOfCoinsBonusReady() const override { return IsReady; }
  // Splits two questions: with IsReady and DoOthersWait both true, the bonus is ready but cannot
  // be collected yet.
  bool IsOutOfCoinsBonusCollectionEnabled() const override { return IsReady && !DoOthersWait; }
  bool IsFeatureEnabled() const override { return IsOn; }
  bool IsOutOfCoinsV3Enabled() const override { return HasFreeCoins; }
  bool IsLobby() const override { return true; }
  bool CanApplyFreeSpin() const override { return false; }
  bool CanShowFreeSpin() const override { return false; }
  bool CanRequestFreeCoins() const override { return false; }
  void CreateFreeSpinToken() override {}
  Task<> RequestFreeSpin(CancellationToken) override { return Ask("free spin"); }
  Task<> RequestFreeCoins(CancellationToken) override { return Ask("free coins"); }
  Task<std::int64_t> CollectFreeCoinsBonus(CancellationToken cancellation) override {
    co_await Ask("collect");
    // Looked at after the wait, so a caller that cancelled while the request was held gets an
    // exception instead of the amount.
    cancellation.ThrowIfCancelled();
    co_return 1;
  }
  Task<std::shared_ptr<api::shared::IReward>> CollectFreeSpinBonus(CancellationToken) override { co_return nullptr; }
  // Recorded without being held, so it needs no Answer.
  void RefreshOutOfCoinsBonus(CancellationToken) override { Calls.push_back("refresh"); }

  // The overloads of the two interfaces record the same text, so a test sees what was asked but
  // not through which of them.
  Task<> RequestFreeSpin() override { return Ask("free spin"); }
  Task<> RequestFreeCoins() override { return Ask("free coins"); }

  Task<> Ask(std::string what) {
    // Recorded before the wait, so a test can see the call while it is still unanswered.
    Calls.push_back(std::move(what));
    // Goes to the back while Take removes from the front: after "free coins" and then "collect",
    // the first Answer completes "free coins".
    return _pending.emplace_back().GetTask();
  }
  void Answer() { Take().TrySetResult(); }
  void Fail() { Take().TrySetException(std::make_exception_ptr(Exception("refused"))); }

  std::vector<std::string> Calls;
  std::shared_ptr<const api::shared::IAllocatedItem> Token;
  // Switches the out-of-coins feature itself, apart from HasFreeCoins, which switches the free
  // coins.
  bool IsOn = true;
  bool HasFreeCoins = true;
  bool IsReady = false;
  bool DoOthersWait = false;

 private:
  // Throws when nothing is pending, so a surplus answer fails the test rather than passing unseen.
  CompletionSource<> Take() {
    const CompletionSource<> oldest = _pending.at(0);
    // Removed before the caller completes it, as the code that resumes may ask again at once.
    _pending.pop_front();
    return oldest;
  }

  std::deque<CompletionSource<>> _pending;
};

// Where the popups lead to, and the game they open in.
struct Surroundings final : Object,
                            analytics::IInteractionAnalyticsModel,
                            rewards::ICurrencyCollectionHelper,
                            seasons::IOpenSeasonsViewCommand,
                            shop::IdleOpenShopCommands,
                            slots::FakeUnifiedPlayer,
                            slots::IExitGameCommand,
                            slots::ISlotGameLoader,
                            zarnel::IOpenZarnelStrikesCommand,
                            zarnel::IZarnelStrikesModel {
  using Interfaces =
      TypeList<IInteractionAnalyticsModel, ICurrencyCollectionHelper, IOpenSeasonsViewCommand, IOpenShopCommands,
               IUnifiedPlayer, IExitGameCommand, ISlotGameLoader, IOpenZarnelStrikesCommand, IZarnelStrikesModel>;

  void StartRecording(const std::string&, std::source_location) override { ++Recordings; }
  void StopRecording() override { --Recordings; }
  void SynchroniseCurrency(wallet::CurrencyType currency, Vector3 from) override {
    Calls.push_back(currency == wallet::CurrencyType::Coins ? "coins fly" : "something flies");
    FlownFrom = from;
  }
  void Execute(app::UIState state, bool closePopups, app::UIState, std::string) override {
    // Needs both the rewards page and closed popups; otherwise the text is just "season", and a
    // test that expects the rewards fails.
    Calls.push_back(state == app::UIState::Rewards && closePopups ? "season's rewards" : "season");
  }
  void OpenWithLocation(const std::string& location) override { Calls.push_back("shop " + location); }
  void Execute() override { Calls.push_back("lobby"); }
  void Execute(std::string location) override { Calls.push_back("strikes " + location); }

  // SetBet writes to the same object, so an adjusted bet is what the flow reads next.
  std::shared_ptr<slots::IBetConfiguration> BetConfiguration() const override { return Bets; }
  // Valid only in a game, since Bets is null in the lobby.
  void SetBet(std::int64_t bet) override { Bets->ReportCurrentTotalBet(bet); }
  void ExitGame() override {}
  // Stays pending until the test completes Leaving, which gives it time to look at the command, or
  // end it, during the exit.
  Task<> ExitGameAndOpenLobby() override { return Leaving.GetTask(); }
  void ReloadGame() override {}
  void OpenGame(int) override {}
  void OpenGameFromAnotherLoader(int) override {}

  bool IsAvailable() const override { return true; }
  std::shared_ptr<missions::Mission> ZarnelStrikesMission() const override { return nullptr; }
  bool AsyncRewardsInProgress() const override { return false; }
  void AsyncPopupShown() override {}

  // Null outside of games.
  std::shared_ptr<slots::BetConfiguration> Bets;
  CompletionSource<> Leaving;
  // One list for the shop, the season, the strikes and the flying coins, so a test can check their
  // order as well.
  std::vector<std::string> Calls;
  Vector3 FlownFrom;
  int Recordings = 0;
};

// The real engagement flow, with the real store of bonuses. The test plays the game, the backend and the other
// features.
class EngagementFixture : public testing::Test {
 protected:
  EngagementFixture() {
    Container& container = _stage.Container();
    container.Bind<network::DataRouterService>().As<network::IDataRouterService>();
    container.Instance(_backend).As<api::IHttpClient, api::IReadableHttpClientConfiguration>();
    container.Bind<marketing::RecordingNotificationsService>().As<marketing::INotificationsService>();
    container.Instance(_flags).As<app::IFeatureFlagsModel>();
    container.Instance(_analytics).As<analytics::IAnalyticsEventService, analytics::IAnalyticsSender>();
    container.Instance(_coins).As<wallet::ICoinWalletModel>();
    container.Instance(_orbs).As<wallet::IUncollectedOrbWalletModel>();
    container.Instance(_tiers).As<rewards::ITierRewardsModel>();
    container.Instance(_rewards).As<rewards::IUncollectedRewardsModel>();
    container.Instance(_extraTiers).As<zarnel::IExtraTiersV2Model>();
    // The recording manager goes just to this command and, below, to the orbs popup; the flow's
    // own popups open on the stage, where OpenPopup finds them.
    container.Instance(_opened).As<views::IQuellstarViewManager>().OnlyInto<OpenBonusReadyFromSlotCommand>();
    container.Instance(_opened).As<views::IQuellstarViewManager>().OnlyInto<OutOfCoinsPopupWithOrbsPresenter>();
    container.Instance(_help).AsAllInterfaces();
    container.Instance(_around).AsAllInterfaces();
    // The real installers, taken from their composition steps by name.
    for (const char* each : {"BonusesInstaller", "BonusModel", "AlarmScheduler", "EngagementExtensionInstaller"}) {
      app::BindSlot(container, each);
    }
    views::StartUiStateBridge(container);
    // Comes after the bindings, because the models get their dependencies from them.
    Composition::Initialize(container);
    // The flow asks for its flag at each use, so it can be set after the start and changed later
    // by a test.
    _flags->Enabled = {"engagement_flow"};
  }

  template <class T>
  T& Get() {
    return _stage.Container().Get<T>();
  }
  IEngagementExtensionModel& Model() { return Get<IEngagementExtensionModel>(); }

  void EnterLobby() {
    // Cleared before the state changes, so a listener that asks for the coin level already finds
    // no game.
    _around->Bets = nullptr;
    Get<app::IUIStateModel>().UpdateStates(
        {{app::UIState::Preloader, false}, {app::UIState::Game, false}, {app::UIState::Lobby, true}});
  }
  // Its bets go from 100 to 500, and the player has chosen 200.
  void EnterGame() {
    _around->Bets = std::make_shared<slots::BetConfiguration>(
        *api::Read<slots::BetConfiguration::BetLevels>(R"([{"bet_enabled": true, "bet_value": 100},
            {"bet_enabled": true, "bet_value": 200}, {"bet_enabled": true, "bet_value": 500}])"));
    _around->Bets->SetMinMaxBets(100, 500);
    _around->Bets->ReportCurrentTotalBet(200);
    // Reported last: on the way back from the shop the flow may offer coins at once, and it needs
    // the bets for that.
    Get<app::IUIStateModel>().UpdateStates(
        {{app::UIState::Preloader, false}, {app::UIState::Lobby, false}, {app::UIState::Game, true}});
  }
  void SetCoins(std::int64_t balance) {
    // Set first, since the flow reacts to the displayed balance while the popups' events report
    // the server's.
    _coins->Server.Set(balance);
    _coins->Display.Set(balance);
  }
  void ReceiveBonuses(const std::string& list) {
    using BonusList = network::RecordList<api::bonuses::IBonus>;
    // Goes through the real router, so the bonus store takes the list as it would take one from
    // the backend.
    Get<network::IDataRouterService>().Publish<BonusList>(*api::Read<BonusList>(list));
  }
  void AddReward(RewardSourceType source, std::shared_ptr<api::shared::IReward> item = rewards::samples::Coins()) {
    // A copy is extended and set as a whole, so rewards added earlier stay.
    auto list = _rewards->UncollectedRewards();
    list.push_back(rewards::samples::Uncollected(std::move(item), "", source));
    _rewards->SetUncollectedRewards(std::move(list));
  }

  std::string OpenPopup() {
    const auto& layer = _stage.Layers().GetLayer(views::ViewLayerNames::Popups);
    return layer.HasView() ? layer.CurrentView()->ViewDef()->ViewId : "none";
  }
  void ClosePopup() {
    _stage.Views().CloseCurrentViewOnLayer(views::ViewLayerNames::Popups);
    // The closing takes time, and a test that goes on too early could still see the old popup.
    _stage.WaitUntil([this] { return OpenPopup() == "none"; });
  }

  // Declared first, so it is built before the fakes and outlives the fixture's pointers to them.
  views::ViewStage _stage{{"UIStateModel"}};
  const std::shared_ptr<bonuses::HeldBonusBackend> _backend = Make<bonuses::HeldBonusBackend>();
  const std::shared_ptr<app::FakeFeatureFlagsModel> _flags = Make<app::FakeFeatureFlagsModel>();
  const std::shared_ptr<analytics::RecordingAnalytics> _analytics = Make<analytics::RecordingAnalytics>();
  const std::shared_ptr<Coins> _coins = Make<Coins>();
  const std::shared_ptr<wallet::FakeOrbWallet> _orbs = Make<wallet::FakeOrbWallet>();
  const std::shared_ptr<Tiers> _tiers = Make<Tiers>();
  const std::shared_ptr<Waiting> _rewards = Make<Waiting>();
  const std::shared_ptr<zarnel::FakeExtraTiersV2Model> _extraTiers = Make<zarnel::FakeExtraTiersV2Model>();
  // The screens of other features.
  const std::shared_ptr<views::RecordingViewManager> _opened = Make<views::RecordingViewManager>();
  const std::shared_ptr<HeldOutOfCoins> _help = Make<HeldOutOfCoins>();
  const std::shared_ptr<Surroundings> _around = Make<Surroundings>();
};

}  // namespace qs::offers
