#pragma once

#include "engine/ui/image.h"

namespace qs::utils {

struct ImageExtensions {
  // Sets an image's position and size. The size is in pixels of the image's sprite.
  static void SetRect(Image& image, const Rectangle& area) {
    const auto& sprite = image.ShownSprite();
    const float unitsPerPixel = sprite ? image.NativeSize().X / sprite->Area.Width : 1;
    image.Rect().SetAnchorMax(image.Rect().AnchorMin());
    image.Rect().SetSizeDelta(area.Size() * unitsPerPixel);
    image.Rect().SetAnchoredPosition(area.Min());
  }
};

}  // namespace qs::utils
