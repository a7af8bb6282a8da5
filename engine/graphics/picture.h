#pragma once

#include <cstdint>
#include <optional>
#include <vector>

namespace qs {

class Texture;

// Pixels as picture files hold them: red, green, blue and opacity, eight bits each, row by row from the bottom.
struct Picture {
  int Width = 0;
  int Height = 0;
  std::vector<std::uint8_t> Pixels;

  // PNG or JPEG, on any thread. None for anything else, for damaged files and for sizes that no texture can have.
  static std::optional<Picture> Decode(const std::vector<std::uint8_t>& bytes);
  std::vector<std::uint8_t> EncodePng() const;

  // What a texture shows. Throws ArgumentException for the compressed formats, which only a graphics device reads.
  static Picture Of(const Texture& texture);
};

}  // namespace qs
