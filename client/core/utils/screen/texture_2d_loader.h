#pragma once

#include <cstdint>
#include <vector>

#include "engine/graphics/texture.h"

namespace qs::utils {

struct Texture2DLoader {
  // False for bytes that are no picture. Our decoder leaves no placeholder for them, so there is none to look for.
  static bool SafeLoadImage(Texture& texture, const std::vector<std::uint8_t>& bytes) { return texture.Decode(bytes); }
};

}  // namespace qs::utils
