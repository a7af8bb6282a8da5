/*
 * Implements asset loading and disposal for bundles, with the shared steps in LoadedBundle and the
 * engine calls in its two subclasses. The cancelled state of _disposeTokenSource doubles as the
 * disposed flag: it blocks new loads and cancels running ones.
 */
#include "client/core/assets/bundles/impl/bundle_kinds.h"

#include "client/core/assets/asset_file_name.h"
#include "client/core/assets/bundles/asset_management_exceptions.h"
#include "engine/assets/assets.h"

namespace qs::assets {

std::shared_ptr<Object> LoadedBundle::LoadAsset(const std::string& assetName, const AssetType& type) {
  if (IsDisposed()) throw BundleDisposedException(_name);
  auto asset = Content().Load(assetName, type);
  if (!asset) throw AssetNotFoundException(assetName, _name, type.Key);
  return asset;
}

Task<std::shared_ptr<Object>> LoadedBundle::LoadAssetAsync(std::string assetName, AssetType type, ProgressSink progress,
                                                           CancellationToken token) {
  if (IsDisposed()) throw BundleDisposedException(_name);
  const CancellationToken linked = CancellationSource({token, _disposeTokenSource.Token()}).Token();
  linked.ThrowIfCancelled();
  auto asset = co_await Content().LoadAsync(assetName, type, std::move(progress), linked);
  // Disposal can happen during the wait, and the content is then already released, so the late
  // asset is released by itself. If only the caller cancelled, the asset stays with the open
  // bundle.
  if (asset && IsDisposed()) ReleaseLateAsset(*asset);
  // Comes before the null check, so that a cancelled load reports cancellation and not a missing
  // asset.
  linked.ThrowIfCancelled();
  if (!asset) throw AssetNotFoundException(assetName, _name, type.Key);
  co_return asset;
}

void LoadedBundle::Dispose(bool unloadAllAssets) {
  if (IsDisposed()) return;
  // Marks the bundle as disposed before its content goes. A second Dispose returns early, so the
  // first call's unloadAllAssets decides.
  _disposeTokenSource.Cancel();
  ReleaseContent(unloadAllAssets);
}

bool RegularBundle::HasAsset(const std::string& assetName) const { return _rawBundle->Contains(assetName); }

std::vector<std::string> RegularBundle::GetAllAssetNames() const {
  std::vector<std::string> names = _rawBundle->AssetPaths();
  // Replaces each path in place, so two paths with the same file name give that name twice.
  for (std::string& name : names) name = AssetFileName(name);
  return names;
}

void RegularBundle::ReleaseContent(bool unloadAllAssets) { _rawBundle->Unload(unloadAllAssets); }

void RegularBundle::ReleaseLateAsset(Object& asset) { Assets::Current().Unload(asset); }

bool ResourcesBundle::HasAsset(const std::string& assetName) const {
  throw InvalidOperationException("ResourcesBundle doesn't support HasAsset.");
}

std::vector<std::string> ResourcesBundle::GetAllAssetNames() const {
  throw InvalidOperationException("ResourcesBundle doesn't support GetAllAssetNames.");
}

Bundle& ResourcesBundle::Content() const { return Assets::Current().BuiltIn(); }

}  // namespace qs::assets
