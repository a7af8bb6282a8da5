#pragma once

#include <memory>

#include "client/features/store/upsale/ui/reel_view.h"
#include "engine/graphics/camera.h"

namespace qs::store {

// The reels are outside the popup's canvas, and their own camera draws them into a texture that the popup shows.
class UpsaleReels final : public Component {
 public:
  RefList<ReelView> Reels{"Reels"};  // left, middle, right

  // Makes the camera draw into a new texture of this size.
  std::shared_ptr<RenderTexture> Initialise(Vector2 size);
  // Releases the texture and destroys the reels.
  void Dispose();

 private:
  Ref<Camera> _camera{"Camera"};
  std::shared_ptr<RenderTexture> _texture;
};

}  // namespace qs::store
