#pragma once

#include <cstdint>
#include <vector>

#include "engine/graphics/texture.h"

namespace qs::utils {

struct Texture2DLoader {
  // Returns false if the bytes are not an image. The decoder leaves no placeholder image on failure, so no check for
  // one is needed.
  static bool SafeLoadImage(Texture& texture, const std::vector<std::uint8_t>& bytes) { return texture.Decode(bytes); }
};

}  // namespace qs::utils
