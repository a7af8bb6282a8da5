#pragma once

#include <compare>
#include <cstdint>
#include <string>
#include <string_view>

namespace qs {

// A length of time in ticks of 100 nanoseconds. A result outside the 64-bit range throws OverflowException.
class TimeSpan {
 public:
  static constexpr std::int64_t kTicksPerMillisecond = 10'000;
  static constexpr std::int64_t kTicksPerSecond = 10'000'000;
  static constexpr std::int64_t kTicksPerMinute = 60 * kTicksPerSecond;
  static constexpr std::int64_t kTicksPerHour = 60 * kTicksPerMinute;
  static constexpr std::int64_t kTicksPerDay = 24 * kTicksPerHour;

  constexpr TimeSpan() = default;
  constexpr explicit TimeSpan(std::int64_t ticks) : _ticks(ticks) {}
  static const TimeSpan kMin, kMax;

  // These round to the nearest millisecond.
  static TimeSpan FromDays(double days);
  static TimeSpan FromHours(double hours);
  static TimeSpan FromMinutes(double minutes);
  static TimeSpan FromSeconds(double seconds);
  static TimeSpan FromMilliseconds(double milliseconds);

  constexpr std::int64_t Ticks() const { return _ticks; }
  // The parts of "1 day, 2 hours, ..."; each has the sign of the whole.
  constexpr int Days() const { return static_cast<int>(_ticks / kTicksPerDay); }
  constexpr int Hours() const { return static_cast<int>(_ticks / kTicksPerHour % 24); }
  constexpr int Minutes() const { return static_cast<int>(_ticks / kTicksPerMinute % 60); }
  constexpr int Seconds() const { return static_cast<int>(_ticks / kTicksPerSecond % 60); }
  constexpr int Milliseconds() const { return static_cast<int>(_ticks / kTicksPerMillisecond % 1000); }
  // The whole span in one unit.
  constexpr double TotalDays() const { return static_cast<double>(_ticks) / kTicksPerDay; }
  constexpr double TotalHours() const { return static_cast<double>(_ticks) / kTicksPerHour; }
  constexpr double TotalMinutes() const { return static_cast<double>(_ticks) / kTicksPerMinute; }
  constexpr double TotalSeconds() const { return static_cast<double>(_ticks) / kTicksPerSecond; }
  constexpr double TotalMilliseconds() const { return static_cast<double>(_ticks) / kTicksPerMillisecond; }

  TimeSpan operator-() const;
  friend TimeSpan operator+(TimeSpan a, TimeSpan b);
  friend TimeSpan operator-(TimeSpan a, TimeSpan b);
  TimeSpan& operator+=(TimeSpan other) { return *this = *this + other; }
  TimeSpan& operator-=(TimeSpan other) { return *this = *this - other; }
  friend constexpr auto operator<=>(TimeSpan, TimeSpan) = default;

  // "1.02:03:04.5000000"; the days and the fraction are omitted when zero.
  std::string ToString() const;

 private:
  std::int64_t _ticks = 0;
};

inline constexpr TimeSpan TimeSpan::kMin{INT64_MIN};
inline constexpr TimeSpan TimeSpan::kMax{INT64_MAX};

enum class DateTimeKind { Unspecified, Utc, Local };

// A moment in ticks since 0001-01-01T00:00:00 of the Gregorian calendar, up to the end of year 9999. Comparisons ignore
// the kind. Arithmetic that leaves the range throws ArgumentOutOfRangeException.
class DateTime {
 public:
  static constexpr std::int64_t kMaxTicks = 3'652'059 * TimeSpan::kTicksPerDay - 1;

  constexpr DateTime() = default;
  constexpr explicit DateTime(std::int64_t ticks, DateTimeKind kind = DateTimeKind::Unspecified)
      : _ticks(ticks), _kind(kind) {
    if (ticks < 0 || ticks > kMaxTicks) ThrowOutOfRange();
  }
  DateTime(int year, int month, int day, int hour = 0, int minute = 0, int second = 0,
           DateTimeKind kind = DateTimeKind::Unspecified);
  static const DateTime kMin, kMax, kUnixEpoch;

  // The device's clock. Features read time through their own clock services, which tests can set.
  static DateTime UtcNow();
  static DateTime Now();

  static DateTime FromUnixSeconds(std::int64_t seconds);
  static DateTime FromUnixMilliseconds(std::int64_t milliseconds);
  std::int64_t ToUnixSeconds() const;  // rounded down
  std::int64_t ToUnixMilliseconds() const;

  constexpr std::int64_t Ticks() const { return _ticks; }
  constexpr DateTimeKind Kind() const { return _kind; }
  DateTime WithKind(DateTimeKind kind) const;
  int Year() const;
  int Month() const;
  int Day() const;
  int DayOfYear() const;
  int DayOfWeek() const;  // Sunday is 0
  int Hour() const;
  int Minute() const;
  int Second() const;
  int Millisecond() const;
  DateTime Date() const;
  TimeSpan TimeOfDay() const;

  // Convert between UTC and the device's zone. An unspecified kind counts as local in ToUtc and as UTC in ToLocal. The
  // result is clamped to the range, so that kMin and kMax ("never") stay valid.
  DateTime ToUtc() const;
  DateTime ToLocal() const;

  friend DateTime operator+(DateTime moment, TimeSpan span);
  friend DateTime operator-(DateTime moment, TimeSpan span);
  friend TimeSpan operator-(DateTime a, DateTime b);
  friend constexpr bool operator==(DateTime a, DateTime b) { return a._ticks == b._ticks; }
  friend constexpr auto operator<=>(DateTime a, DateTime b) { return a._ticks <=> b._ticks; }

  // Parses ISO 8601: a date with an optional time. With "Z" or an offset the result is UTC; otherwise its kind is
  // unspecified. Digits finer than a tick are dropped. Throws FormatException.
  static DateTime ParseIso(std::string_view text);
  // "2026-12-26T08:30:00.25Z", without trailing zeros in the fraction. A local moment ends with its offset instead of
  // "Z", and an unspecified one has no suffix. Parses back to the same moment.
  std::string ToIso() const;
  // "12/26/2026 08:30:00"
  std::string ToString() const;

 private:
  [[noreturn]] static void ThrowOutOfRange();

  std::int64_t _ticks = 0;
  DateTimeKind _kind = DateTimeKind::Unspecified;
};

inline constexpr DateTime DateTime::kMin{0};
inline constexpr DateTime DateTime::kMax{DateTime::kMaxTicks};
inline constexpr DateTime DateTime::kUnixEpoch{719'162 * TimeSpan::kTicksPerDay, DateTimeKind::Utc};

// The state of the device's time zone at one moment.
struct ZoneMoment {
  TimeSpan UtcOffset;
  bool IsDaylightSaving = false;
  std::string Name;  // "CET", "CEST"; "-03" for a zone without an abbreviation

  // A moment of unspecified kind counts as local.
  static ZoneMoment At(DateTime moment);
};

// The name of the device's time zone, such as "Europe/Paris", or "GMT+3" for a fixed offset. Empty when unknown.
std::string TimeZoneName();

}  // namespace qs
