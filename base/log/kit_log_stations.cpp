/*
 * Supplies the prefixes and outputs for the kits' log lines. Enrichers return the message with one
 * bracket in front, so several can be chained, and targets write the finished line.
 */
#include "base/log/kit_log_stations.h"

#include <algorithm>
#include <cstdio>

#include "base/log/log.h"

namespace qs::kit {

std::string LogLevelLogEnricher::Enrich(LogLevel logLevel, const std::string& message) {
  const char* sign = LogLevelSign(logLevel);
  // The sign is null for None or an invalid level, which shows as "[N]".
  return std::string("[") + (sign ? sign : "N") + "]" + message;
}

DateTime TimeSinceLaunchLogEnricher::StartTime() {
  // Set once, by the first call; the constructor makes that call, so the time does not start at
  // the first log line.
  static const DateTime start = DateTime::UtcNow();
  return start;
}

std::string TimeSinceLaunchLogEnricher::Enrich(LogLevel, const std::string& message) {
  return "[" + CalculateElapsedTime(std::max(DateTime::UtcNow() - StartTime(), TimeSpan())) + "]" + message;
}

std::string EpochTimeLogEnricher::Enrich(LogLevel, const std::string& message) {
  return "[" + std::to_string(DateTime::UtcNow().ToUnixSeconds()) + "]" + message;
}

void ConsoleLogTarget::Log(LogLevel, const std::string& message) { std::puts(message.c_str()); }

void KernwellLogTarget::Log(LogLevel logLevel, const std::string& message) {
  switch (logLevel) {
    case LogLevel::Warn:
      // Unqualified, Log would name this method. Without arguments, braces in the message stay as
      // they are.
      return qs::Log::Warn(this, message);
    case LogLevel::Error:
    case LogLevel::Fatal:
      return qs::Log::Error(this, message);
    default:
      return qs::Log::Debug(this, message);
  }
}

}  // namespace qs::kit
