/*
 * Checks how single assets are loaded, cached, shared between callers and destroyed, and how the
 * sprite sheets they need reach the engine. ApplicationAssetsTest covers the setup where the
 * manager keeps no assets, AssetCacheTest the one where a loaded asset stays until it is unloaded.
 * SpriteSheetsTest builds on the latter with a bundle of sheets and records what the engine's
 * callbacks receive. Asynchronous loads advance while the stage is stepped or a task is awaited.
 */
#include "client/core/assets/bundles/test/library_test.h"
#include "engine/assets/late_sprites.h"
#include "engine/scene/game_object.h"

namespace qs::assets {
namespace {

class HubPart final : public Component {};
class AbsentPart final : public Component {};

class ApplicationAssetsTest : public LibraryTest {};

TEST_F(ApplicationAssetsTest, LoadsByNameOrPathAndKeepsNothing) {
  const auto raw = LoadRemote("hub");
  // With the locations of hub registered, an asset can be named without its bundle, by its short
  // name or by its full path.
  Get<IQsAssetLocationRepository>().AddAssetLocations(raw.get(), "hub");
  const auto logo = AsAsset<Texture>(Manager().LoadAsset("Logo", _texture));
  EXPECT_EQ(Await(Manager().LoadAssetAsync("Assets/Art/Logo.png", _texture, {}, {})), logo);
  EXPECT_FALSE(Manager().AreAssetsLoaded({"logo"}));
  EXPECT_EQ(ThrownBy([&] { Manager().GetAsset("logo", _texture); }),
            "AssetNotCachedException: Asset 'logo' from bundle 'hub' isn't cached.");

  // The manager has kept nothing, so neither way of unloading may destroy the texture that the
  // caller still holds.
  Manager().UnloadAssets(Names{"logo"});
  Manager().UnloadAssets(IAssetBundleManager::Objects{logo});
  EXPECT_FALSE(logo->IsDestroyed());
  EXPECT_EQ(FailureOf(Manager().LoadAssetAsync("Views/Shop.json", _text, {}, {})),
            "BundleNotCachedException: Bundle 'shop' isn't cached.");
}

TEST_F(ApplicationAssetsTest, ALoadThatWaitsAtShutdownEndsAsCancelled) {
  // The test builds its own container, so that it can destroy the services while a load is still
  // waiting.
  auto container = Make<Container>();
  container->Instance(_web).As<IWebCacheLoader>();
  InstallAssetsManagement(*container);
  container->Get<IAssetSourceRegistrar>().AddSources({std::make_shared<ResourcesSource>()});
  container->Get<IBundleCache>().LoadEmbedded("res");
  const auto load = container->Get<AssetCache>().LoadAsync({"logo", "res"}, _texture, {}, {});
  for (const auto& each : container->All<IDisposable>()) each->Dispose();
  container.reset();
  // The services are gone by now. Whatever is left of the load must end without touching them.
  _stage.Step(2);
  EXPECT_TRUE(load.IsCancelled());
}

class AssetCacheTest : public KeepingLibraryTest {
 protected:
  void SetUp() override {
    KeepingLibraryTest::SetUp();
    _raw = LoadRemote("hub");
  }
  AssetCache& Cache() { return Get<AssetCache>(); }

  std::shared_ptr<Bundle> _raw;
  const AssetKey _logo{"logo", "hub"};
};

TEST_F(AssetCacheTest, JoinsARunningLoadAndChecksEachCallersType) {
  const ProgressLog progress;
  const auto first = Cache().LoadAsync(_logo, _texture, {}, {});
  const auto second = Cache().LoadAsync(_logo, _texture, progress.Sink(), {});
  const auto mistaken = Cache().LoadAsync(_logo, _text, {}, {});
  EXPECT_EQ(Await(first), Await(second));
  // The joiner first receives the progress so far, which is 0, and then the 1 of the finished
  // load.
  EXPECT_EQ(*progress.Values, (std::vector{0.0f, 1.0f}));
  // The third caller shared the same load but expected another type. Only its own task fails, as
  // the type is checked for each caller and not for the load.
  EXPECT_EQ(FailureOf(mistaken),
            "AssetTypeMismatchException: Asset 'logo' from bundle 'hub' is 'qs::Texture', but 'qs::TextAsset' was "
            "expected.");
  // A cached asset gives a finished task, so its result can be read without a step of the stage.
  EXPECT_EQ(Cache().LoadAsync(_logo, _texture, {}, {}).Result(), Cache().Get(_logo, _texture));
}

TEST_F(AssetCacheTest, StartsAgainAfterAFailedLoad) {
  const AssetKey late{"late", "hub"};
  EXPECT_THROW(Await(Cache().LoadAsync(late, _text, {}, {})), AssetNotFoundException);
  // The second attempt finds the asset only if the failed load has been forgotten. The entry
  // matches the key in spite of its capital and its extension.
  _raw->Add("Late.txt", Make<TextAsset>());
  EXPECT_TRUE(Await(Cache().LoadAsync(late, _text, {}, {})));
}

TEST_F(AssetCacheTest, FindsAComponentOfAStoredTemplate) {
  const auto popup = Make<GameObject>("Popup");
  const HubPart& part = popup->Add<HubPart>();
  // Gives the missing component type an instance on another object, which the lookup in the popup
  // must not find.
  Make<GameObject>("Other")->Add<AbsentPart>();
  _raw->Add("Popup.json", popup);
  const AssetKey key{"popup", "hub"};
  Cache().Load(key, AssetType::Of<GameObject>());
  // Compares addresses, because the lookup must return the template's own component and not a
  // copy.
  EXPECT_EQ(AsAsset<HubPart>(Cache().Get(key, AssetType::Of<HubPart>())).get(), &part);
  EXPECT_THROW(Cache().Get(key, AssetType::Of<AbsentPart>()), ComponentNotFoundException);
  // A texture is no component, so here the request fails on the type of the asset itself.
  EXPECT_THROW(Cache().Get(key, _texture), AssetTypeMismatchException);
}

TEST_F(AssetCacheTest, EveryWayOfUnloadingDestroysTheAsset) {
  const std::function<void(const std::shared_ptr<Object>&, const std::string&)> ways[] = {
      [&](const auto& asset, const auto&) { Manager().UnloadAssets(IAssetBundleManager::Objects{asset}); },
      [&](const auto&, const auto& name) { Manager().UnloadAssets(Names{"invalid", "hub/" + name}); },
      [&](const auto&, const auto&) { Manager().UnloadBundleAssets({"hub"}); },
      [&](const auto&, const auto&) { Cache().Dispose(); },
  };
  for (const auto& unload : ways) {
    // The position in the array gives each way an asset of its own, from art0 to art3, so no round
    // meets the destroyed asset of an earlier one.
    const std::string name = "art" + std::to_string(&unload - ways);
    const auto art = Make<Texture>(1, 1);
    _raw->Add(name, art);
    unload(Cache().Load({name, "hub"}, _texture), name);
    EXPECT_TRUE(art->IsDestroyed()) << name;
    EXPECT_TRUE(Manager().GetLoadedAssets("hub").empty()) << name;
  }
  EXPECT_TRUE(Bundles().IsCached("hub"));
}

TEST_F(AssetCacheTest, ADestroyedAssetIsLoadedAgain) {
  const auto old = Cache().Load(_logo, _texture);
  // Unloading the bundle destroys the asset without telling the asset cache, which must notice
  // this by itself.
  Bundles().UnloadBundle("hub", true);
  EXPECT_FALSE(Cache().IsCached(_logo));
  LoadRemote("hub");
  // As old still owns the destroyed texture, the new one can't have the same address.
  EXPECT_NE(Cache().Load(_logo, _texture), old);
}

TEST_F(AssetCacheTest, DisposalCancelsARunningLoad) {
  const auto load = Cache().LoadAsync(_logo, _texture, {}, {});
  Cache().Dispose();
  // Lets the load run to its end after the disposal, to show that a late asset doesn't get into
  // the cache.
  _stage.Step(2);
  EXPECT_TRUE(load.IsCancelled());
  EXPECT_FALSE(Cache().IsCached(_logo));
}

class SpriteSheetsTest : public AssetCacheTest {
 protected:
  void SetUp() override {
    AssetCacheTest::SetUp();
    LoadRemote("sheets")->Add("Money.spritesheet", _money);
    // Money exists in its bundle, while Lost has a bundle that doesn't contain it. A sheet that
    // isn't listed here, such as Unknown, has no bundle at all.
    _sheets->BundleOfSheet = {{"Money", "sheets"}, {"Lost", "sheets"}};
  }
  void EngineRequests(const std::string& sheetName) {
    _stage.Engine().Get<LateSprites>().SheetRequested(sheetName, [this](auto sheet) { _received.push_back(sheet); });
  }
  // Creates the request if there is none, so asking for an outcome changes the repository. The
  // sheet must have a bundle, since the repository returns null otherwise.
  Task<> OutcomeOf(const std::string& sheetName) {
    return Get<RegularSpriteSheetRequestRepository>().TryGetSpriteSheetRequest(sheetName)->Outcome();
  }

  const std::shared_ptr<SpriteSheet> _money = Make<SpriteSheet>();
  std::vector<std::shared_ptr<SpriteSheet>> _received;
};

TEST_F(SpriteSheetsTest, AnswersARequestThatCameBeforeTheSheet) {
  _sheets->SheetsOfAsset["hub/logo"] = {"Money"};
  EngineRequests("Money");
  // No bundle is known for this sheet, so its callback is dropped without an error.
  EngineRequests("Unknown");
  EXPECT_TRUE(_received.empty());
  Await(Cache().LoadAsync(_logo, _texture, {}, {}));
  EXPECT_EQ(_received, std::vector{_money});
  EXPECT_EQ(FailureOf(OutcomeOf("Money")), "nothing");
}

TEST_F(SpriteSheetsTest, AnswersLaterRequestsUntilTheWatcherIsDisposed) {
  _sheets->SheetsOfAsset["hub/logo"] = {"Money"};
  Cache().Load(_logo, _texture);
  // The sheet is loaded, but the request stays open until a callback has received it.
  EXPECT_FALSE(OutcomeOf("Money").IsDone());
  EngineRequests("Money");
  Get<SpriteSheetRequestWatcher>().Dispose();
  EngineRequests("Money");
  EXPECT_EQ(_received, std::vector{_money});
}

TEST_F(SpriteSheetsTest, ASheetWithoutABundleFailsTheLoad) {
  _sheets->SheetsOfAsset = {{"hub/logo", {"Money", "Unknown"}}, {"hub/title", {"Money", "Unknown"}}};
  EngineRequests("Money");
  EXPECT_EQ(ThrownBy([&] { Cache().Load(_logo, _texture); }),
            "SpriteSheetNotFoundException: Unable to find sprite sheet 'Unknown'.");
  // The synchronous load fails before it hands over any sheet. The asynchronous one below has
  // started to load Money by the time it fails, and that sheet still reaches the engine.
  EXPECT_TRUE(_received.empty());

  EXPECT_THROW(Await(Cache().LoadAsync({"title", "hub"}, _text, {}, {})), SpriteSheetNotFoundException);
  _stage.Step(2);
  EXPECT_EQ(_received, std::vector{_money});
}

TEST_F(SpriteSheetsTest, ASheetThatDoesNotLoadFailsItsRequestToo) {
  _sheets->SheetsOfAsset = {{"hub/logo", {"Lost"}}, {"hub/title", {"Lost"}}};
  EXPECT_THROW(Cache().Load(_logo, _texture), AssetNotFoundException);
  EXPECT_TRUE(OutcomeOf("Lost").IsFailed());

  // Unloading the sheet removes its failed request, so the next line gets a new, open one. Without
  // this, the asynchronous half would only see the old failure.
  Cache().UnloadAsset(AssetKey{"Lost", "sheets"});
  EXPECT_FALSE(OutcomeOf("Lost").IsDone());
  EXPECT_THROW(Await(Cache().LoadAsync({"title", "hub"}, _text, {}, {})), AssetNotFoundException);
  EXPECT_TRUE(OutcomeOf("Lost").IsFailed());
}

TEST_F(SpriteSheetsTest, UnloadingTheBundleCancelsItsRequests) {
  // Keeps the task of this one request, since a later call of OutcomeOf would create a new request
  // after the removal.
  const auto outcome = OutcomeOf("Money");
  // Neither unloading the assets of the sheet's bundle nor unloading another bundle ends the
  // request. Only the unloading of its own bundle does.
  Manager().UnloadBundleAssets({"sheets"});
  Manager().UnloadBundles(true, false, {"hub"});
  EXPECT_FALSE(outcome.IsDone());
  Manager().UnloadBundles(true, false, {"sheets"});
  EXPECT_TRUE(outcome.IsCancelled());
}

}  // namespace
}  // namespace qs::assets
