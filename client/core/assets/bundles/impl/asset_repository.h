#pragma once

#include <map>
#include <memory>
#include <optional>
#include <string>
#include <utility>
#include <vector>

#include "base/object.h"
#include "client/core/assets/bundles/asset_location.h"
#include "client/core/assets/bundles/impl/shared_load.h"

namespace qs::assets {

// Remembers loaded assets and running loads.
class AssetRepository : public Object {
 public:
  using Load = SharedLoad<std::shared_ptr<Object>>;

  std::vector<std::pair<std::string, std::shared_ptr<Object>>> GetBundleAssets(const std::string& bundleName) const;
  const std::map<AssetKey, std::shared_ptr<Object>>& GetAllAssets() const { return _assets; }
  // Null if the asset is not stored or has been destroyed.
  std::shared_ptr<Object> TryGetAsset(const AssetKey& key) const;
  // Null matches any destroyed asset.
  std::optional<AssetKey> TryGetAssetLocation(const Object* asset) const;
  void AddAsset(const AssetKey& key, std::shared_ptr<Object> asset);
  void RemoveAsset(const AssetKey& key) { _assets.erase(key); }
  void ClearAssets() { _assets.clear(); }

  std::optional<Load> TryGetTask(const AssetKey& key) const;
  void AddTask(const AssetKey& key, Load load);
  void RemoveTask(const AssetKey& key) { _tasks.erase(key); }
  void ClearTasks() { _tasks.clear(); }

 private:
  virtual bool ShouldBeCached(const AssetKey& key) const { return true; }

  std::map<AssetKey, std::shared_ptr<Object>> _assets;
  std::map<AssetKey, Load> _tasks;
};

// The application's repository keeps nothing, so that the engine can free every asset that is no longer in use.
class QsAssetRepository final : public AssetRepository {
  bool ShouldBeCached(const AssetKey& key) const override { return false; }
};

}  // namespace qs::assets
