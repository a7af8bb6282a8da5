/*
 * Runs the presenter of the missions screen against fakes and checks what it lists, which calls it
 * makes and how it trades diamonds. The fakes write their calls into one list that the fixture
 * owns, so a test can check the order across models, and taking the list empties it for the next
 * check. The public fields of the fakes play the state of the server and are set before or while a
 * view is open. Trades, fetches and the question to the player stay pending until the test
 * completes them, which lets it look at the screen midway.
 */
#include <map>
#include <set>

#include "api/games/records.h"
#include "api/init/records.h"
#include "api/shared/records.h"
#include "base/promise_bridge.h"
#include "client/boot/testing/client_stage.h"
#include "client/core/app/application_model.h"
#include "client/core/app/feature_flags.h"
#include "client/core/app/server_time_provider.h"
#include "client/core/app/testing/fake_feature_flags_model.h"
#include "client/core/app/testing/fake_ui_state_model.h"
#include "client/core/errors/testing/recording_error_reporter.h"
#include "client/core/utils/engine/engine_host.h"
#include "client/core/utils/scheduling/routine_runner.h"
#include "client/core/utils/timing/time.h"
#include "client/core/wiring/testing/composition_slot.h"
#include "client/features/charms/charms_boost_rewards_multiplier_model.h"
#include "client/features/collectables/lab_overdrive_model.h"
#include "client/features/lobby/data/lobby_tiles_provider.h"
#include "client/features/missions/mission_chase_model.h"
#include "client/features/missions/persistence_extensions.h"
#include "client/features/missions/screen/test/screen_fixture.h"
#include "client/features/missions/testing/fake_missions_hub.h"
#include "client/features/missions/testing/fake_missions_model.h"
#include "client/features/persistence_missions/persistence_model.h"
#include "client/features/rewards/allocated_items/testing/fake_allocated_items_model.h"
#include "client/features/rewards/testing/make_rewards.h"
#include "client/features/rewards/uncollected/uncollected_rewards_model.h"
#include "client/features/seasons/testing/fake_season_model.h"
#include "client/features/shop/testing/idle_open_shop_commands.h"
#include "client/features/slots/catalogue/testing/empty_game_model.h"
#include "client/features/slots/games_storage.h"
#include "client/features/slots/player/bet_configuration.h"
#include "client/features/slots/player/testing/fake_unified_player.h"
#include "client/features/slots/slot_game_loader.h"
#include "client/features/slots/testing/fake_game_session.h"
#include "client/features/starscapes/starscapes_previous_location_model.h"
#include "client/features/wallet/testing/fake_wallets_model.h"
#include "client/features/wallet/trade/diamond_trade_analytics_model.h"
#include "client/features/wallet/trade/diamond_trade_model.h"
#include "client/features/wallet/trade/trade_diamond_command.h"

namespace qs::missions {
namespace {

using api::shared::GameAssignmentType;
using seasons::SeasonsViewState;
using testing::ElementsAre;
using testing::IsEmpty;
using wallet::CurrencyType;
using wallet::DiamondTradeActionType;
using enum MissionObjectiveStatusType;

constexpr int kOpenGame = 1;
constexpr int kOtherGame = 2;
constexpr int kLockedGame = 3;
// Must stay the highest id, since Slots::GetGame takes a greater one for an unknown game. This
// game exists, yet has neither a tile nor game data.
constexpr int kGameWithoutTile = 4;

// The bets of the open game.
struct Bets final : slots::IBetConfiguration {
  std::int64_t MaxBet() const override { return 1000; }
  std::int64_t MinBet() const override { return 1; }
  std::int64_t TotalBet() const override { return Bet; }
  const std::vector<std::int64_t>& AllBets() const override { return _all; }
  // The lookups accept any amount as a bet: a wager of 50 gives a bet of 50, so a test can compare
  // exact numbers without a ladder of bets.
  std::int64_t FindClosestBetLessOrEqual(std::int64_t bet) const override { return bet; }
  std::int64_t FindClosestBetGreaterOrEqual(std::int64_t bet) const override { return bet; }
  std::int64_t FindClosestBet(std::int64_t bet) const override { return bet; }
  std::int64_t GetLineBet(std::int64_t bet) const override { return bet; }

  // Starts below the wager of 50 in OpensTheGameOfAMission, so that a raised bet can be told from
  // an untouched one.
  std::int64_t Bet = 10;

 private:
  // AllBets returns a reference, so even the empty list has to live as long as the object.
  const std::vector<std::int64_t> _all;
};

// Four games, of which one is open.
struct Slots final : Object,
                     slots::EmptyGameModel,
                     slots::FakeGameSession,
                     slots::ISlotGameLoader,
                     slots::FakeUnifiedPlayer,
                     lobby::ILobbyTilesProvider {
  using Interfaces = TypeList<slots::IGameModel, slots::ICurrentGameSession, slots::ISlotGameLoader,
                              slots::IUnifiedPlayer, lobby::ILobbyTilesProvider>;

  // The session begins in game 1. Selecting that id therefore stays in the running game, while
  // another id has to open one.
  explicit Slots(Names& calls) : FakeGameSession(kOpenGame), Calls(calls) {}

  std::vector<Game> Games() const override {
    return {GetGame(kOpenGame), GetGame(kOtherGame), GetGame(kLockedGame), GetGame(kGameWithoutTile)};
  }
  Game GetGame(int id) const override {
    // Ids 1 to 4 give a new record at each call, so compare games by id and not by pointer. The
    // list test uses 99 for a game that does not exist.
    if (id > kGameWithoutTile) return nullptr;
    const auto game = std::make_shared<api::init::GameTileConfiguration>();
    game->GameId = id;
    game->SpritesheetName = "art";
    return game;
  }
  Game GetGameTileConfiguration(int id) const override { return GetGame(id); }

  void ExitGame() override {}
  Task<> ExitGameAndOpenLobby() override { return Task<>::FromResult(); }
  void ReloadGame() override {}
  void OpenGame(int id) override { Calls.push_back("open " + std::to_string(id)); }
  void OpenGameFromAnotherLoader(int) override {}

  // Hands out the same object as the public field, so a test sees a bet that the presenter sets
  // and can set one itself.
  std::shared_ptr<slots::IBetConfiguration> BetConfiguration() const override { return Ladder; }
  void SetBet(std::int64_t bet) override { Ladder->Bet = bet; }

  collections::IBindableProperty<bool>& GameTilesDataInitialised() override { return _isReady; }
  // There is no reader to return a reference to, so a call ends in an exception.
  const lobby::IGameTilesDataReader& GameTilesData() const override { throw Exception("not used"); }
  void Initialise() override {}
  std::shared_ptr<lobby::GameTile> GetGameTile(int id) const override {
    if (id == kGameWithoutTile) return nullptr;
    auto data = std::make_shared<api::games::GameData>();
    data->ProviderData = std::make_shared<api::games::ProviderGameData>();
    auto settings = std::make_shared<api::init::GameTileConfiguration>();
    // This status is what sets game 3 apart from games 1 and 2. Together with the missing tile of
    // game 4 it leads to the locks that the list test expects: open, open, locked, locked.
    settings->Status = id == kLockedGame ? "disabled" : "enabled";
    const auto tile = Make<lobby::GameTile>(id, data, settings);
    // The same value for each tile, so the points do not add a second difference between the
    // games.
    tile->SetZarnelPoints(0);
    return tile;
  }
  lobby::GameTileList GetGameTilesInSubCategory(const std::string&) const override { return {}; }
  void UpdateGameTilesInSubCategory(const std::string&, lobby::GameTileList) override {}
  void ToggleGameTilesSubCategory(const std::string&, bool) override {}

  Names& Calls;
  const std::shared_ptr<Bets> Ladder = std::make_shared<Bets>();

 private:
  collections::BindableProperty<bool> _isReady;
};

// The rest of the client.
struct Neighbours final : Object,
                          IMissionChaseModel,
                          app::IApplicationModel,
                          app::IServerTimeProvider,
                          charms::ICharmsBoostRewardsMultiplierModel,
                          collectables::ILabOverdriveModel,
                          persistence_missions::IPersistenceModel,
                          rewards::IUncollectedRewardsModel,
                          seasons::FakeSeasonModel,
                          shop::IdleOpenShopCommands,
                          slots::IGamesStorage,
                          starscapes::IStarscapesPreviousLocationModel,
                          wallet::IDiamondTradeAnalyticsModel,
                          wallet::IDiamondTradeModel,
                          wallet::ITradeDiamondCommand {
  using Interfaces =
      TypeList<IMissionChaseModel, IApplicationModel, IServerTimeProvider, ICharmsBoostRewardsMultiplierModel,
               ILabOverdriveModel, IPersistenceModel, IUncollectedRewardsModel, ISeasonModel, IOpenShopCommands,
               IGamesStorage, IStarscapesPreviousLocationModel, IDiamondTradeAnalyticsModel, IDiamondTradeModel,
               ITradeDiamondCommand>;

  explicit Neighbours(Names& calls) : Calls(calls) {}

  std::shared_ptr<Mission> CurrentMissionChase() const override { return Chase; }
  // An expired chase stays the current one. With no chase both this and HasValidMissionChase are
  // false; with one, IsChaseExpired makes exactly one of them true.
  bool HasMissionChaseExpired() const override { return Chase && IsChaseExpired; }
  bool HasValidMissionChase() const override { return Chase && !IsChaseExpired; }

  utils::ITime& Time() const override { return *Clock; }
  // Server time and local time come from the same clock, so countdowns cannot drift apart from the
  // models.
  DateTime ServerTime() const override { return Clock->Now(); }
  const std::string& TermsAndConditionsUrl() const override { return _text; }
  const std::string& PrivatePolicyUrl() const override { return _text; }
  bool IsAppInitialized() const override { return true; }
  void SetApplicationInitialized(bool) override {}
  Value<std::string>& PreviousLocation() override { return _location; }
  Task<> Startup() override { return Task<>::FromResult(); }
  void QuitApplication() override {}

  std::shared_ptr<const api::shared::IAllocatedItem> GetMissionAllocatedItemRewardMultiplier(const std::string&,
                                                                                             bool) const override {
    return Boost;
  }

  collectables::LabOverdriveState State() const override { return LabState; }
  TimeSpan OverdriveDuration() const override { return {}; }
  std::optional<collectables::LabOverdriveEventData> LabEventData() const override {
    // The time moves along with the clock and is a minute ahead at each call, whatever LabState
    // says. A test turns the overdrive on through LabState alone.
    return collectables::LabOverdriveEventData{Clock->Now() + TimeSpan::FromSeconds(60)};
  }
  std::shared_ptr<Mission> PersistentLabOverdriveMission() const override { return std::make_shared<Mission>(); }

  // Empty, so the persistence items that the tests expect come from the missions model's own list.
  const std::vector<MissionPtr>& AllActivePersistenceMissions() const override { return _noMissions; }
  collections::IBindableProperty<MissionPtr>& CurrentPersistenceMission() override { return _noMission; }
  void ReportMissionCompleted(MissionPtr) override {}
  // Expected just when the selected game is already running: the screen then switches the mission
  // instead of opening a game.
  void SetCurrentGameId(int gameId) override { Calls.push_back("mission of game " + std::to_string(gameId)); }
  void SetCurrentGameClosed() override {}
  void ResetCurrentPersistenceGame() override {}

  bool AnyUncollectedRewardsReceived() const override { return true; }
  int MaxRewardPacksPerCollect() const override { return 1; }
  const std::vector<std::shared_ptr<rewards::IUncollectedReward>>& UncollectedRewards() const override {
    return Uncollected;
  }
  // The screen reads the uncollected rewards but is not expected to fetch or collect them, so
  // these three calls throw.
  std::shared_ptr<IPromise<>> GetUncollectedRewards() override { throw Exception("not used"); }
  std::shared_ptr<IPromise<>> CollectReward(std::shared_ptr<rewards::IUncollectedReward>) override {
    throw Exception("not used");
  }
  std::shared_ptr<IPromise<>> CollectRewards(Seq<std::int64_t>) override { throw Exception("not used"); }

  // Records the tab as the number of its enumerator, so LeadsToMoreDiamonds depends on the order
  // in ShopTab.
  void OpenInTab(shop::ShopTab tab) override { Calls.push_back("shop tab " + std::to_string(static_cast<int>(tab))); }

  const std::vector<std::shared_ptr<api::games::IGameData>>& Games() const override { return _noGames; }
  collections::IBindableProperty<int>& RedirectGameId() override { return _redirect; }
  std::int64_t CurrentMinBet() const override { return 0; }
  std::int64_t CurrentMaxBet() const override { return 0; }
  // The name "slot" returns in the hub's lines, as in "mission_play_clicked slot 2 in topbar".
  // Game 4 gives null, and OpensTheGameOfAMission expects no such line for it.
  std::shared_ptr<api::games::IGameData> GetGameDataByGameId(int id) const override {
    auto data = std::make_shared<api::games::GameData>();
    auto provider = std::make_shared<api::games::ProviderGameData>();
    provider->InternalName = "slot";
    data->ProviderData = provider;
    return id == kGameWithoutTile ? nullptr : data;
  }
  std::shared_ptr<api::games::IGameData> GetGameDataByGameTileId(int) const override { return nullptr; }
  std::shared_ptr<const api::games::SubcategoryData> GetSubcategoryData(int) const override { return nullptr; }
  void StoreGames(std::shared_ptr<const api::games::GamesResponse>) override {}
  void SetRedirectGameId(int) override {}

  app::UIState PreviousUIState() const override { return app::UIState::None; }
  void SetPreviousUIState(app::UIState) override {}
  // Expected before a game opens or the screen closes, so that the player is not led back to an
  // earlier place.
  void ClearPreviousUIState() override { Calls.push_back("forget the way"); }

  void LogGetMoreClicked(const std::string& location) override { Calls.push_back("get more in " + location); }
  void LogGetMoreClickedFromUrv(const std::string&) override {}
  const TradeActionList& TradeActions() const override { return _noActions; }
  // Any action costs 40 diamonds and has the id 7, so unlocking the premium mission reads "ask for
  // 40" and then "buy 7". The player can afford it regardless of the balance in the wallets.
  std::optional<wallet::DiamondTradeActionData> GetActionData(std::string_view type) const override {
    return wallet::DiamondTradeActionData{
        .Cost = 40, .ActionId = 7, .ActionName = std::string(type), .HasEnoughDiamonds = true};
  }
  std::optional<wallet::DiamondTradeActionData> GetActionData(int) const override { return {}; }
  Task<> Trade(int actionId) override {
    // The call is on record at once, but the task ends only when the test completes Traded. The
    // time between is when the loader has to show.
    Calls.push_back("buy " + std::to_string(actionId));
    return Traded.GetTask();
  }
  std::shared_ptr<IPromise<wallet::DiamondTradeStatus>> Execute(std::int64_t cost, bool) override {
    Calls.push_back("ask for " + std::to_string(cost));
    // Stores the promise and returns it, so the test can answer in the player's place. A further
    // question replaces the stored promise; answer the first one before asking again.
    return Answer = Make<Promise<wallet::DiamondTradeStatus>>();
  }
  // The trades in these tests ask through the promise above, not through this call.
  Task<wallet::DiamondTradeStatus> ExecuteAsync(std::int64_t, CancellationToken,
                                                std::shared_ptr<const views::ViewDefinition>) override {
    throw Exception("not used");
  }

  Names& Calls;
  const std::shared_ptr<utils::Time> Clock = Make<utils::Time>();
  std::shared_ptr<Mission> Chase;
  bool IsChaseExpired = false;
  collectables::LabOverdriveState LabState = {};
  std::vector<std::shared_ptr<rewards::IUncollectedReward>> Uncollected;
  std::shared_ptr<const api::shared::IAllocatedItem> Boost;  // multiplies the rewards
  CompletionSource<> Traded;
  std::shared_ptr<Promise<wallet::DiamondTradeStatus>> Answer;

 private:
  const std::string _text;
  Value<std::string> _location;
  collections::MutableBindableProperty<int> _redirect;
  const std::vector<std::shared_ptr<api::games::IGameData>> _noGames;
  const TradeActionList _noActions;
  const std::vector<MissionPtr> _noMissions;
  collections::MutableBindableProperty<MissionPtr> _noMission;
};

// Records fetches and revivals on top of the fake model. Both stay pending until the test
// completes Fetched or Revived. Opening a view does not fetch: the trade tests find no "fetch"
// before the purchase.
struct Missions final : Object, FakeMissionsModel {
  explicit Missions(Names& calls) : Calls(calls) {}

  Task<> GetMissions() override {
    Calls.push_back("fetch");
    return Fetched.GetTask();
  }
  Task<> RetryMission(const std::string& id) override {
    Calls.push_back("revive " + id);
    return Revived.GetTask();
  }

  Names& Calls;
  CompletionSource<> Fetched;
  CompletionSource<> Revived;
};

struct Items final : Object, rewards::FakeAllocatedItemsModel {};

// The presenter as the client binds it, with real countdowns.
class MissionsPresenterTest : public ScreenFixture {
 protected:
  MissionsPresenterTest() {
    Container& container = _stage.Container();
    container.Instance(_slots).AsAllInterfaces();
    container.Instance(_neighbours).AsAllInterfaces();
    container.Instance(_missions).As<IMissionsModel>();
    container.Instance(_hub).AsAllInterfaces();
    container.Instance(_wallets).As<wallet::IWalletsModel>();
    container.Instance(_items).As<rewards::IAllocatedItemsModel>();
    container.Instance(_flags).As<app::IFeatureFlagsModel>();
    container.Instance(Make<utils::RoutineRunner>(_stage.Canvas().Add<utils::EngineHost>()))
        .As<utils::IRoutineRunner>();
    // These slots bring in the real timers and the screen's own bindings, which work on the fakes
    // bound above.
    for (const char* each : {"TimeManager", "AlarmScheduler", "MissionsScreenInstaller"}) {
      app::BindSlot(container, each);
    }
    // An hour is far more than a test takes, so the daily missions do not run out midway.
    _missions->ExpirationTime.Set(DateTime::UtcNow() + TimeSpan::FromSeconds(3600));
    _flags->Enabled.insert(std::string(app::FeatureFlags::ShowDiamonds));
    // The server's balance and the displayed one both begin at 100. A trade later changes just the
    // server's, so a displayed 30 proves that the presenter has brought the two together.
    _wallets->SetServerBalance(CurrencyType::Diamonds, 100);
    _wallets->SynchroniseDisplayBalance(CurrencyType::Diamonds);
  }

  // Makes a mission that began a minute ago and ends in an hour, for the open game alone. It gets
  // one objective for each status, with coins as the reward. Tests change the fields afterwards
  // for the cases that need other games or times.
  static std::shared_ptr<Mission> MakeMission(const std::string& id, const char* type,
                                              std::vector<MissionObjectiveStatusType> objectives = {InProgress}) {
    auto mission = std::make_shared<Mission>();
    mission->InstanceId = mission->Name = id;
    mission->DisplayType = type;
    mission->GameIds = {kOpenGame};
    mission->StartTime = DateTime::UtcNow() - TimeSpan::FromSeconds(60);
    mission->EndTime = DateTime::UtcNow() + TimeSpan::FromSeconds(3600);
    for (const auto status : objectives) {
      auto objective = std::make_shared<Objective>();
      // The size is read before the objective is added, so "chase" with two objectives has
      // "chase0" and "chase1". The expected lists contain these names and thereby tell which
      // objective is shown.
      objective->InstanceId = objective->Description = id + std::to_string(mission->Objectives.size());
      objective->Status = status;
      objective->Rewards = {rewards::samples::Coins()};
      mission->Objectives.push_back(objective);
    }
    return mission;
  }
  void AddExpiredChase() {
    _neighbours->Chase = MakeMission("chase", "mission_chase");
    _neighbours->IsChaseExpired = true;
    auto cost = std::make_shared<api::shared::Cost>();
    // Differs from the 40 of the other actions, so "ask for 60" proves that the price comes from
    // the mission's own retry.
    cost->Amount = 60;
    auto retry = std::make_shared<api::missions::MissionRetry>();
    retry->Enabled = true;
    retry->Cost = cost;
    _neighbours->Chase->Retry = retry;
  }

  // Creates one more view at each call and leaves earlier ones open. A test that needs the player
  // to leave has to call Close.
  MissionsView& Open(SeasonsViewState tab = SeasonsViewState::Missions) {
    auto& view = OpenTab(tab);
    // Just records the request. The view stays as it is, so a test can go on using it after
    // "close".
    view.CloseRequested += [this] { _calls.push_back("close"); };
    _stage.Presenters().CreatePresenter(view);
    return view;
  }
  // Leaves the screen as a player would. The last step gives work that was still pending a chance
  // to run after the view is gone, which would show a presenter that holds on to it.
  void Close(MissionsView& view) {
    view.Dispose();
    _stage.Presenters().DestroyPresenter(view);
    Destroy(view.Owner());
    _stage.Step();
  }
  Names TakeCalls() { return std::exchange(_calls, {}); }
  bool ShowsLoader(const MissionsView& view) { return view.LoadingPanel->IsActive(); }

  // Has to be declared before the fakes, as they take a reference to it while they are built.
  Names _calls;
  const std::shared_ptr<Slots> _slots = Make<Slots>(_calls);
  const std::shared_ptr<Neighbours> _neighbours = Make<Neighbours>(_calls);
  const std::shared_ptr<Missions> _missions = Make<Missions>(_calls);
  const std::shared_ptr<FakeMissionsHub> _hub = Make<FakeMissionsHub>(_calls);
  const std::shared_ptr<wallet::FakeWalletsModel> _wallets = Make<wallet::FakeWalletsModel>();
  const std::shared_ptr<Items> _items = Make<Items>();
  const std::shared_ptr<app::FakeFeatureFlagsModel> _flags = Make<app::FakeFeatureFlagsModel>();
};

TEST_F(MissionsPresenterTest, ListsTheMissionsThatCanBePlayed) {
  const auto everywhere = MakeMission("everywhere", "daily_mission");
  // Overrides the single game id: the mission runs in all four games, and more than one game makes
  // it a global item.
  everywhere->GameAssignment = GameAssignmentType::All;
  const auto nowhere = MakeMission("nowhere", "daily_mission");
  nowhere->GameIds.clear();
  const auto unknown = MakeMission("unknown", "daily_mission");
  unknown->GameIds = {99};
  const auto timed = MakeMission("timed", "daily_mission");
  timed->Objectives[0]->IsTimedObjective = true;
  timed->Objectives[0]->MissionCompletionTime = std::make_shared<MissionObjectiveCompletionTime>();
  timed->Objectives[0]->MissionCompletionTime->Duration = 60;
  _missions->Daily = {MakeMission("premium", "premium_missions"),       everywhere, nowhere, unknown, timed,
                      MakeMission("done", "daily_mission", {Completed})};

  const auto frenzy = MakeMission("frenzy", "tiers_frenzy_missions");
  frenzy->GameAssignment = GameAssignmentType::All;
  frenzy->GameIds.clear();
  const auto ended = MakeMission("ended", "space_map");
  // Both times now lie a minute in the past, so the mission is over although its objective is
  // still in progress.
  ended->EndTime = ended->StartTime;
  // This mission and "collected" are both completed. Just this one has a reward waiting, which is
  // why it alone stays in the list.
  const auto collectable = MakeMission("collectable", "space_map", {Completed, Completed});
  _missions->All = {frenzy,
                    ended,
                    collectable,
                    MakeMission("collected", "space_map", {Completed}),
                    MakeMission("map", "space_map"),
                    MakeMission("lab", "persistent_frenzy_missions")};
  // The linked id is that of the second objective, "collectable" plus the index 1. The source has
  // to be a persistence one as well.
  _neighbours->Uncollected = {std::make_shared<api::shared::UncollectedReward>(api::shared::UncollectedReward{
      .Source = PersistenceExtensions::PersistenceRewardSourceTypes.front(), .LinkedId = "collectable1"})};
  _neighbours->LabState = collectables::LabOverdriveState::Active;
  // The first objective is done, so the item has to show the next one, "chase1".
  _neighbours->Chase = MakeMission("chase", "mission_chase", {Completed, NotStarted});

  auto& view = Open();
  // Without the hub one tab lists these kinds together, but neither frenzy nor persistence
  // missions. Missing too are the missions without a known game, "nowhere" and "unknown", and the
  // completed one.
  EXPECT_THAT(Shown(view),
              ElementsAre("premium premium0", "chase chase1", "global everywhere0", "timed single timed0"));
  std::vector<bool> locked;
  // Search::All is there to find locked and hidden items as well; the flags follow the order of
  // the game ids 1 to 4.
  for (const auto* each : Item<GlobalMissionListItemView>(view, "global everywhere0")
                              .GameItemsContainer->GetAllInChildren<GameItemView>(Search::All)) {
    locked.push_back(each->LockedObjects[0]->IsActive());
  }
  EXPECT_THAT(locked, ElementsAre(false, false, true, true));
  // From here the same missions are spread over three tabs. The timed mission moves to the special
  // tab although it is a daily one, and "ended" and "collected" appear in none.
  _hub->IsOn = true;
  EXPECT_THAT(Shown(Open(SeasonsViewState::Missions)), ElementsAre("global everywhere0"));
  EXPECT_THAT(Shown(Open(SeasonsViewState::SpecialMissions)),
              ElementsAre("premium premium0", "frenzy frenzy0", "chase chase1", "timed single timed0"));
  EXPECT_THAT(Shown(Open(SeasonsViewState::BoltOnMissions)),
              ElementsAre("lab lab", "persistence collectable", "persistence map"));
}

TEST_F(MissionsPresenterTest, OpensTheGameOfAMission) {
  const auto daily = MakeMission("daily", "daily_mission");
  auto wager = std::make_shared<api::shared::ThresholdRequirement>();
  wager->Type = api::shared::RequirementType::Wager;
  // Five times the bet that the open game starts with, so reaching it takes a visible change.
  wager->Threshold = 50;
  daily->Objectives[0]->Conditions = {wager};
  _missions->Daily = {daily};
  auto& view = Open();
  // Raises the event as if the player had pressed the item, and returns the calls that this press
  // alone led to.
  const auto play = [&](int gameId) {
    Item<IMissionListItemView>(view, "single daily0")
        .GameSelected(gameId, {.MissionInteractionsSources = {"mission_play_clicked"}});
    return TakeCalls();
  };

  EXPECT_THAT(play(kOtherGame), ElementsAre("mission_play_clicked slot 2 in topbar", "forget the way", "open 2"));
  // The ladder belongs to the running game, so a mission in another game must leave its bet alone.
  EXPECT_EQ(_slots->Ladder->Bet, 10);
  EXPECT_THAT(play(kOpenGame),
              ElementsAre("mission_play_clicked slot 1 in topbar", "mission of game 1", "forget the way", "close"));
  EXPECT_EQ(_slots->Ladder->Bet, 50) << "a lower bet would not count";
  _slots->Ladder->Bet = 80;
  // The calls are dropped here; what counts is that a bet of 80, above the wager of 50, is not
  // lowered.
  play(kOpenGame);
  EXPECT_EQ(_slots->Ladder->Bet, 80);
  // Without game data there is nothing to report, yet the game still opens.
  EXPECT_THAT(play(kGameWithoutTile), ElementsAre("forget the way", "open 4"));

  _hub->IsOn = true;
  const struct {
    SeasonsViewState Tab;
    std::string Location;
  } cases[] = {{SeasonsViewState::Missions, "mission_hub_daily"},
               {SeasonsViewState::SpecialMissions, "mission_hub_special"},
               {SeasonsViewState::BoltOnMissions, "mission_hub_bolton"},
               {SeasonsViewState::Rewards, "unknown"}};
  for (const auto& [tab, location] : cases) {
    // Checked at the start of each round, so the single report counted after the loop must come
    // from the last tab, Rewards. That tab has no location of its own and falls back to "unknown".
    EXPECT_THAT(_stage.Errors().Reports, IsEmpty());
    _neighbours->Tab.Set(tab);
    EXPECT_EQ(play(kOtherGame).front(), "mission_play_clicked slot 2 in " + location);
  }
  ASSERT_EQ(_stage.Errors().Reports.size(), 1u);
  EXPECT_EQ(_stage.Errors().Reports[0].Severity, errors::ErrorSeverity::Silent);
}

TEST_F(MissionsPresenterTest, RebuildsTheListOnceAFrame) {
  _missions->Daily = {MakeMission("old", "daily_mission")};
  auto& view = Open();
  // One mission with one icon is listed, so each rebuild adds one load. The differences from this
  // number therefore count rebuilds.
  const int first = _icons->LoadCount;
  _missions->Daily = {MakeMission("new", "daily_mission")};
  for (int i = 0; i < 3; ++i) _missions->MissionsUpdatedPostprocess();
  // Three updates have arrived, but the old item stays until the next frame. They then lead to one
  // rebuild, not three.
  EXPECT_THAT(Shown(view), ElementsAre("single old0"));
  _stage.Step(3);
  EXPECT_THAT(Shown(view), ElementsAre("single new0"));
  EXPECT_EQ(_icons->LoadCount, first + 1);

  // A balance of diamonds decides at once what the player can buy, and makes a pending rebuild needless.
  _missions->MissionsUpdatedPostprocess();
  _wallets->IncrementDisplayBalance(CurrencyType::Coins, 1);
  // Coins do not matter to the offers, so the update from the line before is still waiting for its
  // frame.
  EXPECT_EQ(_icons->LoadCount, first + 1);
  _wallets->IncrementDisplayBalance(CurrencyType::Diamonds, 1);
  EXPECT_EQ(_icons->LoadCount, first + 2);
  // The pending update would rebuild here and give first + 3 if the change of diamonds had not
  // replaced it.
  _stage.Step(3);
  EXPECT_EQ(_icons->LoadCount, first + 2);

  // The items are reported as changed while the boost stays the same, so the list must not be
  // rebuilt.
  _items->SetItems({});
  _stage.Step(3);
  EXPECT_EQ(_icons->LoadCount, first + 2) << "the player may have unfolded a mission";
  for (const int changes : {1, 2}) {  // a boost begins, and ends
    _neighbours->Boost = _neighbours->Boost ? nullptr : std::make_shared<api::shared::AllocatedItem>();
    _items->SetItems({});
    _stage.Step(3);
    // The start of the boost gives first + 3 and its end first + 4: a change in either direction
    // alters the rewards shown.
    EXPECT_EQ(_icons->LoadCount, first + 2 + changes);
  }

  // Leaves a rebuild pending on purpose. If it ran after the view had closed, it would load an
  // icon again and the references would not return to zero.
  _missions->MissionsUpdatedPostprocess();
  Close(view);
  EXPECT_EQ(_icons->References, 0);
  EXPECT_FALSE(_stage.States().GetActiveStatus(app::UIState::Missions));
}

TEST_F(MissionsPresenterTest, OffersANewTryOnceTheMissionChaseRunsOut) {
  AddExpiredChase();
  // Uses the chase with its retry offer but lets it run at first, so the offer is ready when the
  // chase expires.
  _neighbours->IsChaseExpired = false;
  const auto& view = Open();
  _stage.Step(3);
  EXPECT_THAT(Shown(view), ElementsAre("chase chase0"));
  // No event goes with this change; the presenter has to notice it by itself while time goes on.
  _neighbours->IsChaseExpired = true;
  _stage.Step(3);
  EXPECT_THAT(Shown(view), ElementsAre("expired"));
}

// Unlocks the premium mission, or revives the mission chase.
class MissionTradeTest : public MissionsPresenterTest, public testing::WithParamInterface<DiamondTradeActionType> {
 protected:
  // Both offers are on the screen at once, so a press that reached the wrong trade would show up
  // in the recorded calls.
  MissionTradeTest() {
    _missions->Daily = {MakeMission("premium", "premium_missions", {NotStarted, NotStarted})};
    AddExpiredChase();
  }

  bool IsPremium() const { return GetParam() == DiamondTradeActionType::PremiumMission; }
  std::string Question() const { return IsPremium() ? "ask for 40" : "ask for 60"; }
  std::string Purchase() const { return IsPremium() ? "buy 7" : "revive chase"; }
  std::string Failure() const { return IsPremium() ? "ERROR_PREMIUM_MISSION_UNLOCK" : "ERROR_MISSION_REVIVE"; }

  void Press(const MissionsView& view) {
    if (IsPremium()) {
      Item<PremiumMissionListItemView>(view, "premium premium0").DiamondTradeButtons->UnlockButton->Click();
    } else {
      Item<ExpiredMissionChaseListItemView>(view, "expired").DiamondTradeButtons->UnlockButton->Click();
    }
  }
  // The task that the purchase waits for: Traded for the premium mission, Revived for the chase.
  const CompletionSource<>& Trade() { return IsPremium() ? _neighbours->Traded : _missions->Revived; }
  // The balance has to change first, because the presenter goes on inside TrySetResult: the tests
  // expect its "fetch" right after this call, with no step between.
  void Spend() {
    _wallets->SetServerBalance(CurrencyType::Diamonds, 30);
    Trade().TrySetResult();
  }
  std::int64_t Diamonds() { return _wallets->DisplayBalance(CurrencyType::Diamonds); }
};

TEST_P(MissionTradeTest, SpendsDiamondsOnceThePlayerAgrees) {
  auto& view = Open();
  Press(view);
  // A refusal leaves the view ready for another try, with no purchase and no loader.
  _neighbours->Answer->Dispatch(wallet::DiamondTradeStatus::Cancelled);
  EXPECT_THAT(TakeCalls(), ElementsAre(Question()));
  EXPECT_FALSE(ShowsLoader(view));

  Press(view);
  _neighbours->Answer->Dispatch(wallet::DiamondTradeStatus::Accepted);
  EXPECT_TRUE(ShowsLoader(view));
  _missions->ShowsLoader.Set(true);
  _missions->ShowsLoader.Set(false);  // an earlier fetch ends, and the player can press again
  // The first trade is still pending, so this press must not ask or buy again. The list below has
  // one question and one purchase.
  Press(view);
  Spend();
  EXPECT_THAT(TakeCalls(), ElementsAre(Question(), Purchase(), "fetch"));
  _missions->Fetched.TrySetResult();
  // The loader covers the fetch after the purchase too, since the items are out of date until it
  // ends.
  EXPECT_FALSE(ShowsLoader(view));
  EXPECT_EQ(Diamonds(), 30);
  EXPECT_THAT(_stage.Errors().Reports, IsEmpty());
}

TEST_P(MissionTradeTest, SucceedsAlthoughTheMissionsCannotBeFetched) {
  auto& view = Open();
  Press(view);
  _neighbours->Answer->Dispatch(wallet::DiamondTradeStatus::Accepted);
  Spend();
  // The diamonds are already spent when the fetch fails. The trade counts as done: the balance is
  // updated and no error is shown.
  _missions->Fetched.TrySetException(std::make_exception_ptr(Exception("no connection")));
  EXPECT_FALSE(ShowsLoader(view));
  EXPECT_EQ(Diamonds(), 30);
  EXPECT_THAT(_stage.Errors().Reports, IsEmpty());
}

TEST_P(MissionTradeTest, ClosesTheScreenAfterAFailure) {
  auto& view = Open();
  Press(view);
  _neighbours->Answer->Dispatch(wallet::DiamondTradeStatus::Accepted);
  // Here the purchase itself fails, so no fetch follows and the player sees an error that names
  // the kind of trade.
  Trade().TrySetException(std::make_exception_ptr(Exception("no connection")));
  EXPECT_FALSE(ShowsLoader(view));
  ASSERT_EQ(_stage.Errors().Reports.size(), 1u);
  EXPECT_EQ(_stage.Errors().Reports[0].Reported.Description, Failure());
  EXPECT_THAT(TakeCalls(), ElementsAre(Question(), Purchase()));
  // Plays the player closing the error. The screen asks to be closed only now, not when the trade
  // fails.
  _stage.Errors().Reports[0].Callback();
  EXPECT_THAT(TakeCalls(), ElementsAre("close"));
}

TEST_P(MissionTradeTest, SellsNothingWhileTheResultOfTheLastTradeIsUnknown) {
  auto& view = Open();
  // Set after opening, so the press has to check it. It fetches the missions first and does not
  // even ask for diamonds.
  _missions->IsOutdated = true;
  Press(view);
  EXPECT_THAT(TakeCalls(), ElementsAre("fetch"));
}

TEST_P(MissionTradeTest, EndsWhatHasBegunWhenThePlayerLeaves) {
  auto& view = Open();
  Press(view);
  _neighbours->Answer->Dispatch(wallet::DiamondTradeStatus::Accepted);
  // The player agreed before leaving, so the purchase goes on. The fetch and the new balance must
  // follow even though the view is gone.
  Close(view);
  Spend();
  _missions->Fetched.TrySetResult();
  EXPECT_THAT(TakeCalls(), ElementsAre(Question(), Purchase(), "fetch"));
  EXPECT_EQ(Diamonds(), 30);
}

TEST_P(MissionTradeTest, SellsNothingToAPlayerWhoHasLeft) {
  auto& view = Open();
  Press(view);
  Close(view);
  // The question outlives the view because the fake holds its promise. An answer that comes too
  // late must not buy anything.
  _neighbours->Answer->Dispatch(wallet::DiamondTradeStatus::Accepted);
  EXPECT_THAT(TakeCalls(), ElementsAre(Question()));
}

// Runs each of the six tests above once for either trade, twelve runs in all.
INSTANTIATE_TEST_SUITE_P(Missions, MissionTradeTest,
                         testing::Values(DiamondTradeActionType::PremiumMission, DiamondTradeActionType::MissionChase));

TEST_F(MissionsPresenterTest, DoesNotReviveAChaseThatIsGone) {
  AddExpiredChase();
  auto& view = Open();
  Item<ExpiredMissionChaseListItemView>(view, "expired").DiamondTradeButtons->UnlockButton->Click();
  // The chase changes between the question and the answer, so the presenter has to check it again
  // after the player agrees. It reports an error and sends no "revive".
  _neighbours->IsChaseExpired = false;
  _neighbours->Answer->Dispatch(wallet::DiamondTradeStatus::Accepted);
  EXPECT_THAT(TakeCalls(), ElementsAre("ask for 60"));
  ASSERT_EQ(_stage.Errors().Reports.size(), 1u);
  EXPECT_EQ(_stage.Errors().Reports[0].Reported.Description, "ERROR_MISSION_REVIVE");
}

TEST_F(MissionsPresenterTest, LeadsToMoreDiamonds) {
  AddExpiredChase();
  // Raises the event through the interface, since it may belong to a base class of the item. The
  // location passed in has to reach the analytics unchanged, before the shop opens.
  Item<IExpiredMissionChaseListItemView>(Open(), "expired").GetMoreClicked("mission_chase");
  EXPECT_THAT(TakeCalls(), ElementsAre("get more in mission_chase", "shop tab 3"));
}

// Uses the client's own bindings instead of the fakes above, to show that the presenter can be
// built there and the content appears.
TEST(MissionsScreen, OpensInTheWholeClient) {
  app::ClientStage stage;
  stage.StartToLobby();
  auto& view = stage.Open<MissionsView>();
  view.Initialize();
  EXPECT_TRUE(stage.Get<views::PresenterBinder>().CreatePresenter(view));
  stage.Wait(2);
  EXPECT_TRUE(view.ContentPanel->IsActive());
}

}  // namespace
}  // namespace qs::missions
