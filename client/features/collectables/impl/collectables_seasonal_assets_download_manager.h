/*
 * Declares the model that keeps one season's asset bundle at a time. Two strings carry its state:
 * the bundle name is set when a download starts and serves to build asset paths, while the season
 * name is set when the download succeeds and answers whether the assets are there.
 */
#pragma once

#include <string>

#include "base/container.h"
#include "client/core/wiring/model.h"
#include "client/features/collectables/collectables_seasonal_assets_download_manager.h"

namespace qs::assets {
class IAssetBundlesProviderModel;
class IAssetBundlesService;
}  // namespace qs::assets

namespace qs::collectables {

class CollectablesSeasonalAssetsDownloadManager final : public Model,
                                                        public ICollectablesSeasonalAssetsDownloadManager {
 public:
  // Leaves _bundleName alone, so GetAssetLocation still builds paths into the latest bundle after
  // a reset.
  void Reset() override { _downloadedSeason.clear(); }

  bool IsAssetsDownloaded(const std::string& seasonName) const override;
  Task<> DownloadAssets(std::string seasonName, CancellationToken token) override;

  std::shared_ptr<GameObject> GetAssetItem(const std::string& assetName, CollectablesAssetType type) override;
  std::shared_ptr<Sprite> GetAssetSprite(const std::string& assetName) override;
  std::shared_ptr<Object> GetAssetObject(const std::string& assetName, const AssetType& type) override;
  Task<std::shared_ptr<SpriteSheet>> LoadCollectablesSpriteSheet() override;
  std::string GetAssetLocation(const std::string& assetName) const override;

 private:
  assets::IAssetBundlesProviderModel& _bundles = Inject<assets::IAssetBundlesProviderModel>();
  assets::IAssetBundlesService& _bundlesService = Inject<assets::IAssetBundlesService>();
  std::string _downloadedSeason;  // empty during a download, and after a failed one
  // Also tells a finished download whether a later one has taken its place.
  std::string _bundleName;        // of the latest download
};

}  // namespace qs::collectables
