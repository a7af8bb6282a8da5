#pragma once

#include "base/log/kit_log.h"

namespace qs::kit {

// "[W]" and the text.
class LogLevelLogEnricher final : public ILogEnricher {
 public:
  std::string Enrich(LogLevel logLevel, const std::string& message) override;
};

// "[01:05]" and the text: the time since one of these was first made.
class TimeSinceLaunchLogEnricher final : public ILogEnricher {
 public:
  TimeSinceLaunchLogEnricher() { StartTime(); }
  static DateTime StartTime();
  std::string Enrich(LogLevel logLevel, const std::string& message) override;
};

// "[1772366400]" and the text: the seconds since 1970.
class EpochTimeLogEnricher final : public ILogEnricher {
 public:
  std::string Enrich(LogLevel logLevel, const std::string& message) override;
};

// To the standard output.
class ConsoleLogTarget final : public ILogTarget {
 public:
  void Log(LogLevel logLevel, const std::string& message) override;
};

// Leads the kits' lines into the client's log.
class KernwellLogTarget final : public ILogTarget {
 public:
  void Log(LogLevel logLevel, const std::string& message) override;
};

}  // namespace qs::kit
