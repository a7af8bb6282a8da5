#pragma once

#include <exception>
#include <string>

#include "base/event.h"
#include "engine/log/locked_event.h"

namespace qs {

enum class LogKind { Error, Assert, Warning, Log, Exception };
enum class StackTraceMode { None, ScriptOnly, Full };

struct LogMessage {
  std::string Text;
  std::string Stack;  // one line per call, or empty
  LogKind Kind = LogKind::Log;
  std::string Source;  // the name of the object that it is about, or empty
};

// The engine's log, the final destination of every line. Any thread may write.
//
// A listener does not receive the lines that it writes itself, which prevents endless recursion; other listeners do. An
// exception from a listener is only printed to the console.
class IEngineLog {
 public:
  virtual ~IEngineLog() = default;

  // Raised on the main thread: immediately for lines written there, in the next frame for lines from other threads.
  Event<const LogMessage&> MessageReceived;
  // Raised immediately, on the thread that writes the line.
  LockedEvent<const LogMessage&> MessageReceivedThreaded;

  void Info(std::string text, std::string source = {}) { Write(LogKind::Log, std::move(text), std::move(source)); }
  void Warning(std::string text, std::string source = {}) {
    Write(LogKind::Warning, std::move(text), std::move(source));
  }
  void Error(std::string text, std::string source = {}) { Write(LogKind::Error, std::move(text), std::move(source)); }
  void Failure(const std::exception_ptr& failure, std::string source = {});
  // Adds the caller's stack if stack traces are on for this kind.
  void Write(LogKind kind, std::string text, std::string source = {});

  virtual void Write(LogMessage message) = 0;

  // Lines below this kind are dropped. From low to high: Log, Warning, Assert, Error, Exception.
  virtual void SetMinimum(LogKind kind) = 0;
  virtual bool IsWritten(LogKind kind) const = 0;

  virtual void SetStackTraceMode(LogKind kind, StackTraceMode mode) = 0;
  virtual StackTraceMode GetStackTraceMode(LogKind kind) const = 0;

  // Whether lines also go to the standard error output; on by default.
  virtual void SetConsoleEnabled(bool enabled) = 0;
};

// Returns the current call stack, one line per call.
std::string CurrentCallStack();

// For the engine's own lines: to the installed log or, before there is one, to the standard error output.
void WriteToEngineLog(LogKind kind, std::string text);

}  // namespace qs
