/*
 * Stores a number as an integer of at most 96 bits and a count of decimals, so 1.50 is 150 with
 * scale 2. Parse, addition, multiplication and division compute in 512 bits and hand the result to
 * Fit, which rounds it once and enforces both limits: 28 decimals and 2^96 - 1. Subtraction goes
 * through addition, equality through <=>, and FromDouble through Parse. Round and ToInt64 can only
 * shrink the digits, so they do not need Fit.
 */
#include "base/decimal.h"

#include <algorithm>
#include <boost/multiprecision/cpp_int.hpp>
#include <charconv>
#include <cmath>
#include <limits>

#include "base/exception.h"
#include "base/text.h"

namespace qs {
namespace {

// Wide enough for every sum, product and quotient before it is rounded.
using Wide = boost::multiprecision::int512_t;

constexpr int kMaxScale = 28;
constexpr int kWidestPower = 150;
const Wide kLargest = (Wide(1) << 96) - 1;

struct Scaled {
  __int128 Digits;
  int Scale;
};

// The cap keeps the power within 512 bits, as 10^150 takes 499. It does not change what Fit
// returns: the digits passed there have fewer than 100 places, so a larger divisor would also
// round them to zero.
Wide Power(int exponent) { return boost::multiprecision::pow(Wide(10), std::min(exponent, kWidestPower)); }

// Expects a positive divisor. The remainder has the sign of the value, hence the abs. The step
// comes from the value's sign, because a quotient of zero has lost it: -7 / 10 gives 0, then -1.
// For halves, -25 / 10 stays at -2 and -35 / 10 becomes -4.
Wide DivideRounded(const Wide& value, const Wide& divisor) {
  Wide quotient, remainder;
  boost::multiprecision::divide_qr(value, divisor, quotient, remainder);
  const Wide twice = abs(remainder) * 2;
  if (twice > divisor || (twice == divisor && quotient % 2 != 0)) quotient += value.sign();
  return quotient;
}

// Drops as few decimals as needed for the number to fit. Rounds only once, from the full digits.
Scaled Fit(const Wide& digits, int scale) {
  // The scale must not be negative, or the check that ends the loop is never met. Each pass
  // divides the original digits again, because rounding an already rounded number could shift the
  // result.
  for (int dropped = std::max(scale - kMaxScale, 0);; ++dropped) {
    const Wide kept = DivideRounded(digits, Power(dropped));
    if (abs(kept) <= kLargest) return {static_cast<__int128>(kept), scale - dropped};
    // All decimals are gone and the whole part alone exceeds 96 bits.
    if (dropped == scale) throw OverflowException("The number is too large for a decimal.");
  }
}

// Appends zeros without changing the value, so wanted must be at least scale.
Wide DigitsAtScale(__int128 digits, int scale, int wanted) { return Wide(digits) * Power(wanted - scale); }

// Stops at leastScale, which also ends the loop for zero, whose last digit stays 0 forever.
Scaled WithoutTrailingZeros(Scaled number, int leastScale) {
  while (number.Scale > leastScale && number.Digits % 10 == 0) {
    number.Digits /= 10;
    --number.Scale;
  }
  return number;
}

[[noreturn]] void ThrowUnreadable(std::string_view text) {
  throw FormatException("\"" + std::string(TruncateUtf16(text, 40)) + "\" is not a decimal number.");
}

// Parses the text after the digits: either empty, or "e" and an integer.
int ReadExponent(std::string_view rest, std::string_view text) {
  constexpr int kFarEnough = 1'000'000;
  if (rest.empty()) return 0;
  if (rest.front() != 'e' && rest.front() != 'E') ThrowUnreadable(text);
  rest.remove_prefix(1);
  const bool negative = rest.starts_with('-');
  if (negative || rest.starts_with('+')) rest.remove_prefix(1);
  if (rest.empty()) ThrowUnreadable(text);
  int exponent = 0;
  for (const char each : rest) {
    if (each < '0' || each > '9') ThrowUnreadable(text);
    // The cap prevents an int overflow in long exponents, while the loop still checks every
    // remaining character.
    exponent = std::min(exponent * 10 + (each - '0'), kFarEnough);
  }
  return negative ? -exponent : exponent;
}

}  // namespace

Decimal::Decimal(std::int64_t whole) : _digits(whole) {}

Decimal Decimal::Parse(std::string_view text) {
  constexpr int kDigitsRead = 60;
  std::string_view rest = Trim(text);
  const bool negative = rest.starts_with('-');
  if (negative || rest.starts_with('+')) rest.remove_prefix(1);

  Wide digits = 0;
  int read = 0;
  bool anyDigit = false, afterPoint = false, lost = false;
  // Counts the decimals in 64 bits. It goes below zero when the number needs zeros appended, as in
  // "1.5e3": 15 with scale 1 - 3 = -2.
  std::int64_t scale = 0;
  for (; !rest.empty(); rest.remove_prefix(1)) {
    const char each = rest.front();
    if (each == '.' && !afterPoint) {
      afterPoint = true;
    } else if (each >= '0' && each <= '9') {
      anyDigit = true;
      // With 60 significant digits read, further ones are not stored. Each one before the point
      // still makes the number ten times larger, so the scale drops by one; after the point it
      // changes nothing but lost.
      if (read == kDigitsRead) {
        lost |= each != '0';
        scale -= !afterPoint;
        continue;
      }
      digits = digits * 10 + (each - '0');
      // Leading zeros do not count towards the 60 digits.
      read += digits != 0;
      scale += afterPoint;
    } else if (each != ',' || !anyDigit || afterPoint) {
      // Whatever stops the loop, such as a second point or a comma after the point, goes to
      // ReadExponent, which rejects everything but an exponent.
      break;
    }
  }
  if (!anyDigit) ThrowUnreadable(text);
  scale -= ReadExponent(rest, text);

  // Must come before the range check below, or "0e99" would overflow. "0.00" keeps its scale of 2.
  if (digits == 0) return Decimal(0, static_cast<int>(std::clamp<std::int64_t>(scale, 0, kMaxScale)));
  if (lost) {  // an extra digit, so that rounding does not see an exact half
    digits = digits * 10 + 1;
    ++scale;
  }
  if (scale < 0) {
    // Even a single digit followed by 29 zeros exceeds 2^96 - 1, so this rejects no number that
    // would fit.
    if (scale < -kMaxScale) throw OverflowException("The number is too large for a decimal.");
    digits *= Power(static_cast<int>(-scale));
    scale = 0;
  }
  const Scaled number =
      Fit(negative ? Wide(-digits) : digits, static_cast<int>(std::min<std::int64_t>(scale, 1'000'000)));
  return Decimal(number.Digits, number.Scale);
}

Decimal Decimal::FromDouble(double value) {
  if (!std::isfinite(value)) throw OverflowException("The number is too large for a decimal.");
  char text[40];
  // One digit before the point and 14 after it make 15. For 0.1 that is "1.00000000000000e-01",
  // whose zeros are removed after parsing.
  const auto end = std::to_chars(text, std::end(text), value, std::chars_format::scientific, 14).ptr;
  const Decimal read = Parse({text, end});
  const Scaled number = WithoutTrailingZeros({read._digits, read._scale}, 0);
  return Decimal(number.Digits, number.Scale);
}

std::string Decimal::ToString() const {
  std::string text = Wide(_digits < 0 ? -_digits : _digits).str();
  // Guarantees a digit before the point: 5 with scale 3 becomes "0005", then "0.005".
  if (const auto least = static_cast<std::size_t>(_scale) + 1; text.size() < least) {
    text.insert(0, least - text.size(), '0');
  }
  if (_scale > 0) text.insert(text.size() - _scale, 1, '.');
  return _digits < 0 ? "-" + text : text;
}

double Decimal::ToDouble() const {
  // Reading the text back rounds once to the nearest double, whereas dividing converted digits by
  // a power of ten could round several times.
  const std::string text = ToString();
  double value = 0;
  std::from_chars(text.data(), text.data() + text.size(), value);
  return value;
}

std::int64_t Decimal::ToInt64() const {
  const Wide whole = Wide(_digits) / Power(_scale);
  if (whole < std::numeric_limits<std::int64_t>::min() || whole > std::numeric_limits<std::int64_t>::max()) {
    throw OverflowException(ToString() + " is too large for a 64-bit number.");
  }
  return static_cast<std::int64_t>(whole);
}

Decimal Decimal::Round(int digits) const {
  if (digits < 0)
    throw ArgumentOutOfRangeException("A decimal cannot be rounded to " + std::to_string(digits) + " digits.");
  // Never adds zeros: 1.5 rounded to 2 digits stays "1.5".
  if (digits >= _scale) return *this;
  return Decimal(static_cast<__int128>(DivideRounded(_digits, Power(_scale - digits))), digits);
}

Decimal Decimal::operator-() const { return Decimal(-_digits, _scale); }

Decimal operator+(const Decimal& a, const Decimal& b) {
  const int scale = std::max(a._scale, b._scale);
  const Scaled sum = Fit(DigitsAtScale(a._digits, a._scale, scale) + DigitsAtScale(b._digits, b._scale, scale), scale);
  return Decimal(sum.Digits, sum.Scale);
}

Decimal operator-(const Decimal& a, const Decimal& b) { return a + -b; }

Decimal operator*(const Decimal& a, const Decimal& b) {
  const Scaled product = Fit(Wide(a._digits) * Wide(b._digits), a._scale + b._scale);
  return Decimal(product.Digits, product.Scale);
}

Decimal operator/(const Decimal& a, const Decimal& b) {
  if (b._digits == 0) throw ArgumentException("Attempted to divide " + a.ToString() + " by zero.");
  int scale = kMaxScale + 2;
  Wide quotient, remainder;
  // Subtracting b's scale accounts for its decimals. For 6.00 / 1.5 this divides 600 * 10^29 by
  // 15, which is 4 with 30 decimals; the zeros are then cut back to scale 2 - 1, giving "4.0".
  divide_qr(DigitsAtScale(a._digits, a._scale - b._scale, scale), Wide(b._digits), quotient, remainder);
  if (remainder != 0) {  // an extra digit, so that rounding does not see an exact half
    // The sign is taken from the operands, since the quotient may be zero.
    quotient = quotient * 10 + ((a._digits < 0) == (b._digits < 0) ? 1 : -1);
    ++scale;
  }
  const Scaled number = WithoutTrailingZeros(Fit(quotient, scale), std::max(a._scale - b._scale, 0));
  return Decimal(number.Digits, number.Scale);
}

bool operator==(const Decimal& a, const Decimal& b) { return (a <=> b) == std::strong_ordering::equal; }

// Compares values and not scales, so 1.5 equals 1.50 although their texts differ.
std::strong_ordering operator<=>(const Decimal& a, const Decimal& b) {
  const int scale = std::max(a._scale, b._scale);
  return DigitsAtScale(a._digits, a._scale, scale).compare(DigitsAtScale(b._digits, b._scale, scale)) <=> 0;
}

}  // namespace qs
