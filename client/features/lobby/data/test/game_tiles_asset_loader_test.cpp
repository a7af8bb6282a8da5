/*
 * Tests how the art of game tiles is loaded, shared and unloaded, by running the client against a
 * scripted content network. A load takes a reference on the bundle of the named game, and
 * RemoveReference gives one back. When the last reference goes, running loads are cancelled and
 * the tile textures are destroyed. The tests count the requests sent, to tell a new download from
 * a bundle that is already there.
 */
#include "client/features/lobby/game_tiles_asset_loader.h"

#include <gmock/gmock.h>

#include "client/boot/testing/client_stage.h"
#include "client/core/assets/asset_bundles_provider_model.h"
#include "client/core/assets/cache/cache_entry.h"
#include "client/core/assets/cache/web_cache_loader.h"
#include "client/features/lobby/game_tile_configuration.h"
#include "engine/graphics/picture.h"
#include "engine/testing/device/fake_platform.h"
#include "engine/testing/device/scripted_files.h"
#include "engine/testing/net/scripted_backend.h"
#include "engine/testing/packed.h"

namespace qs::lobby {
namespace {

// The whole client, with a content network that has a bundle for every game. A download takes a second.
class TileArtTest : public testing::Test {
 protected:
  static constexpr const char* kBundles = "GET https://cdn.test/gametiles/*";

  // The configuration, the init data and the answer must be in place before the stage starts,
  // because the client runs up to the lobby here.
  TileArtTest() {
    stage.Config["assetBundleSource"] = "cdn";
    stage.InitData["lobby_components_json"] =
        Json::Parse(R"([{"component_name": "gametiles", "component_asset": {"root_path": "https://cdn.test"}}])");
    stage.Backend().Answer(kBundles, [](const SentRequest& request) {
      // The bundle's name is what follows the last underscore, so a URL that ends in
      // "gametile_moon" gives "moon".
      return ScriptedAnswer{.Body = BundleOf(request.Url.substr(request.Url.rfind('_') + 1)), .Seconds = 1};
    });
    stage.StartToLobby();
  }

  static std::string BundleOf(const std::string& name) {
    const auto bytes = Picture{1, 1, {1, 2, 3, 255}}.EncodePng();
    const std::string png(bytes.begin(), bytes.end());
    // This bundle holds a picture under the name of the configuration and nothing else, so the
    // configuration has the wrong type and the other assets are missing.
    if (name == "bare") return Packed({{name + "_lobby.png", png}});
    // Feature 1 has a picture but its flag is false, so its slot must stay null. Feature 2 is a
    // sprite that takes its texture from another file of the bundle.
    return Packed(
        {{name + "_bkd_s.png", png},
         {name + "_bkd_e.png", png},
         {name + "_missionicon.png", png},
         {name + "_feature_0.png", png},
         {name + "_feature_1.png", png},
         {name + "_feature_2.sprite", R"({"texture": "sheet.png"})"},
         {"sheet.png", png},
         {name + "_lobby.asset",
          R"({"type": "LobbyGameTileConfiguration", "fields": {"ExistingGameFeatures": [true, false, true]}})"}});
  }

  IGameTilesAssetLoader& Loader() { return stage.Get<IGameTilesAssetLoader>(); }
  std::size_t Downloads() { return stage.Backend().Sent(kBundles).size(); }
  template <class T>
  T Await(const Task<T>& task) {
    // Runs the client until the task ends. Result then rethrows the task's failure, which is what
    // the tests catch.
    stage.WaitUntil([&] { return task.IsDone(); }, 60);
    return task.Result();
  }

  app::ClientStage stage;
};

// Four loads take four references here: two for the small art, one for the icon and one for the
// expanded art.
TEST_F(TileArtTest, CallersShareTheArtUntilTheLastReleasesIt) {
  const auto first = Loader().LoadGameTileTexture("moon");
  const auto second = Loader().LoadGameTileTexture("moon");
  const auto icon = Await(Loader().LoadMissionIcon("moon"));
  const auto small = Await(first);
  const auto large = Await(Loader().LoadExpandedAssets("moon"));
  EXPECT_EQ(Await(second).BackgroundTexture, small.BackgroundTexture);
  EXPECT_EQ(small.BackgroundTexture->Name, "moon_bkd_s");
  EXPECT_EQ(large.BackgroundTexture->Name, "moon_bkd_e");
  ASSERT_THAT(large.Features, testing::ElementsAre(testing::NotNull(), nullptr, testing::NotNull()));

  // Gives back three of the four references. The empty and the unknown name must be ignored.
  for (const char* name : {"moon", "moon", "moon", "", "unknown"}) Loader().RemoveReference(name);
  EXPECT_TRUE(Loader().HasReferences("moon"));
  EXPECT_FALSE(small.BackgroundTexture->IsDestroyed());
  Loader().RemoveReference("moon");
  EXPECT_FALSE(Loader().HasReferences("moon"));
  for (const auto& each :
       {small.BackgroundTexture, large.BackgroundTexture, large.Features[0]->From, large.Features[2]->From}) {
    EXPECT_TRUE(each->IsDestroyed()) << each->Name;
  }
  // The mission icon outlives the last reference, unlike the backgrounds and features.
  EXPECT_FALSE(icon->From->IsDestroyed());

  const auto again = Await(Loader().LoadExpandedAssets("moon"));
  for (const auto& each : {again.BackgroundTexture, again.Features[0]->From, again.Features[2]->From}) {
    EXPECT_FALSE(each->IsDestroyed()) << each->Name;
  }
  // The textures are new after the unload, but the configuration is the same as before, and the
  // bundle is not downloaded again.
  EXPECT_EQ(again.LobbyGameTileConfiguration, small.LobbyGameTileConfiguration);
  EXPECT_EQ(Downloads(), 1u);
}

TEST_F(TileArtTest, ALoadThatLosesItsLastReferenceIsCancelledAndUnloads) {
  const auto whileDownloading = Loader().LoadGameTileTexture("moon");
  Loader().RemoveReference("moon");
  EXPECT_THROW(Await(whileDownloading), OperationCancelledException);

  const auto small = Await(Loader().LoadGameTileTexture("moon"));
  // The bundle is there by now, so this load is cancelled while it reads and not while it
  // downloads.
  const auto whileReading = Loader().LoadExpandedAssets("moon");
  Loader().RemoveReference("moon");
  Loader().RemoveReference("moon");
  // Two references were held and both are gone, yet the texture lives on until the cancelled load
  // has ended.
  EXPECT_FALSE(small.BackgroundTexture->IsDestroyed());
  EXPECT_THROW(Await(whileReading), OperationCancelledException);
  EXPECT_TRUE(small.BackgroundTexture->IsDestroyed());
  EXPECT_EQ(Downloads(), 1u);
}

// The 404 is given once. Both callers fail on that one request, since the waiting one does not
// send its own.
TEST_F(TileArtTest, AWaitingCallerSharesTheOutcomeOfTheDownloadItWaitedFor) {
  stage.Backend().AnswerOnce(kBundles, {.Status = 404, .Seconds = 1});
  const auto first = Loader().LoadGameTileTexture("moon");
  const auto waiting = Loader().LoadMissionIcon("moon");
  EXPECT_THROW(Await(first), Exception);
  EXPECT_THROW(Await(waiting), Exception);
  EXPECT_EQ(Downloads(), 1u);
  // A failed load keeps its reference, so its caller still has to release it.
  EXPECT_TRUE(Loader().HasReferences("moon"));

  const auto retry = Loader().LoadGameTileTexture("moon");
  EXPECT_NE(Await(Loader().LoadMissionIcon("moon")), nullptr);
  EXPECT_NE(Await(retry).BackgroundTexture, nullptr);
}

TEST_F(TileArtTest, ElevenDownloadsRunAtOnceAndAWaitingOneCanBeDropped) {
  std::vector<Task<LobbyGameTileAssets>> loads;
  // The names run from "0" to "12". After half a second no download has finished, so "11" and "12"
  // are still waiting.
  for (int index = 0; index < 13; ++index) loads.push_back(Loader().LoadGameTileTexture(std::to_string(index)));
  stage.Wait(0.5f);
  EXPECT_EQ(Downloads(), 11u);
  Loader().RemoveReference("11");
  stage.Step();
  EXPECT_TRUE(loads[11].IsCancelled());
  EXPECT_NE(Await(loads[12]).BackgroundTexture, nullptr);
  // Twelve and not thirteen, because the dropped load never sent its request.
  EXPECT_EQ(Downloads(), 12u);
}

TEST_F(TileArtTest, OnlyACachedBundleLoadsWithoutFreeSpace) {
  assets::CacheEntry cached(
      stage.Get<assets::IAssetBundlesProviderModel>().GetPathForBundle("gametiles", "gametile_sun"));
  cached.SetGroup("gametiles");
  // Puts the bundle of "sun" into the cache without the loader. This is the first of the two
  // downloads counted at the end.
  Await(stage.Get<assets::IWebCacheLoader>().Download(cached));
  const auto leave = [&](std::int64_t bytes) {
    stage.Platform().Files->FixedSpace = DiskSpace{.Total = 1'000'000'000, .Free = bytes, .Usable = bytes};
  };

  // One byte below the limit of 100,000,000 a download is refused before a request is sent, while
  // the cached bundle still loads.
  leave(99'999'999);
  EXPECT_THROW(Await(Loader().LoadGameTileTexture("moon")), assets::OutOfSpaceException);
  EXPECT_NE(Await(Loader().LoadGameTileTexture("sun")).BackgroundTexture, nullptr);
  leave(100'000'000);
  EXPECT_NE(Await(Loader().LoadGameTileTexture("moon")).BackgroundTexture, nullptr);
  EXPECT_EQ(Downloads(), 2u);
}

TEST_F(TileArtTest, AMissingOrMistypedAssetIsNull) {
  EXPECT_THAT(Await(Loader().LoadExpandedAssets("bare")), testing::FieldsAre(nullptr, testing::IsEmpty(), nullptr));
  Loader().RemoveReference("bare");
}

TEST_F(TileArtTest, ASoftRestartDuringADownloadDoesNotBlockTheGame) {
  const auto interrupted = Loader().LoadGameTileTexture("moon");
  stage.Step(2);
  Loader().RemoveReference("moon");
  stage.Restart();
  stage.Step(2);
  stage.WaitForLobby();
  // The task from before the restart must still end, as cancelled, and the same bundle must load
  // again afterwards.
  EXPECT_THROW(Await(interrupted), OperationCancelledException);
  EXPECT_FALSE(Await(Loader().LoadGameTileTexture("moon")).BackgroundTexture->IsDestroyed());
}

}  // namespace
}  // namespace qs::lobby
