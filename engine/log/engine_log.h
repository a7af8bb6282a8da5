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
  std::string Stack;  // a line a call; empty where its kind takes none
  LogKind Kind = LogKind::Log;
  std::string Source;  // the name of the object that it is about, or empty
};

// The engine's log, the last station of every line. Any thread may write.
//
// A listener that writes lines itself does not hear those, so that it cannot keep itself busy for ever; the others do.
// What a listener throws goes no further than the console.
class IEngineLog {
 public:
  virtual ~IEngineLog() = default;

  // On the main thread: inside the call that writes there, with the next frame for other threads.
  Event<const LogMessage&> MessageReceived;
  // Inside the call that writes, on whichever thread that is.
  LockedEvent<const LogMessage&> MessageReceivedThreaded;

  void Info(std::string text, std::string source = {}) { Write(LogKind::Log, std::move(text), std::move(source)); }
  void Warning(std::string text, std::string source = {}) {
    Write(LogKind::Warning, std::move(text), std::move(source));
  }
  void Error(std::string text, std::string source = {}) { Write(LogKind::Error, std::move(text), std::move(source)); }
  void Failure(const std::exception_ptr& failure, std::string source = {});
  // With the stack of the caller, where the kind takes one.
  void Write(LogKind kind, std::string text, std::string source = {});

  virtual void Write(LogMessage message) = 0;

  // Lines below this kind go nowhere. They rise from Log over Warning, Assert and Error to Exception.
  virtual void SetMinimum(LogKind kind) = 0;
  virtual bool IsWritten(LogKind kind) const = 0;

  virtual void SetStackTraceMode(LogKind kind, StackTraceMode mode) = 0;
  virtual StackTraceMode GetStackTraceMode(LogKind kind) const = 0;

  // Whether lines also go to the standard error output; on at first.
  virtual void SetConsoleEnabled(bool enabled) = 0;
};

// The calls that led here, a line each.
std::string CurrentCallStack();

// For the engine's own lines: to the installed log or, before there is one, to the standard error output.
void WriteToEngineLog(LogKind kind, std::string text);

}  // namespace qs
