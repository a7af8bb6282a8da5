#pragma once

#include <cstdint>
#include <string>

#include "engine/graphics/texture.h"

namespace qs::script_rendering {

// The format of a game's texture, by its OpenGL code. A missing or unknown code gives the usual format of the platform.
TextureFormat GetTextureFormat(std::uint32_t code, bool isCompressed);
TextureFormat TextureFormatFallback(bool isCompressed);
bool IsValidForPlatform(std::uint32_t code);

// The name that the games' developers know.
std::string NameOf(TextureFormat format);

}  // namespace qs::script_rendering
