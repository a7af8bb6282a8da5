/*
 * Prints log lines and hands them to listeners, first to the threaded ones on the writing thread,
 * then to the others through MainThread::Run. Both groups pass through Tell, which skips listeners
 * already running on this thread.
 */
#include "engine/log/console_log.h"

#include <algorithm>
#include <cstdio>
#include <vector>

#include "base/enum_name.h"
#include "base/exception.h"
#include "base/main_thread.h"

namespace qs {
namespace {

using Listener = Callback<const LogMessage&>;

// The listeners that are being called on this thread.
thread_local std::vector<const Listener*> running;

class Running {
 public:
  // Keeps only the address, so the listener must outlive this object; in Tell, the caller's
  // snapshot ensures that.
  explicit Running(const Listener& listener) { running.push_back(&listener); }
  ~Running() { running.pop_back(); }
  Running(const Running&) = delete;
  Running& operator=(const Running&) = delete;
};

bool IsRunning(const Listener& listener) {
  return std::ranges::any_of(running, [&](const Listener* each) { return *each == listener; });
}

void Print(const LogMessage& message) {
  std::string line = "[" + EnumName(message.Kind) + "] ";
  if (!message.Source.empty()) line += message.Source + ": ";
  line += message.Text + "\n";
  if (message.Kind == LogKind::Exception && !message.Stack.empty()) line += message.Stack + "\n";
  std::fwrite(line.data(), 1, line.size(), stderr);
}

void Tell(const std::vector<Listener>& listeners, const LogMessage& message) {
  for (const Listener& each : listeners) {
    if (IsRunning(each)) continue;
    const Running now(each);
    try {
      each(message);
    } catch (...) {
      // Printed directly, since Write would call the listeners again.
      Print({.Text = "A listener of the log failed. " + FullTextOf(std::current_exception())});
    }
  }
}

int Rank(LogKind kind) {
  // Indexed by LogKind, whose order is not the severity: Error is 0 there but ranks 3, above
  // Assert with 2.
  constexpr int kRanks[] = {3, 2, 1, 0, 4};
  return kRanks[static_cast<std::size_t>(kind)];
}

}  // namespace

ConsoleLog::ConsoleLog() {
  std::ranges::fill(_modes, StackTraceMode::ScriptOnly);
  ModeOf(LogKind::Log) = ModeOf(LogKind::Warning) = StackTraceMode::None;
}

bool ConsoleLog::IsWritten(LogKind kind) const { return Rank(kind) >= Rank(_minimum); }

void ConsoleLog::Write(LogMessage message) {
  if (!IsWritten(message.Kind)) return;
  if (_isConsoleEnabled) Print(message);
  Tell(*MessageReceivedThreaded.Snapshot(), message);
  // The weak pointer lets the log be destroyed while lines wait; they are then dropped. Listeners
  // are read at delivery, so late subscribers hear waiting lines too.
  MainThread::Run([weak = weak_from_this(), message = std::move(message)] {
    const auto log = weak.lock();
    const auto listeners = log ? log->MessageReceived.Snapshot() : nullptr;
    if (listeners) Tell(*listeners, message);
  });
}

}  // namespace qs
