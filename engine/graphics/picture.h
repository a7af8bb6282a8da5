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

  // Decodes PNG or JPEG, on any thread. Returns nullopt for other formats, damaged files and invalid texture sizes.
  static std::optional<Picture> Decode(const std::vector<std::uint8_t>& bytes);
  // The same without the pixels. Reads only the start of the file, so the rest can still be damaged.
  static std::optional<Picture> ReadHead(const std::vector<std::uint8_t>& bytes);
  std::vector<std::uint8_t> EncodePng() const;

  // Reads a texture's pixels. Throws ArgumentException for compressed formats, which only a graphics device reads.
  static Picture Of(const Texture& texture);
};

}  // namespace qs
