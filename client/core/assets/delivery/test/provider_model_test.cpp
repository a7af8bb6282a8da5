/*
 * Tests the provider model on a scripted content network: which URL or file path a bundle gets,
 * how loading, unloading and caching relate, when a missing bundle is asked for again, and when a
 * new version empties the cache. It also tests the provider of the texture variant that becomes a
 * folder in those paths. Experiments and components take effect only when the init data is
 * published, so tests change the stage first and publish afterwards. To imitate a further client
 * start, some tests create a second object from the same container, which sees what the first one
 * stored.
 */
#include "client/core/assets/delivery/impl/asset_bundle_variant_provider.h"
#include "client/core/assets/delivery/impl/asset_bundles_provider_model.h"
#include "client/core/assets/delivery/test/delivery_test.h"
#include "client/core/errors/testing/recording_error_reporter.h"
#include "engine/files/folders.h"
#include "engine/graphics/graphics_device.h"
#include "engine/testing/device/fake_device.h"
#include "engine/testing/device/scripted_files.h"
#include "engine/testing/packed.h"

namespace qs::assets {
namespace {

using ProviderModelTest = DeliveryTest;

TEST_F(ProviderModelTest, HasNoBundlesBeforeTheInitData) {
  stage.Start();
  auto& model = stage.Provider();
  // The request to unload the embedded bundle has no effect, as the next check shows.
  model.UnloadBundle("embedded", "embedded");
  EXPECT_TRUE(model.IsAssetBundleLoaded("embedded"));
  EXPECT_FALSE(model.IsBundleCached("charms", "a"));
  EXPECT_FALSE(model.GetLoadedAsset<Object>("a", "PreloaderView"));
  EXPECT_THROW(model.GetPathForBundle("charms", "a"), InvalidOperationException);
  // The call itself does not throw. The failure is kept in the task, which is already done without
  // a frame being run.
  const Task<> load = model.LoadBundle("charms", "a");
  EXPECT_THROW(load.Result(), InvalidOperationException);
}

TEST_F(ProviderModelTest, BuildsThePathsOfTheSourceThatTheExperimentSelects) {
  stage.Config["googleStorageSourcePath"] = "release";
  // The entry with the blank root path does not count as the first of its name, so the second
  // entry supplies the path and the third is ignored as a duplicate.
  stage.InitData["lobby_components_json"] =
      JsonArray{stage.Component("charms", " "), stage.Component("Charms", "bundles/live/"),
                stage.Component("charms", "duplicate")};
  stage.Start();
  // The stage's constructor adds an ASTC format. Without any format the variant falls back to
  // ETC2, which puts a visible folder into the remote paths.
  stage.Engine().Get<GraphicsDevice>().CompressedFormats.clear();
  const Folders& folders = *stage.Platform().Folders;
  // The remote sources put the variant between platform and bundle, as in /Android/ETC2/main. The
  // two file sources leave it out. An unknown source name falls back to the configured one.
  const struct {
    const char* Variant;
    std::string Root;
    const char* Below;
  } cases[] = {
      {"", "bundles/live/charms", "/Android/ETC2/main"},
      {"google_cloud_storage", "https://storage.googleapis.com/release/asset-bundles/charms", "/Android/ETC2/main"},
      {"default_source", "bundles/live/charms", "/Android/ETC2/main"},
      {"streaming_assets", "file://" + folders.StreamingAssets + "/AssetBundlesRemote/charms", "/Android/main"},
      {"editor", "file://" + stage.Platform().Root.Path() + "/AssetBundlesRemote/charms", "/Android/main"},
      {"carrier_pigeon", "bundles/live/charms", "/Android/ETC2/main"},
  };
  for (const auto& each : cases) {
    stage.SetExperiment("asset_bundle_source", each.Variant);
    stage.PublishInitData();
    EXPECT_EQ(stage.Provider().GetRootPathForBundleGroup("charms"), each.Root) << each.Variant;
    EXPECT_EQ(stage.Provider().GetPathForBundle("charms", "main"), each.Root + each.Below) << each.Variant;
  }
  // Of all the cases only the unknown name is reported, and only once although two paths are asked
  // for.
  ASSERT_EQ(stage.Errors->Reports.size(), 1u);
  EXPECT_THAT(MessageOf(stage.Errors->Reports[0].Reported.Exception()), HasSubstr("carrier_pigeon"));
}

TEST_F(ProviderModelTest, LoadsAnAssetFromTheNetworkOrFromThePackage) {
  StartWithInitData();
  auto& model = stage.Provider();
  // The asset is found by its file name without folder and extension: "Name" stands for
  // Texts/Name.txt.
  stage.Offer("charms", "main", {{"Texts/Name.txt", "Clover"}});
  EXPECT_EQ(stage.Await(model.LoadAsset<TextAsset>("charms", "main", "Name"))->Text(), "Clover");
  EXPECT_THAT([&] { stage.Await(model.LoadAsset<TextAsset>("charms", "main", "Other")); },
              testing::ThrowsMessage<ArgumentException>("Unable to find asset: Other"));
  EXPECT_TRUE(model.GetLoadedAsset<TextAsset>("main", "Name"));
  // Unloading removes the bundle from memory only; its file stays in the cache.
  model.UnloadBundle("charms", "main");
  EXPECT_FALSE(model.GetLoadedAsset<TextAsset>("main", "Name"));
  EXPECT_TRUE(model.IsBundleCached("charms", "main"));

  // The same bundle name now has another content in the package, so "Shipped" proves that the
  // cached download with "Clover" is not used for this source.
  stage.Platform().Files->Write(stage.Platform().Folders->StreamingAssets + "/AssetBundlesRemote/charms/Android/main",
                                Packed({{"Name.txt", "Shipped"}}));
  stage.SetExperiment("asset_bundle_source", "streaming_assets");
  stage.PublishInitData();
  EXPECT_EQ(stage.Await(model.LoadAsset<TextAsset>("charms", "main", "Name"))->Text(), "Shipped");
}

TEST_F(ProviderModelTest, FailsForAGroupWithoutABasePathAndForANameOutsideTheCache) {
  StartWithInitData();
  auto& model = stage.Provider();
  EXPECT_EQ(model.GetPathForBundle("unknown", "a"), "");
  EXPECT_ANY_THROW(stage.Await(model.DownloadAssetBundle("unknown", "a")));
  EXPECT_ANY_THROW(stage.Await(model.LoadBundle("unknown", "a")));
  // This group does have a base path, but the bundle's name would lead out of the cache folder. It
  // is refused before a request is sent, hence the zero downloads below.
  EXPECT_THROW(stage.Await(model.DownloadAssetBundle("charms", "../../a")), IoException);
  EXPECT_EQ(stage.Downloads(), 0u);
}

TEST_F(ProviderModelTest, AsksForAMissingBundleUntilItIsThereOrTheClientRestarts) {
  StartWithInitData();
  auto& model = stage.Provider();
  // The answer takes two seconds, which leaves time to restart the client while a request is under
  // way.
  stage.Backend().Answer("GET https://cdn.test/charms/Android/main", {.Status = 404, .Seconds = 2});
  // Counts the requests sent within the given time, including those answered with 404.
  const auto requestsIn = [&](float seconds) {
    const std::size_t before = stage.Downloads();
    stage.Wait(seconds);
    return stage.Downloads() - before;
  };
  for (int calls = 0; calls < 2; ++calls) {
    // The caller gets the first failure at once, while further attempts go on in the background.
    EXPECT_ANY_THROW(stage.Await(model.DownloadUntilThere("charms", "main")));
    stage.Wait(5);
  }
  EXPECT_EQ(requestsIn(60), 2u) << "the second call starts no further attempts";
  stage.ResetModels();
  EXPECT_EQ(requestsIn(60), 0u) << "restarted in the pause";
  model.DownloadUntilThere("charms", "main").Ignore();
  // One of the answer's two seconds has passed, so this reset meets a running request rather than
  // the pause between attempts.
  stage.Wait(1);
  stage.ResetModels();
  EXPECT_EQ(requestsIn(60), 0u) << "restarted during the download";

  EXPECT_ANY_THROW(stage.Await(model.DownloadUntilThere("charms", "main")));
  stage.Offer("charms", "main", {{"A.txt", "a"}});
  // The next attempt finds the bundle. A single request in 90 seconds, against two in 60 before,
  // shows that success ends the attempts.
  EXPECT_EQ(requestsIn(90), 1u);
  EXPECT_TRUE(model.IsBundleCached("charms", "main"));
}

TEST_F(ProviderModelTest, DeletesTheRemoteGroupsOnceForEachNewVersion) {
  stage.Start();
  // Refills the four groups and then constructs a new model, since the version check and the
  // deletion happen in its construction.
  const auto cacheAfterNextStart = [&] {
    for (const char* each : {"GameTiles", "Locale", "lobbyassets", "paymentreceipt"})
      stage.PutInCache(std::string(each) + "/a/file.cache");
    stage.Container().Create<AssetBundlesProviderModel>();
    return stage.CachedFolders();
  };
  DeviceFacts& facts = stage.Platform().Device->Facts;
  EXPECT_EQ(cacheAfterNextStart().size(), 4u);
  facts.EngineVersion = "2";
  EXPECT_THAT(cacheAfterNextStart(), ElementsAre("Locale/a", "lobbyassets/a"));
  facts.EngineVersion = facts.ApplicationVersion = "3";
  stage.Platform().Files->Fail(ScriptedFiles::Action::Delete, "GameTiles");
  // A folder that cannot be deleted does not stop the others: paymentreceipt is gone although
  // GameTiles failed.
  EXPECT_THAT(cacheAfterNextStart(), ElementsAre("GameTiles/a", "Locale/a", "lobbyassets/a"));
  // The new version counts as handled despite the failure, so the deletion is not tried again and
  // all refilled groups stay.
  EXPECT_EQ(cacheAfterNextStart().size(), 4u);
}

class VariantProviderTest : public DeliveryTest, public testing::WithParamInterface<bool> {};

TEST_P(VariantProviderTest, ReadsAStoredOverrideOnlyWithTheDebugConsole) {
  // Start passes Config on to the configuration storage, so the value has to be set before it.
  stage.Config["debugConsoleEnabled"] = GetParam() ? "true" : "false";
  stage.Start();
  const auto pathAtNextStart = [&] {
    return stage.Container().Create<AssetBundleVariantProvider>()->AssetBundleVariantPath();
  };
  auto& variants = stage.Container().Get<IAssetBundleVariantProvider>();
  variants.SetAssetBundleVariantOverride(AssetBundleVariant::Etc2);
  EXPECT_STREQ(variants.AssetBundleVariantPath(), "ETC2");
  // The running provider obeys the override either way; the parameter decides only whether a newly
  // created one reads it back.
  EXPECT_STREQ(pathAtNextStart(), GetParam() ? "ETC2" : "");
  variants.ClearAssetBundleVariantOverride();
  EXPECT_STREQ(variants.AssetBundleVariantPath(), "");
  // With the debug console this would still be ETC2 if clearing left the stored value behind.
  EXPECT_STREQ(pathAtNextStart(), "");
}
INSTANTIATE_TEST_SUITE_P(DebugConsole, VariantProviderTest, testing::Bool());

}  // namespace
}  // namespace qs::assets
