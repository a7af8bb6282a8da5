#pragma once

#include <compare>
#include <cstdint>
#include <string>
#include <string_view>

namespace qs {

// An exact decimal number for money, with 28 to 29 digits (96 bits). It keeps its scale, so "1.50" stays "1.50". A
// result with too many decimals is rounded, halves to even; a result out of range throws OverflowException.
class Decimal {
 public:
  constexpr Decimal() = default;
  Decimal(std::int64_t whole);
  Decimal(int whole) : Decimal(static_cast<std::int64_t>(whole)) {}

  // Accepts digits with an optional sign, point and exponent. Ignores surrounding white space and commas in the integer
  // part. Throws FormatException.
  static Decimal Parse(std::string_view text);
  // Keeps 15 significant digits, so that 0.1 becomes "0.1".
  static Decimal FromDouble(double value);

  std::string ToString() const;
  double ToDouble() const;
  // Truncates towards zero. Throws OverflowException if the result does not fit.
  std::int64_t ToInt64() const;
  int Scale() const { return _scale; }
  // Rounds halves to even.
  Decimal Round(int digits) const;

  Decimal operator-() const;
  friend Decimal operator+(const Decimal& a, const Decimal& b);
  friend Decimal operator-(const Decimal& a, const Decimal& b);
  friend Decimal operator*(const Decimal& a, const Decimal& b);
  // Keeps as many decimals as needed, and at least a.Scale() - b.Scale(). Throws ArgumentException if b is zero.
  friend Decimal operator/(const Decimal& a, const Decimal& b);
  friend bool operator==(const Decimal& a, const Decimal& b);
  friend std::strong_ordering operator<=>(const Decimal& a, const Decimal& b);

 private:
  Decimal(__int128 digits, int scale) : _digits(digits), _scale(scale) {}

  __int128 _digits = 0;
  int _scale = 0;
};

}  // namespace qs
