/*
 * Builds the line for a message that LogWithLevel let through and passes it to the targets in
 * turn, on the calling thread.
 */
#include "base/log/log.h"

#include <algorithm>

namespace qs {

void Log::Write(LogLevel level, const LogSource& source, std::string_view message) {
  const Logger& logger = Logger::Instance();
  const DateTime now = DateTime::UtcNow();
  // The user may set the clock back.
  const TimeSpan elapsed = std::max(now - logger.StartTime, TimeSpan());

  const char* sign = LogLevelSign(level);
  // The last bracket stays open so that the source's class can follow: "[01:05][W][Class] text",
  // or "[01:05][W] text" without a source.
  std::string line = "[" + CalculateElapsedTime(elapsed) + "][" + (sign ? sign : "None");
  if (source.Type()) line += "][" + source.Type().Name();
  line.append("] ").append(message);

  const std::int64_t timestamp = now.ToLocal().Ticks();
  for (const auto& target : *logger.LogTargets()) target->Log(line, level, source, timestamp);
}

}  // namespace qs
