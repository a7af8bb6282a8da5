#pragma once

#include <mutex>
#include <string>
#include <vector>

#include "engine/log/console_log.h"

namespace qs {

// A log that records its lines and prints nothing.
class RecordingLog final : public ConsoleLog {
 public:
  RecordingLog() { SetConsoleEnabled(false); }

  using ConsoleLog::Write;
  void Write(LogMessage message) override;

  std::vector<LogMessage> Messages() const;
  // The texts alone, of one kind.
  std::vector<std::string> Texts(LogKind kind) const;
  std::vector<LogMessage> TakeMessages();
  void Clear() { TakeMessages(); }

 private:
  mutable std::mutex _lock;
  std::vector<LogMessage> _messages;
};

}  // namespace qs
