/*
 * Fills the holes of a runtime pattern with values. FormatText copies plain text, resolves doubled
 * braces and passes the contents of each hole to ReadHole; AppendFilled then prints the chosen
 * value through FormatValue::ToString and pads it. Each error found in the pattern itself goes
 * through Throw, which quotes the whole pattern.
 */
#include "base/format.h"

#include <algorithm>
#include <charconv>

#include "base/exception.h"
#include "base/number_format.h"
#include "base/text.h"
#include "base/time_format.h"

namespace qs {
namespace {

// Limits the width, so that an untrusted pattern cannot exhaust memory. No real layout is wider.
constexpr int kWidest = 1000;

[[noreturn]] void Throw(std::string_view pattern, std::string_view why) {
  throw FormatException("The text \"" + std::string(pattern) + "\" cannot be filled: " + std::string(why) + ".");
}

// The contents of one pair of braces: an index, a width and a format.
struct Hole {
  int Index = 0;
  int Width = 0;
  std::string_view Format;
};

// The number must fill the whole text apart from surrounding white space, so an empty index as in
// "{}" fails. A minus sign is accepted, which negative widths need.
int ReadNumber(std::string_view text, std::string_view pattern) {
  text = Trim(text);
  int number = 0;
  const auto [end, error] = std::from_chars(text.data(), text.data() + text.size(), number);
  if (error != std::errc() || end != text.data() + text.size()) {
    Throw(pattern, "\"" + std::string(text) + "\" is no number");
  }
  return number;
}

Hole ReadHole(std::string_view text, std::string_view pattern) {
  Hole hole;
  // The format is split off first, so that a comma inside it is not taken for a width: "{0:#,0}"
  // has the format "#,0". "{1,-8:N0}" gives index 1, width -8 and format "N0".
  if (const std::size_t colon = text.find(':'); colon != std::string_view::npos) {
    hole.Format = text.substr(colon + 1);
    text = text.substr(0, colon);
  }
  if (const std::size_t comma = text.find(','); comma != std::string_view::npos) {
    hole.Width = ReadNumber(text.substr(comma + 1), pattern);
    if (hole.Width < -kWidest || hole.Width > kWidest) Throw(pattern, "a width is too large");
    text = text.substr(0, comma);
  }
  hole.Index = ReadNumber(text, pattern);
  return hole;
}

void AppendFilled(std::string& text, const Hole& hole, const FormatValue& value) {
  const std::string filling = value.ToString(hole.Format);
  // The length is capped before it becomes an int. This does not affect the padding, because no
  // width exceeds the cap. Width -8 and "abc" give 5 blanks on the right; a longer text gives a
  // negative count and is never cut.
  const int blanks = std::abs(hole.Width) - static_cast<int>(std::min<std::size_t>(Utf16Length(filling), kWidest));
  if (hole.Width > 0) text.append(std::max(blanks, 0), ' ');
  text += filling;
  if (hole.Width < 0) text.append(std::max(blanks, 0), ' ');
}

// The last overload takes the types without one of their own: both integers, float, double and
// Decimal.
struct Printer {
  std::string_view Format;

  std::string operator()(std::monostate) const { return {}; }
  std::string operator()(bool value) const { return value ? "True" : "False"; }
  std::string operator()(std::string_view value) const { return std::string(value); }
  std::string operator()(TimeSpan value) const { return FormatTimeSpan(value, Format); }
  std::string operator()(DateTime value) const { return FormatDateTime(value, Format); }
  std::string operator()(const auto& number) const { return FormatNumber(number, Format); }
};

}  // namespace

std::string FormatValue::ToString(std::string_view format) const { return std::visit(Printer{format}, _value); }

std::string FormatText(std::string_view pattern, std::span<const FormatValue> values) {
  std::string text;
  for (std::string_view rest = pattern; !rest.empty();) {
    const std::size_t brace = std::min(rest.find_first_of("{}"), rest.size());
    text += rest.substr(0, brace);
    rest.remove_prefix(brace);
    // Doubled braces must be tested before holes, so that "{{0}}" prints "{0}" instead of a value.
    if (rest.starts_with("{{") || rest.starts_with("}}")) {
      text += rest.front();
      rest.remove_prefix(2);
    } else if (!rest.empty()) {
      const std::size_t end = rest.find_first_of("{}", 1);
      // A hole cannot contain a brace, not even a doubled one in its format. The test for npos
      // must precede the access to rest[end].
      if (rest.front() == '}' || end == std::string_view::npos || rest[end] == '{')
        Throw(pattern, "a brace has no match");
      const Hole hole = ReadHole(rest.substr(1, end - 1), pattern);
      // ReadNumber lets negative indexes through, so both ends are checked.
      if (hole.Index < 0 || hole.Index >= static_cast<int>(values.size())) {
        Throw(pattern, "there is no value " + std::to_string(hole.Index));
      }
      AppendFilled(text, hole, values[hole.Index]);
      rest.remove_prefix(end + 1);
    }
  }
  return text;
}

}  // namespace qs
