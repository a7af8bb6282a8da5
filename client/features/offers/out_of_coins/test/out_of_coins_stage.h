/*
 * Sets up the out-of-coins help for tests: the real bonus, free-spin and out-of-coins code runs in
 * one container, surrounded by fakes that the test controls. OutOfCoinsStage binds the fakes, adds
 * the real parts by name and initialises them. A test then changes the fakes or publishes bonuses,
 * and reads the results from the model, the screens or the log in HelpNeighbours. The wheel,
 * popup, availability and model tests all build on it.
 */
#pragma once

#include <gmock/gmock.h>

#include <memory>
#include <string>
#include <vector>

#include "api/bonuses/records.h"
#include "api/games/records.h"
#include "api/games_play/records.h"
#include "api/runtime/reader.h"
#include "api/shared/records.h"
#include "client/core/analytics/interaction_analytics_model.h"
#include "client/core/app/testing/fake_ab_test_model.h"
#include "client/core/app/testing/fake_clocks.h"
#include "client/core/app/testing/fake_feature_flags_model.h"
#include "client/core/assets/testing/scripted_asset_bundles.h"
#include "client/core/errors/testing/recording_error_reporter.h"
#include "client/core/network/data_router.h"
#include "client/core/wiring/testing/composition_slot.h"
#include "client/features/bonuses/testing/held_bonus_backend.h"
#include "client/features/liveops/testing/fake_live_ops_model.h"
#include "client/features/marketing/testing/recording_notifications_service.h"
#include "client/features/offers/engagement_extension_analytics_model.h"
#include "client/features/offers/engagement_extension_model.h"
#include "client/features/offers/free_spin_service.h"
#include "client/features/offers/out_of_coins_model.h"
#include "client/features/rewards/allocated_items/testing/fake_allocated_items_model.h"
#include "client/features/rewards/tiers/testing/fake_tier_rewards_model.h"
#include "client/features/rewards/uncollected/testing/fake_uncollected_rewards_model.h"
#include "client/features/shop/testing/fake_shop_offers.h"
#include "client/features/shop/testing/idle_open_shop_commands.h"
#include "client/features/slots/games_storage.h"
#include "client/features/slots/player/bet_configuration.h"
#include "client/features/slots/player/free_spin_provider.h"
#include "client/features/slots/player/testing/fake_unified_player.h"
#include "client/features/slots/slot_game_loader.h"
#include "client/features/slots/testing/fake_game_session.h"
#include "client/features/wallet/testing/fake_wallet_model.h"
#include "client/features/wallet/testing/fake_wallets_model.h"
#include "client/gui/views/testing/slow_exit.h"
#include "client/gui/views/testing/view_stage.h"
#include "engine/assets/grown.h"

namespace qs::offers {

// Knows the games that the test lists. The smallest bet of all is 100.
struct ListedGames final : Object, slots::IGamesStorage {
  using Game = std::shared_ptr<api::games::IGameData>;

  // The name follows from the id, so game 4 shows as "Game 4" on the screens. Ids are not checked
  // for duplicates.
  void Add(int id) {
    auto game = std::make_shared<api::games::GameData>();
    auto names = std::make_shared<api::games::ProviderGameData>();
    names->GameId = id;
    names->PublicName = "Game " + std::to_string(id);
    game->ProviderData = std::move(names);
    List.push_back(std::move(game));
  }

  const std::vector<Game>& Games() const override { return List; }
  // Deliberately apart from the 200 of the game that HelpNeighbours opens: 150 coins are too few
  // for that game but enough for another, and the tests can tell the two limits apart.
  std::int64_t CurrentMinBet() const override { return 100; }
  std::int64_t CurrentMaxBet() const override { return 500; }
  // The first game with the id wins, and an unknown id gives null.
  Game GetGameDataByGameId(int gameId) const override {
    for (const Game& each : List) {
      if (each->ProviderData->GameId == gameId) return each;
    }
    return nullptr;
  }
  collections::IBindableProperty<int>& RedirectGameId() override { return Redirect; }
  // Finds nothing for any tile, so a test has to look games up by their game id.
  Game GetGameDataByGameTileId(int) const override { return nullptr; }
  std::shared_ptr<const api::games::SubcategoryData> GetSubcategoryData(int) const override { return nullptr; }
  void StoreGames(std::shared_ptr<const api::games::GamesResponse>) override {}
  void SetRedirectGameId(int) override {}

  // Open to the test, which may also shorten it: after resize(5), of twelve games the first five
  // remain.
  std::vector<Game> List;
  collections::MutableBindableProperty<int> Redirect;
};

// The features around the out-of-coins help. They record what they are asked to do.
struct HelpNeighbours final : Object,
                              analytics::IInteractionAnalyticsModel,
                              liveops::FakeLiveOpsModel,
                              rewards::FakeAllocatedItemsModel,
                              rewards::FakeTierRewardsModel,
                              shop::FakeShopOffers,
                              shop::IdleOpenShopCommands,
                              slots::FakeGameSession,
                              slots::FakeUnifiedPlayer,
                              slots::ISlotGameLoader,
                              wallet::FakeWalletModel<wallet::ICoinWalletModel>,
                              IEngagementExtensionAnalyticsModel,
                              IFreeSpinService {
  using Interfaces =
      TypeList<analytics::IInteractionAnalyticsModel, liveops::ILiveOpsModel, rewards::IAllocatedItemsModel,
               rewards::ITierRewardsModel, shop::IDripPackageModel, shop::IOpenShopCommands, slots::ICurrentGameSession,
               slots::IUnifiedPlayer, slots::ISlotGameLoader, wallet::ICoinWalletModel,
               IEngagementExtensionAnalyticsModel, IFreeSpinService>;

  // Opens a game with bets from 200 to 500.
  void OpenGameWithBets(int gameId) {
    // The qualified name is needed because the method OpenGame further down hides the field of the
    // base class.
    FakeGameSession::OpenGame = gameId;
    // The levels are read from JSON, like an answer of the backend. Both are enabled, and the
    // limits set next match them.
    Bets = std::make_shared<slots::BetConfiguration>(*api::Read<slots::BetConfiguration::BetLevels>(
        R"([{"bet_enabled": true, "bet_value": 200}, {"bet_enabled": true, "bet_value": 500}])"));
    Bets->SetMinMaxBets(200, 500);
    // The game starts at its lowest bet, so a test that wants a higher one has to report it
    // through Bets.
    Bets->SetStartBet(200);
  }

  std::shared_ptr<slots::IBetConfiguration> BetConfiguration() const override { return Bets; }
  // Null until the stage has initialised its container and filled the field in.
  slots::IFreeSpinProvider* FreeSpinEligibilityProvider() const override { return FreeSpins; }

  Task<> RequestFreeSpin() override { return Request("free spin"); }
  Task<> RequestFreeCoins() override { return Request("free coins"); }

  void OpenDefault() override { Done.push_back("shop"); }
  // The id becomes part of the entry, so a test sees not just that the popup was reported but also
  // as which item, as in "shown loc_legacy".
  void LogLowOnCoinsPopupShown(std::string itemId) override { Done.push_back("shown " + itemId); }
  void LogLowOnCoinsPopupClosed() override { Done.push_back("closed"); }
  void LogZarnelMilestonesViewOpened() override {}
  void LogLowOnCoinsPopupButtonClicked(std::string itemId, std::string buttonId) override {
    Done.push_back("clicked " + itemId + " " + buttonId);
  }
  void StartRecording(const std::string&, std::source_location) override {}
  void StopRecording() override {}

  void ExitGame() override {}
  Task<> ExitGameAndOpenLobby() override { return Task<>::FromResult(); }
  void ReloadGame() override {}
  // Notes the id and loads nothing. The session stays as it is, so a test that needs an open game
  // calls OpenGameWithBets.
  void OpenGame(int gameId) override { Done.push_back("game " + std::to_string(gameId)); }
  void OpenGameFromAnotherLoader(int) override {}

  // One log for all these interfaces, in the order of the calls. This is what lets a test check
  // that the popup was reported closed before the shop opened.
  std::vector<std::string> Done;
  // Read anew at each request, so a test can let one succeed and refuse the next.
  bool RefusesHelp = false;
  std::shared_ptr<slots::BetConfiguration> Bets;  // null in the lobby
  slots::IFreeSpinProvider* FreeSpins = nullptr;

 private:
  // The entry is made before the refusal, so a refused request is in the log as well. As this is a
  // coroutine, the exception is kept in the task and appears when the result is taken, not at the
  // call.
  Task<> Request(const char* help) {
    Done.emplace_back(help);
    if (RefusesHelp) throw TimeoutException();
    co_return;
  }
};

// Stands for another feature that can take over the help. Nothing but IsOn has an effect here; the
// other methods do nothing or give a fixed answer.
struct EngagementSwitch final : Object, IEngagementExtensionModel {
  bool IsFeatureEnabled() const override { return IsOn; }
  void SetIsOutOfCoinsBonusCollectable() override {}
  void OutOfCoinsBonusCollected() override {}
  collections::IBindableProperty<EngagementExtenstionBonusButtonStates>& LobbyButtonState() override { return Button; }
  bool PlayerCanBet() const override { return false; }
  bool PlayerCanCollectBothFreeCoins() const override { return false; }
  void OpenShopSelected() override {}
  void AdjustPlayerBetLevel() override {}
  void PurchaseCompleted() override {}

  bool IsOn = false;
  collections::MutableBindableProperty<EngagementExtenstionBonusButtonStates> Button;
};

// The out-of-coins help with its screens, the real bonuses and the real free spins. The player is in the lobby and has
// no coins.
class OutOfCoinsStage {
 public:
  using BonusList = network::RecordList<api::bonuses::IBonus>;

  // The order counts. The fakes and the real parts are bound first, then everything is
  // initialised, and the free-spin provider is handed over last.
  OutOfCoinsStage() {
    Container& container = Stage.Container();
    // One object answers for all the interfaces in its list, so the session, the player and the
    // wallet share their state and write to the same log.
    container.Instance(Near).AsAllInterfaces();
    container.Instance(Engagement).As<IEngagementExtensionModel>();
    container.Instance(Flags).As<app::IFeatureFlagsModel>();
    container.Instance(Experiments).As<app::IABTestModel>();
    // The time and its ticks come from the same object, so countdowns and expiry dates agree.
    container.Instance(Clocks).As<app::IServerTimeProvider, app::ITimeManager>();
    container.Instance(Uncollected).As<rewards::IUncollectedRewardsModel>();
    container.Instance(Games).As<slots::IGamesStorage>();
    container.Instance(Wallets).As<wallet::IWalletsModel>();
    container.Bind<wallet::FakeOrbWallet>().As<wallet::IUncollectedOrbWalletModel>();
    container.Instance(Backend).As<api::IHttpClient, api::IReadableHttpClientConfiguration>();
    container.Instance(_router).As<network::IDataRouterService>();
    container.Bind<marketing::RecordingNotificationsService>().As<marketing::INotificationsService>();
    // These parts run as they do in the client. BindSlot looks them up by name, so a renamed slot
    // has to be renamed here too.
    for (const char* each : {"BonusesInstaller", "BonusModel", "FreeSpinModel", "CollectionAnimationModel",
                             "OutOfCoinsModel", "OutOfCoinsAvailabilityHelper", "OutOfCoinsScreensInstaller"}) {
      app::BindSlot(container, each);
    }
    // Models may ask for their neighbours while they initialise, so no binding may come after
    // this.
    Composition::Initialize(container);
    // The provider comes out of the container, while Near had to be put into it beforehand. That
    // is why the link between them is closed here and not in a constructor.
    Near->FreeSpins = &container.Get<slots::IFreeSpinProvider>();
  }

  IOutOfCoinsModel& Model() { return Stage.Container().Get<IOutOfCoinsModel>(); }

  // The flag alone offers free spins, and the experiment on top of it offers free coins. Calls add
  // up: passing false after true does not leave the experiment.
  void SwitchOn(bool freeCoins) {
    Flags->Enabled.insert("out_of_coins_free_spins_v2_flag");
    if (freeCoins) Experiments->Join("out_of_coins_free_spins_v3");
  }
  // The backend's list of bonuses, as from the init answer.
  void Receive(const std::string& bonuses) { _router->Publish<BonusList>(*api::Read<BonusList>(bonuses)); }
  // The smallest bonus that counts as ready. It has no amount, attempts or rewards, so tests that
  // need those write out their own.
  void ReceiveReadyBonus() { Receive(R"([{"type": "out_of_coins_bonus", "ready_to_collect": true}])"); }
  void GiveFreeSpin(api::shared::AllocatedItem item = {}) {
    // Set whatever the caller passed in. By default the item has no end and no usage type.
    item.ItemType = api::shared::AllocatedItemType::FreeSpins;
    Near->SetItems({std::make_shared<api::shared::AllocatedItem>(std::move(item))});
  }
  template <class View>
  void HoldExitOf(const std::shared_ptr<const views::ViewDefinition>& view) {
    // Makes a copy of the view's template that does not finish its exit until the test calls
    // SlowExit::Finish, and registers it under the landscape path. It has to be called before the
    // view is opened.
    const auto original = GrowTemplate<View>();
    original->template Add<views::SlowExit>();
    Stage.Bundles().Add(view->LandscapeAssetPath, original);
  }
  // Empties the log as it reads it, so the next call returns only what was added in between.
  std::vector<std::string> TakeDone() { return std::exchange(Near->Done, {}); }

  views::ViewStage Stage;
  // Shared between the container and the test, like the fakes below: what a test changes here is
  // what the models read.
  const std::shared_ptr<HelpNeighbours> Near = Make<HelpNeighbours>();
  const std::shared_ptr<EngagementSwitch> Engagement = Make<EngagementSwitch>();
  const std::shared_ptr<app::FakeFeatureFlagsModel> Flags = Make<app::FakeFeatureFlagsModel>();
  const std::shared_ptr<app::FakeABTestModel> Experiments = Make<app::FakeABTestModel>();
  const std::shared_ptr<app::FakeClocks> Clocks = Make<app::FakeClocks>();
  const std::shared_ptr<rewards::FakeUncollectedRewardsModel> Uncollected =
      Make<rewards::FakeUncollectedRewardsModel>();
  const std::shared_ptr<ListedGames> Games = Make<ListedGames>();
  const std::shared_ptr<wallet::FakeWalletsModel> Wallets = Make<wallet::FakeWalletsModel>();
  // Keeps a request waiting until the test calls Answer or Fail, and lists the routes asked for. A
  // collection that gets neither stays open.
  const std::shared_ptr<bonuses::HeldBonusBackend> Backend = Make<bonuses::HeldBonusBackend>();

 private:
  // Private because tests publish through Receive, which fixes the type of the record.
  const std::shared_ptr<network::DataRouterService> _router = Make<network::DataRouterService>();
};

}  // namespace qs::offers
