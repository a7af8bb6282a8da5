#pragma once

#include <atomic>
#include <memory>
#include <mutex>
#include <string>
#include <string_view>
#include <vector>

#include "base/log/log_text.h"
#include "base/log/logger.h"

// The log of the device kits, which are the services that wrap store, network and device APIs. The client forwards
// these lines to its own log.
namespace qs::kit {

using qs::LogLevel;

class ILogTarget {
 public:
  virtual ~ILogTarget() = default;
  virtual void Log(LogLevel logLevel, const std::string& message) = 0;
};

class ILogFilter {
 public:
  virtual ~ILogFilter() = default;
  virtual bool ShouldLog(const std::string& message) = 0;
};

// Adds information to a log line.
class ILogEnricher {
 public:
  virtual ~ILogEnricher() = default;
  virtual std::string Enrich(LogLevel logLevel, const std::string& message) = 0;
};

// Holds the targets, filters and enrichers of the kits' log. Thread-safe.
class Logger {
 public:
  void AddTarget(std::shared_ptr<ILogTarget> target);
  void ClearTargets();
  void AddFilter(std::shared_ptr<ILogFilter> filter);        // any of them can refuse a line
  void AddEnricher(std::shared_ptr<ILogEnricher> enricher);  // each gets the output of the previous one

  void SetLogLevel(LogLevel level) { _level = level; }
  bool IsWritten(LogLevel level) const { return level >= _level && _hasTargets; }

  void Write(LogLevel level, std::string message) const;

 private:
  struct Stations {
    std::vector<std::shared_ptr<ILogTarget>> Targets;
    std::vector<std::shared_ptr<ILogFilter>> Filters;
    std::vector<std::shared_ptr<ILogEnricher>> Enrichers;
  };

  mutable std::mutex _lock;
  Stations _stations;
  std::atomic<bool> _hasTargets = false;
  std::atomic<LogLevel> _level = LogLevel::Debug;
};

//   kit::Log::Warn("Failed to load products: {0}", MessageOf(failure));
class Log {
 public:
  template <class... Args>
  static void Debug(std::string_view message, const Args&... args) {
    LogWithLevel(LogLevel::Debug, message, args...);
  }
  template <class... Args>
  static void Info(std::string_view message, const Args&... args) {
    LogWithLevel(LogLevel::Info, message, args...);
  }
  template <class... Args>
  static void Warn(std::string_view message, const Args&... args) {
    LogWithLevel(LogLevel::Warn, message, args...);
  }
  template <class... Args>
  static void Error(std::string_view message, const Args&... args) {
    LogWithLevel(LogLevel::Error, message, args...);
  }

  template <class... Args>
  static void LogWithLevel(LogLevel level, std::string_view message, const Args&... args) {
    if (LoggerInstance().IsWritten(level)) LoggerInstance().Write(level, LogText(message, args...));
  }

  static Logger& LoggerInstance();
};

}  // namespace qs::kit
