#pragma once

#include <cstddef>
#include <deque>
#include <memory>
#include <string>

#include "base/event.h"
#include "base/object.h"
#include "base/time.h"
#include "engine/log/engine_log.h"

namespace qs::qa {

struct ConsoleMessage {
  std::string ShortMessage;  // what fits a row
  std::string Condition;     // the whole message
  std::string Stacktrace;
  LogKind Kind = LogKind::Log;
  DateTime Time;  // local
};

// Keeps what is logged from the start of the program on, for the console that opens later.
class DebugConsoleLogListener final : public Object {
 public:
  using Message = std::shared_ptr<const ConsoleMessage>;
  // The oldest messages are dropped, so that the program can run for days.
  static constexpr std::size_t kMaxMessages = 2000;

  DebugConsoleLogListener();

  // Raised on the main thread, after the message was added.
  Event<const Message&> LogMessageReceived;
  const std::deque<Message>& LogMessages() const { return _messages; }

 private:
  void OnLogged(const LogMessage& message);
  void Keep(const Message& message);

  std::deque<Message> _messages;
};

}  // namespace qs::qa
