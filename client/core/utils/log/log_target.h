#pragma once

#include "base/log/logger.h"

namespace qs::utils {

// Writes on the main thread: at once there, otherwise with a later frame. Before there is a scheduler it writes on the
// calling thread.
class LogTarget : public ILogTarget, public std::enable_shared_from_this<LogTarget> {
 public:
  void Log(const std::string& message, LogLevel logLevel, const LogSource& source, std::int64_t timestamp) final;

 protected:
  // Where the line waited, its source has only a type.
  virtual void InternalLog(const std::string& message, LogLevel logLevel, const LogSource& source,
                           std::int64_t timestamp) = 0;
};

}  // namespace qs::utils
