/*
 * Loads assets from bundles and checks each result against the type its caller asked for. A load
 * looks in the repository first, then asks the bundle, stores the asset and loads the sprite
 * sheets it needs, passing each sheet or its failure on to the request registered for it.
 * Asynchronous callers for the same key share one running load, which the repository lists until
 * RunLoad ends. Dispose cancels running loads through a token linked into each of them.
 */
#include "client/core/assets/bundles/impl/asset_cache.h"

#include <exception>

#include "base/scope_guard.h"
#include "base/when_all.h"
#include "client/core/assets/bundles/asset_management_exceptions.h"
#include "client/core/assets/bundles/bundle.h"
#include "client/core/assets/bundles/bundle_cache.h"
#include "client/core/assets/bundles/impl/asset_repository.h"
#include "client/core/assets/bundles/impl/sprite_sheet_requests.h"
#include "client/core/assets/bundles/impl/sprite_sheet_resolver.h"
#include "engine/assets/assets.h"
#include "engine/scene/game_object.h"

namespace qs::assets {
namespace {

// A stored or joined asset may have been loaded as another type than this caller wants.
std::shared_ptr<Object> CheckAssetType(const AssetKey& key, std::shared_ptr<Object> asset, const AssetType& type) {
  if (type.Fits(asset)) return asset;
  // A component is traced to its owner, so a prefab stored as one component can still answer a
  // request for another. What is returned then is the game object, not the component.
  const auto* component = dynamic_cast<const Component*>(asset.get());
  const auto carrier = component ? Self(&component->Owner()) : std::dynamic_pointer_cast<GameObject>(asset);
  if (carrier && ComponentType::Find(type.Key.FullName())) {
    if (type.Fits(carrier)) return carrier;
    throw ComponentNotFoundException(key.AssetName, key.BundleName, type.Key);
  }
  throw AssetTypeMismatchException(key.AssetName, key.BundleName, asset->Type(), type.Key);
}

// The request must be registered before its sheet is loaded; a missing one is reported like an
// unknown sheet.
std::shared_ptr<SpriteSheetRequest> RequireSheetRequest(RegularSpriteSheetRequestRepository& requests,
                                                        const std::string& sheetName) {
  auto request = requests.TryGetSpriteSheetRequest(sheetName);
  if (!request) throw SpriteSheetNotFoundException(sheetName);
  return request;
}

}  // namespace

// TryGetAsset hides destroyed assets, so such an entry counts as not cached and the next load
// fetches it again.
bool AssetCache::IsCached(const AssetKey& key) const { return _repository.TryGetAsset(key) != nullptr; }

std::vector<std::pair<std::string, std::shared_ptr<Object>>> AssetCache::GetLoadedAssets(
    const std::string& bundleName) const {
  return _repository.GetBundleAssets(bundleName);
}

std::shared_ptr<Object> AssetCache::Get(const AssetKey& key, const AssetType& type) const {
  auto asset = _repository.TryGetAsset(key);
  if (!asset) throw AssetNotCachedException(key.AssetName, key.BundleName);
  return CheckAssetType(key, std::move(asset), type);
}

std::shared_ptr<Object> AssetCache::Load(const AssetKey& key, const AssetType& type) {
  if (IsCached(key)) return Get(key, type);
  auto asset = _bundleCache.Get(key.BundleName)->LoadAsset(key.AssetName, type);
  // Stored before the sheets are loaded, so that a sheet leading back to this key finds the asset
  // instead of loading it again without end. The pointer is copied here because it is still needed
  // below.
  _repository.AddAsset(key, asset);
  asset = CheckAssetType(key, std::move(asset), type);
  LoadSpriteSheets(key);
  return asset;
}

Task<std::shared_ptr<Object>> AssetCache::LoadAsync(AssetKey key, AssetType type, ProgressSink progress,
                                                    CancellationToken token) {
  // Comes before the lookup, so a cancelled caller gets the cancellation even for a cached asset.
  token.ThrowIfCancelled();
  if (IsCached(key)) co_return Get(key, type);
  const CancellationToken linked = CancellationSource({_disposeTokenSource.Token(), token}).Token();
  // The dispose token stays cancelled, so an uncached request made after Dispose stops here and
  // starts no bundle work.
  linked.ThrowIfCancelled();
  auto asset = co_await JoinOrStartLoad(key, type, std::move(progress), linked);
  co_return CheckAssetType(key, std::move(asset), type);
}

// Not a coroutine: nothing suspends between the lookup and AddTask, so a second caller on the same
// thread cannot slip in and start the same load twice.
Task<std::shared_ptr<Object>> AssetCache::JoinOrStartLoad(const AssetKey& key, const AssetType& type,
                                                          ProgressSink progress, const CancellationToken& token) {
  // A joiner adds only its progress sink. The load keeps running on the token of the caller that
  // started it.
  if (const auto running = _repository.TryGetTask(key)) return JoinLoad(*running, std::move(progress));
  // Fetched before AddTask, so that an exception here leaves no task behind that would never
  // finish.
  auto bundle = _bundleCache.Get(key.BundleName);
  const CompletionSource<std::shared_ptr<Object>> callers;
  const AssetRepository::Load load{LinkedProgress(std::move(progress)), callers.GetTask()};
  // Must come before Spawn. A load that finishes at once removes its task on the way out, and
  // adding it afterwards would leave a finished load listed as running.
  _repository.AddTask(key, load);
  Spawn(DeliverLoad(RunLoad(std::move(bundle), key, type, load.Progress, token), callers));
  return load.Outcome;
}

// The guard removes the task on success, failure and cancellation alike.
Task<std::shared_ptr<Object>> AssetCache::RunLoad(std::shared_ptr<IBundle> bundle, AssetKey key, AssetType type,
                                                  ProgressSink progress, CancellationToken token) {
  // Holds the repository, since a load that still waits at shutdown ends after the container is destroyed.
  const ScopeGuard leave([repository = Self(&_repository), &key] { repository->RemoveTask(key); });
  auto asset = co_await bundle->LoadAssetAsync(key.AssetName, type, std::move(progress), token);
  // Dispose may have run during the wait; without this check the asset would be put into a
  // repository that was already cleared.
  token.ThrowIfCancelled();
  _repository.AddAsset(key, asset);
  co_await LoadSpriteSheetsAsync(key, token);
  co_return asset;
}

void AssetCache::UnloadAsset(const Object* asset) {
  // The repository matches null to an entry whose asset is gone. Release then removes that key
  // without an engine unload.
  if (const auto key = _repository.TryGetAssetLocation(asset)) Release(*key);
}

void AssetCache::UnloadAsset(const AssetKey& key) {
  Release(key);
  _sheetRequests.RemoveSpriteSheet(key);
}

void AssetCache::UnloadBundleAssets(const std::string& bundleName, bool isUnloadingBundle) {
  // GetBundleAssets returns a copy, so Release can remove entries during the loop.
  for (const auto& [assetName, asset] : _repository.GetBundleAssets(bundleName)) Release({assetName, bundleName});
  if (isUnloadingBundle) _sheetRequests.RemoveSpriteSheets(bundleName);
}

void AssetCache::Dispose() {
  // Cancelled first, so that loads still waiting on a bundle throw when they resume rather than
  // store their asset.
  _disposeTokenSource.Cancel();
  for (const auto& [key, asset] : _repository.GetAllAssets()) Assets::Current().Unload(*asset);
  _repository.ClearAssets();
  _repository.ClearTasks();
}

void AssetCache::Release(const AssetKey& key) {
  // Taken before the removal, which may drop the repository's last reference. It is null for a
  // destroyed asset, which needs no unload.
  const auto asset = _repository.TryGetAsset(key);
  _repository.RemoveAsset(key);
  if (asset) Assets::Current().Unload(*asset);
}

AssetKey AssetCache::LocateSheet(const std::string& sheetName) const {
  const auto bundleName = _sheetResolver.ResolveSpriteSheetBundle(sheetName);
  if (!bundleName) throw SpriteSheetNotFoundException(sheetName);
  return {sheetName, *bundleName};
}

void AssetCache::LoadSpriteSheets(const AssetKey& key) {
  std::vector<AssetKey> sheets;
  // All sheets are located before the first is loaded, so an unknown one throws before any request
  // is touched.
  for (const std::string& name : _sheetResolver.ResolveSpriteSheets(key)) sheets.push_back(LocateSheet(name));
  for (const AssetKey& sheet : sheets) {
    const auto request = RequireSheetRequest(_sheetRequests, sheet.AssetName);
    try {
      request->SetResult(AsAsset<SpriteSheet>(Load(sheet, AssetType::Of<SpriteSheet>())));
    } catch (...) {
      // Waiters on the request get the same failure as the caller. The sheets after this one are
      // not loaded.
      request->SetException(std::current_exception());
      throw;
    }
  }
}

Task<> AssetCache::LoadSpriteSheetsAsync(AssetKey key, CancellationToken token) {
  token.ThrowIfCancelled();
  std::vector<Task<>> loads;
  for (const std::string& name : _sheetResolver.ResolveSpriteSheets(key)) {
    loads.push_back(LoadSpriteSheetAsync(name, token));
  }
  co_await WhenAll(std::move(loads));
}

// The name is taken by value because the list it comes from is gone before this coroutine ends.
Task<> AssetCache::LoadSpriteSheetAsync(std::string sheetName, CancellationToken token) {
  const AssetKey key = LocateSheet(sheetName);
  const auto request = RequireSheetRequest(_sheetRequests, sheetName);
  try {
    const auto sheet = co_await LoadAsync(key, AssetType::Of<SpriteSheet>(), nullptr, token);
    // LoadAsync may have joined a load that runs on another token, so it can succeed although this
    // one was cancelled.
    token.ThrowIfCancelled();
    request->SetResult(AsAsset<SpriteSheet>(sheet));
  } catch (...) {
    // Cancellation arrives here too, so waiters on the request are released with an exception.
    request->SetException(std::current_exception());
    throw;
  }
}

}  // namespace qs::assets
