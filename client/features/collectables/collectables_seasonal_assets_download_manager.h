#pragma once

#include <memory>
#include <string>

#include "base/cancellation.h"
#include "base/event.h"
#include "base/task.h"
#include "engine/assets/asset_type.h"

namespace qs {
class GameObject;
struct Sprite;
class SpriteSheet;
}  // namespace qs

namespace qs::collectables {

// Some cards have a template that doesn't move.
enum class CollectablesAssetType { Default, Static };

// The pictures of a season's cards. A getter returns null for what the season's bundle lacks.
class ICollectablesSeasonalAssetsDownloadManager {
 public:
  virtual ~ICollectablesSeasonalAssetsDownloadManager() = default;

  Event<> OnCollectablesAssetsLoaded;

  virtual bool IsAssetsDownloaded(const std::string& seasonName) const = 0;
  // Replaces the bundle of the former season.
  virtual Task<> DownloadAssets(std::string seasonName, CancellationToken token = {}) = 0;

  virtual std::shared_ptr<GameObject> GetAssetItem(const std::string& assetName, CollectablesAssetType type) = 0;
  // The template that doesn't move, if there is one.
  std::shared_ptr<GameObject> GetAsset(const std::string& assetName) {
    auto fixed = GetAssetItem(assetName, CollectablesAssetType::Static);
    return fixed ? fixed : GetAssetItem(assetName, CollectablesAssetType::Default);
  }
  virtual std::shared_ptr<Sprite> GetAssetSprite(const std::string& assetName) = 0;
  // A record, such as the list of the season's loading pictures.
  template <class T>
  std::shared_ptr<T> GetAssetObject(const std::string& assetName) {
    return AsAsset<T>(GetAssetObject(assetName, AssetType::Of<T>()));
  }
  virtual std::shared_ptr<Object> GetAssetObject(const std::string& assetName, const AssetType& type) = 0;
  virtual Task<std::shared_ptr<SpriteSheet>> LoadCollectablesSpriteSheet() = 0;
  // Where the season's bundle has the asset.
  virtual std::string GetAssetLocation(const std::string& assetName) const = 0;
};

}  // namespace qs::collectables
