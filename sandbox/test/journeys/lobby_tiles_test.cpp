/*
 * Runs the client against the sandbox backend and checks the lobby's game tiles: which games
 * exist, how they are grouped, which are locked and whether their art loads and goes away again.
 * The fixture's helpers read the tiles from the running client, so StartToLobby has to come before
 * them. ExpectTheSandboxGames holds the results that must survive a game update or a soft restart,
 * and each test calls on it or on the loaders after such a step. Request counts at the end of the
 * tests show that downloads are reused.
 */
#include "api/games/records.h"
#include "api/init/game_update_request.h"
#include "api/init/records.h"
#include "client/core/network/meridial_service.h"
#include "client/features/lobby/data/content_grouping_asset_provider.h"
#include "client/features/lobby/data/game_tile_group_asset_loader.h"
#include "client/features/lobby/data/game_tile_group_configuration.h"
#include "client/features/lobby/data/game_tiles_group_organizer.h"
#include "client/features/lobby/data/lobby_tiles_provider.h"
#include "client/features/lobby/game_tile_configuration.h"
#include "client/features/lobby/game_tiles_asset_loader.h"
#include "client/features/missions/mission.h"
#include "engine/testing/net/scripted_backend.h"
#include "sandbox/backend/asset_bundles.h"
#include "sandbox/backend/games.h"
#include "sandbox/test/journeys/journey.h"

namespace qs::sandbox {
namespace {

using lobby::GameTileStatus;
using testing::ElementsAre;

class LobbyTilesJourney : public Journey {
 protected:
  lobby::ILobbyTilesProvider& Tiles() { return _stage.Get<lobby::ILobbyTilesProvider>(); }

  // Keeps the order of GameTiles(), so ElementsAre on the result checks the order of the games as
  // well as their ids. When nothing matches, the list is empty.
  template <class Predicate>
  std::vector<int> GamesWhere(Predicate matches) {
    std::vector<int> ids;
    for (const auto& each : Tiles().GameTilesData().GameTiles()) {
      if (matches(*each)) ids.push_back(each->GameTileSettings()->GameId);
    }
    return ids;
  }
  std::vector<int> GamesWith(GameTileStatus status) {
    return GamesWhere([&](const lobby::GameTile& tile) { return tile.Status() == status; });
  }

  // Lays the tiles out as the strip does, and lists the games of each group that has a header.
  std::map<std::string, std::vector<int>> Groups() {
    auto& loader = _stage.Get<lobby::IGameTileGroupAssetLoader>();
    auto& organizer = _stage.Get<lobby::IGameTilesGroupOrganizer>();
    // A list of its own, from which the hidden tiles can be erased before the organizer sees it.
    lobby::LobbyTileList shown = Tiles().GameTilesData().LobbyTiles();
    std::erase_if(shown, [](const auto& each) { return !each->ShouldShowInLobby(); });
    EXPECT_EQ(shown.size(), 59u);

    // The map sorts the groups by display name, so the expected pairs are in alphabetical order.
    // Within a group the ids keep the organizer's order, which is why "New games" reads 11, 12, 4.
    std::map<std::string, std::vector<int>> groups;
    for (const auto& each : organizer.OrganizeGameTilesGroups(shown, loader.GameTileGroupData().get())) {
      auto group = each->GameTileGroupSubcategory();
      // The tile's own subcategory wins, and the organizer is asked only when there is none. A
      // tile without either has no header and is left out.
      if (!group) group = organizer.GetGameTileGroupConfigForGameTileId(*each);
      if (!group) continue;
      const auto configuration = Await(loader.GetGameTileGroupConfiguration(group->AssetId));
      if (!_stage.Get<lobby::IContentGroupingAssetProvider>().GetGameTileGroupAsset(organizer, *configuration, group))
        continue;
      // The cast to a reference throws std::bad_cast for a grouped tile that is no GameTile, so
      // such a tile fails the test instead of being skipped.
      groups[group->DisplayName].push_back(dynamic_cast<lobby::GameTile&>(*each).GameTileSettings()->GameId);
    }
    return groups;
  }

  // Says nothing of the ZarnelLocked games, because they depend on the player's balance. The first
  // test checks them itself, before and after it adds zarnel.
  void ExpectTheSandboxGames() {
    using testing::Pair;
    EXPECT_EQ(Tiles().GameTilesData().GameTiles().size(), 60u);
    EXPECT_THAT(
        Groups(),
        ElementsAre(Pair("Classics", ElementsAre(30, 31, 32, 33, 34)), Pair("Great to start", ElementsAre(1, 2, 3)),
                    Pair("Jackpots", ElementsAre(5, 6, 7, 8)), Pair("New games", ElementsAre(11, 12, 4))));
    EXPECT_EQ(Tiles().GetGameTilesInSubCategory("favourites_group").size(), 3u);
    EXPECT_THAT(GamesWith(GameTileStatus::Locked), ElementsAre(15, 45));
    EXPECT_THAT(GamesWith(GameTileStatus::ComingSoon), ElementsAre(13, 60));
    EXPECT_THAT(GamesWhere([](auto& tile) { return tile.Theme == "Generic"; }),
                ElementsAre(2, 5, 6, 7, 8, 20, 21, 22, 40));
    EXPECT_EQ(Tiles().GetGameTile(1)->Theme, "TopTierJackpot");
    EXPECT_THAT(Tiles().GetGameTile(20)->PlaceholderTickers(), testing::Optional(ElementsAre(7500)));
    EXPECT_THAT(GamesWhere([](auto& tile) { return tile.DailyMission() != nullptr; }),
                ElementsAre(1, 2, 3, 4, 5, 6, 7, 8, 9, 14, 17));
  }
};

TEST_F(LobbyTilesJourney, ListsTheGamesAfterTheStartAGameUpdateAndASoftRestart) {
  StartToLobby();
  ExpectTheSandboxGames();
  EXPECT_THAT(GamesWith(GameTileStatus::ZarnelLocked), ElementsAre(10, 25));

  // Taken before the update, to compare with the group afterwards. The two must differ, which
  // shows that the update replaced the tile's group; otherwise the second round of checks could
  // pass on untouched data.
  const auto group = Tiles().GetGameTile(1)->GameTileGroupSubcategory();
  Await(_stage.Get<network::IMeridialService>().GameUpdateCall({.GameCategories = true}, {}));
  EXPECT_NE(Tiles().GetGameTile(1)->GameTileGroupSubcategory(), group);
  ExpectTheSandboxGames();

  // With 200 more zarnel, game 10 leaves the list of locked games after the restart and game 25
  // stays on it.
  GetPlayer().Add("zarnel", 200);
  SoftRestart();
  ExpectTheSandboxGames();
  EXPECT_THAT(GamesWith(GameTileStatus::ZarnelLocked), ElementsAre(25));
  // One request for the start, the update and the restart together, so the later rounds reuse the
  // bundle.
  EXPECT_EQ(GetFeature<AssetBundles>().Requests("contentgrouping", "classics_group"), 1);
}

TEST_F(LobbyTilesJourney, DownloadsCorruptGroupsAndTickersAgain) {
  // Both files get a web page as their first answer, as from a network that wants a login. This
  // must be set up before the start, which downloads them.
  const char* const files[] = {"GET /files/*/game_tile_groups.json", "GET /files/*/jackpottickers.txt"};
  for (const char* each : files) _stage.Backend().AnswerOnce(each, {.Body = "<html>Please sign in to the network"});
  StartToLobby();
  EXPECT_EQ(_stage.Get<lobby::IGameTileGroupAssetLoader>().GameTileGroupData(), nullptr);
  EXPECT_EQ(Tiles().GetGameTile(20)->PlaceholderTickers(), std::nullopt);

  SoftRestart();
  ExpectTheSandboxGames();
  // The second restart must not download again. Of the two requests expected for each file, the
  // first got the corrupt answer and the second the right one.
  SoftRestart();
  for (const char* each : files) EXPECT_EQ(_stage.Backend().Sent(each).size(), 2u) << each;
}

TEST_F(LobbyTilesJourney, LoadsAndReleasesTheArtOfEveryGame) {
  StartToLobby();
  auto& loader = _stage.Get<lobby::IGameTilesAssetLoader>();
  std::vector<Task<lobby::LobbyGameTileAssets>> loads;
  // Starts the loads of all games before waiting for any of them, so they overlap.
  for (const Game& each : AllGames()) loads.push_back(loader.LoadGameTileTexture(each.InternalName()));
  std::set<std::vector<std::uint8_t>> pictures;
  for (const auto& each : loads) {
    // An assertion rather than an expectation, because the next line dereferences the texture and
    // must not run when it is null.
    ASSERT_THAT(Await(each), testing::FieldsAre(testing::NotNull(), testing::NotNull()));
    pictures.insert(each.Result().BackgroundTexture->Pixels());
  }
  // The set drops equal pictures, so 60 entries mean that no two games share a background.
  EXPECT_EQ(pictures.size(), 60u);
  EXPECT_THAT(Await(loader.LoadExpandedAssets("comet_harbour")).Features,
              ElementsAre(testing::NotNull(), testing::NotNull()));
  // Gives back the reference that belongs to the expanded assets. The loop below gives back one
  // more for each game.
  loader.RemoveReference("comet_harbour");

  // The last game is far from the beginning of the strip, so nothing else holds its art.
  for (const Game& each : AllGames()) loader.RemoveReference(each.InternalName());
  EXPECT_TRUE(loads.back().Result().BackgroundTexture->IsDestroyed());

  SoftRestart();
  const std::string last = AllGames().back().InternalName();
  EXPECT_FALSE(Await(loader.LoadGameTileTexture(last)).BackgroundTexture->IsDestroyed());
  EXPECT_NE(Await(loader.LoadMissionIcon(last)), nullptr);
  // The art was loaded, released and loaded again after the restart, yet its bundle was requested
  // once.
  EXPECT_EQ(GetFeature<AssetBundles>().Requests("gametiles", "gametile_" + last), 1);
}

}  // namespace
}  // namespace qs::sandbox
