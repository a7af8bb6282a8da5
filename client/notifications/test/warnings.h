/*
 * Gathers the text of logged warnings by adding a log target in the constructor and removing it in
 * the destructor.
 */
#pragma once

#include <memory>
#include <string>
#include <vector>

#include "base/log/logger.h"

namespace qs::notifications {

// The warnings that are logged while it lives.
class Warnings {
 public:
  Warnings() { Logger::Instance().AddLogTarget(_target); }
  // A copy would share _target, and its destructor would remove the target while the first object
  // still needs it.
  Warnings(const Warnings&) = delete;
  ~Warnings() { Logger::Instance().RemoveLogTarget(_target); }

  const std::vector<std::string>& operator()() const { return _target->Lines; }

 private:
  struct Target final : ILogTarget {
    void Log(const std::string& message, LogLevel level, const LogSource&, std::int64_t) override {
      // Other levels are dropped, errors too.
      if (level == LogLevel::Warn) Lines.push_back(message);
    }
    std::vector<std::string> Lines;
  };

  const std::shared_ptr<Target> _target = std::make_shared<Target>();
};

}  // namespace qs::notifications
