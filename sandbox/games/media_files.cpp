/*
 * Builds sound and video files in memory, as strings of bytes. Both begin with a header of fixed
 * fields, followed by the uncompressed samples or pixels. BytesOf writes the header's numbers, so
 * the type of each argument decides the layout of the file.
 */
#include "sandbox/games/media_files.h"

#include <algorithm>
#include <cmath>
#include <cstdint>

namespace qs::sandbox {
namespace {

// Copies the value as it lies in memory: two bytes for a std::uint16_t, four for an int. Wave
// files need the lowest byte first, so this relies on a little-endian machine.
template <class T>
std::string BytesOf(T value) {
  return {reinterpret_cast<const char*>(&value), sizeof(value)};
}

// Clamped before the cast, since a char would wrap round: 256 would turn into 0.
char ToByte(float value) { return static_cast<char>(std::lrint(std::clamp(value, 0.0f, 255.0f))); }

}  // namespace

std::string MakeWaveFile(int rate, const std::vector<float>& samples) {
  using Sample = std::int16_t;
  constexpr std::uint16_t kIntegers = 1, kChannels = 1;
  const auto size = static_cast<std::uint32_t>(samples.size() * sizeof(Sample));
  // The 36 bytes are what follows the first size besides the samples: 4 for "WAVE", 24 for the
  // format and 8 for the head of the data.
  std::string file = "RIFF" + BytesOf(size + 36) + "WAVEfmt " + BytesOf(16) + BytesOf(kIntegers) + BytesOf(kChannels) +
                     BytesOf(rate) + BytesOf(rate * 2) + BytesOf(std::uint16_t{sizeof(Sample)}) +
                     BytesOf(std::uint16_t{8 * sizeof(Sample)}) + "data" + BytesOf(size);
  for (const float each : samples)
    file += BytesOf(static_cast<Sample>(std::lrint(std::clamp(each, -1.0f, 1.0f) * 32767)));
  return file;
}

std::string MakeVideoFile(int width, int height, const std::vector<std::vector<Color32>>& frames) {
  // The header states the number of planes once, so a single translucent pixel gives every frame a
  // plane for opacity.
  const bool hasOpacity = std::ranges::any_of(frames, [](const auto& pixels) {
    return std::ranges::any_of(pixels, [](const Color32& each) { return each.A < 255; });
  });
  std::string file = "QVID" + BytesOf(width) + BytesOf(height) + BytesOf(static_cast<int>(frames.size())) +
                     BytesOf(hasOpacity ? 4 : 3);
  for (const auto& pixels : frames) {
    // A step of 2 reads every second pixel of every second row. With a width of 4, x = 1 and y = 1
    // give index 10, which is row 2, column 2.
    const auto addPlane = [&](int step, auto valueOf) {
      for (int y = 0; y < height / step; ++y) {
        for (int x = 0; x < width / step; ++x) file += ToByte(valueOf(pixels.at(step * (y * width + x))));
      }
    };
    addPlane(1, [](const Color32& each) { return 0.299f * each.R + 0.587f * each.G + 0.114f * each.B; });
    // Grey has no colour and gives 128 here and in the next plane, as the factors cancel out.
    addPlane(2, [](const Color32& each) { return 128 - 0.169f * each.R - 0.331f * each.G + 0.5f * each.B; });
    addPlane(2, [](const Color32& each) { return 128 + 0.5f * each.R - 0.419f * each.G - 0.081f * each.B; });
    if (hasOpacity) addPlane(1, [](const Color32& each) { return static_cast<float>(each.A); });
  }
  return file;
}

}  // namespace qs::sandbox
