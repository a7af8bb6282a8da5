/*
 * Holds the settings of a console log in atomics, so that one thread can change them while others
 * write.
 */
#pragma once

#include <array>
#include <atomic>
#include <memory>

#include "engine/log/engine_log.h"

namespace qs {

// The engine log that writes to the console.
class ConsoleLog : public IEngineLog, public std::enable_shared_from_this<ConsoleLog> {
 public:
  // The object must be owned by a shared_ptr. Otherwise weak_from_this is empty in Write, and
  // MessageReceived is never raised.
  ConsoleLog();

  using IEngineLog::Write;
  void Write(LogMessage message) override;
  void SetMinimum(LogKind kind) override { _minimum = kind; }
  bool IsWritten(LogKind kind) const override;
  void SetStackTraceMode(LogKind kind, StackTraceMode mode) override { ModeOf(kind) = mode; }
  StackTraceMode GetStackTraceMode(LogKind kind) const override { return _modes[static_cast<std::size_t>(kind)]; }
  void SetConsoleEnabled(bool enabled) override { _isConsoleEnabled = enabled; }

 private:
  std::atomic<StackTraceMode>& ModeOf(LogKind kind) { return _modes[static_cast<std::size_t>(kind)]; }

  std::atomic<LogKind> _minimum = LogKind::Log;
  // Indexed by LogKind, so the size must grow with that enum.
  std::array<std::atomic<StackTraceMode>, 5> _modes;
  std::atomic<bool> _isConsoleEnabled = true;
};

}  // namespace qs
