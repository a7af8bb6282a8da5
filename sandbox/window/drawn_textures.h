#pragma once

#include <map>
#include <memory>
#include <utility>

#include "engine/graphics/texture.h"
#include "sandbox/window/sdl.h"

namespace qs::sandbox {

// The client's textures as the renderer has them. Uploaded when first drawn and after each change.
class DrawnTextures {
 public:
  explicit DrawnTextures(SDL_Renderer& renderer) : _renderer(renderer) {}

  // The alpha texture may be none. So may be the result: there are formats that only graphics chips read.
  SDL_Texture* Find(const std::shared_ptr<Texture>& texture, const std::shared_ptr<Texture>& alpha);

  // What a camera draws into.
  SDL_Texture* Target(const std::shared_ptr<Texture>& texture);

  // Gives back those that the client no longer has.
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
