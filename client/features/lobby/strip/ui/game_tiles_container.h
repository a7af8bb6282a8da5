#pragma once

#include <memory>

#include "client/gui/widgets/fast_scroll_rect.h"
#include "engine/graphics/camera.h"

namespace qs::lobby {

// The scrolling part of the strip. It is outside the main canvas, and its own camera draws it into a texture.
class GameTilesContainer final : public Component {
 public:
  Ref<widgets::FastScrollRect> ScrollRect{"_scrollRect"};

  RectTransform& Content() const { return *ScrollRect->Content; }
  RectTransform& Viewport() const { return ScrollRect->Viewport ? *ScrollRect->Viewport : ScrollRect->Rect(); }
  void StopScrolling() { ScrollRect->StopMovement(); }

  // Makes the camera draw into a new texture of the screen's size, and releases the old texture.
  std::shared_ptr<RenderTexture> RenewTexture();
  bool TextureFitsScreen() const;
  // Releases the texture and destroys the container.
  void Dispose();

 private:
  void SetTarget(std::shared_ptr<RenderTexture> texture);

  Ref<Camera> _camera{"_camera"};
  std::shared_ptr<RenderTexture> _texture;
};

// Places a tile or a group header in the content, with its left edge at x.
void PlaceInStrip(RectTransform& rect, int x, float scale);

}  // namespace qs::lobby
