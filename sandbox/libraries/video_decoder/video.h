#pragma once

#include <array>
#include <cstddef>
#include <cstdint>
#include <optional>
#include <span>
#include <vector>

namespace video_decoder {

// What the library tells about a video. The layout is part of its interface.
struct Parameters {
  std::int32_t Width = 0;
  std::int32_t Height = 0;
  std::int32_t Frames = 0;
  std::int32_t BytesPerPixel = 0;  // 4 with opacity, otherwise 3
};

// A video that is not compressed. Its file consists of
//   - the letters "QVID",
//   - the parameters above, as little-endian 32-bit numbers,
//   - for each frame the planes for luminance, Cb, Cr and, if there is one, opacity.
//
// Planes have a byte for each pixel, beginning with the top row. Those for Cb and Cr have half the width and height,
// rounded down. Colours use the full range of a byte, as in JPEG files.
class Video {
 public:
  static constexpr std::size_t kPlanes = 4;

  // Returns nullopt for any other data.
  static std::optional<Video> Read(std::span<const std::uint8_t> file);

  const Parameters& GetParameters() const { return _parameters; }
  // Frames before the first or after the last show that one. Without opacity, the last plane is empty.
  std::array<std::span<const std::uint8_t>, kPlanes> Planes(int frame) const;

 private:
  Parameters _parameters;
  std::vector<std::uint8_t> _frames;
};

}  // namespace video_decoder
