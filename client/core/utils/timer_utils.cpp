/*
 * Turns durations and moments into texts and Unix seconds. A countdown first checks its format,
 * then whether a full second is left, and only then joins the translated message with the units
 * that the format asks for. Translations come from ApplicationFacade, which must be initialized
 * before a countdown is made; the time zone, culture and Unix functions do not use it.
 */
#include "client/core/utils/timer_utils.h"

#include <algorithm>
#include <regex>

#include "base/format.h"
#include "base/text.h"
#include "client/core/localisation/localization_manager.h"
#include "client/core/utils/engine/application_facade.h"

namespace qs::utils {
namespace {

std::string Translate(std::string_view key) {
  return ApplicationFacade::Instance().LocalizationManager->Translate(key);
}

// Setting bit 0x20 turns 'A' (0x41) into 'a' (0x61), so one range covers both cases, while digits
// and signs stay outside it.
bool IsAsciiLetter(char character) { return (character | 0x20) >= 'a' && (character | 0x20) <= 'z'; }

std::string TryLocalizeKey(std::string_view key) {
  return key == TimerUtils::IgnoreLocalizationKey ? "" : Translate(key);
}

std::string Days(TimeSpan time) { return Format("{0}{1}", time.Days(), Translate("COMPONENT:TIMER_DAY")); }
std::string Hours(TimeSpan time) { return Format("{0}{1}", time.Hours(), Translate("COMPONENT:TIMER_HOUR")); }
std::string Minutes(TimeSpan time) { return Format("{0:00}{1}", time.Minutes(), Translate("COMPONENT:TIMER_MINUTE")); }
std::string Seconds(TimeSpan time) { return Format("{0:00}{1}", time.Seconds(), Translate("COMPONENT:TIMER_SECOND")); }

// Starts at days or hours, whichever is the first above zero, and otherwise at minutes. The second
// unit is kept even at zero: three hours give 3h and 00m.
std::string TwoValues(TimeSpan time, std::string_view separator) {
  if (time.Days() > 0) return Format("{0}{1}{2}", Days(time), separator, Hours(time));
  if (time.Hours() > 0) return Format("{0}{1}{2}", Hours(time), separator, Minutes(time));
  return Format("{0}{1}{2}", Minutes(time), separator, Seconds(time));
}

std::string ThreeValues(TimeSpan time) {
  if (time.Days() > 0) return Format("{0} : {1} : {2}", Days(time), Hours(time), Minutes(time));
  return Format("{0} : {1} : {2}", Hours(time), Minutes(time), Seconds(time));
}

std::string Describe(TimerUtils::TimerFormat format, TimeSpan time) {
  using enum TimerUtils::TimerFormat;
  switch (format) {
    case FirstTwoNonZeroValuesWithLettersSeparatedBySpace:
      return TwoValues(time, " ");
    case FirstTwoNonZeroValuesWithLettersSeparatedByColon:
      return TwoValues(time, ":");
    case FirstTwoNonZeroValuesWithLettersSeparatedByColonAndSpaces:
      return TwoValues(time, " : ");
    case FirstThreeNonZeroValuesWithLettersSeparatedByColon:
      return ThreeValues(time);
    case HoursMinutesSecondsSeparatedByColon:
      return Format("{0:00} : {1:00} : {2:00}", time.Hours(), time.Minutes(), time.Seconds());
  }
  return "";
}

}  // namespace

std::string TimerUtils::GenerateCountDownDescription(TimerFormat format, TimeSpan time,
                                                     std::string_view timerMessageLocalizationKey,
                                                     std::string_view timerExpiredMessageLocalizationKey) {
  // The bounds rely on the order of the enum: a format added behind the last one would count as
  // unknown. Because this check comes first, an unknown format gives an empty text even for an
  // expired time.
  if (format < TimerFormat() || format > TimerFormat::HoursMinutesSecondsSeparatedByColon) return "";
  // Comparing ticks makes 0.9 seconds and negative times expire, instead of showing 00m 00s.
  if (time.Ticks() < TimeSpan::kTicksPerSecond) return TryLocalizeKey(timerExpiredMessageLocalizationKey);
  return TryLocalizeKey(timerMessageLocalizationKey) + Describe(format, time);
}

std::string TimerUtils::GenerateCountDownDescription(TimerFormat format, std::optional<TimeSpan> time,
                                                     std::string_view timerMessageLocalizationKey,
                                                     std::string_view timerExpiredMessageLocalizationKey) {
  if (!time) return Translate(timerExpiredMessageLocalizationKey);
  // The dereferenced time selects the TimeSpan overload, so this does not call itself.
  return GenerateCountDownDescription(format, *time, timerMessageLocalizationKey, timerExpiredMessageLocalizationKey);
}

DateTime TimerUtils::UnixToDateTime(std::int64_t timestamp) {
  return DateTime::FromUnixSeconds(timestamp).WithKind(DateTimeKind::Unspecified);
}

std::int64_t TimerUtils::ToUnixTimestamp(DateTime moment) {
  // Integer division cuts toward zero: 1.9 seconds before the epoch become -1.
  return (moment.Ticks() - DateTime::kUnixEpoch.Ticks()) / TimeSpan::kTicksPerSecond;
}

std::string TimerUtils::GetTimeZoneNameIncludingSavingTime(DateTime moment) {
  const ZoneMoment zone = ZoneMoment::At(moment);
  // Some zones have only a numeric name such as -03. It has no letter, so the search goes on
  // below.
  if (std::ranges::any_of(zone.Name, IsAsciiLetter)) return zone.Name;

  // Finds letters followed by a signed number, such as GMT+3. Being static, the pattern is
  // compiled only once.
  static const std::regex hourOffset("([A-Za-z]+[+-]\\d+)");
  const std::string name = TimeZoneName();
  if (std::smatch match; std::regex_search(name, match, hourOffset)) return match.str();

  // The sign is written separately and the offset made positive: minus three hours become "-" and
  // "03:00".
  const bool isBehind = zone.UtcOffset < TimeSpan();
  return Format("UTC{0}{1:hh\\:mm}", isBehind ? "-" : "+", isBehind ? -zone.UtcOffset : zone.UtcOffset);
}

std::string TimerUtils::GetCultureInfoBasedOnLanguage(std::string_view languageCode) {
  const std::string code = ToLower(languageCode);
  if (code == "fr") return "fr-FR";
  return code == "es" ? "es-ES" : "en-US";
}

}  // namespace qs::utils
