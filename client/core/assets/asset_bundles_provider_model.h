#pragma once

#include <memory>
#include <string>
#include <utility>
#include <vector>

#include "base/cancellation.h"
#include "base/progress/progress_sink.h"
#include "base/task.h"
#include "client/core/assets/asset_bundle_source_type.h"
#include "client/core/assets/load_as.h"
#include "engine/assets/asset_type.h"

namespace qs::assets {

// Remote bundles by group (asset_groups.h) and name, from the source that the init data selects. Before the first init
// data nothing is cached or loaded, and whatever needs a bundle's path fails.
class IAssetBundlesProviderModel {
 public:
  virtual ~IAssetBundlesProviderModel() = default;

  virtual AssetBundleSourceType CurrentProviderType() const = 0;

  // Downloads the bundle unless it is cached, and loads it.
  virtual Task<> LoadBundle(std::string bundleGroup, std::string bundleName, ProgressSink progress = {},
                            CancellationToken token = {}) = 0;
  // Only downloads it.
  virtual Task<> DownloadAssetBundle(std::string bundleGroup, std::string bundleName, ProgressSink progress = {},
                                     CancellationToken token = {}) = 0;
  // The same, but if that fails, they try again every 30 seconds until the bundle is there. The task ends with the
  // first attempt. A soft restart ends the others, because the client then loads everything again.
  virtual Task<> LoadUntilThere(std::string bundleGroup, std::string bundleName, ProgressSink progress = {}) = 0;
  virtual Task<> DownloadUntilThere(std::string bundleGroup, std::string bundleName) = 0;
  // Also unloads the bundle's assets and dependencies.
  virtual void UnloadBundle(const std::string& bundleGroup, const std::string& bundleName) = 0;
  virtual bool IsAssetBundleLoaded(const std::string& bundleName) const = 0;

  // Loads the bundle first. Fails if there is no such asset.
  template <class T>
  Task<std::shared_ptr<T>> LoadAsset(std::string bundleGroup, std::string bundleName, std::string assetName,
                                     ProgressSink progress = {}, CancellationToken token = {}) {
    return LoadAs<T>(LoadAsset(AssetType::Of<T>(), std::move(bundleGroup), std::move(bundleName), std::move(assetName),
                               std::move(progress), std::move(token)));
  }
  // From a bundle that is loaded. Returns null if there is no such asset.
  template <class T>
  std::shared_ptr<T> GetLoadedAsset(const std::string& bundleName, const std::string& assetName) {
    return AsAsset<T>(GetLoadedAsset(AssetType::Of<T>(), bundleName, assetName));
  }
  virtual Task<std::shared_ptr<Object>> LoadAsset(AssetType type, std::string bundleGroup, std::string bundleName,
                                                  std::string assetName, ProgressSink progress,
                                                  CancellationToken token) = 0;
  virtual std::shared_ptr<Object> GetLoadedAsset(const AssetType& type, const std::string& bundleName,
                                                 const std::string& assetName) = 0;
  // The location under which IAssetBundlesService loads the asset.
  virtual std::string GetAssetLocation(const std::string& bundleName, const std::string& assetName) const = 0;

  // The bundles' files in the web cache.
  virtual bool IsBundleCached(const std::string& bundleGroup, const std::string& bundleName) const = 0;
  virtual std::vector<std::string> GetAllAssetBundles(const std::string& bundleGroup) const = 0;
  virtual void DeleteAssetBundlesInGroup(const std::string& bundleGroup,
                                         const std::vector<std::string>& bundleNames) = 0;

  // URLs. Both are empty if the content network has no base path for the group.
  virtual std::string GetPathForBundle(const std::string& bundleGroup, const std::string& bundleName) const = 0;
  virtual std::string GetRootPathForBundleGroup(const std::string& bundleGroup) const = 0;
};

}  // namespace qs::assets
