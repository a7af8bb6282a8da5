/*
 * Pins down the edges of the time types: overflow, rounding, calendar limits, Unix time before
 * 1970, ISO parsing and conversion between UTC and local time. The zone tests set the process's TZ
 * variable through a scoped object and check moments around the Paris clock changes. Equality of
 * moments ignores their kind, so the parsing test compares ISO text instead.
 */
#include "base/time.h"

#include <gtest/gtest.h>
#include <time.h>

#include <cmath>
#include <cstdlib>

#include "base/exception.h"

namespace qs {
namespace {

// Sets the device's time zone for the duration of a test.
class Zone {
 public:
  // localtime_r is not required to reread TZ, so tzset must follow a change of the variable.
  explicit Zone(const char* name) {
    setenv("TZ", name, 1);
    tzset();
  }
  ~Zone() {
    unsetenv("TZ");
    tzset();
  }
};

TEST(TimeSpan, ReportsOverflow) {
  EXPECT_THROW(TimeSpan::kMax + TimeSpan(1), OverflowException);
  EXPECT_THROW(TimeSpan::kMin - TimeSpan(1), OverflowException);
  // The 64-bit range has one more negative value than positive ones, so the lowest has no
  // counterpart.
  EXPECT_THROW(-TimeSpan::kMin, OverflowException);
  EXPECT_THROW(TimeSpan::FromDays(1e9), OverflowException);
  EXPECT_THROW(TimeSpan::FromSeconds(std::nan("")), ArgumentException);
}

TEST(TimeSpan, FractionsRoundToMilliseconds) {
  // 20.5 ms rounds away from zero to 21 ms, which is 210,000 ticks. Below, -0.5 ms becomes -1 ms
  // in the same way.
  EXPECT_EQ(TimeSpan::FromSeconds(0.0205), TimeSpan(210'000));
  EXPECT_EQ(TimeSpan::FromSeconds(-0.0005), TimeSpan(-10'000));
  EXPECT_EQ(TimeSpan::FromHours(1.5), TimeSpan(90 * TimeSpan::kTicksPerMinute));
}

TEST(DateTime, KnowsTheCalendar) {
  const DateTime leapDay(2024, 2, 29, 23, 59, 58);
  EXPECT_EQ(leapDay.DayOfYear(), 60);
  EXPECT_EQ(leapDay.DayOfWeek(), 4);
  const DateTime next = leapDay + TimeSpan::FromSeconds(2);
  EXPECT_EQ(next, DateTime(2024, 3, 1));
  EXPECT_EQ(next.Year() * 10000 + next.Month() * 100 + next.Day(), 20240301);
  EXPECT_EQ(DateTime::kMin.ToIso(), "0001-01-01T00:00:00");
  EXPECT_EQ(DateTime::kMax.ToIso(), "9999-12-31T23:59:59.9999999");
  EXPECT_THROW(DateTime(2023, 2, 29), ArgumentOutOfRangeException);
  EXPECT_THROW(DateTime(2023, 1, 1, 24), ArgumentOutOfRangeException);
}

TEST(DateTime, CountsUnixTime) {
  EXPECT_EQ(DateTime::FromUnixSeconds(0), DateTime(1970, 1, 1));
  EXPECT_EQ(DateTime::FromUnixMilliseconds(-1).ToIso(), "1969-12-31T23:59:59.999Z");
  EXPECT_EQ(DateTime::FromUnixMilliseconds(-1).ToUnixSeconds(), -1) << "rounded down, not towards zero";
  EXPECT_EQ(DateTime::FromUnixMilliseconds(1'999).ToUnixSeconds(), 1);
}

TEST(DateTime, ReportsMomentsOutOfRange) {
  EXPECT_THROW(DateTime::kMax + TimeSpan(1), ArgumentOutOfRangeException);
  // This sum leaves even the 64-bit range, while the one above only passes the end of the
  // calendar.
  EXPECT_THROW(DateTime::kMax + TimeSpan::kMax, ArgumentOutOfRangeException);
  EXPECT_THROW(DateTime::kMin - TimeSpan(1), ArgumentOutOfRangeException);
  // The last two values are the first second of year 10000 and the last second before year 1. The
  // extremes would overflow if they were multiplied by the ticks per second.
  for (const std::int64_t far : {INT64_MAX, INT64_MIN, std::int64_t{253'402'300'800}, std::int64_t{-62'135'596'801}}) {
    EXPECT_THROW(DateTime::FromUnixSeconds(far), ArgumentOutOfRangeException) << far;
  }
}

TEST(DateTime, ReadsIso) {
  // An offset is subtracted to reach UTC, so 00:30+01:00 falls on the previous day and 23:30-0330
  // on the next. Of nine fraction digits, seven count.
  const struct {
    const char* Text;
    DateTime Expected;
  } cases[] = {
      {"2026-12-26T08:30:15Z", DateTime(2026, 12, 26, 8, 30, 15, DateTimeKind::Utc)},
      {"2026-12-26T08:30:15.25", DateTime(2026, 12, 26, 8, 30, 15) + TimeSpan(2'500'000)},
      {"2026-12-26T08:30:15.123456789Z", DateTime(2026, 12, 26, 8, 30, 15, DateTimeKind::Utc) + TimeSpan(1'234'567)},
      {"2026-12-26T00:30:00+01:00", DateTime(2026, 12, 25, 23, 30, 0, DateTimeKind::Utc)},
      {"2026-12-26 23:30-0330", DateTime(2026, 12, 27, 3, 0, 0, DateTimeKind::Utc)},
      {" 2026-12-26 ", DateTime(2026, 12, 26)},
  };
  for (const auto& each : cases) {
    const DateTime read = DateTime::ParseIso(each.Text);
    // Comparing the text also covers the kind, which == ignores.
    EXPECT_EQ(read.ToIso(), each.Expected.ToIso()) << each.Text;
  }
  // Among these are a T without a time, a dot without digits, an offset beyond 14 hours and a date
  // that its offset pushes before year 1.
  for (const char* text : {"", "2026", "2026-13-01", "2026-02-30", "0000-01-01", "2026-12-26T", "2026-12-26T24:00:00Z",
                           "2026-12-26T08:30:15.Z", "2026-12-26T08:30:15Z!", "2026-12-26T08:30+15:00", "26/12/2026",
                           "0001-01-01T00:00:00+02:00", "2026-1-2"}) {
    EXPECT_THROW(DateTime::ParseIso(text), FormatException) << text;
  }
}

TEST(DateTime, FollowsTheDevicesZone) {
  const Zone paris("Europe/Paris");
  const DateTime summer(2026, 7, 1, 10, 0, 0, DateTimeKind::Utc);
  EXPECT_EQ(summer.ToLocal(), DateTime(2026, 7, 1, 12));
  EXPECT_EQ(summer.ToLocal().ToIso(), "2026-07-01T12:00:00+02:00");
  EXPECT_EQ(summer.ToLocal().ToUtc(), summer);
  EXPECT_EQ(DateTime::ParseIso(summer.ToLocal().ToIso()), summer);

  // Clocks jump from 02:00 to 03:00 that night. The offset before the change, one hour, gives
  // 01:30 UTC.
  EXPECT_EQ(DateTime(2026, 3, 29, 2, 30).ToUtc(), DateTime(2026, 3, 29, 1, 30)) << "a reading the clock skips";
  EXPECT_EQ(DateTime(2026, 10, 25, 2, 30).ToUtc(), DateTime(2026, 10, 25, 1, 30)) << "one that comes twice";
  EXPECT_EQ(DateTime::kMax.ToLocal(), DateTime::kMax);
  EXPECT_EQ(DateTime::kMin.ToUtc(), DateTime::kMin);
}

TEST(ZoneMoment, TellsOffsetDaylightAndNames) {
  {
    const Zone paris("Europe/Paris");
    const ZoneMoment summer = ZoneMoment::At(DateTime(2026, 7, 1));
    EXPECT_EQ(summer.Name, "CEST");
    EXPECT_TRUE(summer.IsDaylightSaving);
    EXPECT_EQ(summer.UtcOffset, TimeSpan::FromHours(2));
    // Summer time ends at 01:00 UTC, so these two moments are the seconds on either side of the
    // change.
    EXPECT_EQ(ZoneMoment::At(DateTime(2026, 10, 25, 0, 59, 59, DateTimeKind::Utc)).Name, "CEST");
    EXPECT_EQ(ZoneMoment::At(DateTime(2026, 10, 25, 1, 0, 0, DateTimeKind::Utc)).Name, "CET");
    EXPECT_EQ(TimeZoneName(), "Europe/Paris");
  }
  const Zone behind("Etc/GMT+3");
  EXPECT_EQ(ZoneMoment::At(DateTime(2026, 7, 1)).UtcOffset, TimeSpan::FromHours(-3));
  EXPECT_EQ(TimeZoneName(), "GMT-3");
}

}  // namespace
}  // namespace qs
