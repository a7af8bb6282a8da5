/*
 * Declares the service through which the client loads assets and manages bundles, from their
 * sources to their cached files. It keeps little state itself: sources, locations, loaded bundles
 * and cached files live in injected collaborators that other code can reach too. A bundle's source
 * is registered by the fetching methods or by AddSources, and its assets can be found by location
 * once it has loaded. Unloading a bundle and forgetting its source are separate steps, which some
 * methods combine.
 */
#pragma once

#include <memory>
#include <set>
#include <string>
#include <vector>

#include "base/container.h"
#include "client/core/assets/asset_bundles_service.h"
#include "client/core/wiring/model.h"

namespace qs::assets {

class AssetBundlesServiceAnalytics;
class IAssetBundleManager;
class IAssetSourceRepository;
class IBundleCache;
class ICaching;
class IQsAssetLocationRepository;
struct SkeletonSource;

class AssetBundlesService final : public Model, public IAssetBundlesService {
 public:
  // Throws if the package's bundle does not load.
  AssetBundlesService();
  void Reset() override;

  using IAssetBundlesService::LoadAsset;
  using IAssetBundlesService::LoadAssetAsync;
  // Returns null on failure, whereas LoadAssetAsync throws.
  std::shared_ptr<Object> LoadAsset(std::string_view location, const AssetType& type) override;
  Task<std::shared_ptr<Object>> LoadAssetAsync(std::string location, AssetType type, CancellationToken token,
                                               ProgressSink progress) override;
  void UnloadAsset(const std::string& location) override;
  // Returns assetName itself if there is no location, or if the only one found is in a different
  // skin.
  std::string GetAssetLocation(const std::string& bundleName, const std::string& assetName) const override;

  Task<> FetchBundle(std::string bundleName, std::string url, std::string group, ProgressSink progress,
                     CancellationToken token) override;
  // Makes a later fetch quicker but does not make the bundle's assets available.
  Task<> PreFetchExternalBundle(std::string bundleName, std::string url, std::string group, ProgressSink progress,
                                CancellationToken token) override;
  void LoadEmbeddedAssetBundleSync(const std::string& bundleName, const std::string& url,
                                   const std::string& group) override;
  void UnloadBundle(const std::string& bundleName, bool unloadAllAssets, bool unloadDependencies) override;
  bool AreBundlesLoaded(const std::vector<std::string>& bundleNames) const override;
  // The exemption holds only for Reset, not for an explicit UnloadBundle, and no method takes a
  // name off the list again.
  void SkipUnloadingForBundle(const std::string& bundleName) override { _skipBundleUnloading.insert(bundleName); }

  // Throws InvalidCastException if the fetched bundle was not read from a file.
  Task<std::shared_ptr<IBundle>> FetchExternalBundle(AssetSourcePtr source, ProgressSink progress,
                                                     CancellationToken token) override;
  void UnloadFetchedExternalBundle(const std::string& bundleName) override;
  void AddSources(const AssetSources& sources) override;
  void RemoveSources(bool unloadBundle, const AssetSourcePtr& source) override;
  // Ignores letter case and returns null for an unknown URL.
  AssetSourcePtr GetBundleSource(std::string_view url) const override;

  bool IsCached(const std::string& group, const std::string& url) const override;
  std::vector<std::string> GetAllAssetBundles(const std::string& group) const override;
  void DeleteCachedGroup(const std::string& group, bool ignoreCase) override;
  void DeleteAssetBundlesInGroup(const std::string& group, const std::vector<std::string>& bundleNames) override;
  // Keeps each folder whose name is part of nameToKeep, not just an exact match.
  void DeleteOtherAssetBundlesInGroupExcept(const std::string& group, const std::string& nameToKeep) override;
  void DeleteOldAssetBundles(const std::string& group, const AssetSources& sourcesToKeep) override;

 private:
  // Returns null if the asset should come from a bundle.
  std::shared_ptr<Object> FindPackaged(const std::string& location, const AssetType& type) const;
  bool IsSkin(const std::string& bundleName) const;

  // Throws for an empty URL, and returns the existing source if the URL is already known.
  AssetSourcePtr RegisterSource(const std::string& bundleName, const std::string& url, const std::string& group);
  void ForgetSource(const std::string& bundleName);
  // Must run after each successful load, or the assets of the bundle cannot be found by location.
  void OnBundleLoaded(const IBundle& bundle, const AssetSource& source);

  // These are resolved while the service is being constructed, and the constructor's body already
  // relies on them. The container must therefore be able to supply each of them by then.
  IAssetBundleManager& _assetBundleManager = Inject<IAssetBundleManager>();
  IAssetSourceRepository& _sources = Inject<IAssetSourceRepository>();
  IQsAssetLocationRepository& _locations = Inject<IQsAssetLocationRepository>();
  IBundleCache& _bundleCache = Inject<IBundleCache>();
  ICaching& _caching = Inject<ICaching>();
  AssetBundlesServiceAnalytics& _analytics = Inject<AssetBundlesServiceAnalytics>();
  SkeletonSource& _skeletons = Inject<SkeletonSource>();
  std::set<std::string> _skipBundleUnloading;
};

}  // namespace qs::assets
