#pragma once

#include <memory>
#include <optional>
#include <string>
#include <vector>

#include "base/log/logger.h"

namespace qs {

// Records log lines during its lifetime, of one level or of all. Timestamps are removed: tests cannot predict them.
class LogLines {
 public:
  explicit LogLines(std::optional<LogLevel> level = {}) {
    _target->Level = level;
    Logger::Instance().AddLogTarget(_target);
  }
  LogLines(const LogLines&) = delete;
  ~LogLines() { Logger::Instance().RemoveLogTarget(_target); }

  const std::vector<std::string>& operator()() const { return _target->Lines; }

 private:
  struct Target final : ILogTarget {
    void Log(const std::string& message, LogLevel level, const LogSource&, std::int64_t) override {
      if (!Level || level == Level) Lines.push_back(message.substr(message.find(']') + 1));
    }
    std::optional<LogLevel> Level;
    std::vector<std::string> Lines;
  };

  const std::shared_ptr<Target> _target = std::make_shared<Target>();
};

}  // namespace qs
