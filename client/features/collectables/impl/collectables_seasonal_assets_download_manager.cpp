/*
 * Downloads the asset bundle of one season and then hands out objects, sprites and the sprite
 * sheet from it. DownloadAssets stores the bundle name before it loads, and the getters build
 * their paths from that name, so a download has to be started before they are used. The season
 * counts as downloaded once the load has finished, and then the listeners are told.
 */
#include "client/features/collectables/impl/collectables_seasonal_assets_download_manager.h"

#include <utility>

#include "base/log/log.h"
#include "base/text.h"
#include "client/core/assets/asset_bundles_provider_model.h"
#include "client/core/assets/asset_bundles_service.h"
#include "client/core/assets/asset_groups.h"
#include "engine/assets/sprite_sheet.h"
#include "engine/graphics/sprite.h"
#include "engine/scene/game_object.h"

namespace qs::collectables {
namespace {

constexpr const char* kBundleGroup = assets::AssetGroups::CollectablesSeasons;
constexpr const char* kBundleInSeason = "/collectablesassetbundle";

}  // namespace

// Without the check for empty, an empty season name would match the cleared field and count as
// downloaded.
bool CollectablesSeasonalAssetsDownloadManager::IsAssetsDownloaded(const std::string& seasonName) const {
  return !_downloadedSeason.empty() && _downloadedSeason == seasonName;
}

Task<> CollectablesSeasonalAssetsDownloadManager::DownloadAssets(std::string seasonName, CancellationToken token) {
  _downloadedSeason.clear();
  // "Summer-A" becomes "summer-a/collectablesassetbundle". _downloadedSeason keeps the name as it
  // was given, so IsAssetsDownloaded is sensitive to case.
  _bundleName = ToLower(seasonName) + kBundleInSeason;
  // A copy, because another call can change _bundleName while this one waits.
  const std::string bundleName = _bundleName;
  try {
    _bundlesService.DeleteOtherAssetBundlesInGroupExcept(kBundleGroup, bundleName);
    co_await _bundles.LoadBundle(kBundleGroup, bundleName, {}, std::move(token));
  } catch (...) {
    // The exception goes on to the caller after it is logged.
    Log::Warn(this, MessageOf(std::current_exception()));
    throw;
  }
  // The overtaken call returns without an error, so a normal return does not prove that its season
  // is loaded; ask IsAssetsDownloaded.
  if (bundleName != _bundleName) co_return;  // another season came in between
  _downloadedSeason = std::move(seasonName);
  // Comes after the name is stored, so a listener that asks IsAssetsDownloaded already gets true.
  OnCollectablesAssetsLoaded();
}

std::string CollectablesSeasonalAssetsDownloadManager::GetAssetLocation(const std::string& assetName) const {
  return _bundleName + '/' + assetName;
}

std::shared_ptr<GameObject> CollectablesSeasonalAssetsDownloadManager::GetAssetItem(const std::string& assetName,
                                                                                    CollectablesAssetType type) {
  // For "hat" the static variant is looked up as "hat_Static" in the same bundle.
  const bool isStatic = type == CollectablesAssetType::Static;
  return _bundlesService.LoadAsset<GameObject>(GetAssetLocation(isStatic ? assetName + "_Static" : assetName));
}

std::shared_ptr<Sprite> CollectablesSeasonalAssetsDownloadManager::GetAssetSprite(const std::string& assetName) {
  return _bundlesService.LoadAsset<Sprite>(GetAssetLocation(assetName));
}

std::shared_ptr<Object> CollectablesSeasonalAssetsDownloadManager::GetAssetObject(const std::string& assetName,
                                                                                  const AssetType& type) {
  return _bundlesService.LoadAsset(GetAssetLocation(assetName), type);
}

Task<std::shared_ptr<SpriteSheet>> CollectablesSeasonalAssetsDownloadManager::LoadCollectablesSpriteSheet() {
  return _bundlesService.LoadAssetAsync<SpriteSheet>(GetAssetLocation("AtlasCollectables"));
}

}  // namespace qs::collectables
