#include "client/core/assets/bundles/asset_management_exceptions.h"
#include "client/core/assets/bundles/asset_source_repository.h"
#include "client/core/assets/bundles/bundle.h"
#include "client/core/assets/bundles/bundle_source.h"
#include "client/core/assets/delivery/embedded_bundles.h"
#include "client/core/assets/delivery/test/delivery_test.h"
#include "engine/files/folders.h"
#include "engine/scene/game_object.h"
#include "engine/testing/device/scripted_files.h"

namespace qs::assets {
namespace {

class AssetBundlesServiceTest : public DeliveryTest {
 protected:
  void Fetch(const std::string& group, const std::string& bundle, const DeliveryStage::NamedFiles& files) {
    stage.Await(stage.Service().FetchBundle(bundle, stage.Offer(group, bundle, files), group));
  }
  bool IsLoaded(const std::string& bundle) { return stage.Service().AreBundlesLoaded({bundle}); }
  static AssetSourcePtr SourceOf(const std::string& name, const std::string& url, const std::string& group) {
    return std::make_shared<BundleSource>(name, InvariantBundleName{name}, url, group, Hash128::Of(url), 0);
  }
};

TEST_F(AssetBundlesServiceTest, DoesNotStartWithoutThePackagesBundle) {
  stage.Platform().Files->Delete(AssetBundlesServiceQsExtension::PathOf("embedded"));
  stage.ExpectError("Failed to read data for the AssetBundle");
  EXPECT_ANY_THROW(stage.Start());
}

TEST_F(AssetBundlesServiceTest, ReportsFetchesAndTheirFailuresOnlyInTheExperiment) {
  StartWithInitData();
  auto& service = stage.Service();
  int loads = 0;
  service.AssetBundleLoaded += [&] { ++loads; };
  Fetch("charms", "quiet", {{"A.txt", "a"}});
  EXPECT_THAT(Events(), IsEmpty());

  stage.SetExperiment("new_relic_asset_bundle", "enabled");
  stage.PublishInitData();
  const LogLines warnings(LogLevel::Warn);
  const std::string url = stage.Offer("charms", "b", {{"B.txt", "b"}});
  for (int i = 0; i < 2; ++i) stage.Backend().AnswerOnce("GET " + url, {.Status = 404});
  EXPECT_ANY_THROW(stage.Await(service.PreFetchExternalBundle("b", url, "charms")));
  EXPECT_ANY_THROW(stage.Await(service.FetchBundle("b", url, "charms")));
  EXPECT_THAT(warnings(), testing::IsSupersetOf({HasSubstr("AssetBundle downloading failed b "),
                                                 HasSubstr("AssetBundle loading failed b ")}));

  stage.Await(service.PreFetchExternalBundle("b", url, "charms"));
  EXPECT_TRUE(service.IsCached("charms", url));
  EXPECT_FALSE(IsLoaded("b"));
  stage.Await(service.FetchBundle("b", "https://CDN.test/charms/Android/b", "charms"));
  EXPECT_EQ(TextAt("B"), "b");
  EXPECT_EQ(stage.Downloads(), 4u);
  EXPECT_EQ(loads, 2);
  const std::string started = R"(Asset Bundle Download Started {"url":"b"})";
  EXPECT_THAT(Events(), ElementsAre(started, R"(Asset Bundle Download Fail {"url":")" + url + "\"}", started,
                                    R"(Asset Bundle Download Fail {"url":"b"})", started, started,
                                    R"(Asset Bundle Download Ended {"Asset Bundle Name":"b","url":")" + url + "\"}"));
}

TEST_F(AssetBundlesServiceTest, TakesANameFromTheApplicationThenFromBundlesThenAsASkeleton) {
  stage.Platform().Files->Write(stage.Platform().Folders->InstalledData + "/Resources/Both.txt", "built in");
  StartWithInitData();
  auto& service = stage.Service();
  const auto nameOfTemplate = [&](const std::string& location) {
    return stage.Await(service.LoadAssetAsync<GameObject>(location))->Name();
  };
  Fetch("charms", "first",
        {{"First/Both.txt", "first"}, {"Shared.txt", "first"}, {"VersionControlView.json", R"({"name": "Art"})"}});
  Fetch("charms", "second", {{"Second/Both.txt", "second"}, {"Shared.txt", "second"}});
  Fetch("featureskins", "loadingscreen_a", {{"A/PreloaderView.json", R"({"name": "Skin"})"}});

  EXPECT_EQ(TextAt("Both"), "built in");
  EXPECT_EQ(TextAt(service.GetAssetLocation("second", "Both")), "second");
  EXPECT_EQ(TextAt(service.GetAssetLocation("second", "Shared")), "first");
  EXPECT_EQ(nameOfTemplate("VersionControlView"), "Art");
  EXPECT_EQ(nameOfTemplate(service.GetAssetLocation("loadingscreen_a", "PreloaderView")), "Skin");
  EXPECT_EQ(nameOfTemplate("PreloaderView"), "PreloaderView") << "a skin must not replace the default template";
  EXPECT_EQ(service.GetAssetLocation("loadingscreen_b", "PreloaderView"), "PreloaderView");

  const LogLines warnings(LogLevel::Warn);
  EXPECT_EQ(TextAt("Nowhere"), "none");
  EXPECT_THROW(nameOfTemplate("Nowhere"), BundleNotCachedException);
  EXPECT_THAT(warnings(), ElementsAre(HasSubstr("Asset has been loading failed Nowhere "),
                                      HasSubstr("Asset loading failed Nowhere ")));
}

TEST_F(AssetBundlesServiceTest, UnloadsRemoteBundlesAtARestartExceptTheSkippedOnes) {
  StartWithInitData();
  stage.Await(AssetBundlesServiceQsExtension::LoadLobbyEmbeddedBundle(stage.Service(), "main"));
  Fetch("charms", "remote", {{"A.txt", "a"}});
  Fetch("charms", "remote.assetbundle", {{"C.txt", "c"}});
  Fetch("charms", "skipped", {{"B.txt", "b"}});
  stage.Service().SkipUnloadingForBundle("skipped");
  stage.ResetModels();
  EXPECT_TRUE(stage.Service().AreBundlesLoaded({"embedded", "main", "skipped"}));
  EXPECT_FALSE(IsLoaded("remote"));
  EXPECT_FALSE(IsLoaded("remote.assetbundle"));
}

TEST_F(AssetBundlesServiceTest, FollowsABundleToItsNewUrlOnceItIsUnloaded) {
  StartWithInitData();
  Fetch("old", "art", {{"Old/A.txt", "old"}});
  Fetch("new", "art", {{"New/A.txt", "new"}});
  EXPECT_EQ(TextAt("A"), "old");
  stage.ResetModels();
  Fetch("new", "art", {{"New/A.txt", "new"}});
  EXPECT_EQ(stage.Service().GetAssetLocation("art", "A"), "new/a.txt");
  EXPECT_EQ(TextAt("A"), "new");
  EXPECT_THAT(stage.Container().Get<IAssetSourceConflictHandler>().PendingConflicts(), IsEmpty());
}

TEST_F(AssetBundlesServiceTest, ForgetsAnExternalBundleWithItsSourceAndLocations) {
  StartWithInitData();
  auto& service = stage.Service();
  const auto source = SourceOf("event", stage.Offer("events", "event", {{"Rules/A.txt", "a"}}), "events");
  const std::function<void()> ways[] = {[&] { service.UnloadFetchedExternalBundle("event"); },
                                        [&] { service.RemoveSources(true, source); }};
  for (const auto& forget : ways) {
    EXPECT_EQ(stage.Await(service.FetchExternalBundle(source))->LoadAsset<TextAsset>("A")->Text(), "a");
    EXPECT_EQ(service.GetAssetLocation("event", "A"), "rules/a.txt");
    forget();
    EXPECT_FALSE(IsLoaded("event"));
    EXPECT_FALSE(service.GetBundleSource(source->Url()));
    EXPECT_EQ(service.GetAssetLocation("event", "A"), "A");
  }
  EXPECT_THROW(stage.Await(service.FetchExternalBundle(std::make_shared<ResourcesSource>())), InvalidCastException);
}

TEST_F(AssetBundlesServiceTest, DeletesOnlyTheNamedPartOfTheCache) {
  StartWithInitData();
  auto& service = stage.Service();
  for (const char* each :
       {"seasons/season", "seasons/season_a", "seasons/Season_B", "Ftue/a", "charms/a", "charms/b.v2"}) {
    stage.PutInCache(std::string(each) + "/file.cache");
  }
  EXPECT_THAT(service.GetAllAssetBundles("charms"), ElementsAre("a", "b.v2"));
  EXPECT_THAT(service.GetAllAssetBundles("unknown"), IsEmpty());

  service.DeleteOtherAssetBundlesInGroupExcept("seasons", "season_b");
  service.DeleteAssetBundlesInGroup("charms", {"A", "b.v2", "../seasons"});
  service.DeleteCachedGroup("ftue", false);
  for (const char* root : {"", "."}) service.DeleteOtherAssetBundlesInGroupExcept(root, "x");
  EXPECT_THROW(service.DeleteOtherAssetBundlesInGroupExcept("..", "x"), IoException);
  EXPECT_FALSE(service.IsCached("charms", "https://cdn.test/..."));
  EXPECT_THAT(stage.CachedFolders(), ElementsAre("Ftue/a", "charms/a", "seasons/Season_B", "seasons/season"));

  const std::string url = stage.Offer("charms", "file", {{"A.txt", "a"}});
  stage.Await(service.PreFetchExternalBundle("a", url, "charms"));
  service.DeleteOldAssetBundles("charms", {SourceOf("a", url, "another group")});
  service.DeleteOldAssetBundles("seasons", {});
  service.DeleteCachedGroup("ftue", true);
  EXPECT_THAT(stage.CachedFolders(), ElementsAre("charms/a"));
  stage.Await(service.FetchBundle("a", url, "charms"));
  EXPECT_EQ(stage.Downloads(), 1u);
}

}  // namespace
}  // namespace qs::assets
