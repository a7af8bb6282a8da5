#pragma once

#include <atomic>
#include <string_view>

#include "base/format.h"
#include "base/object.h"

namespace qs::slots {

// Levels compare by their numbers, so Warning ranks above Error.
enum class LogLevel { Info, Debug, Error, Warning };

// The log of the games' players and loaders. It writes straight to the engine's log. Any thread may write.
class SlotGameLogger final : public Object {
 public:
  std::atomic<bool> LoggingEnabled = true;
  std::atomic<LogLevel> MinimumReportingLogLevel = LogLevel::Info;

  void Log(std::string_view tag, LogLevel level, std::string_view message) const;

  template <class... Args>
  void LogFormat(std::string_view tag, LogLevel level, std::string_view message, const Args&... messageArgs) const {
    Log(tag, level, Format(message, messageArgs...));
  }
};

}  // namespace qs::slots
