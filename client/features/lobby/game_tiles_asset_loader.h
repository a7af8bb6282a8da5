#pragma once

#include <memory>
#include <string>

#include "base/task.h"

namespace qs {
struct Sprite;
}

namespace qs::lobby {

// Loads a game's lobby art, and unloads it when no caller holds a reference to it. Every load takes one reference,
// even if it fails; the caller releases it with exactly one RemoveReference.
class IGameTilesAssetLoader {
 public:
  virtual ~IGameTilesAssetLoader() = default;

  virtual Task<std::shared_ptr<Sprite>> LoadMissionIcon(std::string spriteSheetName) = 0;
  virtual void RemoveReference(const std::string& spriteSheetName) = 0;
};

}  // namespace qs::lobby
