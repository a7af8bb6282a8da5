/*
 * Completes the short forms of a log call into full messages for the virtual Write, and gives
 * engine code a way to log before a log is installed.
 */
#include "engine/log/engine_log.h"

#include <cstdio>

#include "base/enum_name.h"
#include "base/exception.h"
#include "engine/platform.h"

namespace qs {

void IEngineLog::Write(LogKind kind, std::string text, std::string source) {
  // Checked before the stack is captured, so a dropped line does not pay for one.
  if (!IsWritten(kind)) return;
  const bool hasStack = GetStackTraceMode(kind) != StackTraceMode::None;
  Write({.Text = std::move(text),
         .Stack = hasStack ? CurrentCallStack() : std::string(),
         .Kind = kind,
         .Source = std::move(source)});
}

void IEngineLog::Failure(const std::exception_ptr& failure, std::string source) {
  // Other exception types get an empty stack, not the stack of this call.
  const auto* own = As<Exception>(failure);
  Write({.Text = TypeNameOf(failure) + ": " + MessageOf(failure),
         .Stack = own ? own->StackText() : std::string(),
         .Kind = LogKind::Exception,
         .Source = std::move(source)});
}

std::string CurrentCallStack() { return Exception().StackText(); }

void WriteToEngineLog(LogKind kind, std::string text) {
  std::shared_ptr<IEngineLog> log;
  try {
    log = Platform::Share<IEngineLog>();
  } catch (const PlatformException&) {
    std::fprintf(stderr, "[%s] %s\n", EnumName(kind).c_str(), text.c_str());
    return;
  }
  // Outside the try block, so a PlatformException from writing is not mistaken for a missing log.
  log->Write(kind, std::move(text));
}

}  // namespace qs
