#pragma once

#include <string>
#include <string_view>

#include "base/log/log_text.h"
#include "base/log/logger.h"

namespace qs {

// The client's log. A line tells its level and who writes it:
//
//   Log::Info(this, "{0} missions are open", missions.size());          [01:05][I][MissionsModel] 3 missions are open
//   Log::Warn(nullptr, "Exception: {0}", std::current_exception());
//
// Braces count only where values follow. Numbers, texts, times, enumerations, failures and whatever has a ToString()
// are values. A line that nobody wants costs a comparison. From any thread.
//
// Tokens, keys, receipts and signatures never go here.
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
