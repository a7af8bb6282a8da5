#pragma once

#include "base/log/kit_log.h"

namespace qs::kit {

// Prefixes the level: "[W]".
class LogLevelLogEnricher final : public ILogEnricher {
 public:
  std::string Enrich(LogLevel logLevel, const std::string& message) override;
};

// Prefixes the time since the first instance was created: "[01:05]".
class TimeSinceLaunchLogEnricher final : public ILogEnricher {
 public:
  TimeSinceLaunchLogEnricher() { StartTime(); }
  static DateTime StartTime();
  std::string Enrich(LogLevel logLevel, const std::string& message) override;
};

// Prefixes the Unix time in seconds: "[1772366400]".
class EpochTimeLogEnricher final : public ILogEnricher {
 public:
  std::string Enrich(LogLevel logLevel, const std::string& message) override;
};

// Writes to standard output.
class ConsoleLogTarget final : public ILogTarget {
 public:
  void Log(LogLevel logLevel, const std::string& message) override;
};

// Forwards the kits' lines to the client's log.
class KernwellLogTarget final : public ILogTarget {
 public:
  void Log(LogLevel logLevel, const std::string& message) override;
};

}  // namespace qs::kit
