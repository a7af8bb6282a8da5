/*
 * Implements the asset service for the time before bundles can be loaded. Loading an asset goes
 * through Find. Calls that would load a bundle throw, questions about bundles are answered as if
 * there were none, and calls that unload, delete or change sources do nothing.
 */
#pragma once

#include <memory>
#include <string>
#include <string_view>

#include "base/object.h"
#include "client/core/assets/asset_bundles_service.h"

namespace qs::assets {

// The assets shipped with the application. A view whose template is not among them opens as a skeleton.
class PackagedAssets final : public Object, public IAssetBundlesService {
 public:
  std::shared_ptr<Object> LoadAsset(std::string_view location, const AssetType& type) override;
  // Location and type are taken by value because the coroutine uses them after its first wait,
  // when the caller's own may be gone.
  Task<std::shared_ptr<Object>> LoadAssetAsync(std::string location, AssetType type, CancellationToken token,
                                               ProgressSink) override;
  // The name itself serves as the location, and the bundle name is ignored.
  std::string GetAssetLocation(const std::string&, const std::string& assetName) const override { return assetName; }

 private:
  using Text = const std::string&;

  // As this never returns, the methods below need no return value. They are not coroutines, so the
  // exception leaves the call itself and not the awaiting of its task.
  [[noreturn]] static void Refuse() { throw InvalidOperationException("Bundles cannot be loaded yet"); }
  Task<> FetchBundle(std::string, std::string, std::string, ProgressSink, CancellationToken) override { Refuse(); }
  Task<> PreFetchExternalBundle(std::string, std::string, std::string, ProgressSink, CancellationToken) override {
    Refuse();
  }
  Task<std::shared_ptr<IBundle>> FetchExternalBundle(AssetSourcePtr, ProgressSink, CancellationToken) override {
    Refuse();
  }
  void LoadEmbeddedAssetBundleSync(Text, Text, Text) override { Refuse(); }
  // An empty list is satisfied because it asks for nothing. A list with even one name is not.
  bool AreBundlesLoaded(const std::vector<std::string>& names) const override { return names.empty(); }
  bool IsCached(Text, Text) const override { return false; }
  AssetSourcePtr GetBundleSource(std::string_view) const override { return nullptr; }
  std::vector<std::string> GetAllAssetBundles(Text) const override { return {}; }
  // From here on, calls are ignored instead of refused: no bundle was loaded, so callers can clean
  // up without handling an exception.
  void UnloadAsset(Text) override {}
  void UnloadBundle(Text, bool, bool) override {}
  void UnloadFetchedExternalBundle(Text) override {}
  void SkipUnloadingForBundle(Text) override {}
  void AddSources(const AssetSources&) override {}
  void RemoveSources(bool, const AssetSourcePtr&) override {}
  void DeleteCachedGroup(Text, bool) override {}
  void DeleteAssetBundlesInGroup(Text, const std::vector<std::string>&) override {}
  void DeleteOtherAssetBundlesInGroupExcept(Text, Text) override {}
  void DeleteOldAssetBundles(Text, const AssetSources&) override {}

  static std::shared_ptr<Object> Find(std::string_view location, const AssetType& type);
};

}  // namespace qs::assets
