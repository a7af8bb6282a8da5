#pragma once

#include "base/log/logger.h"

namespace qs::utils {

// Writes on the main thread: immediately if called there, otherwise in a later frame. Until a scheduler exists, it
// writes on the calling thread.
class LogTarget : public ILogTarget, public std::enable_shared_from_this<LogTarget> {
 public:
  void Log(const std::string& message, LogLevel logLevel, const LogSource& source, std::int64_t timestamp) final;

 protected:
  // For a line queued from another thread, the source holds only its type.
  virtual void InternalLog(const std::string& message, LogLevel logLevel, const LogSource& source,
                           std::int64_t timestamp) = 0;
};

}  // namespace qs::utils
