/*
 * Checks the catalogue and what is built on it: how games are stored and indexed, the bet limits
 * per level, the handling of init data, the starting bet and the canvas on different screens. The
 * storage tests need only a container and a level that can be set. The service and bet tests start
 * a whole client on a SessionStage, and the canvas test resizes a virtual screen.
 */
#include "api/games/records.h"
#include "api/runtime/reader.h"
#include "api/shared/records.h"
#include "client/features/account/player_info_storage.h"
#include "client/features/missions/mission.h"
#include "client/features/missions/testing/fake_missions_model.h"
#include "client/features/slots/player/canvas_strategy.h"
#include "client/features/slots/player/slots_assets_configuration_model.h"
#include "client/features/slots/session/impl/games_storage.h"
#include "client/features/slots/session/impl/quellstar_bet_configuration_factory.h"
#include "client/features/slots/session/slot_player_factory.h"
#include "client/features/slots/session/test/session_stage.h"
#include "client/features/slots/slot_game_service.h"
#include "client/features/slots/user_level_storage.h"
#include "client/features/wallet/wallet_model.h"
#include "engine/input/virtual_screen.h"

namespace qs::slots {
namespace {

struct PlayerLevel final : Object, IUserLevelStorage {
  bindings::IBindableProperty<int>& UserLevel() const override { return Level; }
  bindings::BindableProperty<int> Level{1};
};

class GamesStorageTest : public testing::Test {
 protected:
  GamesStorageTest() {
    // Registered before the storage is created, so that the storage finds this level in the
    // container.
    _container.Instance(_level).As<IUserLevelStorage>();
    _storage = _container.Create<GamesStorage>();
  }

  // Game id and tile id are separate arguments, so that the tests can tell the two indexes apart.
  static std::string Entry(int gameId, int tileId) {
    return R"({"config_type": "game", "game_data": {"provider_data": {"game_id": )" + std::to_string(gameId) +
           R"(}, "game_set_data": {"set_game_id": )" + std::to_string(tileId) + "}}}";
  }
  // Gives level 1 bets from 10 to 100 and level 5 bets from 20 to 200. The categories are inserted
  // as raw JSON, separated by commas.
  void Store(const std::string& categories) {
    _storage->StoreGames(api::Read<api::games::GamesResponse>(R"({"bet_restrictions": {
        "lowest_bets": [{"player_value": 1, "bet_value": 10}, {"player_value": 5, "bet_value": 20}],
        "highest_bets": [{"player_value": 1, "bet_value": 100}, {"player_value": 5, "bet_value": 200}]},
        "game_categories": [)" + categories + "]}"));
  }
  std::vector<int> TileIds() const {
    std::vector<int> ids;
    for (const auto& each : _storage->Games()) ids.push_back(each->GameSetData->SetGameId);
    return ids;
  }

  Container _container;
  const std::shared_ptr<PlayerLevel> _level = Make<PlayerLevel>();
  std::shared_ptr<GamesStorage> _storage;
};

// Game 10 is on tiles 4 and 3, and tile 2 holds games 30 and 20. The list runs from the highest
// tile id down. A repeated game id leads to its later entry, tile 3, but a repeated tile id to its
// earlier one, game 30. The null, the other tile type and the game without data are left out.
TEST_F(GamesStorageTest, SortsAndIndexesTheGamesOfAllCategories) {
  Store(R"({"subcategories_data": [{"subcategory_id": 1, "display_name": "New"}], "games_config": [)" + Entry(30, 2) +
        R"(, null, {"config_type": "crm_tile"}, {"config_type": "game"}, )" + Entry(10, 4) + "]}," +
        R"({"subcategories_data": [{"subcategory_id": 2}], "games_config": [)" + Entry(20, 2) + "," + Entry(10, 3) +
        "]}");
  EXPECT_THAT(TileIds(), testing::ElementsAre(4, 3, 2, 2));
  EXPECT_EQ(_storage->GetGameDataByGameId(10)->GameSetData->SetGameId, 3);
  EXPECT_EQ(_storage->GetGameDataByGameTileId(2)->ProviderData->GameId, 30);
  EXPECT_EQ(_storage->GetSubcategoryData(1)->DisplayName, "New");
  // An unknown subcategory throws, whereas the game lookups below return null for an unknown id.
  EXPECT_THROW(_storage->GetSubcategoryData(2), KeyNotFoundException);

  // The second response replaces the first, so the indexes have to forget the old ids too.
  Store("");
  EXPECT_THAT(TileIds(), testing::IsEmpty());
  EXPECT_EQ(_storage->GetGameDataByGameId(10), nullptr);
  EXPECT_EQ(_storage->GetGameDataByGameTileId(2), nullptr);
  EXPECT_THROW(_storage->GetSubcategoryData(1), KeyNotFoundException);
}

TEST_F(GamesStorageTest, ARepeatedSubcategoryFailsAfterTheGamesAreStored) {
  EXPECT_THROW(Store(R"({"subcategories_data": [{"subcategory_id": 1}, {"subcategory_id": 1}], "games_config": [)" +
                     Entry(1, 5) + "]}"),
               ArgumentException);
  EXPECT_THAT(TileIds(), testing::ElementsAre(5));
}

// Before a catalogue is stored there are no limits to return, so asking for one throws. Afterwards
// a change of level is enough to move them, without storing the catalogue again.
TEST_F(GamesStorageTest, TheBetsFollowTheLevel) {
  EXPECT_THROW(_storage->CurrentMinBet(), InvalidOperationException);
  Store("");
  EXPECT_EQ(_storage->CurrentMaxBet(), 100);
  _level->Level.Set(5);
  EXPECT_EQ(_storage->CurrentMinBet(), 20);
  EXPECT_EQ(_storage->CurrentMaxBet(), 200);
}

TEST(SlotGameServiceTest, PassesOnTheInitDataAndKeepsTheCatalogueIfARequestFails) {
  SessionStage stage;
  stage.InitData["game_categories"] = Json::Parse(R"([{"name": "default", "game_configurations": [
      {"config_type": "game", "game_id": 7, "internal_name": "alpha", "coin_denominations": [[1]]},
      {"config_type": "crm_tile"}]}, {"name": "more", "game_configurations": [
      {"config_type": "game", "game_id": 7, "internal_name": "alpha", "coin_denominations": [[1]]}]}])");
  stage.StartToLobby();
  EXPECT_THAT(stage.Get<ISlotsAssetsConfigurationModel>().AllSlotsNames(), testing::ElementsAre("alpha", "alpha"));
  EXPECT_EQ(stage.Get<account::IPlayerInfoStorage>().ApiToken(), "token");

  // Only the next request gets the 400. The three games expected at the end were therefore stored
  // earlier, and the failed call must not clear them.
  stage.Backend().AnswerOnce("GET /api/games", {.Status = 400});
  const auto loading = stage.Get<ISlotGameService>().LoadGames();
  stage.WaitUntil([&] { return loading.IsDone(); });
  EXPECT_ANY_THROW(loading.Result());
  EXPECT_EQ(stage.Get<IGamesStorage>().Games().size(), 3u);
}

// Without a mission the bet is 200, the highest rung that the balance of 300 covers. A mission can
// raise it above the balance but does not lower it: a required wager of 100 still leaves 200.
TEST(StartingBetTest, IsAtLeastWhatTheFirstDailyMissionOfTheGameRequires) {
  using enum missions::MissionObjectiveStatusType;
  using Objectives = std::vector<std::pair<missions::MissionObjectiveStatusType, std::int64_t>>;
  const auto missionFor = [](int gameId, const Objectives& objectives) {
    const auto mission = std::make_shared<missions::Mission>();
    mission->GameIds = {gameId};
    for (const auto& [status, wager] : objectives) {
      const auto objective = mission->Objectives.emplace_back(std::make_shared<missions::Objective>());
      objective->Status = status;
      // A wager of 0 means an objective without any condition.
      if (wager == 0) continue;
      const auto requirement = std::make_shared<api::shared::ThresholdRequirement>();
      requirement->Type = api::shared::RequirementType::Wager;
      requirement->Threshold = wager;
      objective->Conditions = {requirement};
    }
    return mission;
  };
  // The backend suggests 500, the balance is 300, and the rungs are 100, 200, 1000 and 5000.
  const struct {
    missions::MissionList Daily;
    std::int64_t Bet;
  } cases[] = {
      {{}, 200},
      {{missionFor(7, {{InProgress, 100}})}, 200},
      {{missionFor(7, {{Completed, 5000}, {NotStarted, 1000}, {InProgress, 5000}})}, 1000},
      {{missionFor(7, {{InProgress, 0}, {InProgress, 5000}})}, 200},
      {{missionFor(7, {{Completed, 1000}}), missionFor(7, {{InProgress, 5000}})}, 200},
      {{missionFor(8, {{InProgress, 1000}}), missionFor(7, {{InProgress, 5000}})}, 5000},
  };
  SessionStage stage;
  const auto missions = Make<missions::FakeMissionsModel>();
  // OnlyInto limits the fake to the bet factory, so the rest of the client does not see these
  // missions.
  stage.Container().Instance(missions).As<missions::IMissionsModel>().OnlyInto<QuellstarBetConfigurationFactory>();
  stage.StartToLobby();
  // Reads the same response every time, so that only the missions can change the result.
  const auto startingBet = [&] {
    const auto response = api::Read<api::games_play::LoadGameResponse>(kLoadResponse);
    return stage.Get<IBetConfigurationFactory>().Get(*response)->TotalBet();
  };
  // This case asks for 1000 later on. Here it has no effect, because no StartSession has yet set
  // the factory's flag.
  missions->Daily = cases[2].Daily;
  EXPECT_EQ(startingBet(), 200) << "before the first opening";
  stage.Loader().OpenGame(7);
  stage.WaitForGame();
  // In the third case the completed objective is skipped and the next one asks for 1000; the 5000
  // after it is ignored. In the fourth the first open objective has no wager, and the search does
  // not go on to the second. In the fifth the game's first mission is completed, and the later one
  // does not take its place. In the sixth the mission of game 8 is passed over, so game 7's own
  // asks for 5000.
  for (const auto& each : cases) {
    missions->Daily = each.Daily;
    EXPECT_EQ(startingBet(), each.Bet) << "case " << &each - cases;
  }
}

TEST(SlotPlayerFactoryTest, FitsTheCanvasToPhonesAndTablets) {
  const struct {
    int Width, Height;
    bool IsNative;
    Rectangle Canvas;
  } cases[] = {
      {2400, 1080, true, {240, 0, 1920, 1080}},
      {1800, 1200, true, {0, 93.5f, 1800, 1013}},  // 3:2 is a phone here
      {1800, 1200, false, {90, 120, 1620, 1080}},  // and a tablet here
      {2048, 1536, true, {0, 170, 2048, 1366}},    // at the bottom
      {1080, 1950, true, {11.5f, 258.984375f, 1057, 1692}},
      {1080, 2400, true, {0, 495.375f, 1080, 1728}},  // centred below the top offset
      {1536, 2048, false, {213, 272, 1110, 1776}},
  };
  Stage stage;
  for (const auto& each : cases) {
    SCOPED_TRACE(Format("{0} x {1}", each.Width, each.Height));
    stage.Screen().Resize(each.Width, each.Height);
    // Made anew after each resize, because the factory reads the screen only in its constructor.
    const SlotPlayerFactory factory;
    const auto strategy = each.IsNative ? factory.CreateTolvarCanvasStrategy() : factory.CreatePellacorCanvasStrategy();
    // The factory does not keep the orientation, so it is passed in here to pick the landscape or
    // the portrait canvas.
    const Rectangle canvas = strategy->GetCanvas(each.Width > each.Height, false).InternalRenderingRect;
    // The canvas is rounded to whole pixels.
    EXPECT_THAT((std::vector{canvas.X, canvas.Y, canvas.Width, canvas.Height}),
                testing::Pointwise(testing::FloatNear(1.01f),
                                   std::vector{each.Canvas.X, each.Canvas.Y, each.Canvas.Width, each.Canvas.Height}));
  }
}

}  // namespace
}  // namespace qs::slots
