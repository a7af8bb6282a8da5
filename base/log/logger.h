#pragma once

#include <atomic>
#include <cstdint>
#include <memory>
#include <mutex>
#include <string>
#include <vector>

#include "base/log/log_source.h"
#include "base/time.h"

namespace qs {

enum class LogLevel { Debug, Info, Warn, Error, Fatal, None };

// Receives every log line on the thread that writes it. Must not throw: the exception would reach the code that logs.
class ILogTarget {
 public:
  virtual ~ILogTarget() = default;
  // The timestamp is the local time in ticks.
  virtual void Log(const std::string& message, LogLevel logLevel, const LogSource& source, std::int64_t timestamp) = 0;
};

// Holds the log's targets and minimum level. Thread-safe.
class Logger {
 public:
  using Targets = std::vector<std::shared_ptr<ILogTarget>>;

  static Logger& Instance();

  void AddLogTarget(std::shared_ptr<ILogTarget> target);
  void RemoveLogTarget(const std::shared_ptr<ILogTarget>& target);
  void ClearLogTargets();
  // Returns an immutable snapshot.
  std::shared_ptr<const Targets> LogTargets() const;

  // Lines below this level are dropped.
  void SetLogLevel(LogLevel level) { _level = level; }
  LogLevel GetLogLevel() const { return _level; }

  bool IsWritten(LogLevel level) const { return level >= _level && _hasTargets; }

  // When the log was first used.
  const DateTime StartTime = DateTime::UtcNow();

 private:
  template <class Edit>
  void Change(Edit edit);

  mutable std::mutex _lock;
  std::shared_ptr<const Targets> _targets = std::make_shared<Targets>();
  std::atomic<bool> _hasTargets = false;
  std::atomic<LogLevel> _level = LogLevel::Debug;
};

}  // namespace qs
