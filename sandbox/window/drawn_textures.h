#pragma once

#include <map>
#include <memory>
#include <utility>

#include "engine/graphics/texture.h"
#include "sandbox/window/sdl.h"

namespace qs::sandbox {

// The renderer's copies of the client's textures. A texture is uploaded when first drawn and after each change.
class DrawnTextures {
 public:
  explicit DrawnTextures(SDL_Renderer& renderer) : _renderer(renderer) {}

  // `alpha` may be null. Returns null for a format that only a GPU can decode.
  SDL_Texture* Find(const std::shared_ptr<Texture>& texture, const std::shared_ptr<Texture>& alpha);

  // The render target for a camera that draws into this texture.
  SDL_Texture* Target(const std::shared_ptr<Texture>& texture);

  // Frees the copies of destroyed textures.
  void Sweep();

 private:
  struct Drawn {
    std::weak_ptr<Texture> Source;
    std::pair<int, int> Versions;
    SdlPointer<SDL_Texture> Uploaded;
  };

  SDL_Renderer& _renderer;
  std::map<std::pair<const Texture*, const Texture*>, Drawn> _drawn;
};

}  // namespace qs::sandbox
