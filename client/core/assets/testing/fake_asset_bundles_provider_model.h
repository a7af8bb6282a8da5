/*
 * Stands in for the remote bundle provider with plain maps and sets that a test fills and reads.
 * Every load goes through the download, which records the request, waits if downloads are held,
 * and then either fails or marks the bundle as cached; the load then marks it as loaded as well.
 * Contents and loaded state are kept by bundle name alone, while the cache is kept by group, so
 * equal bundle names in two groups share their assets.
 */
#pragma once

#include <map>
#include <optional>
#include <set>
#include <string>
#include <vector>

#include "base/completion_source.h"
#include "client/core/assets/asset_bundles_provider_model.h"

namespace qs::assets {

// Remote bundles that a test makes up. Loads and downloads complete at once, unless the test holds them:
//   bundles->Bundles["gametiles_a"]["Tile"] = GrowTemplate<TileView>();
// A bundle that is not in Bundles fails to download.
class FakeAssetBundlesProviderModel final : public Object, public IAssetBundlesProviderModel {
 public:
  std::map<std::string, std::map<std::string, std::shared_ptr<Object>>> Bundles;
  std::map<std::string, std::set<std::string>> Cached;  // bundle names by group
  std::set<std::string> Loaded;
  std::vector<std::string> Requested;  // "group/bundle" of every load and download

  void HoldDownloads() { _held.emplace(); }
  // Requires an earlier HoldDownloads. The hold is taken out before it is completed, so a download
  // that starts in reaction to the completion does not wait again.
  void FinishDownloads() { std::exchange(_held, std::nullopt)->TrySetResult(); }

  AssetBundleSourceType CurrentProviderType() const override { return AssetBundleSourceType::CDN; }

  Task<> DownloadAssetBundle(std::string group, std::string bundle, ProgressSink progress,
                             CancellationToken token) override {
    // Recorded before anything can fail, so held, cancelled and failed requests are listed too.
    Requested.push_back(group + "/" + bundle);
    if (_held) co_await _held->GetTask();
    // Cancellation and the bundle's existence are checked after the wait, so a test can cancel, or
    // add the bundle, while the download is held.
    token.ThrowIfCancelled();
    if (!Bundles.contains(bundle)) throw IoException("The bundle " + bundle + " cannot be downloaded");
    Cached[group].insert(bundle);
    progress(1);
  }
  Task<> LoadBundle(std::string group, std::string bundle, ProgressSink progress, CancellationToken token) override {
    // A cached bundle is "downloaded" again, so each load adds an entry to Requested. A failure or
    // cancellation leaves Loaded unchanged.
    co_await DownloadAssetBundle(group, bundle, progress, token);
    Loaded.insert(bundle);
  }
  Task<> LoadUntilThere(std::string group, std::string bundle, ProgressSink progress) override {
    // Makes a single attempt: a missing bundle fails at once instead of being asked for again.
    return LoadBundle(group, bundle, progress, {});
  }
  Task<> DownloadUntilThere(std::string group, std::string bundle) override {
    return DownloadAssetBundle(group, bundle, {}, {});
  }
  // Leaves Cached alone, as unloading does not delete the file.
  void UnloadBundle(const std::string&, const std::string& bundle) override { Loaded.erase(bundle); }
  bool IsAssetBundleLoaded(const std::string& bundle) const override { return Loaded.contains(bundle); }

  using IAssetBundlesProviderModel::GetLoadedAsset;
  using IAssetBundlesProviderModel::LoadAsset;
  Task<std::shared_ptr<Object>> LoadAsset(AssetType type, std::string group, std::string bundle, std::string asset,
                                          ProgressSink progress, CancellationToken token) override {
    co_await LoadBundle(group, bundle, progress, token);
    // LoadBundle has already failed for an unknown bundle, so the index cannot create a new entry
    // here.
    if (!Bundles[bundle].contains(asset)) throw IoException("Unable to find asset: " + asset);
    co_return GetLoadedAsset(type, bundle, asset);
  }
  std::shared_ptr<Object> GetLoadedAsset(const AssetType&, const std::string& bundle,
                                         const std::string& asset) override {
    // The type is ignored, and the asset comes back as the test stored it. Loaded is checked first
    // because indexing Bundles with an unknown name would add an empty bundle, which would then
    // count as downloadable.
    return Loaded.contains(bundle) && Bundles[bundle].contains(asset) ? Bundles[bundle][asset] : nullptr;
  }
  std::string GetAssetLocation(const std::string& bundle, const std::string& asset) const override {
    return bundle + "/" + asset;
  }

  bool IsBundleCached(const std::string& group, const std::string& bundle) const override {
    return Cached.contains(group) && Cached.at(group).contains(bundle);
  }
  std::vector<std::string> GetAllAssetBundles(const std::string& group) const override {
    if (!Cached.contains(group)) return {};
    return {Cached.at(group).begin(), Cached.at(group).end()};
  }
  void DeleteAssetBundlesInGroup(const std::string& group, const std::vector<std::string>& bundles) override {
    // Names that are not cached are skipped without an error. A deleted bundle stays loaded until
    // it is unloaded.
    for (const std::string& each : bundles) Cached[group].erase(each);
  }

  std::string GetPathForBundle(const std::string& group, const std::string& bundle) const override {
    return GetRootPathForBundleGroup(group) + "/Android/" + bundle;
  }
  std::string GetRootPathForBundleGroup(const std::string& group) const override { return "https://cdn.test/" + group; }

 private:
  std::optional<CompletionSource<>> _held;
};

}  // namespace qs::assets
