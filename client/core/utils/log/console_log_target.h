#pragma once

#include "client/core/utils/log/log_target.h"

namespace qs::utils {

// Writes to the engine's log immediately, on any thread. A line from a component or scene object is marked with its
// name.
class SyncConsoleLogTarget final : public ILogTarget {
 public:
  void Log(const std::string& message, LogLevel logLevel, const LogSource& source, std::int64_t timestamp) override;
};

// The same, on the main thread.
class ConsoleLogTarget final : public LogTarget {
  void InternalLog(const std::string& message, LogLevel logLevel, const LogSource& source,
                   std::int64_t timestamp) override;
};

}  // namespace qs::utils
