#pragma once

#include <span>
#include <string>
#include <string_view>

#include "base/format.h"
#include "base/time.h"

namespace qs::widgets {

class VerboseTimerFormat;

// Formatting and arithmetic for countdowns.
struct TimerExtensions {
  static constexpr TimeSpan OneHour{TimeSpan::kTicksPerHour};
  static constexpr TimeSpan OneMinute{TimeSpan::kTicksPerMinute};

  // Sets the text to the time between a translated prefix and suffix. An empty key omits that part.
  static void SetFormattedTimer(std::string& text, TimeSpan time, const VerboseTimerFormat& format,
                                std::string_view prefixKey, std::string_view suffixKey);
  // Sets the text to the key's translation with the time in its placeholder, or to the time alone if the key is empty.
  static void SetFormattedTimer(std::string& text, TimeSpan time, const VerboseTimerFormat& format,
                                std::string_view parameterisedKey = {});
  // Appends the time alone.
  static void FormatTime(std::string& text, TimeSpan time, const VerboseTimerFormat& format);

  // "1:15:30" becomes "2:00:00", and "10:20" becomes "11:00". Times such as "10:00" or "3:00:10" stay unchanged.
  static TimeSpan GetRoundedUpTimer(TimeSpan time);
  // Returns 0 to 1, or 0 if the total is not positive.
  static float GetProgress(TimeSpan current, TimeSpan total);

  // Translates into the player's language.
  static std::string Translate(std::string_view key, std::span<const FormatValue> arguments = {});
};

}  // namespace qs::widgets
