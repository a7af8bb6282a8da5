#pragma once

#include <compare>
#include <cstdint>
#include <string>
#include <string_view>

namespace qs {

// An exact decimal number for money: 28 digits and a little more (the digits fit 96 bits), and it keeps the scale it
// was given, so that "1.50" stays "1.50". A result with more decimals than fit is rounded, halves to the even
// neighbour; one beyond the range throws OverflowException.
class Decimal {
 public:
  constexpr Decimal() = default;
  Decimal(std::int64_t whole);
  Decimal(int whole) : Decimal(static_cast<std::int64_t>(whole)) {}

  // Digits with an optional sign, point and exponent; white space around them and commas between whole digits are
  // passed over. Throws FormatException.
  static Decimal Parse(std::string_view text);
  // The number as its first 15 digits tell it, so that 0.1 becomes "0.1".
  static Decimal FromDouble(double value);

  std::string ToString() const;
  double ToDouble() const;
  // Towards zero. Throws OverflowException where it does not fit.
  std::int64_t ToInt64() const;
  int Scale() const { return _scale; }
  // Halves to the even neighbour.
  Decimal Round(int digits) const;

  Decimal operator-() const;
  friend Decimal operator+(const Decimal& a, const Decimal& b);
  friend Decimal operator-(const Decimal& a, const Decimal& b);
  friend Decimal operator*(const Decimal& a, const Decimal& b);
  // As many decimals as the quotient needs, and no fewer than the numbers had. Throws ArgumentException for a zero.
  friend Decimal operator/(const Decimal& a, const Decimal& b);
  friend bool operator==(const Decimal& a, const Decimal& b);
  friend std::strong_ordering operator<=>(const Decimal& a, const Decimal& b);

 private:
  Decimal(__int128 digits, int scale) : _digits(digits), _scale(scale) {}

  __int128 _digits = 0;
  int _scale = 0;
};

}  // namespace qs
