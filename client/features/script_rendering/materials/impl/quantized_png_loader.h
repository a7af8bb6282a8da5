#pragma once

#include <array>
#include <cstdint>
#include <optional>
#include <string>
#include <vector>

namespace qs::script_rendering {

class BufferedFileStream;

struct PNGContainer {
  int Width = 0;
  int Height = 0;
  std::vector<std::uint8_t> Pixels;                // indices into the palette, row by row from the top
  std::array<std::uint8_t, 256 * 4> Palette = {};  // red, green, blue and alpha
};

// Reads the PNG files of script games: 8-bit palette images whose rows are unfiltered, whatever their filter bytes say.
struct QuantizedPNGLoader {
  // Logs a warning and returns nullopt if it is no PNG file. Throws FormatException if it is damaged, and IoException
  // if it is missing.
  static std::optional<PNGContainer> LoadFromPath(const std::string& path);
  static std::optional<PNGContainer> Load(BufferedFileStream& file);
};

}  // namespace qs::script_rendering
