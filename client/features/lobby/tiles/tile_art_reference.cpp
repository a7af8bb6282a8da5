/*
 * Remembers which loader and name a tile's art was loaded with, so that the reference can be given
 * back exactly once.
 */
#include "client/features/lobby/tiles/tile_art_reference.h"

#include <utility>

#include "base/exception.h"
#include "client/core/assets/cache/web_cache_loader.h"
#include "client/features/lobby/game_tiles_asset_loader.h"

namespace qs::lobby {

GameTileConfigurationStatus StatusOfFailedLoad(const std::exception_ptr& failure) {
  return As<assets::OutOfSpaceException>(failure) ? GameTileConfigurationStatus::NotAvailableDueToStorage
                                                  : GameTileConfigurationStatus::NotAvailable;
}

CancellationToken TileArtReference::Hold(IGameTilesAssetLoader& loader, std::string spriteSheetName) {
  Release();
  _loader = &loader;
  _spriteSheetName = std::move(spriteSheetName);
  // Release has cancelled the old source for good, so the new load needs a fresh one.
  _released = CancellationSource();
  return _released.Token();
}

void TileArtReference::Release() {
  _released.Cancel();
  // The exchange clears the loader, so a second Release removes nothing.
  if (const auto loader = std::exchange(_loader, nullptr)) loader->RemoveReference(_spriteSheetName);
}

}  // namespace qs::lobby
