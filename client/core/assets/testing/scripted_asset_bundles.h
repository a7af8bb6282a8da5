#pragma once

#include <functional>
#include <map>
#include <string>

#include "base/completion_source.h"
#include "client/core/assets/asset_bundles_service.h"
#include "engine/waits.h"

namespace qs::assets {

// Serves the assets that a test adds. An async load takes one frame, or waits while the test holds loads. There are
// no bundles: a test of downloads uses the real service (delivery/testing/) or FakeAssetBundlesProviderModel.
class ScriptedAssetBundles final : public Object, public IAssetBundlesService {
 public:
  void Add(std::string location, std::shared_ptr<Object> asset) { _assets[std::move(location)] = std::move(asset); }
  // Makes an async load of the asset fail and a synchronous load return null.
  void Break(std::string location) { _assets[std::move(location)] = nullptr; }
  // Optional fallback for locations that the test has not added.
  std::function<std::shared_ptr<Object>(const std::string& location)> Other;

  void HoldLoads() { _held.emplace(); }
  void FinishLoads() {
    const auto held = std::exchange(_held, std::nullopt);
    held->TrySetResult();
  }

  using IAssetBundlesService::LoadAsset;
  using IAssetBundlesService::LoadAssetAsync;
  std::shared_ptr<Object> LoadAsset(std::string_view location, const AssetType&) override {
    const std::string name(location);
    Loaded.push_back(name);
    const auto found = _assets.find(name);
    if (found != _assets.end()) return found->second;
    return Other ? Other(name) : nullptr;
  }
  Task<std::shared_ptr<Object>> LoadAssetAsync(std::string location, AssetType type, CancellationToken token,
                                               ProgressSink) override {
    return LoadAfter(_held ? _held->GetTask() : NextFrame(std::move(token)), Self(this), std::move(location), type);
  }

  std::string GetAssetLocation(const std::string&, const std::string& assetName) const override { return assetName; }

  std::vector<std::string> Loaded;

 private:
  using Text = const std::string&;

  [[noreturn]] static void Refuse() { throw InvalidOperationException("ScriptedAssetBundles has no bundles"); }
  Task<> FetchBundle(std::string, std::string, std::string, ProgressSink, CancellationToken) override { Refuse(); }
  Task<> PreFetchExternalBundle(std::string, std::string, std::string, ProgressSink, CancellationToken) override {
    Refuse();
  }
  Task<std::shared_ptr<IBundle>> FetchExternalBundle(AssetSourcePtr, ProgressSink, CancellationToken) override {
    Refuse();
  }
  void LoadEmbeddedAssetBundleSync(Text, Text, Text) override { Refuse(); }
  bool AreBundlesLoaded(const std::vector<std::string>& names) const override { return names.empty(); }
  bool IsCached(Text, Text) const override { return false; }
  AssetSourcePtr GetBundleSource(std::string_view) const override { return nullptr; }
  std::vector<std::string> GetAllAssetBundles(Text) const override { return {}; }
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

  // Static, because a member coroutine would keep this object alive while it waits.
  static Task<std::shared_ptr<Object>> LoadAfter(Task<> wait, std::weak_ptr<ScriptedAssetBundles> from,
                                                 std::string location, AssetType type) {
    co_await wait;
    const auto self = from.lock();
    const auto found = self->_assets.find(location);
    if (found != self->_assets.end() && !found->second) throw IoException("The bundle with " + location + " is broken");
    co_return self->LoadAsset(location, type);
  }

  std::map<std::string, std::shared_ptr<Object>> _assets;
  std::optional<CompletionSource<>> _held;
};

}  // namespace qs::assets
