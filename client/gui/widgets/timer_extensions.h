#pragma once

#include <span>
#include <string>
#include <string_view>

#include "base/format.h"
#include "base/time.h"

namespace qs::widgets {

class VerboseTimerFormat;

// Texts and figures for countdowns.
struct TimerExtensions {
  static constexpr TimeSpan OneHour{TimeSpan::kTicksPerHour};
  static constexpr TimeSpan OneMinute{TimeSpan::kTicksPerMinute};

  // Replaces the text by the time, between two translations. An empty key leaves its one out.
  static void SetFormattedTimer(std::string& text, TimeSpan time, const VerboseTimerFormat& format,
                                std::string_view prefixKey, std::string_view suffixKey);
  // Replaces the text by the time, within the translation that has a place for it.
  static void SetFormattedTimer(std::string& text, TimeSpan time, const VerboseTimerFormat& format,
                                std::string_view parameterisedKey = {});
  // Appends the time alone.
  static void FormatTime(std::string& text, TimeSpan time, const VerboseTimerFormat& format);

  // "1:15:30" becomes "2:00:00", and "10:20" becomes "11:00". What has only one part stays: "3:00:10" too.
  static TimeSpan GetRoundedUpTimer(TimeSpan time);
  // From 0 to 1; 0 where there is no total.
  static float GetProgress(TimeSpan current, TimeSpan total);

  // In the player's language.
  static std::string Translate(std::string_view key, std::span<const FormatValue> arguments = {});
};

}  // namespace qs::widgets
