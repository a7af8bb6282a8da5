#pragma once

#include <string>
#include <string_view>

#include "base/log/log_text.h"
#include "base/log/logger.h"

namespace qs {

// The client's log. Each line shows its level and the class that wrote it:
//
//   Log::Info(this, "{0} missions are open", missions.size());          [01:05][I][MissionsModel] 3 missions are open
//   Log::Warn(nullptr, "Exception: {0}", std::current_exception());
//
// Braces are placeholders only if arguments follow. An argument can be a number, string, time, enum, exception or
// anything with a ToString(). A line below the log level costs only a comparison. Thread-safe.
//
// Never log tokens, keys, receipts or signatures.
class Log {
 public:
  template <class Source, class... Args>
  static void Debug(const Source& source, std::string_view message, const Args&... args) {
    LogWithLevel(LogLevel::Debug, source, message, args...);
  }
  template <class Source, class... Args>
  static void Info(const Source& source, std::string_view message, const Args&... args) {
    LogWithLevel(LogLevel::Info, source, message, args...);
  }
  template <class Source, class... Args>
  static void Warn(const Source& source, std::string_view message, const Args&... args) {
    LogWithLevel(LogLevel::Warn, source, message, args...);
  }
  template <class Source, class... Args>
  static void Error(const Source& source, std::string_view message, const Args&... args) {
    LogWithLevel(LogLevel::Error, source, message, args...);
  }

  template <class Source, class... Args>
  static void LogWithLevel(LogLevel level, const Source& source, std::string_view message, const Args&... args) {
    if (!Logger::Instance().IsWritten(level)) return;
    if constexpr (sizeof...(args) == 0) {
      Write(level, source, message);
    } else {
      Write(level, source, LogText(message, args...));
    }
  }

 private:
  static void Write(LogLevel level, const LogSource& source, std::string_view message);
};

}  // namespace qs
