#include "base/log/logger.h"

#include <utility>

namespace qs {

// Never destroyed, since other code may still log while the program exits.
Logger& Logger::Instance() {
  static Logger& logger = *new Logger();
  return logger;
}

template <class Edit>
void Logger::Change(Edit edit) {
  std::shared_ptr<const Targets> before;  // released after unlocking: a target's destructor may log
  const std::lock_guard lock(_lock);
  auto changed = std::make_shared<Targets>(*_targets);
  edit(*changed);
  _hasTargets = !changed->empty();
  before = std::exchange(_targets, std::move(changed));
}

void Logger::AddLogTarget(std::shared_ptr<ILogTarget> target) {
  if (!target) return;
  Change([&](Targets& targets) { targets.push_back(std::move(target)); });
}

void Logger::RemoveLogTarget(const std::shared_ptr<ILogTarget>& target) {
  Change([&](Targets& targets) { std::erase(targets, target); });
}

void Logger::ClearLogTargets() {
  Change([](Targets& targets) { targets.clear(); });
}

std::shared_ptr<const Logger::Targets> Logger::LogTargets() const {
  const std::lock_guard lock(_lock);
  return _targets;
}

}  // namespace qs
