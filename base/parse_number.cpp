/*
 * Turns text into numbers through one shared parser, reporting failure either as an empty result
 * or as an exception.
 */
#include "base/parse_number.h"

#include <charconv>
#include <cstdint>
#include <string>
#include <system_error>

#include "base/exception.h"
#include "base/text.h"

namespace qs {
namespace {

template <class Number>
std::errc Parse(std::string_view text, Number& number) {
  std::string_view digits = Trim(text);
  // std::from_chars accepts a minus but no plus, so one plus is skipped: "+12" gives 12. In "+-5"
  // it is kept, so that the text is rejected and not read as -5.
  if (digits.starts_with('+') && !digits.starts_with("+-")) digits.remove_prefix(1);
  const auto [end, error] = std::from_chars(digits.data(), digits.data() + digits.size(), number);
  // Parsing stops at the first character that does not fit, so "12x" would give 12 without this
  // check.
  return error == std::errc() && end != digits.data() + digits.size() ? std::errc::invalid_argument : error;
}

}  // namespace

template <class Number>
std::optional<Number> TryParseNumber(std::string_view text) {
  Number number{};
  if (Parse(text, number) != std::errc()) return std::nullopt;
  return number;
}

template <class Number>
Number ParseNumber(std::string_view text) {
  Number number{};
  const std::errc error = Parse(text, number);
  if (error == std::errc::result_out_of_range) throw OverflowException(std::string(text) + " is too large a number.");
  if (error != std::errc()) throw FormatException("\"" + std::string(text) + "\" is no number.");
  return number;
}

// The templates are defined here and not in the header, so other files depend on these
// instantiations.
#define QS_NUMBER(Number)                                          \
  template std::optional<Number> TryParseNumber(std::string_view); \
  template Number ParseNumber(std::string_view);
QS_NUMBER(int)
QS_NUMBER(std::int64_t)
QS_NUMBER(float)
QS_NUMBER(double)
#undef QS_NUMBER

}  // namespace qs
