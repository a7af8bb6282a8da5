#pragma once

#include <cstddef>
#include <cstdint>
#include <span>
#include <string>
#include <string_view>
#include <vector>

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
// Each function reads up to maxCount values from `position` on, and leaves `position` on the comma that ended the last
// value, or at the end of the text.
struct StringPayloadDecoder {
  // Of the page's rarer messages. Returns exactly maxCount values; those that the text lacks are 0. Throws
  // FormatException for a value that is no number, or if the text is too short for such a count. Number is
  // std::int32_t, std::uint32_t or float.
  template <class Number>
  static std::vector<Number> GetAllValues(std::string_view text, int maxCount, std::size_t& position);

  // These fill the destination from its start, never write past it, and return how many values they read.

  // For the frames. They read each character once and allocate nothing. Decimals after the seventh are ignored, and a
  // number with an exponent counts as 0: pages write only tiny numbers that way.
  static std::size_t ConvertToUIntsOnePass(std::string_view text, int maxCount, std::size_t& position,
                                           std::span<std::uint32_t> destination);
  static std::size_t ConvertToFloatsOnePass(std::string_view text, int maxCount, std::size_t& position,
                                            std::span<float> destination);
  // Slower, for comparison: these find the end of each value first.
  static std::size_t ConvertToUInts(std::string_view text, int maxCount, std::size_t& position,
                                    std::span<std::uint32_t> destination);
  static std::size_t ConvertToFloats(std::string_view text, int maxCount, std::size_t& position,
                                     std::span<float> destination);
};

}  // namespace qs::script_rendering
