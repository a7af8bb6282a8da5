#pragma once

#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "base/cancellation.h"
#include "base/event.h"
#include "base/progress/progress_sink.h"
#include "base/task.h"
#include "client/core/assets/asset_sources_forward.h"
#include "client/core/assets/load_as.h"
#include "engine/assets/asset_type.h"

namespace qs::assets {

// Loads bundles by URL, and their assets by location. A feature that knows its bundle by group and name uses
// IAssetBundlesProviderModel. Every failure is logged as a warning and passed to the caller. A soft restart unloads
// the remote bundles.
class IAssetBundlesService {
 public:
  virtual ~IAssetBundlesService() = default;

  // Raised after every successful fetch or load of a bundle.
  Event<> AssetBundleLoaded;

  // Assets. A location is an asset's path or its name. A path in a loaded bundle selects that asset. Otherwise, the
  // built-in assets come first.

  // Returns null if there is no such asset or if loading fails.
  template <class T>
  std::shared_ptr<T> LoadAsset(std::string_view location) {
    return AsAsset<T>(LoadAsset(location, AssetType::Of<T>()));
  }
  // Loads over several frames.
  template <class T>
  Task<std::shared_ptr<T>> LoadAssetAsync(std::string location, CancellationToken token = {},
                                          ProgressSink progress = {}) {
    return LoadAs<T>(LoadAssetAsync(std::move(location), AssetType::Of<T>(), std::move(token), std::move(progress)));
  }
  virtual std::shared_ptr<Object> LoadAsset(std::string_view location, const AssetType& type) = 0;
  virtual Task<std::shared_ptr<Object>> LoadAssetAsync(std::string location, AssetType type, CancellationToken token,
                                                       ProgressSink progress) = 0;
  virtual void UnloadAsset(const std::string& location) = 0;
  // Prefers the asset in this bundle to one of the same name in another. Returns the name if no bundle lists it.
  virtual std::string GetAssetLocation(const std::string& bundleName, const std::string& assetName) const = 0;

  // Bundles.

  // Downloads the bundle unless it is cached, and loads it.
  virtual Task<> FetchBundle(std::string bundleName, std::string url, std::string group, ProgressSink progress = {},
                             CancellationToken token = {}) = 0;
  // Only downloads it.
  virtual Task<> PreFetchExternalBundle(std::string bundleName, std::string url, std::string group,
                                        ProgressSink progress = {}, CancellationToken token = {}) = 0;
  virtual void LoadEmbeddedAssetBundleSync(const std::string& bundleName, const std::string& url,
                                           const std::string& group) = 0;
  virtual void UnloadBundle(const std::string& bundleName, bool unloadAllAssets, bool unloadDependencies) = 0;
  virtual bool AreBundlesLoaded(const std::vector<std::string>& bundleNames) const = 0;
  // From now on, a soft restart leaves this bundle loaded.
  virtual void SkipUnloadingForBundle(const std::string& bundleName) = 0;

  // Bundles for which the caller has a source, such as the files of a lobby component.

  virtual Task<std::shared_ptr<IBundle>> FetchExternalBundle(AssetSourcePtr source, ProgressSink progress = {},
                                                             CancellationToken token = {}) = 0;
  // Also forgets the bundle's source. Its loaded assets stay usable.
  virtual void UnloadFetchedExternalBundle(const std::string& bundleName) = 0;
  virtual void AddSources(const AssetSources& sources) = 0;
  virtual void RemoveSources(bool unloadBundle, const AssetSourcePtr& source) = 0;
  // Ignores case. Null if no source has this URL.
  virtual AssetSourcePtr GetBundleSource(std::string_view url) const = 0;

  // The bundles' files in the web cache.

  virtual bool IsCached(const std::string& group, const std::string& url) const = 0;
  virtual std::vector<std::string> GetAllAssetBundles(const std::string& group) const = 0;
  virtual void DeleteCachedGroup(const std::string& group, bool ignoreCase) = 0;
  virtual void DeleteAssetBundlesInGroup(const std::string& group, const std::vector<std::string>& bundleNames) = 0;
  // Keeps every bundle whose name is part of this one: "season_b" also keeps "season".
  virtual void DeleteOtherAssetBundlesInGroupExcept(const std::string& group, const std::string& nameToKeep) = 0;
  virtual void DeleteOldAssetBundles(const std::string& group, const AssetSources& sourcesToKeep) = 0;
};

}  // namespace qs::assets
