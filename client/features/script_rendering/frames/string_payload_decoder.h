#pragma once

#include <cstddef>
#include <cstdint>
#include <span>
#include <string>
#include <string_view>

namespace qs::script_rendering {

// The start of a page message: "render,<integers>,<floats>,<payload>".
struct QvxCommHeader {
  std::string Command;
  int NumUint32 = 0;
  int NumFloat = 0;
  std::size_t StartIndexUint32 = 0;  // where the payload starts

  // Throws FormatException if the counts are missing or no numbers.
  static QvxCommHeader Read(std::string_view message);
};

// Reads numbers that are separated by commas.
//
// Each decoder reads up to maxCount values from `position` on, and leaves `position` on the comma that ended the last
// value, or at the end of the text. It never writes past the destination, which is filled from its start.
struct StringPayloadDecoder {
  // For the frames. They read each character once and allocate nothing. Decimals after the seventh are ignored.
  static void ConvertToUIntsOnePass(std::string_view text, int maxCount, std::size_t& position,
                                    std::span<std::uint32_t> destination);
  static void ConvertToFloatsOnePass(std::string_view text, int maxCount, std::size_t& position,
                                     std::span<float> destination);
  // Slower, for comparison: these find the end of each value first.
  static void ConvertToUInts(std::string_view text, int maxCount, std::size_t& position,
                             std::span<std::uint32_t> destination);
  static void ConvertToFloats(std::string_view text, int maxCount, std::size_t& position, std::span<float> destination);
};

}  // namespace qs::script_rendering
