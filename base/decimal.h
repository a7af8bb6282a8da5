#pragma once

#include <compare>
#include <cstdint>
#include <string>
#include <string_view>

namespace qs {

// An exact decimal number for money: up to 28 digits, and it keeps the scale it was given, so that "1.50" stays "1.50".
// Results beyond the range throw OverflowException.
class Decimal {
 public:
  constexpr Decimal() = default;
  Decimal(std::int64_t whole);
  Decimal(int whole) : Decimal(static_cast<std::int64_t>(whole)) {}

  // Digits with an optional sign, point and exponent. Throws FormatException.
  static Decimal Parse(std::string_view text);
  // The shortest decimal that reads as the same number, at most 15 digits.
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
  friend Decimal operator/(const Decimal& a, const Decimal& b);
  friend bool operator==(const Decimal& a, const Decimal& b);
  friend std::strong_ordering operator<=>(const Decimal& a, const Decimal& b);

 private:
  __int128 _digits = 0;
  int _scale = 0;
};

}  // namespace qs
