#pragma once

#include <cstdint>
#include <string>
#include <string_view>

#include "base/decimal.h"

namespace qs {

// Numbers as text, without any culture: "," between thousands and "." before decimals. The formats are one letter with
// an optional count of digits:
//   N2  1,234.50        F2  1234.50       P0  12 %
//   D3  007             X2  0a (or 0A)    whole numbers only
//   G   1234.5          the plain form and the default: 7 significant digits for a float, 15 for a double;
//                       "1.5E+20" for very large and very small numbers
//   R   as many digits as it takes to read the same number back
// or a pattern, such as "#,##0.##", "00", "0.0%", "#,,.#M" (a comma before the point divides by a thousand) or
// "0;minus 0;none" for negative numbers and zero. Halves round away from zero. Other formats throw FormatException.
std::string FormatNumber(std::int64_t number, std::string_view format);
std::string FormatNumber(std::uint64_t number, std::string_view format);
std::string FormatNumber(float number, std::string_view format);
std::string FormatNumber(double number, std::string_view format);
std::string FormatNumber(const Decimal& number, std::string_view format);

}  // namespace qs
