/*
 * Implements time spans and calendar moments on 64-bit tick counts, with conversion to and from
 * Unix time, the device's zone and ISO 8601. Calendar fields come from std::chrono after shifting
 * the day count from year 1 to 1970. Zone conversion asks localtime_r for the offset at a UTC
 * moment; going from local to UTC has to try two offsets. ParseIso drives an IsoReader from left
 * to right, and a mismatch throws. DateTime's constructor enforces the calendar range, so code
 * that must not throw clamps its ticks first.
 */
#include "base/time.h"

#include <time.h>

#include <algorithm>
#include <chrono>
#include <cmath>
#include <cstdlib>
#include <filesystem>
#include <optional>

#include "base/clock.h"
#include "base/exception.h"
#include "base/text.h"
#include "base/time_format.h"

namespace qs {
namespace {

using std::chrono::sys_days;

// A whole number of days, so dividing it by the ticks of a day, second or millisecond leaves no
// remainder.
constexpr std::int64_t kEpochTicks = DateTime::kUnixEpoch.Ticks();

TimeSpan RoundedToMilliseconds(double value, double millisecondsPerUnit) {
  // NaN must be caught here: it would pass the limit check below, since comparisons with it are
  // false, and its conversion to an integer is undefined.
  if (std::isnan(value)) throw ArgumentException("A time span cannot be made from a value that is no number.");
  // Adding half a unit in the direction of the sign and cutting the fraction rounds halves away
  // from zero: 20.5 becomes 21 and -0.5 becomes -1.
  const double milliseconds = std::trunc(value * millisecondsPerUnit + (value >= 0 ? 0.5 : -0.5));
  // The limit is in milliseconds, so the multiplication by 10,000 below cannot overflow. Infinity
  // fails this check too.
  constexpr double kLimit = INT64_MAX / TimeSpan::kTicksPerMillisecond;
  if (std::abs(milliseconds) > kLimit) throw OverflowException("The time span is too long.");
  return TimeSpan(static_cast<std::int64_t>(milliseconds) * TimeSpan::kTicksPerMillisecond);
}

// Both divisions act on values of zero or more, so the time of day is dropped before the
// subtraction. Days before 1970 come out negative but correct: 0001-01-01 gives -719,162.
std::chrono::year_month_day CalendarDay(DateTime moment) {
  return sys_days(std::chrono::days(moment.Ticks() / TimeSpan::kTicksPerDay - kEpochTicks / TimeSpan::kTicksPerDay));
}

// Returns nullopt for an invalid date.
std::optional<std::int64_t> TicksOfDate(int year, int month, int day) {
  const std::chrono::year_month_day date(std::chrono::year(year), std::chrono::month(static_cast<unsigned>(month)),
                                         std::chrono::day(static_cast<unsigned>(day)));
  // The ranges are tested on the integers because chrono's month and day keep just a small value,
  // so a large number could turn into a valid one. date.ok() then catches days that the month
  // lacks, such as 29 February 2023.
  if (year < 1 || year > 9999 || month < 1 || month > 12 || day < 1 || day > 31 || !date.ok()) return std::nullopt;
  return kEpochTicks + sys_days(date).time_since_epoch().count() * TimeSpan::kTicksPerDay;
}

std::int64_t TicksOfTime(int hour, int minute, int second) {
  return hour * TimeSpan::kTicksPerHour + minute * TimeSpan::kTicksPerMinute + second * TimeSpan::kTicksPerSecond;
}

bool IsTimeOfDay(int hour, int minute, int second) {
  return hour >= 0 && hour < 24 && minute >= 0 && minute < 60 && second >= 0 && second < 60;
}

std::int64_t TicksOf(int year, int month, int day, int hour, int minute, int second) {
  const auto date = TicksOfDate(year, month, day);
  if (!date || !IsTimeOfDay(hour, minute, second)) throw ArgumentOutOfRangeException("The parts describe no moment.");
  return *date + TicksOfTime(hour, minute, second);
}

// Clamps a huge count so that the multiplication cannot overflow; the addition then throws as out of range.
DateTime SinceEpoch(std::int64_t count, std::int64_t ticksPerUnit) {
  // The limit spans the whole calendar, so a count clamped to it and added to 1970 still lies
  // outside the range in either direction.
  const std::int64_t limit = DateTime::kMaxTicks / ticksPerUnit;
  return DateTime::kUnixEpoch + TimeSpan(std::clamp(count, -limit, limit) * ticksPerUnit);
}

// For zone conversion, where an offset may push a moment past either end and the constructor would
// throw.
DateTime Clamped(std::int64_t ticks, DateTimeKind kind) {
  return DateTime(std::clamp<std::int64_t>(ticks, 0, DateTime::kMaxTicks), kind);
}

// Returns the local reading with its offset, daylight flag and zone name. The clamp matters
// because OffsetOfLocal also asks for the day before and after, which may lie outside the
// calendar.
std::tm ClockReading(std::int64_t utcTicks) {
  const std::time_t seconds = Clamped(utcTicks, DateTimeKind::Utc).ToUnixSeconds();
  std::tm reading = {};
  localtime_r(&seconds, &reading);
  return reading;
}

// tm_gmtoff counts seconds east of UTC, so two hours ahead gives 72,000,000,000 ticks.
std::int64_t OffsetTicks(const std::tm& reading) { return reading.tm_gmtoff * TimeSpan::kTicksPerSecond; }

// An ambiguous local time counts as standard time. A skipped local time uses the offset from before the change.
std::int64_t OffsetOfLocal(std::int64_t localTicks) {
  // The offset depends on the UTC moment, which is not known yet. A day exceeds the offsets in
  // use, so these two readings lie on either side of a nearby change and give the candidates.
  const std::int64_t before = OffsetTicks(ClockReading(localTicks - TimeSpan::kTicksPerDay));
  const std::int64_t after = OffsetTicks(ClockReading(localTicks + TimeSpan::kTicksPerDay));
  const std::tm asBefore = ClockReading(localTicks - before);
  const std::tm asAfter = ClockReading(localTicks - after);
  // A candidate holds if the zone really has that offset at the UTC moment it leads to.
  const bool beforeHolds = OffsetTicks(asBefore) == before;
  const bool afterHolds = OffsetTicks(asAfter) == after;
  // In Paris on 2026-03-29, 02:30 is skipped: neither candidate holds, so the earlier offset of
  // one hour applies. On 2026-10-25, 02:30 comes twice: both hold, and the later offset wins
  // because it is standard time. Without a change nearby, both are equal.
  return afterHolds && !(beforeHolds && asAfter.tm_isdst > 0) ? after : before;
}

// Reads fixed-width fields from the front of a text.
class IsoReader {
 public:
  // Keeps views, so the text must outlive the reader.
  explicit IsoReader(std::string_view text) : _text(text), _rest(Trim(text)) {}

  bool AtEnd() const { return _rest.empty(); }

  // Leaves the text untouched when nothing matches, so callers can probe for optional parts.
  bool Take(std::string_view anyOf) {
    if (_rest.empty() || anyOf.find(_rest.front()) == std::string_view::npos) return false;
    _rest.remove_prefix(1);
    return true;
  }
  void Expect(std::string_view anyOf) {
    if (!Take(anyOf)) Fail();
  }

  // Demands exactly this many digits, so "2026-1-2" fails at the month.
  int Number(std::size_t digits) {
    int number = 0;
    for (; digits > 0; --digits) {
      if (!AtDigit()) Fail();
      number = number * 10 + TakeDigit();
    }
    return number;
  }

  std::int64_t Fraction() {
    if (!AtDigit()) Fail();
    std::int64_t ticks = 0;
    // The first digit is worth 1,000,000 ticks, so "25" gives 2,500,000. After seven digits the
    // unit is 0: further digits are consumed but add nothing.
    for (std::int64_t unit = TimeSpan::kTicksPerSecond / 10; AtDigit(); unit /= 10) ticks += unit * TakeDigit();
    return ticks;
  }

  [[noreturn]] void Fail() const {
    // Shortens long input in the message without splitting a character.
    throw FormatException("\"" + std::string(TruncateUtf16(_text, 40)) + "\" is not a date and time in ISO 8601.");
  }

 private:
  bool AtDigit() const { return !_rest.empty() && _rest.front() >= '0' && _rest.front() <= '9'; }
  // Call it after AtDigit has returned true; it checks nothing itself.
  int TakeDigit() {
    const int digit = _rest.front() - '0';
    _rest.remove_prefix(1);
    return digit;
  }

  std::string_view _text;
  std::string_view _rest;
};

std::int64_t ReadTimeOfDay(IsoReader& reader) {
  const int hour = reader.Number(2);
  reader.Expect(":");
  const int minute = reader.Number(2);
  const int second = reader.Take(":") ? reader.Number(2) : 0;
  if (!IsTimeOfDay(hour, minute, second)) reader.Fail();
  return TicksOfTime(hour, minute, second) + (reader.Take(".,") ? reader.Fraction() : 0);
}

std::int64_t ReadOffset(IsoReader& reader, bool negative) {
  const int hours = reader.Number(2);
  // After a colon the minutes are required. Without one, whatever is left must be the minutes, so
  // "+01", "+0130" and "+01:30" are accepted.
  const int minutes = reader.Take(":") || !reader.AtEnd() ? reader.Number(2) : 0;
  if (hours > 14 || minutes > 59) reader.Fail();
  return TicksOfTime(hours, minutes, 0) * (negative ? -1 : 1);
}

}  // namespace

TimeSpan TimeSpan::FromDays(double days) { return RoundedToMilliseconds(days, 86'400'000); }
TimeSpan TimeSpan::FromHours(double hours) { return RoundedToMilliseconds(hours, 3'600'000); }
TimeSpan TimeSpan::FromMinutes(double minutes) { return RoundedToMilliseconds(minutes, 60'000); }
TimeSpan TimeSpan::FromSeconds(double seconds) { return RoundedToMilliseconds(seconds, 1'000); }
TimeSpan TimeSpan::FromMilliseconds(double milliseconds) { return RoundedToMilliseconds(milliseconds, 1); }

// Goes through the checked subtraction, so negating kMin throws instead of overflowing.
TimeSpan TimeSpan::operator-() const { return TimeSpan() - *this; }

TimeSpan operator+(TimeSpan a, TimeSpan b) {
  std::int64_t sum = 0;
  // The builtin reports the overflow, which would be undefined behavior in a plain signed
  // addition.
  if (__builtin_add_overflow(a._ticks, b._ticks, &sum)) throw OverflowException("The time span is too long.");
  return TimeSpan(sum);
}

TimeSpan operator-(TimeSpan a, TimeSpan b) {
  std::int64_t difference = 0;
  if (__builtin_sub_overflow(a._ticks, b._ticks, &difference)) throw OverflowException("The time span is too long.");
  return TimeSpan(difference);
}

std::string TimeSpan::ToString() const { return FormatTimeSpan(*this, {}); }

DateTime::DateTime(int year, int month, int day, int hour, int minute, int second, DateTimeKind kind)
    : DateTime(TicksOf(year, month, day, hour, minute, second), kind) {}

// Not constexpr, so a constant DateTime outside the range fails to compile.
void DateTime::ThrowOutOfRange() {
  throw ArgumentOutOfRangeException("The moment is before the year 1 or after the year 9999.");
}

DateTime DateTime::UtcNow() { return Clock::Current()->UtcNow(); }

// Built on UtcNow, so both follow the same current clock.
DateTime DateTime::Now() { return UtcNow().ToLocal(); }

DateTime DateTime::FromUnixSeconds(std::int64_t seconds) { return SinceEpoch(seconds, TimeSpan::kTicksPerSecond); }
DateTime DateTime::FromUnixMilliseconds(std::int64_t milliseconds) {
  return SinceEpoch(milliseconds, TimeSpan::kTicksPerMillisecond);
}

// Divides the ticks since year 1, which are never negative, so that the result is rounded down.
std::int64_t DateTime::ToUnixSeconds() const {
  // One millisecond before 1970, the first quotient is 62,135,596,799 and the second
  // 62,135,596,800, which gives -1. Dividing the difference would give 0.
  return _ticks / TimeSpan::kTicksPerSecond - kEpochTicks / TimeSpan::kTicksPerSecond;
}
std::int64_t DateTime::ToUnixMilliseconds() const {
  return _ticks / TimeSpan::kTicksPerMillisecond - kEpochTicks / TimeSpan::kTicksPerMillisecond;
}

// Changes the label and keeps the ticks; ToUtc and ToLocal are what shift the time.
DateTime DateTime::WithKind(DateTimeKind kind) const { return DateTime(_ticks, kind); }

int DateTime::Year() const { return static_cast<int>(CalendarDay(*this).year()); }
int DateTime::Month() const { return static_cast<int>(static_cast<unsigned>(CalendarDay(*this).month())); }
int DateTime::Day() const { return static_cast<int>(static_cast<unsigned>(CalendarDay(*this).day())); }
// For 29 February 2024 the difference is 59 whole days, which makes it day 60.
int DateTime::DayOfYear() const { return (*this - DateTime(Year(), 1, 1)).Days() + 1; }
// 0001-01-01 was a Monday, so day 0 must give 1. For 1970-01-01, 719,163 % 7 is 4, a Thursday.
int DateTime::DayOfWeek() const { return static_cast<int>((_ticks / TimeSpan::kTicksPerDay + 1) % 7); }
int DateTime::Hour() const { return TimeOfDay().Hours(); }
int DateTime::Minute() const { return TimeOfDay().Minutes(); }
int DateTime::Second() const { return TimeOfDay().Seconds(); }
int DateTime::Millisecond() const { return TimeOfDay().Milliseconds(); }
DateTime DateTime::Date() const { return *this - TimeOfDay(); }
TimeSpan DateTime::TimeOfDay() const { return TimeSpan(_ticks % TimeSpan::kTicksPerDay); }

DateTime DateTime::ToUtc() const {
  // An unspecified kind takes the same path as a local one.
  return _kind == DateTimeKind::Utc ? *this : Clamped(_ticks - OffsetOfLocal(_ticks), DateTimeKind::Utc);
}

DateTime DateTime::ToLocal() const {
  // A UTC moment has exactly one offset, so a single reading is enough here.
  return _kind == DateTimeKind::Local ? *this
                                      : Clamped(_ticks + OffsetTicks(ClockReading(_ticks)), DateTimeKind::Local);
}

DateTime operator+(DateTime moment, TimeSpan span) {
  std::int64_t ticks = 0;
  // Catches sums beyond 64 bits, such as kMax + TimeSpan::kMax. The constructor below catches
  // those that merely leave the calendar.
  if (__builtin_add_overflow(moment._ticks, span.Ticks(), &ticks)) DateTime::ThrowOutOfRange();
  return DateTime(ticks, moment._kind);
}

DateTime operator-(DateTime moment, TimeSpan span) {
  // Subtracts directly, since negating the span first would throw OverflowException for
  // TimeSpan::kMin.
  std::int64_t ticks = 0;
  if (__builtin_sub_overflow(moment._ticks, span.Ticks(), &ticks)) DateTime::ThrowOutOfRange();
  return DateTime(ticks, moment._kind);
}

// Both counts lie between 0 and kMaxTicks, so the difference fits. Kinds are ignored, so convert
// both moments to the same one first.
TimeSpan operator-(DateTime a, DateTime b) { return TimeSpan(a._ticks - b._ticks); }

DateTime DateTime::ParseIso(std::string_view text) {
  IsoReader reader(text);
  const int year = reader.Number(4);
  reader.Expect("-");
  const int month = reader.Number(2);
  reader.Expect("-");
  const int day = reader.Number(2);
  const auto date = TicksOfDate(year, month, day);
  if (!date) reader.Fail();

  std::int64_t ticks = *date;
  auto kind = DateTimeKind::Unspecified;
  // Once a separator is taken, a time must follow. Spaces at the end do not count as one, since
  // the reader has trimmed them.
  if (reader.Take("Tt ")) ticks += ReadTimeOfDay(reader);
  if (reader.Take("Zz")) {
    kind = DateTimeKind::Utc;
  } else if (const bool negative = reader.Take("-"); negative || reader.Take("+")) {
    kind = DateTimeKind::Utc;
    // Local time minus offset is UTC: 00:30+01:00 becomes 23:30 on the day before.
    ticks -= ReadOffset(reader, negative);
  }
  // An offset can push the moment past either end. Checked here so that the caller gets a
  // FormatException instead of the constructor's ArgumentOutOfRangeException.
  if (!reader.AtEnd() || ticks < 0 || ticks > kMaxTicks) reader.Fail();
  return DateTime(ticks, kind);
}

std::string DateTime::ToIso() const { return FormatDateTime(*this, "yyyy-MM-ddTHH:mm:ss.FFFFFFFK"); }
std::string DateTime::ToString() const { return FormatDateTime(*this, {}); }

ZoneMoment ZoneMoment::At(DateTime moment) {
  const std::tm reading = ClockReading(moment.ToUtc().Ticks());
  // A negative tm_isdst means unknown and counts as no daylight saving. The name is copied, since
  // tm_zone points to storage that a later tzset may change.
  return {TimeSpan(OffsetTicks(reading)), reading.tm_isdst > 0, reading.tm_zone};
}

std::string TimeZoneName() {
  constexpr std::string_view kDatabase = "zoneinfo/";
  const char* chosen = std::getenv("TZ");
  std::error_code ignored;
  // TZ takes precedence over the system's setting. If the link cannot be read, the path is empty
  // and so is the name.
  std::string name = chosen ? chosen : std::filesystem::read_symlink("/etc/localtime", ignored).string();
  // Cuts a path such as /usr/share/zoneinfo/Europe/Paris down to the name after the database
  // folder.
  if (const std::size_t start = name.find(kDatabase); start != std::string::npos)
    name.erase(0, start + kDatabase.size());
  // POSIX allows a colon in front of the value of TZ.
  if (name.starts_with(':')) name.erase(0, 1);
  // The time zone database inverts the sign: "Etc/GMT+3" is three hours behind UTC.
  if (name.starts_with("Etc/GMT+")) return "GMT-" + name.substr(8);
  if (name.starts_with("Etc/GMT-")) return "GMT+" + name.substr(8);
  return name;
}

}  // namespace qs
