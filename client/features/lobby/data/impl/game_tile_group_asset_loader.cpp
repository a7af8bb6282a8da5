/*
 * Loads the tile-group file and the groups' bundles, which share one bundle group in the cache.
 * The file is requested as text, parsed and kept in _data, from which GameTileGroupData serves it.
 * The loads of the groups are handed on to the bundle provider, with the group's asset id as the
 * name of the bundle.
 */
#include "client/features/lobby/data/impl/game_tile_group_asset_loader.h"

#include "base/json.h"
#include "client/core/assets/asset_bundles_provider_model.h"
#include "client/core/assets/asset_groups.h"
#include "client/core/assets/cache/cache_entry.h"
#include "client/core/assets/localization_asset_service.h"
#include "client/features/lobby/data/game_tile_group_configuration.h"
#include "client/features/lobby/data/game_tile_group_data.h"
#include "engine/files/path.h"

namespace qs::lobby {
namespace {

constexpr const char* kGroupingBundleGroup = assets::AssetGroups::ContentGrouping;
constexpr const char* kGroupingConfigFileName = "game_tile_groups.json";

}  // namespace

Task<IGameTileGroupAssetLoader::GroupDataPtr> GameTileGroupAssetLoader::LoadContentGroupingConfiguration(
    ProgressSink, CancellationToken token) {
  const std::string url = JoinPath(_bundles.GetRootPathForBundleGroup(kGroupingBundleGroup), kGroupingConfigFileName);
  const std::string text = co_await _textFiles.RequestAssetAsync(kGroupingBundleGroup, url, false, std::move(token));
  try {
    // Callers that hold the earlier data keep it, as a new object replaces the pointer. If parsing
    // throws, _data stays what it was.
    _data = std::make_shared<const lobby::GameTileGroupData>(lobby::GameTileGroupData::Parse(text));
  } catch (const JsonException&) {
    // The file has no checksum, so the cache would keep a corrupt one for good. The groups' bundles stay.
    _bundles.DeleteAssetBundlesInGroup(kGroupingBundleGroup, {assets::CacheEntry(url).Name()});
    // The caller must learn of the failure; a later call can fetch the file again, as the cached
    // one has been deleted.
    throw;
  }
  co_return _data;
}

bool GameTileGroupAssetLoader::IsGameTileGroupAvailable(const std::string& assetId) const {
  return _bundles.IsBundleCached(kGroupingBundleGroup, assetId);
}

Task<std::shared_ptr<GameTileGroupConfiguration>> GameTileGroupAssetLoader::GetGameTileGroupConfiguration(
    std::string assetId, ProgressSink progress, CancellationToken token) {
  // The id is passed twice, once for the bundle and once for the asset in it.
  return _bundles.LoadAsset<GameTileGroupConfiguration>(kGroupingBundleGroup, assetId, assetId, std::move(progress),
                                                        std::move(token));
}

Task<> GameTileGroupAssetLoader::DownloadGameTileGroup(std::string assetId, ProgressSink progress,
                                                       CancellationToken token) {
  return _bundles.LoadBundle(kGroupingBundleGroup, std::move(assetId), std::move(progress), std::move(token));
}

}  // namespace qs::lobby
