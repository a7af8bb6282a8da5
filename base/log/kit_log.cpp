#include "base/log/kit_log.h"

#include <utility>

namespace qs::kit {

Logger& Log::LoggerInstance() {
  static Logger& logger = *new Logger();
  return logger;
}

void Logger::AddTarget(std::shared_ptr<ILogTarget> target) {
  const std::lock_guard lock(_lock);
  _stations.Targets.push_back(std::move(target));
  _hasTargets = true;
}

void Logger::ClearTargets() {
  std::vector<std::shared_ptr<ILogTarget>> before;
  const std::lock_guard lock(_lock);
  before.swap(_stations.Targets);
  _hasTargets = false;
}

void Logger::AddFilter(std::shared_ptr<ILogFilter> filter) {
  const std::lock_guard lock(_lock);
  _stations.Filters.push_back(std::move(filter));
}

void Logger::AddEnricher(std::shared_ptr<ILogEnricher> enricher) {
  const std::lock_guard lock(_lock);
  _stations.Enrichers.push_back(std::move(enricher));
}

void Logger::Write(LogLevel level, std::string message) const {
  std::unique_lock lock(_lock);
  const Stations stations = _stations;
  lock.unlock();
  for (const auto& filter : stations.Filters) {
    if (!filter->ShouldLog(message)) return;
  }
  for (const auto& enricher : stations.Enrichers) message = enricher->Enrich(level, message);
  for (const auto& target : stations.Targets) target->Log(level, message);
}

}  // namespace qs::kit
