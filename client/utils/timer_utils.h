#pragma once

#include <string>
#include <string_view>

#include "base/time.h"

namespace qs::utils {

// Texts about time in the player's language.
struct TimerUtils {
  enum class TimerFormat {
    FirstTwoNonZeroValuesWithLettersSeparatedBySpace,           // "2d 5h", "5h 09m", "00m 45s"
    FirstTwoNonZeroValuesWithLettersSeparatedByColon,           // "3h:00m"
    FirstTwoNonZeroValuesWithLettersSeparatedByColonAndSpaces,  // "3h : 00m"
    FirstThreeNonZeroValuesWithLettersSeparatedByColon,         // "1d : 0h : 05m"
    HoursMinutesSecondsSeparatedByColon,                        // "09 : 08 : 07", whole days are not shown
  };

  static constexpr std::string_view IgnoreLocalizationKey = "ignore-localization";  // of the empty text

  // The message with the time behind it. Below one second, the other message alone.
  static std::string GenerateCountDownDescription(TimerFormat format, TimeSpan time,
                                                  std::string_view timerMessageLocalizationKey,
                                                  std::string_view timerExpiredMessageLocalizationKey);
};

}  // namespace qs::utils
