#pragma once

#include <queue>
#include <string>

#include "engine/assets/late_sprites.h"

namespace qs {
class Engine;
}

namespace qs::app {

// Loads the sprite sheets that the engine requests, as soon as the service that loads them is available.
class QsSpriteSheetManager final : public Object {
 public:
  explicit QsSpriteSheetManager(Engine& engine);

 private:
  struct SpriteSheetRequest {
    std::string SpriteSheetName;
    LateSprites::UseSheet Callback;
  };

  void OnRequested(const std::string& name, const LateSprites::UseSheet& callback);
  void OnFacadeInitialised();
  void Execute(const SpriteSheetRequest& request);

  std::queue<SpriteSheetRequest> _spriteSheetRequests;
  bool _applicationFacadeIsInitialised = false;
};

}  // namespace qs::app
