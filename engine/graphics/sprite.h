#pragma once

#include <memory>
#include <string>

#include "engine/graphics/texture.h"
#include "engine/math.h"

namespace qs {

// A part of a texture that an image shows.
struct Sprite : Object {
  std::string Name;
  std::shared_ptr<Texture> From;
  Rectangle Area;  // in pixels, from the bottom left
  Vector2 Pivot{0.5f, 0.5f};
  Vector4 Border;  // left, bottom, right, top: kept when the sprite is stretched
  float PixelsPerUnit = 100;

  // The whole texture with the pivot in its centre.
  static std::shared_ptr<const Sprite> Of(std::shared_ptr<Texture> texture);
};

}  // namespace qs
