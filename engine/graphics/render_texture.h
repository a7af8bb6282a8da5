#pragma once

#include "engine/graphics/texture.h"

namespace qs {

// A texture that cameras draw into. Only the renderer keeps what is drawn: the texture's own pixels stay empty.
class RenderTexture final : public Texture {
 public:
  using Texture::Texture;
  void Release() { Destroy(); }
};

}  // namespace qs
