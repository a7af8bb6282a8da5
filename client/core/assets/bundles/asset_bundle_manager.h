#pragma once

#include <memory>
#include <string>
#include <utility>
#include <vector>

#include "base/cancellation.h"
#include "base/progress/progress_sink.h"
#include "base/task.h"
#include "engine/assets/asset_type.h"

namespace qs::assets {

class IBundleDependencyResolver;

// Fetches, loads and unloads bundles by their invariant names, and assets by their locations. It does not count users:
// one unload releases a bundle for everyone. In a list, the first failure ends the task and the other items continue.
//
// A load never returns null. Cast its result with AsAsset<T>, or its task with LoadAs<T>:
//   co_await LoadAs<Texture>(manager.LoadAssetAsync(location, AssetType::Of<Texture>(), progress, token));
class IAssetBundleManager {
 public:
  using Names = std::vector<std::string>;
  using Objects = std::vector<std::shared_ptr<Object>>;
  using NamedAssets = std::vector<std::pair<std::string, std::shared_ptr<Object>>>;

  virtual ~IAssetBundleManager() = default;

  // Only assets that the asset repository keeps count as loaded, and the application's repository keeps none.
  virtual bool AreAssetsLoaded(const Names& locations) const = 0;
  virtual NamedAssets GetLoadedAssets(const std::string& bundleName) const = 0;
  virtual std::shared_ptr<Object> GetAsset(const std::string& location, const AssetType& type) const = 0;
  virtual Objects GetAssets(const AssetType& type, const Names& locations) const = 0;

  // These need the asset's bundle to be loaded.
  virtual std::shared_ptr<Object> LoadAsset(const std::string& location, const AssetType& type) = 0;
  virtual Objects LoadAssets(const AssetType& type, const Names& locations) = 0;
  virtual Task<std::shared_ptr<Object>> LoadAssetAsync(std::string location, AssetType type, ProgressSink progress,
                                                       CancellationToken token) = 0;
  // The result is in the order in which the loads ended.
  virtual Task<Objects> LoadAssetsAsync(AssetType type, ProgressSink progress, CancellationToken token,
                                        Names locations) = 0;

  // These fetch the asset's bundle and its dependencies first.
  virtual Task<std::shared_ptr<Object>> FetchAsset(std::string location, AssetType type, ProgressSink progress,
                                                   CancellationToken token) = 0;
  // The result is in the order in which the loads ended.
  virtual Task<Objects> FetchAssets(AssetType type, ProgressSink progress, CancellationToken token,
                                    Names locations) = 0;
  virtual Task<> PrefetchAssets(ProgressSink progress, CancellationToken token, Names locations) = 0;

  virtual void UnloadAssets(const Objects& assets) = 0;
  // Skips invalid locations.
  virtual void UnloadAssets(const Names& locations) = 0;
  virtual Task<> UnloadUnusedAssets(ProgressSink progress, CancellationToken token) = 0;

  virtual bool AreBundlesLoaded(const Names& bundleNames) const = 0;
  // The full names, by which their sources are registered.
  virtual Names GetLoadedBundleNames() const = 0;

  // Single means without dependencies. Recursive adds those that the bundle's own source lists. A resolver is only
  // used during the call, so it may be a temporary.
  virtual Task<> PrefetchBundlesSingle(ProgressSink progress, CancellationToken token, Names bundleNames) = 0;
  virtual Task<> PrefetchBundlesRecursive(ProgressSink progress, CancellationToken token, Names bundleNames) = 0;
  virtual Task<> PrefetchBundles(const IBundleDependencyResolver& resolver, ProgressSink progress,
                                 CancellationToken token, Names bundleNames) = 0;
  virtual Task<> FetchBundlesSingle(ProgressSink progress, CancellationToken token, Names bundleNames) = 0;
  virtual Task<> FetchBundlesRecursive(ProgressSink progress, CancellationToken token, Names bundleNames) = 0;
  virtual Task<> FetchBundles(const IBundleDependencyResolver& resolver, ProgressSink progress, CancellationToken token,
                              Names bundleNames) = 0;
  virtual void LoadEmbeddedBundlesSingle(const Names& bundleNames) = 0;
  virtual void LoadEmbeddedBundlesRecursive(const Names& bundleNames) = 0;
  virtual void LoadEmbeddedBundles(const IBundleDependencyResolver& resolver, const Names& bundleNames) = 0;

  // unloadDependencies unloads the whole tree of dependencies, including those that other bundles still use.
  virtual void UnloadBundles(bool unloadAllAssets, bool unloadDependencies, const Names& bundleNames) = 0;
  // The bundles stay loaded.
  virtual void UnloadBundleAssets(const Names& bundleNames) = 0;
};

}  // namespace qs::assets
