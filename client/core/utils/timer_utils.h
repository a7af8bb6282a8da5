#pragma once

#include <cstdint>
#include <optional>
#include <string>
#include <string_view>

#include "base/time.h"

namespace qs::utils {

// Formats times in the player's language.
struct TimerUtils {
  enum class TimerFormat {
    FirstTwoNonZeroValuesWithLettersSeparatedBySpace,           // "2d 5h", "5h 09m", "00m 45s"
    FirstTwoNonZeroValuesWithLettersSeparatedByColon,           // "3h:00m"
    FirstTwoNonZeroValuesWithLettersSeparatedByColonAndSpaces,  // "3h : 00m"
    FirstThreeNonZeroValuesWithLettersSeparatedByColon,         // "1d : 0h : 05m"
    HoursMinutesSecondsSeparatedByColon,                        // "09 : 08 : 07", whole days are not shown
  };

  static constexpr std::string_view IgnoreLocalizationKey = "ignore-localization";  // selects an empty text

  // Returns the message followed by the time, or only the expired message below one second. Empty for an unknown
  // format.
  static std::string GenerateCountDownDescription(TimerFormat format, TimeSpan time,
                                                  std::string_view timerMessageLocalizationKey,
                                                  std::string_view timerExpiredMessageLocalizationKey);
  // An absent time counts as expired. The expired key is then always translated, even if it is IgnoreLocalizationKey.
  static std::string GenerateCountDownDescription(TimerFormat format, std::optional<TimeSpan> time,
                                                  std::string_view timerMessageLocalizationKey,
                                                  std::string_view timerExpiredMessageLocalizationKey);

  static DateTime UnixToDateTime(std::int64_t timestamp);
  // Truncates to whole seconds and ignores the DateTime's kind.
  static std::int64_t ToUnixTimestamp(DateTime moment);

  // The short name of the device's time zone, for receipts: "CEST", "GMT+3", "UTC+05:30".
  static std::string GetTimeZoneNameIncludingSavingTime(DateTime moment);
  // The name of the culture in which receipts are written: "fr-FR", "es-ES" or "en-US".
  static std::string GetCultureInfoBasedOnLanguage(std::string_view languageCode);
};

}  // namespace qs::utils
