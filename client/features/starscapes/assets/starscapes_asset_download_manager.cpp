/*
 * Fetches star map assets and shares running and finished downloads among callers. Each public
 * getter picks a map, a name and a directory for GetAsset, which returns the stored task or starts
 * Download and stores the new one. A failed task stays in its map until the next request for that
 * name replaces it. Reset empties all the maps, so later requests start afresh.
 */
#include "client/features/starscapes/assets/starscapes_asset_download_manager.h"

#include <utility>

#include "base/exception.h"
#include "base/text.h"
#include "client/core/assets/asset_bundles_provider_model.h"
#include "client/core/assets/asset_groups.h"
#include "client/core/assets/disk_usage_provider.h"
#include "client/features/starscapes/assets/starscapes_constellation_configuration.h"
#include "client/features/starscapes/assets/starscapes_icon_asset.h"
#include "client/features/starscapes/assets/starscapes_stars_config.h"
#include "client/features/starscapes/assets/starscapes_template_asset.h"
#include "client/features/starscapes/data/sector.h"

namespace qs::starscapes {
namespace {

constexpr const char* kSectorsDirectory = "sectorconstellationconfig";
constexpr const char* kRanksDirectory = "ranks";
constexpr const char* kIconPostfix = "_icon";
constexpr std::int64_t kUsableSpaceThresholdInMB = 5;

const char* DirectoryOf(const Constellation& constellation) {
  return constellation.IsTemporal() ? "seasonalconstellations" : "regularconstellations";
}

}  // namespace

void StarscapesAssetDownloadManager::Reset() {
  _constellations.clear();
  _sectors.clear();
  _icons.clear();
  _templates.clear();
}

Task<std::shared_ptr<StarscapesConstellationConfiguration>>
StarscapesAssetDownloadManager::GetStarscapesConstellationConfiguration(const Constellation& constellation) {
  return GetAsset(_constellations, constellation.Shape(), DirectoryOf(constellation));
}

Task<std::shared_ptr<StarscapesStarsConfig>> StarscapesAssetDownloadManager::GetSectorConfig(const Sector& sector) {
  return GetAsset(_sectors, sector.Shape(), kSectorsDirectory);
}

Task<std::shared_ptr<StarscapesIconAsset>> StarscapesAssetDownloadManager::GetConstellationIcon(
    const Constellation& constellation) {
  // A temporal constellation with the shape "orion" gives the name "orion_icon" and the bundle
  // path "seasonalconstellations/orion_icon".
  return GetAsset(_icons, constellation.Shape() + kIconPostfix, DirectoryOf(constellation));
}

Task<std::shared_ptr<StarscapesIconAsset>> StarscapesAssetDownloadManager::GetSectorIcon(const Sector& sector) {
  return GetAsset(_icons, sector.Shape() + kIconPostfix, kSectorsDirectory);
}

Task<std::shared_ptr<StarscapesTemplateAsset>> StarscapesAssetDownloadManager::GetRankAsset(
    const std::string& assetId) {
  // Lowercasing the key makes "Gold" and "gold" share one download.
  return GetAsset(_templates, ToLower(assetId), kRanksDirectory);
}

template <class T>
Task<std::shared_ptr<T>> StarscapesAssetDownloadManager::GetAsset(Downloads<T>& downloads, const std::string& name,
                                                                  const std::string& directory) {
  // A task that is still running counts as known, so a second caller does not start another
  // download.
  if (const auto known = downloads.find(name); known != downloads.end() && !known->second.IsFailed()) {
    return known->second;
  }
  auto download = Download<T>(name, directory);
  // A failed task may still be stored under this name; emplace would keep it, but insert_or_assign
  // replaces it.
  downloads.insert_or_assign(name, download);
  return download;
}

// Takes the strings by value, because a coroutine does not extend the life of what a reference
// parameter refers to, and a caller's temporary, such as an icon's name, may be gone when the load
// resumes.
template <class T>
Task<std::shared_ptr<T>> StarscapesAssetDownloadManager::Download(std::string name, std::string directory) {
  // Exactly 5 MB free is still too little. The exception fails the task, so a later request checks
  // the space again.
  if (_disk.FreeSpace() / (1024 * 1024) <= kUsableSpaceThresholdInMB) {
    throw IoException("Usable storage space is less than " + std::to_string(kUsableSpaceThresholdInMB));
  }
  try {
    co_return co_await _bundles.LoadAsset<T>(assets::AssetGroups::Starscapes, directory + "/" + name, name);
  } catch (const OperationCancelledException&) {
    throw;
  } catch (const std::exception& failure) {
    throw IoException("Failed to load asset " + name + " - Cause: " + failure.what());
  }
}

}  // namespace qs::starscapes
