#pragma once

#include <functional>
#include <map>
#include <string>

#include "base/completion_source.h"
#include "client/core/assets/asset_bundles_service.h"
#include "engine/waits.h"

namespace qs::assets {

// Serves the assets that a test adds. An async load takes one frame, or waits while the test holds loads.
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
  Task<std::shared_ptr<Object>> LoadAssetAsync(std::string location, AssetType type, CancellationToken token) override {
    return LoadAfter(_held ? _held->GetTask() : NextFrame(std::move(token)), Self(this), std::move(location), type);
  }

  std::vector<std::string> Loaded;

 private:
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
