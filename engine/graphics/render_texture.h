#pragma once

#include "engine/graphics/texture.h"

namespace qs {

// A texture that cameras draw into. Without a window nothing is drawn, and its pixels stay empty.
class RenderTexture final : public Texture {
 public:
  using Texture::Texture;
  void Release() { Destroy(); }
};

}  // namespace qs
