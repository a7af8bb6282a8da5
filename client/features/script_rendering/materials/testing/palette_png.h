#pragma once

#include <cstdint>
#include <string>
#include <utility>
#include <vector>

namespace qs::script_rendering {

// Writes the palette images of script games, from pieces, so that a test can also write damaged ones.
struct PalettePng {
  static std::string BigEndian(std::uint32_t value) {
    std::string bytes;
    for (int shift = 24; shift >= 0; shift -= 8) bytes += static_cast<char>(value >> shift);
    return bytes;
  }

  static std::string Chunk(const std::string& type, const std::string& data) {
    return BigEndian(static_cast<std::uint32_t>(data.size())) + type + data + "crc!";  // nobody checks it
  }

  static std::string Header(std::uint32_t width, std::uint32_t height) {
    return Chunk("IHDR", BigEndian(width) + BigEndian(height) + std::string("\x08\x03\0\0\0", 5));
  }

  // The rows, each with its filter byte, as data that is not compressed.
  static std::string Deflated(const std::string& rows) {
    const auto size = static_cast<std::uint16_t>(rows.size()), inverse = static_cast<std::uint16_t>(~size);
    std::string block = "\x78\x01\x01";
    for (const std::uint16_t each : {size, inverse}) {
      block += {static_cast<char>(each), static_cast<char>(each >> 8)};
    }
    return block + rows + "adlr";
  }

  static std::string File(const std::vector<std::string>& chunks) {
    std::string file = "\x89PNG\r\n\x1A\n";
    for (const std::string& each : chunks) file += each;
    return file + Chunk("IEND", "");
  }
};

}  // namespace qs::script_rendering
