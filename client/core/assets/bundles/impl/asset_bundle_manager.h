/*
 * Declares the manager that serves asset and bundle requests given as plain strings. Its private
 * helpers turn a bundle name into its variant and a location into an AssetKey, with the bundle
 * name kept or replaced by that variant. Bundle work comes in single, recursive and
 * resolver-driven forms. The object keeps no list of loaded assets or bundles among its own
 * fields: it reaches both caches, the location parser and the variant resolver through injected
 * references.
 */
#pragma once

#include <memory>
#include <set>
#include <string>
#include <vector>

#include "base/container.h"
#include "client/core/assets/bundles/asset_bundle_manager.h"
#include "client/core/assets/bundles/asset_location.h"
#include "client/core/assets/bundles/bundle_dependency_resolver.h"

namespace qs::assets {

// Forward declarations are enough while these types are held by reference; code that calls into
// them must include their headers.
class AssetCache;
class BundleVariantResolver;
class IBundleCache;

class AssetBundleManager final : public Object, public IAssetBundleManager {
 public:
  bool AreAssetsLoaded(const Names& locations) const override;
  NamedAssets GetLoadedAssets(const std::string& bundleName) const override;
  std::shared_ptr<Object> GetAsset(const std::string& location, const AssetType& type) const override;
  Objects GetAssets(const AssetType& type, const Names& locations) const override;

  std::shared_ptr<Object> LoadAsset(const std::string& location, const AssetType& type) override;
  Objects LoadAssets(const AssetType& type, const Names& locations) override;
  // The strings, names, type and token are taken by value, so that a coroutine still owns them
  // after it suspends and the caller's arguments are gone.
  Task<std::shared_ptr<Object>> LoadAssetAsync(std::string location, AssetType type, ProgressSink progress,
                                               CancellationToken token) override;
  Task<Objects> LoadAssetsAsync(AssetType type, ProgressSink progress, CancellationToken token,
                                Names locations) override;

  Task<std::shared_ptr<Object>> FetchAsset(std::string location, AssetType type, ProgressSink progress,
                                           CancellationToken token) override;
  Task<Objects> FetchAssets(AssetType type, ProgressSink progress, CancellationToken token, Names locations) override;
  Task<> PrefetchAssets(ProgressSink progress, CancellationToken token, Names locations) override;

  void UnloadAssets(const Objects& assets) override;
  void UnloadAssets(const Names& locations) override;
  Task<> UnloadUnusedAssets(ProgressSink progress, CancellationToken token) override;

  bool AreBundlesLoaded(const Names& bundleNames) const override;
  Names GetLoadedBundleNames() const override;

  Task<> PrefetchBundlesSingle(ProgressSink progress, CancellationToken token, Names bundleNames) override;
  Task<> PrefetchBundlesRecursive(ProgressSink progress, CancellationToken token, Names bundleNames) override;
  // Unlike the other arguments, the resolver comes by reference. A temporary one dies at the end
  // of the caller's full expression, even if the task is still running.
  Task<> PrefetchBundles(const IBundleDependencyResolver& resolver, ProgressSink progress, CancellationToken token,
                         Names bundleNames) override;
  Task<> FetchBundlesSingle(ProgressSink progress, CancellationToken token, Names bundleNames) override;
  Task<> FetchBundlesRecursive(ProgressSink progress, CancellationToken token, Names bundleNames) override;
  Task<> FetchBundles(const IBundleDependencyResolver& resolver, ProgressSink progress, CancellationToken token,
                      Names bundleNames) override;
  void LoadEmbeddedBundlesSingle(const Names& bundleNames) override;
  void LoadEmbeddedBundlesRecursive(const Names& bundleNames) override;
  void LoadEmbeddedBundles(const IBundleDependencyResolver& resolver, const Names& bundleNames) override;

  void UnloadBundles(bool unloadAllAssets, bool unloadDependencies, const Names& bundleNames) override;
  void UnloadBundleAssets(const Names& bundleNames) override;

 private:
  std::string Variant(const std::string& bundleName) const;
  // Returns the variants of the dependencies.
  Names DependenciesOf(const IBundleDependencyResolver& resolver, const std::string& variant) const;

  // Parse keeps the bundle name of the location, and Locate replaces it by its variant. Both throw
  // AssetLocationInvalidException.
  AssetKey Parse(const std::string& location) const;
  // AssetLocationParser reports a bad location as an empty optional, which has to become the
  // exception here. For "ui/icons/star" it gives the asset "icons/star" of the bundle "ui", and
  // Locate then puts the variant of "ui" in the key.
  AssetKey Locate(const std::string& location) const;
  std::vector<AssetKey> LocateAll(const Names& locations) const;

  // Both must use the resolver before their first wait.
  Task<> PrefetchBundle(const IBundleDependencyResolver& resolver, std::string bundleName, ProgressSink progress,
                        CancellationToken token);
  Task<> FetchBundle(const IBundleDependencyResolver& resolver, std::string bundleName, ProgressSink progress,
                     CancellationToken token);
  // The set is shared by reference through one walk of the dependencies, so that a variant reached
  // by two paths, or by a cycle, can be recognised.
  void UnloadVariant(const std::string& variant, bool unloadAllAssets, bool unloadDependencies,
                     std::set<std::string>& visited);

  // The manager does not own the injected objects, so they must outlive it.
  AssetCache& _assetCache = Inject<AssetCache>();
  IBundleCache& _bundleCache = Inject<IBundleCache>();
  IAssetLocationParser& _assetLocationParser = Inject<IAssetLocationParser>();
  BundleVariantResolver& _bundleVariantResolver = Inject<BundleVariantResolver>();
  // A const member without an initializer needs a type that can be default-constructed as const;
  // otherwise the class loses its implicit constructor.
  const EmptyBundleDependencyResolver _noDependencies;
  const FullBundleDependencyResolver _listedDependencies{Inject<IAssetSourceReader>()};
};

}  // namespace qs::assets
