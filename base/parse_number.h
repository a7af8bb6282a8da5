#pragma once

#include <optional>
#include <string_view>

namespace qs {

// Parses a number such as "-12" or " 1.5 ", ignoring the locale. Supports int, std::int64_t, float and double.
template <class Number>
std::optional<Number> TryParseNumber(std::string_view text);

// Throws FormatException if the text is not a number, and OverflowException if the number does not fit.
template <class Number>
Number ParseNumber(std::string_view text);

}  // namespace qs
