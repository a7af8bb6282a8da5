#pragma once

#include <optional>
#include <string_view>

namespace qs {

// A number out of a text, whatever the process's locale is: "-12", " 1.5 ". For int, std::int64_t, float and double.
template <class Number>
std::optional<Number> TryParseNumber(std::string_view text);

// Throws FormatException for what is no number, and OverflowException for one that does not fit.
template <class Number>
Number ParseNumber(std::string_view text);

}  // namespace qs
