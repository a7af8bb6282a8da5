/*
 * Checks how bundles are fetched, prefetched, shared between callers, cancelled and unloaded, and
 * how manifests are read. BundleCacheTest ends its downloads by hand through _web, so a test
 * decides exactly when callers go on. The recorded calls say "load" for a fetch and "download" for
 * a prefetch, which only stores the bundle. BundleDownloadTest uses the real web cache over
 * scripted HTTP answers instead, and so covers the way through the disk.
 */
#include "client/core/assets/bundles/impl/bundle_cache.h"
#include "client/core/assets/bundles/bundle_manifest_fetcher.h"
#include "client/core/assets/bundles/test/library_test.h"
#include "client/core/assets/cache/testing/real_web_cache.h"
#include "client/core/assets/caching.h"
#include "client/core/device/testing/java_classes.h"
#include "engine/assets/bundle_manifest.h"
#include "engine/testing/net/scripted_backend.h"

namespace qs::assets {
namespace {

class BundleCacheTest : public LibraryTest {
 protected:
  void SetUp() override {
    LibraryTest::SetUp();
    AddRemote("hub");
  }
};

TEST_F(BundleCacheTest, LaterCallersJoinARunningFetch) {
  const ProgressLog first, second, third, late;
  const auto starter = Bundles().Fetch("hub", first.Sink(), {});
  _web->Report("hub", 0.5f);
  const auto joiner = Bundles().Fetch("hub", second.Sink(), {});
  const auto prefetch = Bundles().Prefetch("hub", third.Sink(), {});
  // The joiner learns the progress at once, before any further report: half of the download's 0.5
  // is 0.25.
  EXPECT_EQ(*second.Values, std::vector{0.25f});
  EXPECT_FALSE(Bundles().IsCached("hub"));
  // The prefetch has joined the fetch and waits for it, instead of starting a download of the same
  // bundle.
  EXPECT_FALSE(prefetch.IsDone());

  _web->Finish("hub");
  EXPECT_EQ(starter.Result(), Bundles().Get("hub"));
  EXPECT_EQ(joiner.Result(), starter.Result());
  EXPECT_EQ(FailureOf(prefetch), "nothing");
  // A finished download counts as 0.5 for a fetch, and the prefetch that joined it sees the same
  // figure.
  EXPECT_EQ((std::vector{first.Last(), second.Last(), third.Last()}), (std::vector{0.5f, 0.5f, 0.5f}));

  // The bundle is cached by now, so both calls return finished tasks, and the web sees no second
  // request.
  EXPECT_EQ(Bundles().Fetch("hub", late.Sink(), {}).Result(), starter.Result());
  Bundles().Prefetch("hub", late.Sink(), {}).Result();
  EXPECT_EQ(*late.Values, std::vector{1.0f});
  EXPECT_EQ(_web->Calls, Names{"load hub"});
}

TEST_F(BundleCacheTest, AFetchWaitsForARunningPrefetch) {
  const ProgressLog progress;
  const auto prefetch = Bundles().Prefetch("hub", {}, {});
  const auto joiner = Bundles().Prefetch("hub", {}, {});
  const auto fetch = Bundles().Fetch("hub", progress.Sink(), {});
  // The fetch doesn't ask for the bundle while the prefetch is still downloading it.
  EXPECT_EQ(_web->Calls, Names{"download hub"});

  _web->Finish("hub");
  EXPECT_EQ(FailureOf(prefetch) + FailureOf(joiner), "nothingnothing");
  // The prefetch makes up the first half of the fetch's progress. The bundle is only stored so
  // far, and the fetch has just begun to load it.
  EXPECT_EQ(progress.Last(), 0.5f);
  EXPECT_FALSE(Bundles().IsCached("hub"));

  // Ends the second request, the fetch's own load, which brings the progress from 0.5 to 1.
  _web->Finish("hub");
  EXPECT_EQ(fetch.Result()->Name(), "hub");
  EXPECT_EQ(progress.Last(), 1);
}

TEST_F(BundleCacheTest, AFailedPrefetchFailsEveryoneWhoWaitsForIt) {
  const auto prefetch = Bundles().Prefetch("hub", {}, {});
  const auto fetch = Bundles().Fetch("hub", {}, {});
  const auto joiner = Bundles().Fetch("hub", {}, {});
  _web->Fail("hub");
  for (const auto& each : {FailureOf(prefetch), FailureOf(fetch), FailureOf(joiner)}) {
    EXPECT_EQ(each, "IoException: cut off");
  }
  // The waiting fetch passes the failure on and doesn't try a load of its own.
  EXPECT_EQ(_web->Calls, Names{"download hub"});
}

// Runs the operation again as soon as the first attempt has failed with an IoException. Any other
// failure ends the task. The second attempt stands after the handler, because C++ doesn't allow
// co_await inside one.
Task<> TryTwice(IAssetBundleManager& manager, decltype(&IAssetBundleManager::FetchBundlesSingle) operation) {
  const Names names{"hub"};
  try {
    co_return co_await (manager.*operation)({}, {}, names);
  } catch (const IoException&) {
  }
  co_await (manager.*operation)({}, {}, names);
}

TEST_F(BundleCacheTest, ACallerCanRetryAsSoonAsItLearnsOfTheFailure) {
  const auto prefetch = TryTwice(Manager(), &IAssetBundleManager::PrefetchBundlesSingle);
  // The retry starts inside this call. If the failed load were still in its table, the retry would
  // join it and fail too, and the next line would have no request to finish.
  _web->Fail("hub");
  _web->Finish("hub");
  const auto fetch = TryTwice(Manager(), &IAssetBundleManager::FetchBundlesSingle);
  _web->Fail("hub");
  _web->Finish("hub");
  EXPECT_EQ(FailureOf(prefetch), "nothing");
  EXPECT_EQ(FailureOf(fetch), "nothing");
}

TEST_F(BundleCacheTest, AnAbandonedDownloadDoesNotBlockTheNextFetch) {
  const auto abandoned = Bundles().Fetch("hub", {}, {});
  _web->Abandon("hub");
  // Must start a request of its own, since joining the abandoned one would leave it waiting.
  const auto next = Bundles().Fetch("hub", {}, {});
  _web->Finish("hub");
  EXPECT_EQ(FailureOf(next), "nothing");
}

TEST_F(BundleCacheTest, TheStarterCancelsForAllAndTheLateBundleIsUnloaded) {
  CancellationSource cancellation;
  const auto starter = Bundles().Fetch("hub", {}, cancellation.Token());
  // This caller passes no token, but it shares the load that runs under the starter's token, so it
  // is cancelled as well.
  const auto joiner = Bundles().Fetch("hub", {}, {});
  cancellation.Cancel();
  // The download still delivers its bundle after the cancellation. Nobody will receive it, so it
  // must be unloaded.
  EXPECT_TRUE(_web->Finish("hub")->IsUnloaded());
  EXPECT_TRUE(starter.IsCancelled());
  EXPECT_TRUE(joiner.IsCancelled());
  EXPECT_FALSE(Bundles().IsCached("hub"));
}

TEST_F(BundleCacheTest, AJoinerCancelsOnlyItself) {
  CancellationSource cancellation;
  const auto starter = Bundles().Fetch("hub", {}, {});
  const auto joiner = Bundles().Fetch("hub", {}, cancellation.Token());
  cancellation.Cancel();
  // A joiner's token doesn't interrupt the shared load, so its cancellation shows only when that
  // load ends.
  EXPECT_FALSE(joiner.IsDone());
  _web->Finish("hub");
  EXPECT_TRUE(joiner.IsCancelled());
  EXPECT_EQ(FailureOf(starter), "nothing");
}

TEST_F(BundleCacheTest, DisposalUnloadsEverythingAndCancelsRunningWork) {
  const auto logo = LoadRemote("loaded")->Load<Texture>("logo");
  AddRemote("other");
  const auto fetch = Bundles().Fetch("hub", {}, {});
  const auto prefetch = Bundles().Prefetch("other", {}, {});
  Get<BundleCache>().Dispose();
  EXPECT_TRUE(logo->IsDestroyed());
  // Disposal can't stop the downloads that are under way. A bundle that arrives later is unloaded,
  // and the callers are told of a cancellation and not of a result.
  EXPECT_TRUE(_web->Finish("hub")->IsUnloaded());
  _web->Finish("other");
  EXPECT_TRUE(fetch.IsCancelled());
  EXPECT_TRUE(prefetch.IsCancelled());
  // After disposal a new fetch is cancelled at once, although the source of hub is still
  // registered.
  EXPECT_TRUE(Bundles().Fetch("hub", {}, {}).IsCancelled());
  EXPECT_TRUE(Bundles().GetLoadedBundles().empty());
}

TEST_F(BundleCacheTest, UnloadingDestroysAssetsOnlyOnRequest) {
  for (const bool unloadAllAssets : {false, true}) {
    LoadRemote("hub");
    // Holds on to the bundle, to show below that a bundle refuses further loads once it is
    // unloaded, even if someone still has it.
    const auto bundle = Bundles().Get("hub");
    EXPECT_EQ(bundle->GetAllAssetNames(), (Names{"title", "logo"}));
    EXPECT_TRUE(bundle->HasAsset("Logo"));
    const auto logo = bundle->LoadAsset<Texture>("logo");
    const auto running = bundle->LoadAssetAsync<TextAsset>("title");

    Bundles().UnloadBundle("hub", unloadAllAssets);
    // The bundle has already left the cache, so this call does nothing. In the first round in
    // particular, its flag must not destroy the texture that the call before has spared.
    Bundles().UnloadBundle("hub", true);
    _stage.Step(2);
    EXPECT_EQ(logo->IsDestroyed(), unloadAllAssets);
    EXPECT_TRUE(running.IsCancelled());
    EXPECT_EQ(FailureOf(bundle->LoadAssetAsync<Texture>("logo")),
              "BundleDisposedException: Bundle 'hub' has already been disposed.");
    EXPECT_THROW(bundle->LoadAsset<Texture>("logo"), BundleDisposedException);
    EXPECT_EQ(ThrownBy([&] { Bundles().Get("hub"); }), "BundleNotCachedException: Bundle 'hub' isn't cached.");
  }
}

TEST_F(BundleCacheTest, AnAssetThatArrivesAfterDisposalIsUnloaded) {
  // Takes the texture from the engine's bundle beforehand, so that the test holds the very object
  // that the load will deliver.
  const auto logo = LoadRemote("hub")->Load<Texture>("logo");
  // The progress sink unloads the bundle in the middle of the load. The flag spares assets that
  // were handed out, but this one arrives too late for its caller and is destroyed all the same.
  const auto load =
      Bundles().Get("hub")->LoadAssetAsync<Texture>("logo", [&](float) { Bundles().UnloadBundle("hub", false); });
  _stage.Step(2);
  EXPECT_TRUE(load.IsCancelled());
  EXPECT_TRUE(logo->IsDestroyed());
}

TEST_F(BundleCacheTest, NamesTheAssetThatIsMissing) {
  LoadRemote("hub");
  // The asset exists, but as text. A bundle reports an asset of another type as missing.
  const auto load = Bundles().Get("hub")->LoadAssetAsync<Texture>("title");
  _stage.Step(2);
  EXPECT_EQ(FailureOf(load), "AssetNotFoundException: Unable to load asset 'title' of type 'qs::Texture' from 'hub'.");
  EXPECT_THROW(Bundles().Get("hub")->LoadAsset<Texture>("unknown"), AssetNotFoundException);
}

TEST_F(BundleCacheTest, FailsWithoutAUsableSource) {
  Get<IAssetSourceRegistrar>().AddSources({std::make_shared<AssetSource>("plain", "url", "", Hash128(), 0)});
  AddSource("nowhere", "");
  // The three cases are a name without a source, a source of the plain base type, and an embedded
  // source whose bundle can't be loaded. Prefetch, fetch and the synchronous load must all report
  // the same failure.
  const std::pair<const char*, const char*> cases[] = {
      {"unknown", "AssetSourceNotFoundException: Unable to find asset source 'unknown'."},
      {"plain", "AssetSourceNotSupportedException: Asset source 'plain' is not supported."},
      {"nowhere", "EmbeddedBundleLoadException: An error occured while loading embedded bundle 'nowhere'."},
  };
  for (const auto& [name, failure] : cases) {
    EXPECT_EQ(FailureOf(Bundles().Prefetch(name, {}, {})), failure);
    EXPECT_EQ(FailureOf(Bundles().Fetch(name, {}, {})), failure);
    EXPECT_EQ(ThrownBy([&] { Bundles().LoadEmbedded(name); }), failure);
  }
}

TEST_F(BundleCacheTest, ReadsLocalBundlesFromTheirFiles) {
  const std::string package = _stage.Platform().Root / "package.zip";
  _stage.Platform().Files->Write(package, Packed({{"inner.assetbundle", Packed({{"Title.txt", "packed"}})}}));
  // The address names an entry inside an archive, in the form that Android uses for files within a
  // package. The bundle is itself an archive there.
  AddSource("packed", "jar:file://" + package + "!/inner.assetbundle");
  const auto packed = Bundles().LoadEmbedded("packed");
  EXPECT_EQ(packed->LoadAsset<TextAsset>("title")->Bytes, "packed");
  EXPECT_EQ(Bundles().LoadEmbedded("packed"), packed);

  AddLocal("lobby");
  const ProgressLog progress;
  Bundles().Prefetch("lobby", progress.Sink(), {}).Result();
  // A local bundle needs no download, so its prefetch ends at once and reports nothing.
  EXPECT_TRUE(progress.Values->empty());
  EXPECT_EQ(Await(Bundles().Fetch("lobby", {}, {}))->LoadAsset<TextAsset>("title")->Bytes, "lobby");
  EXPECT_TRUE(_web->Calls.empty());

  LoadRemote("hub");
  // The bundle is already cached, but a remote one is refused here even so.
  EXPECT_EQ(ThrownBy([&] { Bundles().LoadEmbedded("hub"); }),
            "NonEmbeddedBundleException: Unable to load 'hub' synchronously - it's not embedded.");
}

TEST_F(BundleCacheTest, FailsForALocalFileThatIsMissing) {
  AddSource("lost", _stage.Platform().Root / "lost.assetbundle");
  // The expectation comes before the call that logs the error, and it is set again for the second
  // call.
  _stage.ExpectError("Failed to read data for the AssetBundle");
  EXPECT_THROW(Bundles().LoadEmbedded("lost"), EmbeddedBundleLoadException);
  _stage.ExpectError("Failed to read data for the AssetBundle");
  EXPECT_THROW(Await(Bundles().Fetch("lost", {}, {})), EmbeddedBundleLoadException);
}

TEST_F(BundleCacheTest, TheResourcesBundleServesTheBuiltInAssets) {
  const auto logo = Make<Texture>(1, 1);
  Assets::Current().BuiltIn().Add("Art/Logo.png", logo);
  Get<IAssetSourceRegistrar>().AddSources({std::make_shared<ResourcesSource>()});
  const ProgressLog progress;
  Bundles().Prefetch("res", progress.Sink(), {}).Result();
  EXPECT_EQ(progress.Last(), 1);

  const auto bundle = Bundles().Fetch("res", {}, {}).Result();
  // Built-in assets are addressed by their path without the extension.
  EXPECT_EQ(Await(bundle->LoadAssetAsync<Texture>("Art/Logo")), logo);
  EXPECT_THAT(ThrownBy([&] { bundle->HasAsset("Logo"); }),
              testing::EndsWith("ResourcesBundle doesn't support HasAsset."));
  Bundles().UnloadBundle("res", true);
  // Unloading only drops the bundle from the cache. Built-in assets survive it even with the flag
  // that destroys assets elsewhere, and the bundle can be loaded again.
  EXPECT_EQ(Bundles().LoadEmbedded("res")->LoadAsset<Texture>("Art/Logo"), logo);
  EXPECT_FALSE(logo->IsDestroyed());
}

class BundleDownloadTest : public LibraryTest {
 protected:
  // Makes a single source from the first bundle in the manifest, with the manifest's own address
  // as its URL. A test can thus tell which manifest was read and which address reached the parser.
  struct Parser final : IBundleManifestParser {
    AssetSources ParseEntries(const BundleManifest& manifest, const std::string& uri) override {
      return {std::make_shared<AssetSource>(manifest.GetAllAssetBundles().at(0), uri, "", Hash128(), 0)};
    }
  };

  void BindWebCache() override {
    device::AddDiskUtils(*_stage.Platform().Java);
    // Fixes the disk space, so that the outcome doesn't depend on the machine that runs the test.
    _stage.Platform().Files->FixedSpace = DiskSpace{2'000'000'000, 1'000'000'000, 1'000'000'000};
    BindRealWebCache(_stage.Container());
    _stage.Container().Bind<Parser>().As<IBundleManifestParser>();
  }

  static std::string ManifestOf(const std::string& bundleName) {
    return Packed({{"AssetBundleManifest.asset",
                    R"({"type": "BundleManifest", "fields": {"bundles": [{"name": ")" + bundleName + R"("}]}})"}});
  }
};

TEST_F(BundleDownloadTest, DownloadsABundleOnceAndLoadsItFromTheDiskAfterwards) {
  _stage.Backend().Answer("GET /hub", {.Body = Packed({{"Assets/Title.txt", "Welcome"}})});
  const auto source = AddRemote("hub");
  Await(Bundles().Prefetch("hub", {}, {}));
  EXPECT_TRUE(Get<ICaching>().IsCached(*source));
  // The second round starts with the bundle unloaded, so it has to read from the disk again. With
  // the prefetch, three operations share one request.
  for (int round = 0; round < 2; ++round) {
    EXPECT_EQ(Await(Bundles().Fetch("hub", {}, {}))->LoadAsset<TextAsset>("title")->Bytes, "Welcome");
    Bundles().UnloadBundle("hub", true);
  }
  EXPECT_EQ(_stage.Backend().Sent().size(), 1u);
}

TEST_F(BundleDownloadTest, CanBeFetchedAgainAfterACancellationInAnyFrame) {
  // Small chunks spread the download over several frames, which gives the loop different moments
  // to cancel in.
  _stage.Backend().Answer("GET /hub", {.Body = Packed({{"Assets/Title.txt", "Welcome"}}), .ChunkBytes = 50});
  AddRemote("hub");
  // Cancels after 0 frames, then after 1, then 2 and so on, until a fetch ends by itself before
  // its turn to be cancelled.
  for (int frames = 0;; ++frames) {
    CancellationSource source;
    const auto fetch = Bundles().Fetch("hub", {}, source.Token());
    _stage.Step(frames);
    if (fetch.IsDone()) {
      EXPECT_EQ(FailureOf(fetch), "nothing");
      // Proves that the loop has tested something: at least the cancellations after 0, 1, 2 and 3
      // frames.
      EXPECT_GT(frames, 3);
      break;
    }
    source.Cancel();
    EXPECT_THROW(Await(fetch), OperationCancelledException) << frames;
    EXPECT_FALSE(Bundles().IsCached("hub")) << frames;
    EXPECT_EQ(Await(Bundles().Fetch("hub", {}, {}))->LoadAsset<TextAsset>("title")->Bytes, "Welcome") << frames;
    Bundles().UnloadBundle("hub", true);
    // Without this, the next round would find the bundle on the disk and finish early, and the
    // later frames of a download would never be tested.
    Get<ICaching>().ClearAll();
  }
}

TEST_F(BundleDownloadTest, AlwaysDownloadsAManifestAgain) {
  const std::string uri = "https://cdn.example/all.manifest";
  for (const char* name : {"old", "new"}) {
    // Each answer serves one request, and the address stays the same. A stored manifest would show
    // up as the old name in the second round.
    _stage.Backend().AnswerOnce("GET /all.manifest", {.Body = ManifestOf(name)});
    const AssetSources sources = Await(Get<IBundleManifestFetcher>().FetchAndParse(uri, {}, {}));
    EXPECT_EQ(sources.at(0)->Name(), name);
    EXPECT_EQ(sources.at(0)->Url(), uri);
  }
}

TEST_F(BundleDownloadTest, ReadsAnEmbeddedManifest) {
  auto& manifests = Get<IBundleManifestFetcher>();
  const std::string path = _stage.Platform().Root / "all.manifest";
  _stage.Platform().Files->Write(path, ManifestOf("hub"));
  EXPECT_EQ(manifests.LoadAndParseEmbedded(path).at(0)->Name(), "hub");
  // Replaces the file under the same path with a bundle that can be read but contains no manifest.
  _stage.Platform().Files->Write(path, Packed({{"Title.txt", "no manifest"}}));
  EXPECT_THROW(manifests.LoadAndParseEmbedded(path), AssetNotFoundException);
  // A remote address can't be read synchronously, so it fails as an embedded bundle that doesn't
  // load.
  EXPECT_THROW(manifests.LoadAndParseEmbedded("https://cdn.example/all.manifest"), EmbeddedBundleLoadException);
}

}  // namespace
}  // namespace qs::assets
