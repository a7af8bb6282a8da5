/*
 * Checks the manager's operations on lists of bundles and assets: fetching, prefetching, loading
 * and unloading, with their dependencies and variants. A test starts an operation, ends its
 * downloads through _web in an order of its choice, and then compares the recorded calls and the
 * loaded bundles. The fixture registers remote bundles where hub depends on a and b, and a depends
 * on deep. The text in each bundle's title is the bundle's own name, which shows where an asset
 * came from.
 */
#include "client/core/assets/bundles/bundle_dependency_resolver.h"
#include "client/core/assets/bundles/impl/bundle_variants.h"
#include "client/core/assets/bundles/test/library_test.h"

namespace qs::assets {
namespace {

class AssetBundleManagerTest : public KeepingLibraryTest {
 protected:
  void SetUp() override {
    KeepingLibraryTest::SetUp();
    AddRemote("hub", {"a", "b"});
    AddRemote("a", {"deep"});
    AddRemote("b");
    AddRemote("deep");
  }

  static Names TextsOf(const IAssetBundleManager::Objects& assets) {
    Names texts;
    for (const auto& each : assets) texts.push_back(AsAsset<TextAsset>(each)->Bytes);
    return texts;
  }
};

TEST_F(AssetBundleManagerTest, FetchesTheListedDependenciesBeforeTheBundle) {
  const auto fetch = Manager().FetchBundlesRecursive({}, {}, {"hub"});
  _web->Finish("b");
  // The end of b doesn't start hub, because a is still running. Nor is deep requested, though a
  // depends on it: only the list of hub itself counts.
  EXPECT_EQ(_web->Calls, (Names{"load a", "load b"}));
  _web->Finish("a");
  _web->Finish("hub");
  EXPECT_EQ(FailureOf(fetch), "nothing");
  EXPECT_EQ(Manager().GetLoadedBundleNames(), (Names{"b", "a", "hub"}));
  EXPECT_TRUE(Manager().AreBundlesLoaded({"hub", "a"}));
  EXPECT_FALSE(Manager().AreBundlesLoaded({"hub", "deep"}));
}

TEST_F(AssetBundleManagerTest, PrefetchesEachBundleOnceTogetherWithItsDependencies) {
  const auto prefetch = Manager().PrefetchAssets({}, {}, {"hub/title", "hub/logo"});
  // Two assets of hub lead to one download of it. Unlike a fetch, a prefetch starts the bundle
  // together with its dependencies, so the downloads may end in any order.
  EXPECT_EQ(_web->Calls, (Names{"download a", "download b", "download hub"}));
  _web->Finish("hub");
  _web->Finish("a");
  EXPECT_FALSE(prefetch.IsDone());
  _web->Finish("b");
  EXPECT_EQ(FailureOf(prefetch), "nothing");
  EXPECT_TRUE(Manager().GetLoadedBundleNames().empty());
}

TEST_F(AssetBundleManagerTest, AListSharesTheProgressAndEndsWithItsFirstFailure) {
  const ProgressLog progress;
  const auto fetch = Manager().FetchBundlesSingle(progress.Sink(), {}, {"hub", "a"});
  _web->Report("hub", 1);
  _web->Report("a", 0.5f);
  // The finished download of hub counts as 0.5 and the half-finished one of a as 0.25, and the
  // list reports their mean: (0.5 + 0.25) / 2 = 0.375.
  EXPECT_EQ(progress.Last(), 0.375f);  // a fetch reports half of its download's progress
  _web->Fail("a");
  EXPECT_EQ(FailureOf(fetch), "IoException: cut off");
  // The failure of a has ended the list, but the download of hub runs on and its bundle is still
  // cached.
  _web->Finish("hub");
  EXPECT_EQ(Manager().GetLoadedBundleNames(), Names{"hub"});
}

TEST_F(AssetBundleManagerTest, ResolvesVariantsOfBundlesAndOfTheCallersDependencies) {
  Get<BundleVariantRepository>().SetActiveVariants({"etc2"});
  AddRemote("shop.etc2");
  AddRemote("art.etc2");
  const auto fetch =
      Manager().FetchBundles(CustomBundleDependencyResolver().WithDependencies("shop.etc2", {"art"}), {}, {}, {"shop"});
  _web->Finish("art.etc2");
  _web->Finish("shop.etc2");
  EXPECT_EQ(FailureOf(fetch), "nothing");
  EXPECT_EQ(Manager().GetLoadedBundleNames(), (Names{"art.etc2", "shop.etc2"}));
  EXPECT_EQ(TextsOf(Manager().LoadAssets(_text, {"shop/title", "art/title"})), (Names{"shop.etc2", "art.etc2"}));
  EXPECT_TRUE(Manager().AreAssetsLoaded({"shop/title"}));
  // With the second flag off, the dependencies stay loaded, so art.etc2 remains.
  Manager().UnloadBundles(true, false, {"shop"});
  EXPECT_FALSE(Manager().AreAssetsLoaded({"shop/title"}));
  EXPECT_EQ(Manager().GetLoadedBundleNames(), Names{"art.etc2"});
}

TEST_F(AssetBundleManagerTest, EmptyListsSucceedAndCancelledCallsStartNothing) {
  EXPECT_EQ(FailureOf(Manager().FetchBundlesSingle({}, {}, {})), "nothing");
  EXPECT_TRUE(Manager().AreBundlesLoaded({}) && Manager().AreAssetsLoaded({}));

  // The token is cancelled before the calls, so their tasks must be cancelled on return, without a
  // single request to the web.
  CancellationSource cancellation;
  cancellation.Cancel();
  EXPECT_TRUE(Manager().FetchBundlesRecursive({}, cancellation.Token(), {"hub"}).IsCancelled());
  EXPECT_TRUE(Manager().PrefetchBundlesSingle({}, cancellation.Token(), {"hub"}).IsCancelled());
  EXPECT_TRUE(Manager().FetchAsset("hub/title", _text, {}, cancellation.Token()).IsCancelled());
  EXPECT_TRUE(Manager().UnloadUnusedAssets({}, cancellation.Token()).IsCancelled());
  EXPECT_TRUE(_web->Calls.empty());
}

TEST_F(AssetBundleManagerTest, AnInvalidLocationFailsBeforeAnythingIsLoaded) {
  LoadRemote("b");
  // The valid location comes first, so an operation that checked locations one at a time would
  // already have started on it when it met the bad one.
  const Names locations{"b/title", "title"};
  const std::string failure = "AssetLocationInvalidException: Asset location 'title' is invalid.";
  EXPECT_EQ(ThrownBy([&] { Manager().GetAssets(_text, locations); }), failure);
  EXPECT_EQ(ThrownBy([&] { Manager().LoadAssets(_text, locations); }), failure);
  EXPECT_EQ(FailureOf(Manager().LoadAssetsAsync(_text, {}, {}, locations)), failure);
  EXPECT_EQ(FailureOf(Manager().PrefetchAssets({}, {}, locations)), failure);
  EXPECT_EQ(FailureOf(Manager().LoadAssetAsync("title", _text, {}, {})), failure);
  EXPECT_EQ(FailureOf(Manager().FetchAsset("title", _text, {}, {})), failure);
  // Gives a wrongly started load the frames it needs to arrive, or the next check would prove
  // nothing.
  _stage.Step(2);
  EXPECT_TRUE(Manager().GetLoadedAssets("b").empty());
  EXPECT_FALSE(Manager().AreAssetsLoaded({"title"}));
}

TEST_F(AssetBundleManagerTest, FetchingAnAssetWeighsItsBundleNineToOne) {
  const ProgressLog progress;
  const auto fetch = Manager().FetchAsset("b/title", _text, progress.Sink(), {});
  _web->Finish("b");
  // The bundle weighs 0.9 and its finished download counts as half of the fetch: 0.9 * 0.5 = 0.45.
  // The loaded asset then adds its 0.1, which gives 0.55.
  EXPECT_FLOAT_EQ(progress.Last(), 0.45f);
  EXPECT_EQ(TextsOf({Await(fetch)}), Names{"b"});
  EXPECT_FLOAT_EQ(progress.Last(), 0.55f);
}

TEST_F(AssetBundleManagerTest, AsynchronousListsAreInTheOrderOfArrival) {
  const auto fetch = Manager().FetchAssets(_text, {}, {}, {"b/title", "deep/title"});
  _web->Finish("deep");
  // Lets the asset from deep arrive before the bundle b is even there.
  _stage.Step(2);
  _web->Finish("b");
  EXPECT_EQ(TextsOf(Await(fetch)), (Names{"deep", "b"}));

  LoadRemote("fresh");
  // The title of b is cached since the first part, so it arrives ahead of the one from fresh,
  // which still has to be loaded.
  EXPECT_EQ(TextsOf(Await(Manager().LoadAssetsAsync(_text, {}, {}, {"fresh/title", "b/title"}))),
            (Names{"b", "fresh"}));
}

TEST_F(AssetBundleManagerTest, LoadsEmbeddedBundlesInOrderUntilOneFails) {
  AddLocal("menu", {"fonts"});
  AddLocal("fonts");
  AddLocal("last");
  // Since b is remote, it can't be loaded synchronously. The call stops there and never reaches
  // last, but what it loaded before stays, with fonts ahead of menu as its dependency.
  EXPECT_THROW(Manager().LoadEmbeddedBundlesRecursive({"menu", "b", "last"}), NonEmbeddedBundleException);
  EXPECT_EQ(Manager().GetLoadedBundleNames(), (Names{"fonts", "menu"}));
}

TEST_F(AssetBundleManagerTest, UnloadsTheWholeTreeOfDependenciesEvenWithACycle) {
  AddLocal("one", {"two"});
  AddLocal("two", {"three"});
  AddLocal("three", {"one"});
  AddLocal("user", {"three"});
  Manager().LoadEmbeddedBundlesSingle({"one", "two", "three", "user"});
  // The walk goes from one to two to three and back to one, so it must remember where it has been.
  // That user also depends on three doesn't keep three loaded.
  Manager().UnloadBundles(true, true, {"one"});
  EXPECT_EQ(Manager().GetLoadedBundleNames(), Names{"user"});
}

TEST_F(AssetBundleManagerTest, ReleasesAssetsThatNobodyUses) {
  AddLocal("menu");
  // The test holds only a weak pointer, since a shared one would count as a use and keep the asset
  // alive.
  const std::weak_ptr<TextAsset> unused = Bundles().LoadEmbedded("menu")->LoadAsset<TextAsset>("title");
  EXPECT_FALSE(unused.expired());
  const ProgressLog progress;
  Await(Manager().UnloadUnusedAssets(progress.Sink(), {}));
  EXPECT_TRUE(unused.expired());
  EXPECT_EQ(progress.Last(), 1);
}

}  // namespace
}  // namespace qs::assets
