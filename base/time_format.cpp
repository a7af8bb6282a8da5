/*
 * Writes moments and time spans as text by walking a pattern from left to right. Each round lets
 * TakeLiteral go first, then cuts off a run of one repeated character, whose length sets the width
 * or the choice between number and name. FormatDateTime unfolds a one-letter format into a full
 * pattern beforehand. FormatTimeSpan hands an empty format or "c" to PlainText, which calls it
 * again with fixed patterns.
 */
#include "base/time_format.h"

#include <algorithm>
#include <array>
#include <cstdlib>

#include "base/exception.h"
#include "base/pattern.h"

namespace qs {
namespace {

using Months = std::array<std::string_view, 12>;
constexpr Months kMonths = {"January", "February", "March",     "April",   "May",      "June",
                            "July",    "August",   "September", "October", "November", "December"};
constexpr Months kFrenchShortMonths = {"janv.", "févr.", "mars",  "avr.", "mai",  "juin",
                                       "juil.", "août",  "sept.", "oct.", "nov.", "déc."};
constexpr Months kSpanishShortMonths = {"ene", "feb", "mar",  "abr", "may", "jun",
                                        "jul", "ago", "sept", "oct", "nov", "dic"};
constexpr std::array<std::string_view, 7> kWeekdays = {"Sunday",   "Monday", "Tuesday", "Wednesday",
                                                       "Thursday", "Friday", "Saturday"};
constexpr std::size_t kShortName = 3;
constexpr std::size_t kFractionDigits = 7;

[[noreturn]] void ThrowUnknown(std::string_view format) {
  throw FormatException("\"" + std::string(format) + "\" is no format of a time.");
}

// A single character is looked up as a standard format and not read as a pattern, so one without a
// case throws.
std::string_view Unfolded(std::string_view format) {
  if (format.empty()) return "MM/dd/yyyy HH:mm:ss";
  if (format.size() > 1) return format;
  switch (format.front()) {
    case 'G':
      return "MM/dd/yyyy HH:mm:ss";
    case 'd':
      return "MM/dd/yyyy";
    case 'D':
      return "dddd, dd MMMM yyyy";
    case 't':
      return "HH:mm";
    case 's':
      return "yyyy-MM-ddTHH:mm:ss";
    default:
      ThrowUnknown(format);
  }
}

// Needs a pattern that isn't empty. "yyyy-MM" gives 4; if the run reaches the end, the search
// finds nothing and the size is the length.
std::size_t RunLength(std::string_view pattern) {
  return std::min(pattern.find_first_not_of(pattern.front()), pattern.size());
}

// The remainder has the sign of the ticks, hence the absolute value: a span of -1.5 seconds gives
// 5000000.
int FractionTicks(std::int64_t ticks) { return std::abs(static_cast<int>(ticks % TimeSpan::kTicksPerSecond)); }

// "ff" writes two digits of the second's fraction. "FF" omits trailing zeros, and the point too if no digit remains.
void AppendFraction(std::string& text, int ticks, std::size_t digits, bool dropZeros) {
  // Cuts off and doesn't round: 1234567 ticks with two digits give "12". The padding keeps the
  // leading zeros, so 5000 ticks are "0005000".
  text += Padded(ticks, kFractionDigits).substr(0, digits);
  if (!dropZeros) return;
  const std::size_t start = text.size() - digits;
  // Never erases before the fraction: in "0000" from "ssFF" the search would run on into the zeros
  // of the seconds.
  text.erase(std::max(text.find_last_not_of('0') + 1, start));
  if (text.size() == start && text.ends_with('.')) text.pop_back();
}

std::string OffsetText(DateTime moment) {
  const TimeSpan offset = ZoneMoment::At(moment).UtcOffset;
  // FormatTimeSpan drops the sign, so it is put in front here. No offset gives "+00:00".
  return (offset < TimeSpan() ? "-" : "+") + FormatTimeSpan(offset, "hh\\:mm");
}

std::string_view ShortMonth(DateTime moment, std::string_view culture) {
  const int index = moment.Month() - 1;
  if (culture == "fr-FR") return kFrenchShortMonths[index];
  if (culture == "es-ES") return kSpanishShortMonths[index];
  return kMonths[index].substr(0, kShortName);
}

// For 5 December 2026, one to four letters of "d" give "5", "05", "Sat" and "Saturday".
std::string NameOrNumber(std::string_view name, int number, std::size_t letters) {
  if (letters <= 2) return Padded(number, letters);
  return std::string(letters == 3 ? name.substr(0, kShortName) : name);
}

void AppendDatePart(std::string& text, DateTime moment, char letter, std::size_t count, std::string_view culture) {
  switch (letter) {
    case 'y':
      // "yy" turns 2026 into "26"; from three letters on the whole year is written.
      text += Padded(count <= 2 ? moment.Year() % 100 : moment.Year(), count);
      break;
    case 'M':
      // The culture matters only for three letters; "MMMM" is English in every culture.
      text += count == 3 ? std::string(ShortMonth(moment, culture))
                         : NameOrNumber(kMonths[moment.Month() - 1], moment.Month(), count);
      break;
    case 'd':
      text += NameOrNumber(kWeekdays[moment.DayOfWeek()], moment.Day(), count);
      break;
    case 'H':
      text += Padded(moment.Hour(), std::min<std::size_t>(count, 2));
      break;
    case 'h':
      // Maps 0 to 12, 12 to 12 and 13 to 1: (13 + 11) % 12 + 1.
      text += Padded((moment.Hour() + 11) % 12 + 1, std::min<std::size_t>(count, 2));
      break;
    case 'm':
      text += Padded(moment.Minute(), std::min<std::size_t>(count, 2));
      break;
    case 's':
      text += Padded(moment.Second(), std::min<std::size_t>(count, 2));
      break;
    case 't':
      text += std::string_view(moment.Hour() < 12 ? "AM" : "PM").substr(0, count);
      break;
    case 'f':
    case 'F':
      AppendFraction(text, FractionTicks(moment.Ticks()), count, letter == 'F');
      break;
    case 'K':
      // A moment that is neither Utc nor Local gets no suffix.
      if (moment.Kind() == DateTimeKind::Utc) text += "Z";
      if (moment.Kind() == DateTimeKind::Local) text += OffsetText(moment);
      break;
    default:
      // Characters without a meaning, such as "/" and ":", are copied as often as they stand
      // there.
      text.append(count, letter);
  }
}

// Writes the sign itself and leaves out days and fraction when they are zero: 90 seconds become
// "00:01:30".
std::string PlainText(TimeSpan span) {
  std::string text = span < TimeSpan() ? "-" : "";
  if (span.Days() != 0) text += FormatTimeSpan(span, "d\\.");
  text += FormatTimeSpan(span, "hh\\:mm\\:ss");
  if (FractionTicks(span.Ticks()) != 0) text += FormatTimeSpan(span, "\\.fffffff");
  return text;
}

}  // namespace

std::string FormatDateTime(DateTime moment, std::string_view format, std::string_view culture) {
  std::string text;
  for (std::string_view rest = Unfolded(format); !rest.empty();) {
    if (TakeLiteral(rest, text)) continue;
    const char letter = rest.front();
    const std::size_t count = RunLength(rest);
    rest.remove_prefix(count);
    // AppendFraction counts back by this length to find where its digits start, so it must not
    // exceed the digits there are.
    if ((letter == 'f' || letter == 'F') && count > kFractionDigits) ThrowUnknown(format);
    if (letter != '%')
      AppendDatePart(text, moment, letter, count, culture);  // "%d" is the day alone; "d" is a full date
  }
  return text;
}

std::string FormatTimeSpan(TimeSpan span, std::string_view format) {
  if (format.empty() || format == "c") return PlainText(span);
  std::string text;
  for (std::string_view rest = format; !rest.empty();) {
    if (TakeLiteral(rest, text)) continue;
    const char letter = rest.front();
    const std::size_t count = RunLength(rest);
    rest.remove_prefix(count);
    // Lets "%h" stand for the hours alone. A "%" at the end or a doubled one isn't skipped and
    // throws.
    if (letter == '%' && count == 1 && !rest.empty()) continue;
    const std::size_t most = letter == 'd' ? 8 : letter == 'f' || letter == 'F' ? kFractionDigits : 2;
    // Unlike in FormatDateTime, a lone letter other than "c" is refused, and so are runs that are
    // too long, such as "hhh".
    if (format.size() == 1 || count > most) ThrowUnknown(format);
    switch (letter) {
      case 'd':
        text += Padded(std::abs(span.Days()), count);
        break;
      case 'h':
        text += Padded(std::abs(span.Hours()), count);
        break;
      case 'm':
        text += Padded(std::abs(span.Minutes()), count);
        break;
      case 's':
        text += Padded(std::abs(span.Seconds()), count);
        break;
      case 'f':
      case 'F':
        AppendFraction(text, FractionTicks(span.Ticks()), count, letter == 'F');
        break;
      default:
        ThrowUnknown(format);
    }
  }
  return text;
}

}  // namespace qs
