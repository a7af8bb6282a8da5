#pragma once

#include <exception>
#include <string>

#include "base/cancellation.h"
#include "engine/scene/handle.h"

namespace qs::lobby {

class IGameTilesAssetLoader;

// How far a tile's art is loaded.
enum class GameTileConfigurationStatus { Pending, Available, NotAvailable, NotAvailableDueToStorage };

GameTileConfigurationStatus StatusOfFailedLoad(const std::exception_ptr& failure);

// The one reference that a view holds on a game's art.
class TileArtReference {
 public:
  // Call right before starting a load, which is what takes the reference. Releases an earlier reference. The token is
  // cancelled on release; the load's result must then be dropped.
  [[nodiscard]] CancellationToken Hold(IGameTilesAssetLoader& loader, std::string spriteSheetName);
  // Does nothing if no reference is held.
  void Release();

 private:
  Handle<IGameTilesAssetLoader> _loader;
  std::string _spriteSheetName;
  CancellationSource _released;
};

}  // namespace qs::lobby
