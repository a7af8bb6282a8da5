#pragma once

#include <array>
#include <cstddef>
#include <map>
#include <memory>

#include "engine/graphics/texture.h"
#include "sandbox/window/sdl.h"

namespace qs::sandbox {

// The renderer's copies of the client's textures. A texture is uploaded when first drawn and after each change.
class DrawnTextures {
 public:
  explicit DrawnTextures(SDL_Renderer& renderer) : _renderer(renderer) {}

  // What a shader combines into one picture.
  struct Sources {
    std::shared_ptr<Texture> Main;
    std::shared_ptr<Texture> Alpha;    // null if the main texture holds the opacity
    std::shared_ptr<Texture> Palette;  // the colours of a main texture that holds numbers; null for any other
    // The colours of a video, whose main texture holds its luminance; null for any other.
    std::shared_ptr<Texture> Cb;
    std::shared_ptr<Texture> Cr;
  };

  // Returns null for a format that only a GPU can decode.
  SDL_Texture* Find(const Sources& sources);

  // The render target for a camera that draws into this texture.
  SDL_Texture* Target(const std::shared_ptr<Texture>& texture);

  // Frees the copies of destroyed textures.
  void Sweep();

 private:
  static constexpr std::size_t kMaxSources = 5;

  struct Drawn {
    std::weak_ptr<Texture> Source;
    std::array<int, kMaxSources> Versions;
    SdlPointer<SDL_Texture> Uploaded;
  };

  SDL_Renderer& _renderer;
  std::map<std::array<const Texture*, kMaxSources>, Drawn> _drawn;
};

}  // namespace qs::sandbox
