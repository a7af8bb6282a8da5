#pragma once

#include <queue>
#include <string>

#include "engine/assets/late_sprites.h"

namespace qs {
class Engine;
}

namespace qs::app {

// Brings the engine the sprite sheets that it asks for, from the moment on that there is a service to load them.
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
