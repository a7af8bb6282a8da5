/*
 * Publishes categories as JSON through a real data router into a GameModel and checks what its
 * queries then return. Each fixture test goes from Publish to the model's listener, then looks at
 * the lookups, the captured warnings or the count of updates. The last test only reads a catalogue
 * record.
 */
#include "client/features/slots/catalogue/impl/game_model.h"

#include <gmock/gmock.h>

#include "api/games/records.h"
#include "api/init/records.h"
#include "api/runtime/reader.h"
#include "engine/testing/log_lines.h"

namespace qs::slots {
namespace {

using testing::ElementsAre;
using testing::HasSubstr;
using testing::IsEmpty;

// Game 7 is in both categories, as tiles 1 and 3, so the internal name tells which entry a query
// found. Game 8 is invalid for want of coin denominations, game 9 for want of an internal name.
constexpr const char* kTwoCategories = R"([
  {"name": "featured", "subcategories_data": [{"subcategory_id": 9}], "game_configurations": [
    {"config_type": "crm_tile", "crm_tile_id": "elsewhere"},
    {"config_type": "game", "id": 1, "game_id": 7, "internal_name": "first", "coin_denominations": [[1]]}]},
  {"name": "default", "subcategories_data": [{"subcategory_id": 2}], "game_configurations": [
    {"config_type": "crm_tile", "id": 2, "crm_tile_id": "offers"},
    {"config_type": "game", "id": 3, "game_id": 7, "internal_name": "second", "coin_denominations": [[1]],
     "download_on_demand": true},
    {"config_type": "game", "id": 4, "game_id": 8, "display_name": "Penniless", "internal_name": "a"},
    {"config_type": "game", "game_id": 9, "display_name": "Nameless", "coin_denominations": [[1]]}]}])";

class GameModelTest : public testing::Test {
 protected:
  GameModelTest() {
    // The model must find this router when it is created, or Publish would not reach it.
    container->Instance(router).As<network::IDataRouterService>();
    model = container->Create<GameModel>();
    model->Initialize();
    model->GamesReceived += [this] { ++updates; };
  }

  void Publish(const char* categories) {
    network::RecordList<api::init::IGameCategory> list;
    for (const Json& each : Json::Parse(categories).Items())
      list.push_back(api::Read<api::init::GameCategory>(each.ToString()));
    router->Publish<network::RecordList<api::init::IGameCategory>>(list);
  }

  const LogLines warnings{LogLevel::Warn};
  const std::shared_ptr<network::DataRouterService> router = Make<network::DataRouterService>();
  const std::shared_ptr<Container> container = Make<Container>();
  std::shared_ptr<GameModel> model;
  int updates = 0;
};

TEST_F(GameModelTest, KeepsTheValidGamesOfAllCategoriesAndTheTilesOfTheDefaultOne) {
  Publish(kTwoCategories);
  EXPECT_THAT(warnings(), ElementsAre(HasSubstr("Game is not configured properly: Penniless"), HasSubstr("Nameless")));
  EXPECT_EQ(model->Games().size(), 2u);
  EXPECT_THAT(model->GetGamesToDownloadOnDemand(), ElementsAre(model->Games().at(1)));
  // The CRM tile and the two invalid games count too; the tiles of featured do not.
  EXPECT_EQ(model->CurrentCategoryTiles().size(), 4u);

  EXPECT_EQ(model->GetGame(7)->InternalName, "first");
  // Tile 3 is the entry named second, but it leads to the first valid game with its game id, 7.
  EXPECT_EQ(model->GetGameConfigurationWithTileId(3)->InternalName, "first");
  EXPECT_EQ(model->GetGameTileConfiguration(7)->InternalName, "second");
  EXPECT_EQ(model->GetGame(8), nullptr);
  EXPECT_NE(model->GetGameTileConfiguration(8), nullptr);
  // Tile 1 is outside the default category, 2 is a CRM tile, 4 an invalid game, and 0 is no tile's
  // id.
  for (const int tileId : {0, 1, 2, 4}) EXPECT_EQ(model->GetGameConfigurationWithTileId(tileId), nullptr) << tileId;

  EXPECT_NE(model->GetCrmTileConfiguration("offers"), nullptr);
  EXPECT_EQ(model->GetCrmTileConfiguration("elsewhere"), nullptr);
  EXPECT_THAT(model->Subcategories(), ElementsAre(model->GetSubcategoryData(9), model->GetSubcategoryData(2)));
}

TEST_F(GameModelTest, ReplacesEverythingWithEachUpdateAndDropsItOnARestart) {
  Publish(kTwoCategories);
  // The name is compared with its case: Default is not the current category, so even its own
  // offers tile is not found.
  Publish(R"([{"name": "Default", "game_configurations": [{"config_type": "crm_tile", "crm_tile_id": "offers"}]}])");
  EXPECT_EQ(updates, 2);
  EXPECT_THAT(model->Games(), IsEmpty());
  EXPECT_EQ(model->GetSubcategoryData(2), nullptr);
  EXPECT_EQ(model->GetCrmTileConfiguration("offers"), nullptr);
  EXPECT_THAT(model->CurrentCategoryTiles(), IsEmpty());
  // Logged by the query one line up, so that has to run first.
  EXPECT_THAT(warnings().back(), HasSubstr("Either the category or tiles configurations are null!"));

  Publish(kTwoCategories);
  model->Reset();
  EXPECT_THAT(model->Games(), IsEmpty());
  EXPECT_THAT(model->Subcategories(), IsEmpty());
  EXPECT_EQ(model->GetCrmTileConfiguration("offers"), nullptr);
}

TEST_F(GameModelTest, KeepsItsDataWhenAnUpdateRepeatsASubcategory) {
  int failures = 0;
  router->Subscribe<network::DataRouterException>([&](const auto&) { ++failures; });
  Publish(kTwoCategories);
  // Both categories list subcategory 5, which makes the model's listener throw. The router reports
  // that as one DataRouterException, and the model takes over nothing of the update.
  Publish(R"([{"name": "default", "subcategories_data": [{"subcategory_id": 5}]},
              {"name": "featured", "subcategories_data": [{"subcategory_id": 5}]}])");
  EXPECT_EQ(failures, 1);
  EXPECT_EQ(updates, 1);
  EXPECT_EQ(model->Games().size(), 2u);
  EXPECT_EQ(model->CurrentCategoryTiles().size(), 4u);
  EXPECT_EQ(model->GetSubcategoryData(5), nullptr);
}

TEST(GamesCatalogue, SurvivesAnEntryOfANewKind) {
  const auto category = api::Read<api::games::GamesCategoryData>(
      R"({"games_config": [{"config_type": "video_tile"}, {"config_type": "game", "game_data": {}}]})");
  // An unknown config_type reads as no value; the entry keeps its place and the one after it is
  // still read.
  EXPECT_EQ(category->GamesConfig.at(0)->ConfigType, std::nullopt);
  EXPECT_EQ(category->GamesConfig.at(1)->ConfigType, api::games::ConfigTypeEnum::Game);
}

}  // namespace
}  // namespace qs::slots
