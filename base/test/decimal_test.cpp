/*
 * Checks parsing, arithmetic, comparison, conversion and rounding of the decimal type. Results are
 * compared as text where the scale counts, because equality ignores it: 1.50 equals 1.5, yet each
 * must print as it was written. Failures are told apart by exception type, with separate ones for
 * malformed text, a value out of range and a zero divisor.
 */
#include "base/decimal.h"

#include <gtest/gtest.h>

#include <limits>

#include "base/exception.h"

namespace qs {
namespace {

// 2^96 - 1, the largest value of a 96-bit coefficient; adding one already overflows.
constexpr const char* kLargest = "79228162514264337593543950335";

Decimal Number(const char* text) { return Decimal::Parse(text); }

// At most 28 decimals are kept, and a tie goes to the even digit: a 29th digit of 5 after an 8 is
// dropped, but a single 1 far behind it breaks the tie and gives 9. An exponent is worked into the
// digits, and a negative zero loses its sign.
TEST(Decimal, ReadsExactlyAndKeepsItsScale) {
  const struct {
    const char *Text, *Expected;
  } cases[] = {
      {"1.50", "1.50"},
      {"-0.05", "-0.05"},
      {" +1,234.5 ", "1234.5"},
      {".5", "0.5"},
      {"5.", "5"},
      {"1.5e3", "1500"},
      {"12E-4", "0.0012"},
      {"-0.00", "0.00"},
      {kLargest, kLargest},
      {"0.12345678901234567890123456785", "0.1234567890123456789012345678"},
      {"0.123456789012345678901234567850000000000000000000000000000000000000000001", "0.1234567890123456789012345679"},
      {"1e-999999999999", "0.0000000000000000000000000000"},
  };
  for (const auto& each : cases) EXPECT_EQ(Number(each.Text).ToString(), each.Expected) << each.Text;
}

TEST(Decimal, RefusesWhatIsNoNumberOrTooLarge) {
  // Grouping commas are accepted before the decimal point but not after it.
  for (const char* text : {"", "-", ".", "1.2.3", "1e", "1e+-5", "12a", "--1", "1.2,3", "NaN"}) {
    EXPECT_THROW(Number(text), FormatException) << text;
  }
  // Well-formed text of any length must count as too large, not as malformed.
  const std::string manyDigits = "1" + std::string(100'000, '0');
  for (const char* text : {"79228162514264337593543950336", "-1e29", "1e999999999999", manyDigits.c_str()}) {
    EXPECT_THROW(Number(text), OverflowException) << text;
  }
}

TEST(Decimal, Calculates) {
  EXPECT_EQ((Number("0.1") + Number("0.20")).ToString(), "0.30");
  EXPECT_EQ((Number("1.5") - Number("2.25")).ToString(), "-0.75");
  EXPECT_EQ((Number("1.50") * Number("-3.0")).ToString(), "-4.500");
  EXPECT_EQ((Decimal(1'234'567) / 1'000'000).ToString(), "1.234567");
  EXPECT_EQ((Decimal(5'000'000) / 1'000).ToString(), "5000");
  EXPECT_EQ((Number("1.00") / 2).ToString(), "0.50");
  // An endless quotient fills all 28 decimals and rounds the last one.
  EXPECT_EQ((Decimal(-2) / 3).ToString(), "-0.6666666666666666666666666667");
  EXPECT_EQ((Number(kLargest) + Number("0.4")).ToString(), kLargest) << "decimals that don't fit are rounded away";
}

TEST(Decimal, ReportsResultsOutOfRange) {
  EXPECT_THROW(Number(kLargest) + 1, OverflowException);
  EXPECT_THROW(Number(kLargest) * Number(kLargest), OverflowException);
  // Dividing by 0.1 multiplies by ten, so a quotient can overflow too.
  EXPECT_THROW(Number(kLargest) / Number("0.1"), OverflowException);
  EXPECT_THROW(Decimal(1) / Number("0.00"), ArgumentException);
  EXPECT_THROW(Number("9223372036854775808").ToInt64(), OverflowException);
  EXPECT_THROW(Decimal::FromDouble(std::numeric_limits<double>::infinity()), OverflowException);
  EXPECT_THROW(Decimal::FromDouble(1e30), OverflowException);
}

TEST(Decimal, ComparesByValue) {
  EXPECT_EQ(Number("1.50"), Number("1.5"));
  EXPECT_LT(Number("-1.51"), Number("-1.5"));
  EXPECT_GT(Number(kLargest), Number("0.0000000000000000000000000001"));
}

TEST(Decimal, ConvertsAndRounds) {
  EXPECT_EQ(Number("-12.99").ToInt64(), -12);
  // The fraction is cut off before the range is checked; otherwise this value would lie below the
  // minimum.
  EXPECT_EQ(Number("-9223372036854775808.9").ToInt64(), std::numeric_limits<std::int64_t>::min());
  EXPECT_EQ(Number("0.1").ToDouble(), 0.1);
  // The double sum is really 0.30000000000000004; the conversion drops such binary noise.
  EXPECT_EQ(Decimal::FromDouble(0.1 + 0.2).ToString(), "0.3");
  EXPECT_EQ(Decimal::FromDouble(1500).ToString(), "1500");
  // Ties go to the even digit: 2.345 gives 2.34, while -2.355 gives -2.36.
  EXPECT_EQ(Number("2.345").Round(2).ToString(), "2.34");
  EXPECT_EQ(Number("-2.355").Round(2).ToString(), "-2.36");
  EXPECT_EQ(Number("2.5").Round(4).ToString(), "2.5");
}

}  // namespace
}  // namespace qs
