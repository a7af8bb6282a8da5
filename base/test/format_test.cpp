/*
 * Checks the filling of numbered holes in a text and the format strings that numbers, time spans
 * and moments accept. Tables of value, format and expected text go through Check, which formats a
 * single FormatValue; Format itself is called where holes, alignment or escaped braces matter.
 * Formats that are malformed or don't suit the value must throw FormatException.
 */
#include "base/format.h"

#include <gtest/gtest.h>

#include <limits>

#include "base/exception.h"
#include "base/time_format.h"

namespace qs {
namespace {

TEST(Format, FillsTexts) {
  EXPECT_EQ(Format("{0} of {1}, {0}", 3, "ten"), "3 of ten, 3");
  EXPECT_EQ(Format("{{ \"id\": {0} }}", 7), "{ \"id\": 7 }");
  // A positive width pads on the left, a negative one on the right. Width counts characters, not
  // bytes: the two-byte é still gets four spaces. A text wider than its hole is not cut.
  EXPECT_EQ(Format("[{0,5}|{1,-5}|{0, 2}]", 123, "\u00e9"), "[  123|\u00e9    |123]");
  EXPECT_EQ(Format("{0}{1}{2}", true, nullptr, std::optional<int>()), "True");
  EXPECT_EQ(Format("no holes"), "no holes");
}

TEST(Format, ReportsBadPatterns) {
  // "{1}" is well formed but has no argument here, since only the 5 is passed.
  for (const char* pattern : {"{", "}", "{0", "0}", "{}", "{a}", "{-1}", "{1}", "{0:{0}}", "{0,}", "{0,99999999}",
                              "{0,-2147483648}", "{99999999999}", "{0:Q}", "{0:0'}", "{0:0\\}"}) {
    EXPECT_THROW(Format(pattern, 5), FormatException) << pattern;
  }
  EXPECT_THROW(Format("{0}"), FormatException);
}

struct Case {
  FormatValue Value;
  const char *Format, *Expected;
};

void Check(std::initializer_list<Case> cases) {
  for (const Case& each : cases) {
    EXPECT_EQ(each.Value.ToString(each.Format), each.Expected) << each.Format << " of " << each.Value.ToString();
  }
}

// Halves round away from zero, judged by the shortest decimal form: 1.005f is slightly less than
// 1.005 in binary, yet gives 1.01. A negative value that rounds to zero loses its sign. The
// extreme integers must not pass through a double, which would change their last digits.
TEST(Format, WritesNumbersInUsualForms) {
  Check({
      {1'234'567, "N0", "1,234,567"},
      {-1500, "n0", "-1,500"},
      {999, "N0", "999"},
      {std::numeric_limits<std::int64_t>::min(), "N0", "-9,223,372,036,854,775,808"},
      {std::numeric_limits<std::uint64_t>::max(), "N0", "18,446,744,073,709,551,615"},
      {1234.565, "N2", "1,234.57"},
      {0, "N2", "0.00"},
      {-0.004, "F2", "0.00"},
      {2.5, "F0", "3"},
      {-2.5, "F0", "-3"},
      {1.005f, "F2", "1.01"},
      {7, "D2", "07"},
      {-7, "D3", "-007"},
      {0, "D", "0"},
      {255, "X4", "00FF"},
      {255, "x", "ff"},
      {0.125, "P1", "12.5 %"},
      {Decimal::Parse("1234.50"), "N1", "1,234.5"},
  });
  EXPECT_THROW(FormatValue(1.5).ToString("D2"), FormatException);
  EXPECT_THROW(FormatValue(1.5).ToString("X"), FormatException);
}

// Without a format, a float shows up to 7 significant digits and a double up to 15; "R" writes as
// many as are needed to read the same value back. Larger magnitudes switch to an exponent: 1234567
// stays plain, 12345678 becomes 1.234568E+07. Small ones do so below 0.00001.
TEST(Format, WritesPlainNumbers) {
  Check({
      {0.1 + 0.2, "", "0.3"},
      {0.1 + 0.2, "R", "0.30000000000000004"},
      {12.3456789f, "", "12.34568"},
      {0.78125f, "", "0.78125"},
      {0.1f, "R", "0.1"},
      {100.0f, "", "100"},
      {1234567.0f, "", "1234567"},
      {12345678.0f, "", "1.234568E+07"},
      {123456789012345.0, "", "123456789012345"},
      {1e15, "", "1E+15"},
      {-1.5e300, "", "-1.5E+300"},
      {0.00001234, "", "0.00001234"},
      {0.000001234, "", "1.234E-06"},
      {1.0 / 3, "G3", "0.333"},
      {-0.0, "", "0"},
      {std::numeric_limits<double>::infinity(), "N0", "Infinity"},
      {std::numeric_limits<float>::quiet_NaN(), "", "NaN"},
      {std::numeric_limits<double>::max(), "R", "1.7976931348623157E+308"},
      {Decimal::Parse("1.50"), "", "1.50"},
  });
}

// A comma right before the point or the end of the digits divides by 1000, so 12295 with "#,.#K"
// is 12.295 and prints 12.3K. The section is chosen after rounding: -0.4 becomes 0 and takes the
// third one. An empty second section falls back to the first, with a minus sign.
TEST(Format, WritesNumbersByPattern) {
  Check({
      {5, "00", "05"},
      {123, "00", "123"},
      {-5, "00", "-05"},
      {12.5, "0.##", "12.5"},
      {12.0, "0.##", "12"},
      {0.125, "0.00", "0.13"},
      {2.0f, "0.0#######", "2.0"},
      {12.3456789f, "0.0#######", "12.34568"},
      {1.5, "#.#", "1.5"},
      {0, "#", ""},
      {0.5, "#.#", ".5"},
      {12.5, ".00", "12.50"},
      {1'234'567, "#,##0", "1,234,567"},
      {0, "#,##0", "0"},
      {12, "0,000", "0,012"},
      {1'994, "#,.##K", "1.99K"},
      {12'345 - 50, "#,.#K", "12.3K"},
      {999'499, "#,.K", "999K"},
      {1'500'000, "#,,.##M", "1.5M"},
      {2'000'000'000, "#,,,.##B", "2B"},
      {0.256, "0.#%", "25.6%"},
      {5'551'234, "000-0000", "555-1234"},
      {3, "0 'of 0' \\0", "3 of 0 0"},
      {-3, "0;minus 0;none", "minus 3"},
      {0, "0;minus 0;none", "none"},
      {-0.4, "0;minus 0;none", "none"},
      {-3, "0;;none", "-3"},
      {0.0000000004, "0.#########", "0"},
  });
}

TEST(Format, WritesTimeSpans) {
  // 26 hours, 3 minutes and 4 seconds plus half a second in ticks, so the hours carry over into a
  // day: 1.02:03:04.5.
  const TimeSpan span(((26 * 60 + 3) * 60 + 4) * TimeSpan::kTicksPerSecond + 5'000'000);
  Check({
      {span, "", "1.02:03:04.5000000"},
      {-span, "c", "-1.02:03:04.5000000"},
      {TimeSpan::FromMinutes(5), "", "00:05:00"},
      {TimeSpan::kMin, "", "-10675199.02:48:05.4775808"},
      {span, "hh\\:mm\\:ss", "02:03:04"},
      {span, "d'd 'h'h 'm\\m", "1d 2h 3m"},
      {span, "ss\\.FFF", "04.5"},
      {span, "%h", "2"},
  });
  // Separators in a time span format must be escaped, and a single letter needs a leading percent
  // sign, so "h" fails where "%h" works.
  for (const char* format : {"hh:mm", "h", "hhh", "N0", "%"}) {
    EXPECT_THROW(FormatValue(span).ToString(format), FormatException) << format;
  }
  // Custom formats leave out the sign of a negative span, so the caller has to write it.
  EXPECT_EQ(Format("{0}{1}{2:hh\\:mm}", "UTC", "-", TimeSpan::FromHours(-3.5)), "UTC-03:30");
}

TEST(Format, WritesMoments) {
  // The extra 1,230,000 ticks of 100 ns are 0.123 seconds.
  const DateTime moment = DateTime(2026, 3, 7, 15, 4, 5, DateTimeKind::Utc) + TimeSpan(1'230'000);
  // "f" keeps trailing zeros; "F" drops them, and the point as well when no digit is left. "K"
  // writes Z for UTC and nothing for the moment made without a kind.
  Check({
      {moment, "", "03/07/2026 15:04:05"},
      {moment, "G", "03/07/2026 15:04:05"},
      {moment, "D", "Saturday, 07 March 2026"},
      {moment, "HH:mm:ss.ffff", "15:04:05.1230"},
      {moment, "yyyy-MM-ddTHH:mm:ss.FFFFFFFK", "2026-03-07T15:04:05.123Z"},
      {moment, "yyyy-M-d hh-mm-ss.ffffff", "2026-3-7 03-04-05.123000"},
      {moment, "dd MMM yyyy HH:mm:ss", "07 Mar 2026 15:04:05"},
      {DateTime(2026, 3, 7), "h tt, ss.FFK", "12 AM, 00"},
  });
  EXPECT_THROW(FormatValue(moment).ToString("N"), FormatException);
  EXPECT_EQ(FormatDateTime(moment, "d MMM yyyy", "fr-FR"), "7 mars 2026");
  EXPECT_EQ(FormatDateTime(moment, "d MMM yyyy", "es-ES"), "7 mar 2026");
  EXPECT_EQ(FormatDateTime(moment, "dddd, d MMMM", "en-US"), "Saturday, 7 March");
}

}  // namespace
}  // namespace qs
