#include "client/features/qa/console/impl/debug_console_log_listener.h"

#include "base/main_thread.h"
#include "base/text.h"
#include "engine/platform.h"

namespace qs::qa {

DebugConsoleLogListener::DebugConsoleLogListener() {
  Platform::Get<IEngineLog>().MessageReceivedThreaded += {this, &DebugConsoleLogListener::OnLogged};
}

void DebugConsoleLogListener::OnLogged(const LogMessage& message) {
  constexpr std::size_t kMaxMessageLength = 300;
  auto kept = std::make_shared<const ConsoleMessage>(
      ConsoleMessage{.ShortMessage = std::string(TruncateUtf16(message.Text, kMaxMessageLength)),
                     .Condition = message.Text,
                     .Stacktrace = message.Stack,
                     .Kind = message.Kind,
                     .Time = DateTime::Now()});
  MainThread::Run({this, [this, kept = std::move(kept)] { Keep(kept); }});
}

void DebugConsoleLogListener::Keep(const Message& message) {
  _messages.push_back(message);
  if (_messages.size() > kMaxMessages) _messages.pop_front();
  LogMessageReceived(message);
}

}  // namespace qs::qa
