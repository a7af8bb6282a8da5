/*
 * Tests how the lobby's tiles are built from the init data and the games reply, and how they
 * follow points, jackpots, missions and groups afterwards. A test first collects tiles with
 * AddGame and AddCrmTile, and Start then turns them into the two data sources, so tiles added
 * later are missed at the start. TileSources plays several features for the tile provider alone.
 * Changing its fields does nothing by itself: the test must raise the matching event before the
 * tiles look again.
 */
#include "client/features/lobby/data/impl/lobby_tiles_provider.h"

#include <gmock/gmock.h>

#include "api/games/records.h"
#include "api/init/records.h"
#include "api/runtime/reader.h"
#include "api/shared/records.h"
#include "base/text.h"
#include "client/boot/testing/client_stage.h"
#include "client/core/network/data_router.h"
#include "client/features/crm/crm_tile_model.h"
#include "client/features/jackpots/jackpots_model.h"
#include "client/features/jackpots/top_tier_jackpot_model.h"
#include "client/features/missions/mission.h"
#include "client/features/missions/mission_chase_model.h"
#include "client/features/missions/objective.h"
#include "client/features/missions/testing/fake_missions_model.h"
#include "client/features/persistence_missions/persistence_model.h"
#include "client/features/rewards/uncollected/testing/fake_uncollected_rewards_model.h"
#include "client/features/seasons/tournaments/leaderboard_model.h"
#include "client/features/slots/game_model.h"
#include "client/features/slots/meta/slot_meta_provider.h"
#include "client/features/wallet/wallet_model.h"
#include "engine/testing/log_lines.h"
#include "engine/testing/net/scripted_backend.h"

namespace qs::lobby {
namespace {

using MissionPtr = std::shared_ptr<missions::Mission>;

// The features that the tiles follow, where a test needs to set them directly.
struct TileSources final : Object,
                           missions::FakeMissionsModel,
                           missions::IMissionChaseModel,
                           persistence_missions::IPersistenceModel,
                           crm::ICrmTileDataReader,
                           slots::ISlotMetaProvider,
                           jackpots::ITopTierJackpotModel {
  using Interfaces = TypeList<IMissionsModel, IMissionChaseModel, IPersistenceModel, ICrmTileDataReader,
                              ISlotMetaProvider, ITopTierJackpotModel>;
  using Game = const std::shared_ptr<api::init::IGameTileConfiguration>&;

  // The mission and its validity are set apart, so a test can offer a chase that is not valid yet.
  MissionPtr Chase;
  bool IsChaseValid = false;
  missions::MissionList Persistent;
  // At most one CRM tile has a CRM, and it can change at any time because the tiles ask on each
  // call.
  std::string TileWithCrm;
  // The requested counters in order, each as the feature and the key with a space between.
  std::vector<std::string> Counters;
  // By game id. A game that is not listed has no top tier jackpot and gets null.
  std::map<int, std::shared_ptr<jackpots::IJackpotGame>> TopTier;

  MissionPtr CurrentMissionChase() const override { return Chase; }
  bool HasValidMissionChase() const override { return IsChaseValid; }
  bool HasMissionChaseExpired() const override { return Chase && !IsChaseValid; }
  const missions::MissionList& AllActivePersistenceMissions() const override { return Persistent; }
  bool ContainsAnyCrmForTile(const std::string& tileId) const override { return tileId == TileWithCrm; }
  std::shared_ptr<slots::ISlotMetaCounter> GetCounter(const std::string& feature, const std::string& key) override {
    Counters.push_back(feature + " " + key);
    // A null counter is allowed for a tile, and the tests look only at what was asked for.
    return nullptr;
  }
  std::shared_ptr<jackpots::IJackpotGame> GetTopTierJackpotGameDecorator(Game game) const override {
    return TopTier.contains(game->GameId) ? TopTier.at(game->GameId) : nullptr;
  }

 private:
  // Throws, so that a test fails if the provider starts to use a member that this fake does not
  // support. Being noreturn, it lets the members below go without a return value.
  [[noreturn]] static void NotAsked() { throw InvalidOperationException("The tiles do not need this."); }
  collections::IBindableProperty<MissionPtr>& CurrentPersistenceMission() override { NotAsked(); }
  const std::map<std::string, crm::CrmTileDataList>& StoredCrms() const override { NotAsked(); }
  void RefreshCounters() override { NotAsked(); }
  void ReportMissionCompleted(MissionPtr) override { NotAsked(); }
  void SetCurrentGameId(int) override { NotAsked(); }
  void SetCurrentGameClosed() override { NotAsked(); }
  void ResetCurrentPersistenceGame() override { NotAsked(); }
  collections::IBindableProperty<std::shared_ptr<const jackpots::JackpotWin>>& LastJackpotWinData() override {
    NotAsked();
  }
  std::shared_ptr<jackpots::IJackpotTier> GetTopTierJackpotDecorator() const override { NotAsked(); }
  std::shared_ptr<jackpots::IJackpotTier> GetTopTierJackpotDecorator(Game) const override { NotAsked(); }
  bool IsTopTierJackpotWin(const std::shared_ptr<jackpots::IJackpotTier>&) const override { NotAsked(); }
  bool IsTopTierConfigured() const override { NotAsked(); }
  Task<> Collect(std::shared_ptr<const jackpots::JackpotWin>) override { NotAsked(); }
};

class LobbyTilesTest : public testing::Test {
 protected:
  // The fakes must be registered before the stage starts. They go only into LobbyTilesProvider, so
  // the rest of the client keeps its real models. The account id 2001 turns up again in the key of
  // a slot counter.
  LobbyTilesTest() {
    stage.InitData["user"] = JsonObject{{"game_account_id", "2001"}, {"profile_language", "en"}};
    stage.Container().Instance(sources).AsAllInterfaces().OnlyInto<LobbyTilesProvider>();
    stage.Container().Instance(uncollected).As<rewards::IUncollectedRewardsModel>().OnlyInto<LobbyTilesProvider>();
  }

  // The game is named after its id: "g7".
  void AddGame(int id, const JsonObject& changes = {}, bool isInCatalogue = true) {
    const std::string name = "g" + std::to_string(id);
    // The tile's id differs from the game's id, 101 for game 1, so that a mix-up of the two shows
    // in the warnings.
    JsonObject tile{{"config_type", "game"},   {"game_id", id},       {"id", 100 + id},
                    {"internal_name", name},   {"status", "enabled"}, {"coin_denominations", Json::Parse("[[1]]")},
                    {"spritesheet_name", name}};
    // The changes come last and replace the defaults of the same name.
    for (const auto& [member, value] : changes) tile[member] = value;
    tiles.push_back(tile);
    // The game is then known to the init data but not to the games reply, and gets no tile.
    if (!isInCatalogue) return;
    // Both sources carry the same meta, taken from the tile that was just added.
    const JsonObject provider{{"game_id", id}, {"internal_name", name}, {"meta", tiles.back()["meta"]}};
    catalogue.push_back(JsonObject{
        {"config_type", "game"},
        {"game_data", JsonObject{{"provider_data", provider}, {"game_set_data", JsonObject{{"set_game_id", id}}}}}});
  }
  void AddCrmTile(const char* id) { tiles.push_back(JsonObject{{"config_type", "crm_tile"}, {"crm_tile_id", id}}); }

  Json Category() const {
    // Only the groups 1 and 2 exist. A tile that names another id belongs to no group.
    const Json groups =
        Json::Parse(R"([{"subcategory_id": 1, "asset_id": "start"}, {"subcategory_id": 2, "asset_id": "other"}])");
    return JsonObject{{"name", "default"}, {"game_configurations", tiles}, {"subcategories_data", groups}};
  }
  // Starts the client without waiting for the lobby, so a test can still act before the tiles are
  // built.
  void Start() {
    stage.InitData["game_categories"] = JsonArray{Category()};
    const JsonObject games{{"bet_restrictions", Json::Parse(R"({"lowest_bets": [], "highest_bets": []})")},
                           {"game_categories", JsonArray{JsonObject{{"games_config", catalogue}}}}};
    stage.Backend().Answer("GET /api/games", {.Body = Json(games).ToString()});
    stage.Start();
  }
  void StartToLobby() {
    Start();
    stage.WaitForLobby();
  }
  // Sends the same category again. It is read from text anew, so its groups are new objects with
  // the same ids, and the tiles must move over to them.
  void ReceiveGameUpdate() {
    stage.Get<network::IDataRouterService>().Publish<network::RecordList<api::init::IGameCategory>>(
        {api::Read<api::init::GameCategory>(Category().ToString())});
  }

  ILobbyTilesProvider& Provider() { return stage.Get<ILobbyTilesProvider>(); }
  // Use it only for a game that has a tile. Initialise replaces the tiles, so fetch the tile again
  // after it.
  GameTile& Tile(int gameId) { return *Provider().GetGameTile(gameId); }
  // Adds to the displayed balance, so the calls of one test sum up.
  void GainZarnel(std::int64_t points) { stage.Get<wallet::IZarnelWalletModel>().IncrementDisplayBalance(points); }
  template <class Tiles>
  static std::string NamesOf(const Tiles& list) {
    std::vector<std::string> names;
    for (const auto& each : list) names.push_back(each->InternalName());
    return Join(names, " ");
  }
  // The mission applies to the listed games only. It has one objective, which a test can then
  // complete.
  static MissionPtr MissionFor(std::vector<int> gameIds) {
    const auto mission = std::make_shared<missions::Mission>();
    mission->GameAssignment = api::shared::GameAssignmentType::List;
    mission->GameIds = std::move(gameIds);
    mission->Objectives = {std::make_shared<missions::Objective>()};
    return mission;
  }

  // Declared before the stage, so the fakes exist when the constructor registers them and are
  // destroyed after the client that uses them.
  const std::shared_ptr<TileSources> sources = Make<TileSources>();
  const std::shared_ptr<rewards::FakeUncollectedRewardsModel> uncollected =
      Make<rewards::FakeUncollectedRewardsModel>();
  app::ClientStage stage;
  JsonArray tiles;
  JsonArray catalogue;
};

TEST_F(LobbyTilesTest, ListsTheLeadingCrmTilesAndTheGamesThatBothSourcesKnow) {
  AddCrmTile("a");
  AddCrmTile("b");
  // Without coin denominations the game is dropped with a warning.
  AddGame(1, {{"coin_denominations", JsonArray{}}});
  // This CRM tile follows a game and is left out, even though that game gets no tile itself.
  AddCrmTile("late");
  AddGame(2, {{"substatus", "hidden"}});
  AddGame(3, {}, false);
  // The missing spritesheet name only causes a warning, and the tile is still made.
  AddGame(4, {{"meta", JsonObject{{"type", "pet"}, {"key", "pet-{id}"}}}, {"spritesheet_name", ""}});
  Start();
  Logger::Instance().SetLogLevel(LogLevel::Warn);
  // The tiles are built between here and the lobby, so the capture has to begin before the wait.
  const LogLines warnings(LogLevel::Warn);
  stage.WaitForLobby();
  // Set after the tiles were built, which shows that visibility is worked out on each call and not
  // stored.
  sources->TileWithCrm = "b";

  std::string listed;
  for (const auto& each : Provider().GameTilesData().LobbyTiles()) {
    listed += Format("{0}={1}{2} ", each->Id(), each->InternalName(), each->ShouldShowInLobby() ? "" : "(hidden)");
  }
  // The ids are consecutive, so skipped games use up none, while the hidden game keeps its place.
  EXPECT_EQ(listed, "0=a(hidden) 1=b 2=g2(hidden) 3=g4 ");
  EXPECT_EQ(NamesOf(Provider().GameTilesData().GameTiles()), "g2 g4");
  EXPECT_EQ(Provider().GetGameTile(3), nullptr);
  // Only game 4 has a meta, and the "{id}" in its key is replaced by the account id.
  EXPECT_THAT(sources->Counters, testing::ElementsAre("pet pet-2001"));
  for (const char* warning :
       {"GameConfiguration is null for gameId: 1 and gameTileId: 101 It may be due to CoinDenominations being empty.",
        "GameData is null for gameId: 3 and gameTileId: 103", "Spritesheet name is null or empty for game: 4 g4"}) {
    EXPECT_THAT(warnings(), testing::Contains(testing::HasSubstr(warning)));
  }
}

TEST_F(LobbyTilesTest, StatusFollowsTheDisplayedZarnelPoints) {
  using enum GameTileStatus;
  AddGame(1);
  AddGame(2, {{"zarnel_required", 5000}});
  AddGame(3, {{"status", "locked"}, {"zarnel_required", 5000}});
  AddGame(4, {{"status", "locked"}, {"substatus", "coming_soon"}});
  StartToLobby();
  const auto statuses = [&] {
    return std::vector{Tile(1).Status(), Tile(2).Status(), Tile(3).Status(), Tile(4).Status()};
  };
  // Game 1 needs no points, so even a negative balance leaves it enabled.
  GainZarnel(-1);
  EXPECT_EQ(Tile(1).Status(), Enabled);
  GainZarnel(5000);
  // The balance is -1 + 5000 = 4999, one short for game 2. Games 3 and 4 show that the configured
  // status goes before the points.
  EXPECT_THAT(statuses(), testing::ElementsAre(Enabled, ZarnelLocked, Locked, ComingSoon));
  // Now the balance is exactly 5000, which is enough.
  GainZarnel(1);
  EXPECT_THAT(statuses(), testing::ElementsAre(Enabled, Enabled, Locked, ComingSoon));
}

TEST_F(LobbyTilesTest, ASingleJackpotIsShownOnlyAsTheTopTierJackpot) {
  stage.Backend().Answer("GET /api/jackpots", {.Body = R"({"settings": {"update_interval": 3600},
      "websockets": {"channels": {"user": "mine", "client": "ours"}}, "templates": [
      {"id": 1, "jackpot_template_type": "wap", "games": [{"game_id": 1}, {"game_id": 2}], "brackets": []},
      {"id": 2, "jackpot_template_type": "single", "games": [{"game_id": 3}], "brackets": []}]})"});
  AddGame(1);
  AddGame(2, {{"theme", "Pirates"}});
  AddGame(3, {{"theme", "Pirates"}});
  StartToLobby();
  const auto themes = [&] { return std::vector{Tile(1).Theme, Tile(2).Theme, Tile(3).Theme}; };
  auto& jackpots = stage.Get<jackpots::IJackpotsModel>();
  // A game with a shared jackpot uses its own theme, or "Generic" if it has none. Game 3 has a
  // theme too, but no jackpot to show it on.
  EXPECT_THAT(themes(), testing::ElementsAre("Generic", "Pirates", ""));
  EXPECT_EQ(Tile(1).JackpotSettings(), jackpots.TryGetGame(1));
  // The jackpots model knows game 3, but its jackpot is of the single type and therefore stays off
  // the tile.
  EXPECT_EQ(Tile(3).JackpotSettings(), nullptr);

  int updates = 0;
  for (const int id : {1, 3}) Tile(id).JackpotSettingsUpdated += [&] { ++updates; };
  // The new top tier jackpot reaches the tile only with the event on the next line.
  sources->TopTier[3] = jackpots.TryGetGame(3);
  stage.Get<seasons::ILeaderboardModel>().LeaderboardStarted();
  // Game 1 is watched as well, but its jackpot did not change, so its event must not be raised.
  EXPECT_EQ(updates, 1);
  // The first pass checks the tiles that were updated in place, the second those that Initialise
  // built anew. Both ways must give the same result.
  for (int pass = 0; pass < 2; ++pass, Provider().Initialise()) {
    EXPECT_THAT(themes(), testing::ElementsAre("Generic", "Pirates", "TopTierJackpot"));
    EXPECT_EQ(Tile(3).JackpotSettings(), jackpots.TryGetGame(3));
  }
}

TEST_F(LobbyTilesTest, ATileShowsItsFirstDailyMissionOrAValidChase) {
  for (const int id : {1, 2, 3}) AddGame(id);
  // Game 1 is in both missions and must show the first. Game 2 is only in the second.
  sources->Daily = {MissionFor({1}), MissionFor({1, 2})};
  sources->Chase = MissionFor({2, 3});
  StartToLobby();
  const auto shown = [&] {
    return std::vector{Tile(1).DailyMission(), Tile(2).DailyMission(), Tile(3).DailyMission()};
  };
  // Game 3 shows nothing yet, because the chase is not valid.
  EXPECT_THAT(shown(), testing::ElementsAre(sources->Daily[0], sources->Daily[1], nullptr));

  int updates = 0;
  Tile(1).DailyMissionUpdated += [&] { ++updates; };
  sources->IsChaseValid = true;
  sources->MissionsUpdatedPostprocess();
  // The valid chase fills only the gap at game 3. Game 2 is in the chase too, but keeps its daily
  // mission.
  EXPECT_THAT(shown(), testing::ElementsAre(sources->Daily[0], sources->Daily[1], sources->Chase));
  // The event is raised although game 1 still has the same mission.
  EXPECT_EQ(updates, 1);
}

TEST_F(LobbyTilesTest, ACompletePersistenceMissionIsHiddenUntilItsRewardIsCollected) {
  AddGame(1);
  const auto mission = MissionFor({1});
  // The id links the objective to the uncollected reward below, whose linked_id is the same.
  mission->Objectives[0]->InstanceId = "step";
  sources->Persistent = {mission};
  uncollected->SetUncollectedRewards(
      {api::Read<api::shared::UncollectedReward>(R"({"source": "objective", "linked_id": "step"})")});
  StartToLobby();
  // The reward is waiting already, but the mission is not complete, so it is shown.
  EXPECT_EQ(Tile(1).PersistenceMission(), mission);

  mission->Objectives[0]->Status = missions::MissionObjectiveStatusType::Completed;
  sources->MissionsUpdatedPostprocess();
  // Complete and with its reward still waiting, the mission is hidden.
  EXPECT_EQ(Tile(1).PersistenceMission(), nullptr);
  // With the reward gone the complete mission comes back, once the next line makes the tiles look
  // again.
  uncollected->SetUncollectedRewards({});
  sources->MissionsUpdatedPostprocess();
  EXPECT_EQ(Tile(1).PersistenceMission(), mission);
}

TEST_F(LobbyTilesTest, GroupsHoldEachTileOnceAndCanBeSwitchedOff) {
  for (const int id : {1, 2}) AddGame(id, {{"subcategory_id", 1}});
  AddGame(3, {{"subcategory_id", 2}});
  AddGame(4, {{"subcategory_id", 9}});
  Start();
  // The group must be switched off after the client has started, when the provider can be reached,
  // and before the tiles are built.
  Provider().ToggleGameTilesSubCategory("other", false);
  stage.WaitUntil([&] { return Provider().GameTilesDataInitialised().Value(); });
  // The flag turns true before the tiles exist, so a listener must not expect any tiles yet.
  EXPECT_THAT(Provider().GameTilesData().LobbyTiles(), testing::IsEmpty());
  stage.WaitForLobby();

  // A second round of assignments must not put a tile into its group twice.
  ReceiveGameUpdate();
  EXPECT_EQ(NamesOf(Provider().GetGameTilesInSubCategory("start")), "g1 g2");
  // Compares objects and not ids: after the update the tile must hold the group that the game
  // model holds now.
  EXPECT_EQ(Tile(2).GameTileGroupSubcategory(), stage.Get<slots::IGameModel>().GetSubcategoryData(1));
  // Game 3 names this group, but it is switched off, so the group stays empty and the tile has no
  // group.
  EXPECT_EQ(NamesOf(Provider().GetGameTilesInSubCategory("other")), "");
  EXPECT_EQ(Tile(3).GameTileGroupSubcategory(), nullptr);
  EXPECT_EQ(Tile(4).GameTileGroupSubcategory(), nullptr);
}

TEST_F(LobbyTilesTest, ACloneInAGroupIsPlayableAndFollowsLaterUpdates) {
  AddCrmTile("a");
  for (const int id : {1, 2}) AddGame(id, {{"subcategory_id", 1}});
  AddGame(3, {{"zarnel_required", 10}});
  StartToLobby();
  GainZarnel(10);
  // The clone of game 3 takes the id of tile 2, whose place it is going to fill.
  const auto clone = Tile(3).CloneWithId(Tile(2).Id());
  clone->SetGameTileGroupSubcategory(Tile(2).GameTileGroupSubcategory());
  // The reference is kept through the whole test, since the list object stays and only its
  // contents change.
  const LobbyTileList& lobby = Provider().GameTilesData().LobbyTiles();

  // One tile for a group of two is refused, and so is an unknown group. The lobby must stay as it
  // was.
  Provider().UpdateGameTilesInSubCategory("start", {clone});
  Provider().UpdateGameTilesInSubCategory("unknown", {clone});
  EXPECT_EQ(NamesOf(lobby), "a g1 g2 g3");
  // The second round replaces a group that already contains the clone, and must change nothing.
  for (int repeat = 0; repeat < 2; ++repeat) {
    Provider().UpdateGameTilesInSubCategory("start", {clone, Provider().GetGameTile(1)});
    // The group's two places now hold the clone and g1, while the original tile of game 3 keeps
    // its own place at the end.
    EXPECT_EQ(NamesOf(lobby), "a g3 g1 g3");
    // A clone starts as Unknown, so the provider has to work out its status. The 10 points are
    // just enough.
    EXPECT_EQ(clone->Status(), GameTileStatus::Enabled);
  }

  // Leaves 9 of the 10 points needed, so the clone must be locked again.
  GainZarnel(-1);
  sources->Daily = {MissionFor({3})};
  sources->MissionsUpdatedPostprocess();
  ReceiveGameUpdate();
  EXPECT_EQ(clone->Status(), GameTileStatus::ZarnelLocked);
  // The mission is for game 3 and reaches the clone through its game id, not through its tile id.
  EXPECT_EQ(clone->DailyMission(), sources->Daily[0]);
  // After the game update the clone must share the group object of g1, or comparing the two groups
  // would fail.
  EXPECT_EQ(clone->GameTileGroupSubcategory(), Tile(1).GameTileGroupSubcategory());
  EXPECT_EQ(NamesOf(Provider().GetGameTilesInSubCategory("start")), "g3 g1");

  // Builds the tiles from the configuration again, which drops the clone and restores the order.
  Provider().Initialise();
  EXPECT_EQ(NamesOf(lobby), "a g1 g2 g3");
  EXPECT_EQ(NamesOf(Provider().GetGameTilesInSubCategory("start")), "g1 g2");
}

}  // namespace
}  // namespace qs::lobby
