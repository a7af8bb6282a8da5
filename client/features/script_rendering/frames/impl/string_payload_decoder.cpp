/*
 * Decodes page messages, which are fields separated by commas. QvxCommHeader::Read takes the
 * command and the two counts and notes where the numbers start; the converters then read a run
 * from a position and move it on. ReadValues drives them all and leaves the position on the
 * separator behind the run, so the caller has to step over that before the next run. GetAllValues
 * and the header throw on malformed numbers, while the other converters put up with them and yield
 * some value.
 */
#include "client/features/script_rendering/frames/string_payload_decoder.h"

#include <algorithm>
#include <concepts>
#include <limits>

#include "base/exception.h"
#include "base/format.h"
#include "base/parse_number.h"

namespace qs::script_rendering {
namespace {

constexpr char kSeparator = ',';

// Calls read(at, end) for each value. It returns the value and moves `at` to the separator or the end.
template <class T, class Read>
std::size_t ReadValues(std::string_view text, int maxCount, std::size_t& position, std::span<T> destination,
                       Read read) {
  // Nothing is read here, and the position stays where it was.
  if (position >= text.size() || maxCount <= 0 || destination.empty()) return 0;
  const std::size_t limit = std::min(static_cast<std::size_t>(maxCount), destination.size());
  const char* at = text.data() + position;
  const char* const end = text.data() + text.size();
  std::size_t count = 0;
  // With "7,8," and a limit of 5 this reads 7, 8 and an empty value, so the count is 3. With a
  // limit of 2 it stops on the second comma, at position 3.
  while (true) {
    destination[count++] = read(at, end);
    if (count == limit || at == end) break;
    ++at;  // a separator at the end of the text has an empty value behind it
  }
  position = static_cast<std::size_t>(at - text.data());
  return count;
}

// Characters below '0' wrap to huge values, so the single test `< 10` recognises a digit: '-'
// gives 4294967293.
std::uint32_t DigitValue(char digit) { return static_cast<unsigned char>(digit) - std::uint32_t{'0'}; }

// Expects digits only and doesn't check them. Values wrap at 2^32, so "4294967296" gives 0; an
// empty field gives 0 too.
std::uint32_t ReadUInt(const char*& at, const char* end) {
  std::uint32_t value = 0;
  for (; at != end && *at != kSeparator; ++at) value = value * 10 + DigitValue(*at);
  return value;
}

// Reads in a single pass: "-1.25" sets the sign, then builds 1, 1.2 and 1.25. A character that
// doesn't belong resets the value to 0, so "NaN" gives 0, but digits behind it count again: "1x2"
// gives 2. A number with an exponent, such as 1.5e-7, gives 0.
float ReadFloat(const char*& at, const char* end) {
  float value = 0;
  float sign = 1;
  float scale = 1;
  bool isFraction = false;
  int decimalsLeft = 7;
  for (; at != end && *at != kSeparator; ++at) {
    const std::uint32_t digit = DigitValue(*at);
    if (digit < 10 && !isFraction) {
      value = value * 10 + static_cast<float>(digit);
    } else if (digit < 10) {
      scale /= 10;
      value += scale * static_cast<float>(digit);
      if (--decimalsLeft > 0) continue;
      // After the seventh decimal the remaining digits are skipped, but an exponent among them
      // still has to turn the value into 0.
      while (++at != end && *at != kSeparator) {
        if (*at == 'e') value = 0;
      }
      // Leaving by break skips the ++at of the loop, which would step over the separator that
      // ReadValues expects.
      break;
    } else if (*at == '.') {
      isFraction = true;
      decimalsLeft = 7;
    } else if (*at == '-') {
      sign = -1;
    } else {
      value = 0;
      if (*at != 'e') continue;
      at = std::find(at, end, kSeparator);
      break;
    }
  }
  return value * sign;
}

// Finds the end of the field first and then reads within it, with the same result as ReadUInt.
std::uint32_t ReadUIntSlowly(const char*& at, const char* end) {
  const char* digit = at;
  at = std::find(at, end, kSeparator);
  return ReadUInt(digit, at);
}

// Differs from ReadFloat in odd cases: a minus counts only at the front, decimals have no limit,
// and a character that doesn't belong ends the field with 0, so "1x2" gives 0 and not 2.
float ReadFloatSlowly(const char*& at, const char* end) {
  const char* digit = at;
  at = std::find(at, end, kSeparator);
  const bool isNegative = digit != at && *digit == '-';
  if (isNegative) ++digit;
  float value = 0;
  float scale = 1;
  bool isFraction = false;
  for (; digit != at; ++digit) {
    if (*digit == '.') {
      isFraction = true;
    } else if (DigitValue(*digit) >= 10) {
      value = 0;
      break;
    } else if (isFraction) {
      scale /= 10;
      value += scale * static_cast<float>(DigitValue(*digit));
    } else {
      value = value * 10 + static_cast<float>(DigitValue(*digit));
    }
  }
  return isNegative ? -value : value;
}

template <class Number>
Number ParseValue(std::string_view text) {
  if constexpr (std::same_as<Number, std::uint32_t>) {
    // Goes through 64 bits so that the range can be checked: "-1" and "4294967296" throw.
    const auto value = ParseValue<std::int64_t>(text);
    if (value >= 0 && value <= std::numeric_limits<std::uint32_t>::max()) return static_cast<std::uint32_t>(value);
  } else if (const auto value = TryParseNumber<Number>(text)) {
    return *value;
  }
  throw FormatException(Format("\"{0}\" is no number for a page message.", text));
}

// The text up to the next separator. Moves the position past that.
std::string_view TakeField(std::string_view message, std::size_t& position) {
  // Both ends are clamped to the message, so past its end the field is just empty.
  const std::size_t start = std::min(position, message.size());
  const std::size_t end = std::min(message.find(kSeparator, start), message.size());
  position = std::min(end + 1, message.size());
  return message.substr(start, end - start);
}

}  // namespace

// For "J12,3,2,5" the command is "12", the counts are 3 and 2, and the numbers start at 8. A
// negative count passes here, and the converters read nothing for it.
QvxCommHeader QvxCommHeader::Read(std::string_view message) {
  QvxCommHeader header;
  std::size_t position = message.starts_with('J') ? 1 : 0;  // a mark of some pages
  header.Command = TakeField(message, position);
  header.NumUint32 = ParseValue<int>(TakeField(message, position));
  header.NumFloat = ParseValue<int>(TakeField(message, position));
  header.StartIndexUint32 = position;
  return header;
}

template <class Number>
std::vector<Number> StringPayloadDecoder::GetAllValues(std::string_view text, int maxCount, std::size_t& position) {
  if (maxCount <= 0) return {};
  const auto count = static_cast<std::size_t>(maxCount);
  // Checked before the allocation, so a short message with a count of 2000000000 throws instead of
  // claiming that memory.
  if (count > text.size()) throw FormatException(Format("A page message is too short for {0} values.", maxCount));
  std::vector<Number> values(count);
  ReadValues(text, maxCount, position, std::span(values), [](const char*& at, const char* end) {
    // Only an empty value at the very end of the text is taken as 0. If the text ends early, the
    // remaining values keep their 0: "7,8" read for 3 values gives 7, 8, 0.
    if (at == end) return Number{};
    const char* const start = at;
    at = std::find(at, end, kSeparator);
    return ParseValue<Number>({start, at});
  });
  return values;
}
// The template's body is visible only here, so other callers can link only the types listed.
template std::vector<std::int32_t> StringPayloadDecoder::GetAllValues(std::string_view, int, std::size_t&);
template std::vector<std::uint32_t> StringPayloadDecoder::GetAllValues(std::string_view, int, std::size_t&);
template std::vector<float> StringPayloadDecoder::GetAllValues(std::string_view, int, std::size_t&);

std::size_t StringPayloadDecoder::ConvertToUIntsOnePass(std::string_view text, int maxCount, std::size_t& position,
                                                        std::span<std::uint32_t> destination) {
  return ReadValues(text, maxCount, position, destination, ReadUInt);
}
std::size_t StringPayloadDecoder::ConvertToFloatsOnePass(std::string_view text, int maxCount, std::size_t& position,
                                                         std::span<float> destination) {
  return ReadValues(text, maxCount, position, destination, ReadFloat);
}
std::size_t StringPayloadDecoder::ConvertToUInts(std::string_view text, int maxCount, std::size_t& position,
                                                 std::span<std::uint32_t> destination) {
  return ReadValues(text, maxCount, position, destination, ReadUIntSlowly);
}
// For well-formed numbers with up to seven decimals this agrees with ConvertToFloatsOnePass.
std::size_t StringPayloadDecoder::ConvertToFloats(std::string_view text, int maxCount, std::size_t& position,
                                                  std::span<float> destination) {
  return ReadValues(text, maxCount, position, destination, ReadFloatSlowly);
}

}  // namespace qs::script_rendering
