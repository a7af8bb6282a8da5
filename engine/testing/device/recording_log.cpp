#include "engine/testing/device/recording_log.h"

#include <utility>

namespace qs {

void RecordingLog::Write(LogMessage message) {
  if (IsWritten(message.Kind)) {
    const std::lock_guard lock(_lock);
    _messages.push_back(message);
  }
  ConsoleLog::Write(std::move(message));
}

std::vector<LogMessage> RecordingLog::Messages() const {
  const std::lock_guard lock(_lock);
  return _messages;
}

std::vector<std::string> RecordingLog::Texts(LogKind kind) const {
  std::vector<std::string> texts;
  for (LogMessage& each : Messages()) {
    if (each.Kind == kind) texts.push_back(std::move(each.Text));
  }
  return texts;
}

std::vector<LogMessage> RecordingLog::TakeMessages() {
  const std::lock_guard lock(_lock);
  return std::exchange(_messages, {});
}

}  // namespace qs
