/*
 * Turns asset locations and invariant bundle names into full variant names and passes the work on
 * to the asset cache and the bundle cache. The load calls go straight to the asset cache, while
 * the fetch calls first bring the bundle and its dependencies into memory. Asynchronous lists run
 * through StartEach, which starts all items together and splits the progress between them. The
 * caches are asked by variant name, so a name has to be resolved here before it reaches them.
 */
#include "client/core/assets/bundles/impl/asset_bundle_manager.h"

#include <algorithm>
#include <utility>

#include "base/progress/progress_aggregator.h"
#include "base/when_all.h"
#include "client/core/assets/bundles/asset_management_exceptions.h"
#include "client/core/assets/bundles/bundle.h"
#include "client/core/assets/bundles/bundle_cache.h"
#include "client/core/assets/bundles/impl/asset_cache.h"
#include "client/core/assets/bundles/impl/bundle_variants.h"
#include "engine/assets/assets.h"
#include "engine/waits.h"

namespace qs::assets {
namespace {

constexpr float kFetchShareOfAsset = 0.9f;
constexpr float kLoadShareOfAsset = 0.1f;

// Calls start(item, sink) for all items before its first wait, each with an equal share of the progress.
template <class Item, class Start>
Task<> StartEach(std::vector<Item> items, ProgressSink progress, CancellationToken token, Start start) {
  // A token that is already cancelled ends the task before any item is started.
  token.ThrowIfCancelled();
  ProgressAggregator shares(std::move(progress));
  std::vector<Task<>> tasks;
  // Four items get 0.25 each. With an empty list the loop body never runs, so nothing is divided
  // by zero.
  for (const Item& item : items) tasks.push_back(start(item, shares.Add(1 / static_cast<float>(items.size()))));
  co_await WhenAll(std::move(tasks));
  // Cancelling during the wait fails the task even if every item has succeeded.
  token.ThrowIfCancelled();
}

// The list is shared, since the other loads continue after one has failed.
Task<> AppendWhenLoaded(Task<std::shared_ptr<Object>> load, std::shared_ptr<IAssetBundleManager::Objects> assets) {
  // The list is touched only after the wait, so a failed load adds nothing to it.
  auto asset = co_await std::move(load);
  assets->push_back(std::move(asset));
}

// Drops the bundle from the result, so that fetches fit into the list of plain tasks that WhenAll
// is given.
Task<> WhenFetched(Task<std::shared_ptr<IBundle>> fetch) { co_await std::move(fetch); }

}  // namespace

// An invalid location counts as not loaded instead of throwing. An empty list gives true.
bool AssetBundleManager::AreAssetsLoaded(const Names& locations) const {
  return std::ranges::all_of(locations, [this](const std::string& location) {
    const auto key = _assetLocationParser.ParseAssetLocation(location);
    return key && _assetCache.IsCached({key->AssetName, Variant(key->BundleName)});
  });
}

IAssetBundleManager::NamedAssets AssetBundleManager::GetLoadedAssets(const std::string& bundleName) const {
  return _assetCache.GetLoadedAssets(Variant(bundleName));
}

std::shared_ptr<Object> AssetBundleManager::GetAsset(const std::string& location, const AssetType& type) const {
  return _assetCache.Get(Locate(location), type);
}

IAssetBundleManager::Objects AssetBundleManager::GetAssets(const AssetType& type, const Names& locations) const {
  Objects assets;
  for (const AssetKey& key : LocateAll(locations)) assets.push_back(_assetCache.Get(key, type));
  return assets;
}

std::shared_ptr<Object> AssetBundleManager::LoadAsset(const std::string& location, const AssetType& type) {
  return _assetCache.Load(Locate(location), type);
}

// All locations are resolved before the first load, so an invalid one throws with nothing loaded.
// If a load throws, the later ones are not tried, and those already done are not undone.
IAssetBundleManager::Objects AssetBundleManager::LoadAssets(const AssetType& type, const Names& locations) {
  Objects assets;
  for (const AssetKey& key : LocateAll(locations)) assets.push_back(_assetCache.Load(key, type));
  return assets;
}

// Since this is a coroutine, an invalid location fails the task and does not throw at the call.
Task<std::shared_ptr<Object>> AssetBundleManager::LoadAssetAsync(std::string location, AssetType type,
                                                                 ProgressSink progress, CancellationToken token) {
  co_return co_await _assetCache.LoadAsync(Locate(location), type, std::move(progress), std::move(token));
}

Task<IAssetBundleManager::Objects> AssetBundleManager::LoadAssetsAsync(AssetType type, ProgressSink progress,
                                                                       CancellationToken token, Names locations) {
  const auto assets = std::make_shared<Objects>();
  // LocateAll runs before StartEach, so one invalid location fails the whole task before any load
  // begins.
  co_await StartEach(LocateAll(locations), std::move(progress), token, [&](const AssetKey& key, ProgressSink share) {
    return AppendWhenLoaded(_assetCache.LoadAsync(key, type, std::move(share), token), assets);
  });
  // Every load has ended by now, so nothing can still append to the list that is moved out.
  co_return std::move(*assets);
}

Task<std::shared_ptr<Object>> AssetBundleManager::FetchAsset(std::string location, AssetType type,
                                                             ProgressSink progress, CancellationToken token) {
  token.ThrowIfCancelled();
  // Takes the invariant name from Parse and not the variant from Locate, because
  // FetchBundlesRecursive resolves variants itself.
  Names bundleNames{Parse(location).BundleName};
  ProgressAggregator steps(std::move(progress));
  co_await FetchBundlesRecursive(steps.Add(kFetchShareOfAsset), token, std::move(bundleNames));
  token.ThrowIfCancelled();
  // The location is parsed again here. A parser that knows the assets of loaded bundles, like the
  // application's, may give another key once the fetch is done.
  co_return co_await LoadAssetAsync(location, type, steps.Add(kLoadShareOfAsset), token);
}

Task<IAssetBundleManager::Objects> AssetBundleManager::FetchAssets(AssetType type, ProgressSink progress,
                                                                   CancellationToken token, Names locations) {
  const auto assets = std::make_shared<Objects>();
  // Each item parses its own location, unlike in LoadAssetsAsync, so an invalid one does not keep
  // the other fetches from starting.
  co_await StartEach(locations, std::move(progress), token, [&](const std::string& location, ProgressSink share) {
    return AppendWhenLoaded(FetchAsset(location, type, std::move(share), token), assets);
  });
  co_return std::move(*assets);
}

Task<> AssetBundleManager::PrefetchAssets(ProgressSink progress, CancellationToken token, Names locations) {
  Names bundleNames;
  for (const std::string& location : locations) {
    std::string name = Parse(location).BundleName;
    // Lists each bundle once. Three locations in two bundles give two names, and each then has
    // half of the progress.
    if (std::ranges::find(bundleNames, name) == bundleNames.end()) bundleNames.push_back(std::move(name));
  }
  co_await PrefetchBundlesRecursive(std::move(progress), std::move(token), std::move(bundleNames));
}

void AssetBundleManager::UnloadAssets(const Objects& assets) {
  for (const auto& asset : assets) _assetCache.UnloadAsset(asset.get());
}

void AssetBundleManager::UnloadAssets(const Names& locations) {
  for (const std::string& location : locations) {
    const auto key = _assetLocationParser.ParseAssetLocation(location);
    if (key) _assetCache.UnloadAsset(AssetKey{key->AssetName, Variant(key->BundleName)});
  }
}

Task<> AssetBundleManager::UnloadUnusedAssets(ProgressSink progress, CancellationToken token) {
  token.ThrowIfCancelled();
  // The engine's unloading cannot be stopped, so the token only ends the wait for it.
  const Task<> unloading = Assets::Current().UnloadUnused();
  // The condition holds its own copy of the task, so it does not depend on this coroutine's local
  // variable.
  co_await WaitUntil([unloading] { return unloading.IsDone(); }, std::move(token));
  // Rethrows a failure of the unloading; without this line it would pass as success.
  unloading.Result();
  progress(1);
}

// Tells nothing about dependencies: a bundle counts as loaded even if those it needs are not. An
// empty list gives true.
bool AssetBundleManager::AreBundlesLoaded(const Names& bundleNames) const {
  return std::ranges::all_of(bundleNames,
                             [this](const std::string& name) { return _bundleCache.IsCached(Variant(name)); });
}

IAssetBundleManager::Names AssetBundleManager::GetLoadedBundleNames() const {
  Names names;
  for (const auto& bundle : _bundleCache.GetLoadedBundles()) names.push_back(bundle->Name());
  return names;
}

Task<> AssetBundleManager::PrefetchBundlesSingle(ProgressSink progress, CancellationToken token, Names bundleNames) {
  return PrefetchBundles(_noDependencies, std::move(progress), std::move(token), std::move(bundleNames));
}

Task<> AssetBundleManager::PrefetchBundlesRecursive(ProgressSink progress, CancellationToken token, Names bundleNames) {
  return PrefetchBundles(_listedDependencies, std::move(progress), std::move(token), std::move(bundleNames));
}

Task<> AssetBundleManager::PrefetchBundles(const IBundleDependencyResolver& resolver, ProgressSink progress,
                                           CancellationToken token, Names bundleNames) {
  // The lambda refers to the parameters of this function, which is not a coroutine and returns at
  // the first wait. That works only because StartEach calls the lambda for all items before it
  // waits. FetchBundles relies on the same order.
  return StartEach(std::move(bundleNames), std::move(progress), token,
                   [&](const std::string& name, ProgressSink share) {
                     return PrefetchBundle(resolver, name, std::move(share), token);
                   });
}

Task<> AssetBundleManager::FetchBundlesSingle(ProgressSink progress, CancellationToken token, Names bundleNames) {
  return FetchBundles(_noDependencies, std::move(progress), std::move(token), std::move(bundleNames));
}

Task<> AssetBundleManager::FetchBundlesRecursive(ProgressSink progress, CancellationToken token, Names bundleNames) {
  return FetchBundles(_listedDependencies, std::move(progress), std::move(token), std::move(bundleNames));
}

Task<> AssetBundleManager::FetchBundles(const IBundleDependencyResolver& resolver, ProgressSink progress,
                                        CancellationToken token, Names bundleNames) {
  return StartEach(std::move(bundleNames), std::move(progress), token,
                   [&](const std::string& name, ProgressSink share) {
                     return FetchBundle(resolver, name, std::move(share), token);
                   });
}

void AssetBundleManager::LoadEmbeddedBundlesSingle(const Names& bundleNames) {
  LoadEmbeddedBundles(_noDependencies, bundleNames);
}

void AssetBundleManager::LoadEmbeddedBundlesRecursive(const Names& bundleNames) {
  LoadEmbeddedBundles(_listedDependencies, bundleNames);
}

// Dependencies are loaded before the bundle that needs them. If one throws, the bundle itself and
// the rest of the list are skipped, but what was loaded before stays loaded.
void AssetBundleManager::LoadEmbeddedBundles(const IBundleDependencyResolver& resolver, const Names& bundleNames) {
  for (const std::string& name : bundleNames) {
    const std::string variant = Variant(name);
    for (const std::string& dependency : DependenciesOf(resolver, variant)) _bundleCache.LoadEmbedded(dependency);
    _bundleCache.LoadEmbedded(variant);
  }
}

void AssetBundleManager::UnloadBundles(bool unloadAllAssets, bool unloadDependencies, const Names& bundleNames) {
  std::set<std::string> visited;  // dependencies may form a cycle
  for (const std::string& name : bundleNames) {
    // One set serves the whole list: if two of the named bundles depend on a third, that one is
    // unloaded once.
    UnloadVariant(Variant(name), unloadAllAssets, unloadDependencies, visited);
  }
}

void AssetBundleManager::UnloadBundleAssets(const Names& bundleNames) {
  for (const std::string& name : bundleNames) _assetCache.UnloadBundleAssets(Variant(name), false);
}

// Sources and loaded bundles are known only by full names, such as "lobby.etc2" for "lobby". A
// name from a caller or a dependency list must pass through here before a cache is asked.
std::string AssetBundleManager::Variant(const std::string& bundleName) const {
  return _bundleVariantResolver.ResolveBundle(bundleName);
}

// The resolver is asked by the full name, but its answer may hold invariant names, so each is
// resolved in place. This covers one level only, and duplicates stay in the list.
IAssetBundleManager::Names AssetBundleManager::DependenciesOf(const IBundleDependencyResolver& resolver,
                                                              const std::string& variant) const {
  Names dependencies = resolver.ResolveDependencies(variant);
  for (std::string& name : dependencies) name = Variant(name);
  return dependencies;
}

// The bundle name in the key is still the one from the parser. Use Locate for a key that goes to
// the asset cache.
AssetKey AssetBundleManager::Parse(const std::string& location) const {
  auto key = _assetLocationParser.ParseAssetLocation(location);
  if (!key) throw AssetLocationInvalidException(location);
  return *std::move(key);
}

AssetKey AssetBundleManager::Locate(const std::string& location) const {
  AssetKey key = Parse(location);
  key.BundleName = Variant(key.BundleName);
  return key;
}

// Throws at the first invalid location, so callers get either all keys, in the order of the
// locations, or none.
std::vector<AssetKey> AssetBundleManager::LocateAll(const Names& locations) const {
  std::vector<AssetKey> keys;
  for (const std::string& location : locations) keys.push_back(Locate(location));
  return keys;
}

// Downloads need no order among themselves, so the bundle and its dependencies start together. The
// resolver must not be used after the first wait, as it may be gone by then; the name is taken by
// value for the same reason.
Task<> AssetBundleManager::PrefetchBundle(const IBundleDependencyResolver& resolver, std::string bundleName,
                                          ProgressSink progress, CancellationToken token) {
  token.ThrowIfCancelled();
  const std::string variant = Variant(bundleName);
  std::vector<Task<>> downloads;
  for (const std::string& dependency : DependenciesOf(resolver, variant)) {
    downloads.push_back(_bundleCache.Prefetch(dependency, progress, token));
  }
  downloads.push_back(_bundleCache.Prefetch(variant, progress, token));
  co_await WhenAll(std::move(downloads));
  token.ThrowIfCancelled();
}

// Unlike a prefetch, this has two stages: the bundle is requested only after all its dependencies
// are in memory. As in PrefetchBundle, the resolver is used only before the first wait.
Task<> AssetBundleManager::FetchBundle(const IBundleDependencyResolver& resolver, std::string bundleName,
                                       ProgressSink progress, CancellationToken token) {
  token.ThrowIfCancelled();
  const std::string variant = Variant(bundleName);
  std::vector<Task<>> dependencies;
  for (const std::string& dependency : DependenciesOf(resolver, variant)) {
    dependencies.push_back(WhenFetched(_bundleCache.Fetch(dependency, progress, token)));
  }
  // A dependency that fails ends the task here, so the bundle itself is then not fetched.
  co_await WhenAll(std::move(dependencies));
  token.ThrowIfCancelled();
  co_await _bundleCache.Fetch(variant, progress, token);
  token.ThrowIfCancelled();
}

void AssetBundleManager::UnloadVariant(const std::string& variant, bool unloadAllAssets, bool unloadDependencies,
                                       std::set<std::string>& visited) {
  // With A needing B and B needing A, the second visit to A returns here and ends the recursion.
  if (!visited.insert(variant).second) return;
  // Clears the asset cache before the bundle goes, so that it does not keep assets which the
  // unloading of the bundle destroys.
  if (unloadAllAssets) _assetCache.UnloadBundleAssets(variant, true);
  _bundleCache.UnloadBundle(variant, unloadAllAssets);
  if (!unloadDependencies) return;
  // The list comes from the source and not from the loaded bundle, so it can still be read after
  // the unload. Each dependency passes through the same steps, which reaches the whole tree, while
  // fetching takes one level.
  for (const std::string& dependency : DependenciesOf(_listedDependencies, variant)) {
    UnloadVariant(dependency, unloadAllAssets, true, visited);
  }
}

}  // namespace qs::assets
