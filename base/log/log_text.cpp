/*
 * Makes the parts of a log line: the filled message, the elapsed time and the level's letter.
 */
#include "base/log/log_text.h"

#include <span>

#include "base/pattern.h"

namespace qs {

std::string detail::FillLogText(std::string_view pattern, std::initializer_list<FormatValue> values) {
  try {
    return FormatText(pattern, std::span(values.begin(), values.size()));
  } catch (const FormatException&) {
    return std::string(pattern);
  }
}

std::string CalculateElapsedTime(TimeSpan span) {
  std::string text = Padded(span.Seconds(), 2);
  // Minutes are left out only if there are no hours either, so an hour and five seconds gives
  // "01:00:05".
  if (span.Hours() == 0 && span.Minutes() == 0) return text;
  text = Padded(span.Minutes(), 2) + ":" + text;
  return span.Hours() == 0 ? text : Padded(span.Hours(), 2) + ":" + text;
}

const char* LogLevelSign(LogLevel level) {
  switch (level) {
    case LogLevel::Debug:
      return "D";
    case LogLevel::Info:
      return "I";
    case LogLevel::Warn:
      return "W";
    case LogLevel::Error:
      return "E";
    case LogLevel::Fatal:
      return "F";
    default:
      // Null lets callers choose their own text: Log::Write shows "None", LogLevelLogEnricher "N".
      return nullptr;
  }
}

}  // namespace qs
