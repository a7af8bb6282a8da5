/*
 * Runs the skin models on a delivery stage that offers four small bundles, and checks which skins
 * are downloaded, loaded, cached and deleted. A test publishes themes as init data, awaits a task
 * of the skins model, then looks at asset paths, cached folders, loaded bundles and error reports.
 * ResetModels in the middle of a test stands for a restart: the cache outlives it, so what was
 * downloaded earlier can be loaded again.
 */
#include <gmock/gmock.h>

#include "client/core/assets/application_preloader_skin_facade.h"
#include "client/core/assets/asset_bundles_provider_model.h"
#include "client/core/assets/delivery/testing/delivery_stage.h"
#include "client/core/assets/feature_skins_model.h"
#include "client/core/debug/testing/console_commands.h"
#include "client/core/errors/testing/recording_error_reporter.h"
#include "client/features/skins/feature_skin_asset_provider.h"
#include "client/gui/views/view_definitions.h"
#include "engine/scene/game_object.h"
#include "engine/testing/device/fake_platform.h"
#include "engine/testing/device/scripted_files.h"

namespace qs::skins {
namespace {

using testing::ElementsAre;
using testing::IsEmpty;
using views::ViewDefinitions;

JsonObject Theme(const char* code, const char* strategy = "non_blocking") {
  return {{"code", code}, {"download_strategy", strategy}};
}

class SkinsTest : public testing::Test {
 protected:
  SkinsTest() {
    stage.Start({"ApplicationPreloaderSkinFacade", "ThemesModel", "FeatureSkinsModel", "FeatureSkinAssetProvider"});
    // The object in each View.json is named after the theme's code, so a test can tell from an
    // asset's name which bundle it came from.
    for (const std::string code : {"shop_red", "shop_blue", "zarnelwheel_gold", "loadingscreen_snow"}) {
      stage.Offer("featureskins", code, {{code + "/View.json", R"({"name": ")" + code + "\"}"}});
    }
  }

  // Only publishes the themes and awaits no download. The rest of InitData is kept, so bonuses
  // that a test set earlier are sent along.
  void Receive(JsonArray themes) {
    stage.InitData["themes"] = std::move(themes);
    stage.PublishInitData();
  }
  void Download(JsonArray themes) {
    Receive(std::move(themes));
    stage.Await(Skins().DownloadSkins());
  }
  // Gives each report as its description, a colon and the exception's message. It also fails the
  // test for a report that is not silent.
  std::vector<std::string> Reports() const {
    std::vector<std::string> lines;
    for (const auto& each : stage.Errors->Reports) {
      EXPECT_EQ(each.Severity, errors::ErrorSeverity::Silent);
      lines.push_back(each.Reported.Description + ": " + MessageOf(each.Reported.Exception()));
    }
    return lines;
  }
  bool IsLoaded(const char* bundle) { return stage.Provider().IsAssetBundleLoaded(bundle); }
  assets::IFeatureSkinsModel& Skins() { return stage.Container().Get<assets::IFeatureSkinsModel>(); }
  assets::IApplicationPreloaderSkinFacade& Preloader() {
    return stage.Container().Get<assets::IApplicationPreloaderSkinFacade>();
  }

  assets::DeliveryStage stage;
};

// shop_Red and SHOP_RED share one bundle once in lower case, so three themes make two downloads.
// The first theme of the feature wins over shop_blue.
TEST_F(SkinsTest, GivesAFeatureItsFirstDefaultThemeWhateverTheCaseOfItsCode) {
  const JsonArray themes{Theme("shop_Red"), Theme("shop_blue"), Theme("SHOP_RED")};
  Receive(themes);
  // The theme is known by now but its bundle is not loaded, so there is no path yet.
  EXPECT_EQ(Skins().GetAssetPathForSkin("shop", "View"), "");
  Download(themes);
  EXPECT_EQ(stage.Downloads(), 2u);
  EXPECT_EQ(Skins().GetAssetPathForSkin(*ViewDefinitions::ShopView, "View"), "shop_red/view.json");
  EXPECT_FALSE(Skins().AreAssetBundlesForSkinsLoaded("Shop"));

  const auto provider = stage.Container().Resolve<IFeatureSkinAssetProvider>();
  std::shared_ptr<GameObject> asset;
  ASSERT_TRUE(provider->TryGetSkinForAsset("shop", "View", asset));
  EXPECT_EQ(asset->Name(), "shop_red");
  // The result tells whether the feature has a skin, not whether the asset was found. Without a
  // skin it is false, and the asset left from the call before is cleared. With a skin that lacks
  // the asset it is true and the asset is null.
  EXPECT_FALSE(provider->TryGetSkinForAsset("lobby", "View", asset));
  EXPECT_FALSE(asset);
  EXPECT_TRUE(provider->TryGetSkinForAsset("shop", "Other", asset));
  EXPECT_FALSE(asset);

  // The themes from before the reset must not come ahead of the new ones, or shop_red would still
  // win here.
  stage.ResetModels();
  Download({Theme("shop_blue")});
  EXPECT_EQ(Skins().GetAssetPathForSkin("shop", "View"), "shop_blue/view.json") << "of the next account";
}

// The first bonus is of another type and the second has no themes, so both must be passed over. Of
// the third, only the first theme counts.
TEST_F(SkinsTest, ReachesTheThemeOfAWheelBonusOnlyThroughItsCode) {
  stage.InitData["bonuses"] = JsonArray{
      JsonObject{{"type", "daily_bonus"}}, JsonObject{{"type", "item_consume_bonus"}},
      JsonObject{{"type", "item_consume_bonus"}, {"themes", JsonArray{Theme("zarnelwheel_Gold"), Theme("shop_red")}}}};
  const auto themed = ViewDefinitions::ZarnelWheelSpinView->CloneWithThemeCode("zarnelwheel_Gold");
  EXPECT_EQ(Skins().GetAssetPathForSkin(*themed, "View"), "");
  Download({});
  // shop_red is the bonus's second theme and no default theme was sent, so its bundle is not
  // downloaded.
  EXPECT_THAT(stage.CachedFolders(), ElementsAre("featureskins/zarnelwheel_gold"));
  EXPECT_EQ(Skins().GetAssetPathForSkin(*themed, "View"), "zarnelwheel_gold/view.json");
  // The same view without a theme code gets no skin, although the bundle is loaded.
  EXPECT_EQ(Skins().GetAssetPathForSkin(*ViewDefinitions::ZarnelWheelSpinView, "View"), "");
}

// After the reset, shop_blue is cached but not blocking, and zarnelwheel_gold is blocking but not
// cached. Only shop_red is both, so it alone is loaded.
TEST_F(SkinsTest, WaitsOnlyForBlockingSkinsThatAreCached) {
  Download({Theme("shop_Red", "blocking"), Theme("shop_blue")});
  stage.ResetModels();
  Receive({Theme("shop_Red", "blocking"), Theme("shop_blue"), Theme("zarnelwheel_gold", "blocking")});
  stage.Await(Skins().LoadCachedBlockingSkins());
  EXPECT_TRUE(IsLoaded("shop_red"));
  EXPECT_FALSE(IsLoaded("shop_blue"));
  EXPECT_FALSE(IsLoaded("zarnelwheel_gold"));
}

// The theme called plain causes both reports, one for its code and one for its bundle, which the
// stage does not offer. The theme after it must still load.
TEST_F(SkinsTest, ReportsBadThemesSilentlyAndGoesOn) {
  Download({Theme("plain"), Theme("shop_red")});
  EXPECT_THAT(Reports(), ElementsAre("FEATURE_SKIN_MISCONFIGURED: ThemeCode Misconfigured: plain",
                                     testing::StartsWith("FEATURE_SKIN_BUNDLE_LOAD_FAILED: ")));
  EXPECT_TRUE(IsLoaded("shop_red"));
}

TEST_F(SkinsTest, DeletesStaleAndCorruptSkins) {
  // No theme of the init data below names this folder, which makes it stale.
  stage.PutInCache("featureskins/shop_old/file.cache");
  Download({Theme("shop_Red"), Theme("loadingscreen_snow")});
  // Sends the same themes once more, to show that skins still in use survive a repeated clean-up.
  stage.PublishInitData();
  EXPECT_THAT(stage.CachedFolders(), ElementsAre("featureskins/loadingscreen_snow", "featureskins/shop_red"));
  // Takes the feature's name, not the bundle's: shop deletes the folder of shop_red and leaves the
  // loading screen's skin alone.
  Skins().ClearCorruptSkin("shop");
  EXPECT_THAT(stage.CachedFolders(), ElementsAre("featureskins/loadingscreen_snow"));
  EXPECT_NE(Preloader().GetLoadingScreenNameWithPath(), "");
  // For the loading screen, the stored path must go along with the folder, or the next start would
  // look for a deleted bundle.
  Skins().ClearCorruptSkin("loadingscreen");
  EXPECT_THAT(stage.CachedFolders(), IsEmpty());
  EXPECT_EQ(Preloader().GetLoadingScreenNameWithPath(), "");
}

// The failed deletion of shop_locked must not keep shop_old from being deleted.
TEST_F(SkinsTest, SkipsAStaleSkinThatCannotBeDeleted) {
  stage.PutInCache("featureskins/shop_locked/file.cache");
  stage.PutInCache("featureskins/shop_old/file.cache");
  stage.Platform().Files->Fail(ScriptedFiles::Action::Delete, "shop_locked");
  Receive({});
  EXPECT_THAT(stage.CachedFolders(), ElementsAre("featureskins/shop_locked"));
}

TEST_F(SkinsTest, LoadsTheStoredLoadingScreenSkinOnlyFromTheCacheAndKeepsItLoaded) {
  // The path expected below is that of the second theme, in lower case, not that of the first or
  // of the one with capitals in its feature part.
  Receive({Theme("loadingscreen_other"), Theme("loadingscreen_Snow"), Theme("LoadingScreen_x")});
  const std::string path = Preloader().GetLoadingScreenNameWithPath();
  EXPECT_EQ(path, "https://cdn.test/featureskins/Android/loadingscreen_snow");
  // The bundle is not cached yet, so this call must end without a download.
  stage.Await(Skins().LoadPreloaderFeatureSkinBundle());
  EXPECT_EQ(stage.Downloads(), 0u);

  stage.Await(stage.Provider().DownloadAssetBundle("featureskins", "loadingscreen_snow"));
  // The task is held and awaited later, so that the test can see the attempt flag set during the
  // load and cleared after its success.
  const Task<> loading = Skins().LoadPreloaderFeatureSkinBundle();
  EXPECT_TRUE(Preloader().GetPreloaderLoadAttemptedStatus());
  stage.Await(loading);
  EXPECT_FALSE(Preloader().GetPreloaderLoadAttemptedStatus());
  // The reset must leave this bundle loaded, unlike the shop bundles in the test of blocking
  // skins.
  stage.ResetModels();
  EXPECT_TRUE(IsLoaded("loadingscreen_snow"));
  // The view's theme code is the whole stored path here, and it must still lead to the bundle
  // named at its end.
  EXPECT_EQ(Skins().GetAssetPathForSkin(*ViewDefinitions::ApplicationPreloader->CloneWithThemeCode(path), "View"),
            "loadingscreen_snow/view.json");

  // Init data without a loading screen theme clears the stored path.
  Receive({});
  EXPECT_EQ(Preloader().GetLoadingScreenNameWithPath(), "");
}

// The first load fails on the broken bundle and is reported. The second call drops the stored path
// and clears the attempt flag, and the number of reports stays at one.
TEST_F(SkinsTest, DropsALoadingScreenSkinWhoseLastLoadDidNotSucceed) {
  stage.Offer("featureskins", "loadingscreen_snow", {{"assets.json", "broken"}});
  stage.ExpectError("Failed to read data for the AssetBundle");
  Receive({Theme("loadingscreen_snow")});
  stage.Await(stage.Provider().DownloadAssetBundle("featureskins", "loadingscreen_snow"));
  stage.Await(Skins().LoadPreloaderFeatureSkinBundle());
  EXPECT_THAT(Reports(), ElementsAre("FEATURE_SKIN_MISCONFIGURED: ThemeCode Misconfigured: loadingscreen_snow"));

  // The bundle is fetched again before the second call, so its absence from the cache cannot be
  // why the path is dropped.
  stage.Await(stage.Provider().DownloadAssetBundle("featureskins", "loadingscreen_snow"));
  stage.Await(Skins().LoadPreloaderFeatureSkinBundle());
  EXPECT_EQ(Reports().size(), 1u);
  EXPECT_EQ(Preloader().GetLoadingScreenNameWithPath(), "");
  EXPECT_FALSE(Preloader().GetPreloaderLoadAttemptedStatus());
}

// The command must clear the stored loading screen path as well as the cached folders.
TEST_F(SkinsTest, ClearsAllSkinDataFromTheConsole) {
  Download({Theme("loadingscreen_snow")});
  debug::ConsoleCommands(stage.Container(), "FeatureSkinsDebugCommand").All().at(0).Execute({});
  EXPECT_THAT(stage.CachedFolders(), IsEmpty());
  EXPECT_EQ(Preloader().GetLoadingScreenNameWithPath(), "");
}

}  // namespace
}  // namespace qs::skins
