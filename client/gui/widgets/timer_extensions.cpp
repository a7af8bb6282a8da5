/*
 * Turns a time span into countdown text and does small countdown arithmetic. FormatTime settles
 * negative times first, then writes either digits with colons or one or two units with translated
 * names. The unit path splits the time into amounts, picks the largest that is not zero and lets
 * the style decide whether the next one follows. FormatTime and its helpers append to the text,
 * while both SetFormattedTimer overloads clear it first and add the translated parts around the
 * time.
 */
#include "client/gui/widgets/timer_extensions.h"

#include <algorithm>
#include <array>
#include <cstdint>

#include "client/core/localisation/localization_manager.h"
#include "client/core/utils/engine/application_facade.h"
#include "client/gui/widgets/verbose_timer_format.h"

namespace qs::widgets {
namespace {

using enum TimerStyle;

constexpr std::string_view kSeparator = " ";
constexpr std::string_view kTwoPointSeparator = ":";
constexpr int kDaysOfWeek = 7;

// Runs from largest to smallest. The values index both the amounts and the key table, so all three
// must keep the same order.
enum Unit { Week, Day, Hour, Minute, Second, UnitCount };
using Amounts = std::array<int, UnitCount>;

bool IsShort(TimerStyle style) {
  return style == ShortTwoTimeUnitsWithSeparator || style == ShortTwoTimeUnitsWithSeparatorIncludingWeeks;
}

Amounts Split(TimeSpan time, TimerStyle style) {
  // These two styles leave all days in the day amount: 9 days stay 0 weeks and 9 days, where the
  // others get 1 week and 2 days.
  const bool hasWeeks = style != ShortTwoTimeUnitsWithSeparator && style != OneTimeUnitNoWeeks;
  const int weeks = hasWeeks ? time.Days() / kDaysOfWeek : 0;
  return {weeks, time.Days() - weeks * kDaysOfWeek, time.Hours(), time.Minutes(), time.Seconds()};
}

const std::string& KeyOf(int unit, bool isOne, const VerboseTimerFormat& format) {
  // Column 0 holds the plural key and column 1 the singular, so that isOne can serve as the index.
  const Setting<std::string>* const keys[UnitCount][2] = {{&format.WeeksLocaleKey, &format.WeekLocaleKey},
                                                          {&format.DaysLocaleKey, &format.DayLocaleKey},
                                                          {&format.HoursLocaleKey, &format.HourLocaleKey},
                                                          {&format.MinutesLocaleKey, &format.MinuteLocaleKey},
                                                          {&format.SecondsLocaleKey, &format.SecondLocaleKey}};
  return **keys[unit][isOne];
}

void AppendNumber(std::string& text, std::int64_t number, bool hasLeadingZero) {
  // Relies on a number of zero or more; FormatTime has already dealt with the sign.
  if (hasLeadingZero && number <= 9) text += '0';
  text += std::to_string(number);
}

bool HasNewLine(int unit, const VerboseTimerFormat& format) {
  if (!format.NewLinePerValue || IsShort(format.TimerStyle)) return false;
  // Hours, minutes and seconds break the line in every style that gets here; weeks and days do not
  // in the two styles named below.
  return unit > Day ||
         (*format.TimerStyle != OneNumberPerTimeUnitUnlessDays && *format.TimerStyle != OneTimeUnitNoWeeks);
}

void AppendTimeValue(std::string& text, int number, int unit, const VerboseTimerFormat& format) {
  if (IsShort(format.TimerStyle)) {
    // Short styles join number and name without a space, as in "9d", and ignore the leading zero
    // and new line settings.
    text += std::to_string(number) + TimerExtensions::Translate(KeyOf(unit, true, format));
    return;
  }
  AppendNumber(text, number, unit > Day && format.HasExtraZeroIfLessThen10);
  text += " " + TimerExtensions::Translate(KeyOf(unit, number == 1, format));
  if (HasNewLine(unit, format)) text += '\n';
}

bool ShowsNextUnit(int unit, TimerStyle style) {
  if (style == OneTimeUnitNoWeeks) return false;
  return style != OneNumberPerTimeUnitUnlessDays || unit == Week;
}

// Appends the largest non-zero unit, and the next smaller one if the style shows it.
void AppendUnits(std::string& text, TimeSpan time, const VerboseTimerFormat& format) {
  const Amounts amounts = Split(time, format.TimerStyle);
  // The search ends at seconds even if they are zero, so a zero time still shows a number instead
  // of an empty text.
  int unit = Week;
  while (unit < Second && amounts[unit] == 0) ++unit;
  AppendTimeValue(text, amounts[unit], unit, format);

  const int next = unit + 1;
  // Only the directly following unit can join: 1 day, 0 hours and 5 minutes shows just the day.
  // The UnitCount test must come first, since seconds have no next amount to read.
  if (next == UnitCount || amounts[next] == 0 || !ShowsNextUnit(unit, format.TimerStyle)) return;
  // With a new line per value, the first value has already ended with its own break.
  if (!HasNewLine(unit, format)) text += kSeparator;
  AppendTimeValue(text, amounts[next], next, format);
}

void AppendDigits(std::string& text, TimeSpan time, bool hasLeadingZero) {
  // Hours are counted from the total ticks, so days flow into them: 1 day and 2 hours gives 26.
  AppendNumber(text, time.Ticks() / TimeSpan::kTicksPerHour, hasLeadingZero);
  for (const int each : {time.Minutes(), time.Seconds()}) {
    text += kTwoPointSeparator;
    AppendNumber(text, each, true);
  }
}

}  // namespace

std::string TimerExtensions::Translate(std::string_view key, std::span<const FormatValue> arguments) {
  // Without a localization manager, the key itself stands in for its translation.
  const auto& translations = utils::ApplicationFacade::Instance().LocalizationManager;
  return translations ? translations->Translate(key, arguments) : std::string(key);
}

void TimerExtensions::FormatTime(std::string& text, TimeSpan time, const VerboseTimerFormat& format) {
  // The steps below need a time of zero or more, so a negative one is either negated behind a
  // minus sign or replaced by zero.
  if (time < TimeSpan()) {
    if (format.AllowNegativeValues) text += '-';
    time = format.AllowNegativeValues ? -time : TimeSpan();
  }
  if (*format.TimerStyle == ThreeTimeUnitsNoLocale) return AppendDigits(text, time, format.HasExtraZeroIfLessThen10);
  AppendUnits(text, time, format);
}

void TimerExtensions::SetFormattedTimer(std::string& text, TimeSpan time, const VerboseTimerFormat& format,
                                        std::string_view prefixKey, std::string_view suffixKey) {
  text.clear();
  if (!prefixKey.empty()) text += Translate(prefixKey) + " ";
  FormatTime(text, time, format);
  if (!suffixKey.empty()) text += " " + Translate(suffixKey);
}

void TimerExtensions::SetFormattedTimer(std::string& text, TimeSpan time, const VerboseTimerFormat& format,
                                        std::string_view parameterisedKey) {
  text.clear();
  FormatTime(text, time, format);
  if (parameterisedKey.empty()) return;
  const FormatValue arguments[] = {text};
  // The translation is complete before the assignment replaces the text, so the argument still
  // reads the formatted time.
  text = Translate(parameterisedKey, arguments);
}

TimeSpan TimerExtensions::GetRoundedUpTimer(TimeSpan time) {
  const TimeSpan minutes(time.Minutes() * TimeSpan::kTicksPerMinute);
  const TimeSpan seconds(time.Seconds() * TimeSpan::kTicksPerSecond);
  // Hours() and Minutes() are parts of the time, not totals, so days carry over untouched: 1 day,
  // 0:20:10 has no hour part and goes to the next minute, 1 day, 0:21:00.
  if (time.Hours() >= 1 && time.Minutes() >= 1) return time + OneHour - minutes - seconds;
  if (time.Minutes() >= 1 && time.Seconds() >= 1) return time + OneMinute - seconds;
  return time;
}

float TimerExtensions::GetProgress(TimeSpan current, TimeSpan total) {
  // Also keeps the division below from dividing by zero. With a positive total, 30 of 120 seconds
  // gives 0.25.
  if (total <= TimeSpan()) return 0;
  return std::clamp(static_cast<float>(current.TotalSeconds() / total.TotalSeconds()), 0.0f, 1.0f);
}

}  // namespace qs::widgets
