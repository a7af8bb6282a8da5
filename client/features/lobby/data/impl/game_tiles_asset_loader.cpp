/*
 * Loads the art of game tiles from one bundle per sprite sheet and shares it between callers by
 * counting references. The three loads go through Load, which adds a reference, waits for its turn
 * on the record, downloads the bundle if it is not there and then lets the record load the assets
 * still missing. A caller gives its reference back with RemoveReference, also after a failed load,
 * since a failure does not take it off. Once no reference is left, the textures and feature
 * sprites are unloaded, while the bundle stays.
 */
#include "client/features/lobby/data/impl/game_tiles_asset_loader.h"

#include "base/scope_guard.h"
#include "client/core/assets/asset_bundles_provider_model.h"
#include "client/core/assets/asset_bundles_service.h"
#include "client/core/assets/asset_groups.h"
#include "client/core/assets/cache/cache_entry.h"
#include "client/core/assets/cache/web_cache_loader.h"
#include "client/core/device/disk_usage.h"
#include "client/features/lobby/game_tile_configuration.h"
#include "engine/assets/assets.h"
#include "engine/files/folders.h"
#include "engine/platform.h"
#include "engine/waits.h"

namespace qs::lobby {
namespace {

constexpr const char* kTileBundleGroup = assets::AssetGroups::GameTiles;
constexpr std::int64_t kBytesNeededForDownload = 100'000'000;

void UnloadTileAsset(const std::shared_ptr<Object>& asset) {
  if (asset) Assets::Current().Unload(*asset);
}

}  // namespace

template <class Result>
Task<Result> GameTilesAssetLoader::Load(std::string spriteSheetName, Task<Result> (GameTileBundle::*loadAssets)()) {
  GameTileBundle& record = _records.try_emplace(spriteSheetName, GameTileBundle{spriteSheetName}).first->second;
  // Counted before the wait, so that a caller still in the queue keeps the assets from being
  // unloaded.
  ++record.ReferenceCount;

  bool hasWaitedForDownload = false;
  while (record.OperationInProcess) {
    co_await NextFrame();
    hasWaitedForDownload |= record.State == GameTileBundleState::Loading;
  }
  // A caller that waited for a download shares its failure instead of starting the same download
  // again at once. One that comes later tries anew.
  if (hasWaitedForDownload && record.LastException) std::rethrow_exception(record.LastException);

  // The flag is a lock: nothing may be awaited between the loop above and this line.
  record.OperationInProcess = true;
  record.LastException = nullptr;
  const ScopeGuard unlock([&record] { record.OperationInProcess = false; });
  try {
    // The callers may all have given up during an await, so the count is checked again after each
    // stage; the exception then leads to the unloading below.
    record.ThrowIfUnreferenced();
    if (record.State == GameTileBundleState::NotLoaded) co_await Download(record);
    record.ThrowIfUnreferenced();
    Result result = co_await (record.*loadAssets)();
    record.ThrowIfUnreferenced();
    co_return result;
  } catch (...) {
    record.LastException = std::current_exception();
    record.UnloadIfUnreferenced();
    throw;
  }
}

Task<> GameTilesAssetLoader::Download(GameTileBundle& record) {
  while (_downloadsInProgress > SimultaneousDownloadsLimit) {
    co_await NextFrame();
    // Gives up the wait when no one wants the tile any more. _downloadsInProgress has not been
    // raised yet, so nothing must be undone.
    record.ThrowIfUnreferenced();
  }
  ++_downloadsInProgress;
  record.State = GameTileBundleState::Loading;
  // Runs on success and failure alike. After a failure AssetBundle is still null, so the state
  // returns to NotLoaded and a later Load downloads again.
  const ScopeGuard finish([this, &record] {
    --_downloadsInProgress;
    record.State = record.AssetBundle ? GameTileBundleState::Loaded : GameTileBundleState::NotLoaded;
  });

  assets::CacheEntry entry(_bundlesProvider.GetPathForBundle(kTileBundleGroup, "gametile_" + record.Name));
  entry.SetGroup(kTileBundleGroup);
  RequireSpaceFor(entry.Url());
  record.AssetBundle = co_await _webCache.DownloadAndLoad<std::shared_ptr<Bundle>>(entry);
}

void GameTilesAssetLoader::RequireSpaceFor(const std::string& url) const {
  const std::int64_t usable = device::DiskUsage::Instance().GetUsableSpace(Platform::Get<Folders>().Persistent);
  // The limit concerns only new downloads: with 99,999,999 bytes free, a cached bundle passes and
  // an uncached one throws.
  if (usable >= kBytesNeededForDownload || _bundlesService.IsCached(kTileBundleGroup, url)) return;
  throw assets::OutOfSpaceException("Not enough space to download asset bundle");
}

Task<LobbyGameTileAssets> GameTilesAssetLoader::LoadGameTileTexture(std::string spriteSheetName) {
  return Load(std::move(spriteSheetName), &GameTileBundle::LoadTileArt);
}

Task<ExpandedLobbyGameTileAssets> GameTilesAssetLoader::LoadExpandedAssets(std::string spriteSheetName) {
  return Load(std::move(spriteSheetName), &GameTileBundle::LoadExpandedArt);
}

Task<std::shared_ptr<Sprite>> GameTilesAssetLoader::LoadMissionIcon(std::string spriteSheetName) {
  return Load(std::move(spriteSheetName), &GameTileBundle::LoadIcon);
}

void GameTilesAssetLoader::RemoveReference(const std::string& spriteSheetName) {
  const auto found = _records.find(spriteSheetName);
  if (spriteSheetName.empty() || found == _records.end()) return;
  GameTileBundle& record = found->second;
  --record.ReferenceCount;
  if (!record.OperationInProcess) record.UnloadIfUnreferenced();  // otherwise the running load does it
}

bool GameTilesAssetLoader::HasReferences(const std::string& spriteSheetName) const {
  const auto found = _records.find(spriteSheetName);
  return !spriteSheetName.empty() && found != _records.end() && found->second.ReferenceCount > 0;
}

template <class T>
Task<> GameTilesAssetLoader::GameTileBundle::LoadIfMissing(std::shared_ptr<T>& asset, std::string suffix) {
  // Fields filled by an earlier load are kept, so tile art and expanded art load the configuration
  // they share only once.
  if (!asset) asset = co_await AssetBundle->LoadAsync<T>(Name + suffix);
}

Task<LobbyGameTileAssets> GameTilesAssetLoader::GameTileBundle::LoadTileArt() {
  co_await LoadIfMissing(SmallBackgroundTexture, "_bkd_s");
  co_await LoadIfMissing(LobbyGameTileConfiguration, "_lobby");
  co_return LobbyGameTileAssets{LobbyGameTileConfiguration, SmallBackgroundTexture};
}

Task<ExpandedLobbyGameTileAssets> GameTilesAssetLoader::GameTileBundle::LoadExpandedArt() {
  co_await LoadIfMissing(ExpandedBackgroundTexture, "_bkd_e");
  co_await LoadIfMissing(LobbyGameTileConfiguration, "_lobby");
  if (!Features) co_await LoadFeatures();
  co_return ExpandedLobbyGameTileAssets{LobbyGameTileConfiguration, *Features, ExpandedBackgroundTexture};
}

Task<> GameTilesAssetLoader::GameTileBundle::LoadFeatures() {
  const auto exists =
      LobbyGameTileConfiguration ? *LobbyGameTileConfiguration->ExistingGameFeatures : std::vector<bool>();
  std::vector<std::shared_ptr<Sprite>> sprites(exists.size());
  for (std::size_t index = 0; index < exists.size(); ++index) {
    // The index is kept: {true, false, true} loads "_feature_0" and "_feature_2" and leaves a null
    // between them.
    if (exists[index]) co_await LoadIfMissing(sprites[index], "_feature_" + std::to_string(index));
  }
  // Set only when all are loaded; after a failure in between it stays unset and the next load
  // starts over.
  Features = std::move(sprites);
}

Task<std::shared_ptr<Sprite>> GameTilesAssetLoader::GameTileBundle::LoadIcon() {
  co_await LoadIfMissing(MissionIcon, "_missionicon");
  co_return MissionIcon;
}

void GameTilesAssetLoader::GameTileBundle::ThrowIfUnreferenced() const {
  if (ReferenceCount < 1) throw OperationCancelledException();
}

void GameTilesAssetLoader::GameTileBundle::UnloadIfUnreferenced() {
  if (ReferenceCount > 0) return;
  // Cleared as well as unloaded, so that LoadIfMissing fetches it again for the next caller.
  UnloadTileAsset(std::exchange(SmallBackgroundTexture, nullptr));
  UnloadTileAsset(std::exchange(ExpandedBackgroundTexture, nullptr));
  if (!Features) return;
  for (const auto& each : *Features) {
    if (each) UnloadTileAsset(each->From);
    // The bundle must drop the sprite too, or it would return it again with the destroyed texture.
    UnloadTileAsset(each);
  }
  Features.reset();
}

}  // namespace qs::lobby
