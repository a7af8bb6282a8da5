#pragma once

#include <memory>
#include <string>
#include <vector>

#include "base/task.h"

namespace qs {
struct Sprite;
class Texture;
}  // namespace qs
namespace qs::app {
class LobbyGameTileConfiguration;
}

namespace qs::lobby {

// In both results, an asset that the game's bundle lacks is null.
struct LobbyGameTileAssets {
  std::shared_ptr<app::LobbyGameTileConfiguration> LobbyGameTileConfiguration;
  std::shared_ptr<Texture> BackgroundTexture;
};

struct ExpandedLobbyGameTileAssets {
  std::shared_ptr<app::LobbyGameTileConfiguration> LobbyGameTileConfiguration;
  // One entry for each flag of the configuration's ExistingGameFeatures; null where the flag is not set.
  std::vector<std::shared_ptr<Sprite>> Features;
  std::shared_ptr<Texture> BackgroundTexture;
};

// Loads a game's lobby art, and unloads it when no caller holds a reference to it. Every load takes one reference,
// even if it fails; the caller releases it with exactly one RemoveReference, and may do so while the load runs.
// A load that loses the last reference is cancelled. Without room for a download, it throws OutOfSpaceException.
class IGameTilesAssetLoader {
 public:
  virtual ~IGameTilesAssetLoader() = default;

  virtual Task<LobbyGameTileAssets> LoadGameTileTexture(std::string spriteSheetName) = 0;
  virtual Task<ExpandedLobbyGameTileAssets> LoadExpandedAssets(std::string spriteSheetName) = 0;
  virtual Task<std::shared_ptr<Sprite>> LoadMissionIcon(std::string spriteSheetName) = 0;
  // Ignores an empty or unknown name.
  virtual void RemoveReference(const std::string& spriteSheetName) = 0;
  virtual bool HasReferences(const std::string& spriteSheetName) const = 0;
};

}  // namespace qs::lobby
