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
  std::shared_ptr<Texture> Alpha;  // its opacity, where that is kept apart from the colours
  Rectangle Area;                  // in pixels, from the bottom left
  Vector2 Pivot{0.5f, 0.5f};
  Vector4 Border;  // left, bottom, right, top: kept when the sprite is stretched
  float PixelsPerUnit = 100;

  // The whole texture with the pivot in its centre.
  static std::shared_ptr<Sprite> Of(std::shared_ptr<Texture> texture);

  // The sprite's area in texture coordinates (0 to 1): left, bottom, right, top.
  Vector4 OuterUv() const;
  Vector4 InnerUv() const;  // without the border
};

}  // namespace qs
