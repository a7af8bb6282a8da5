/*
 * Gathers errors from three sources: the recorded log, tasks that failed unobserved, and the
 * Failed event of each watched engine. The events arrive through Note, which stores them as text
 * under a lock, while log errors are fetched only when Take runs. Faults builds on Take, so either
 * call uses up the errors.
 */
#include "engine/testing/error_watch.h"

#include <algorithm>

#include "base/task.h"
#include "engine/engine.h"
#include "engine/testing/device/recording_log.h"

namespace qs {

ErrorWatch::ErrorWatch(std::shared_ptr<RecordingLog> log) : _log(std::move(log)) {
  UnobservedTaskFailures() += {this, &ErrorWatch::NoteTask};
}

// The handler holds a bare pointer to this object, so it must be removed before the object goes.
ErrorWatch::~ErrorWatch() { UnobservedTaskFailures() -= {this, &ErrorWatch::NoteTask}; }

void ErrorWatch::Watch(Engine& engine) { engine.Failed() += {this, &ErrorWatch::NoteHook}; }

void ErrorWatch::Note(const std::string& where, const std::exception_ptr& failure) {
  const std::lock_guard lock(_lock);
  _failures.push_back(where + FullTextOf(failure));
}

std::vector<std::string> ErrorWatch::Take() {
  std::vector<std::string> errors;
  for (const LogMessage& each : _log->TakeMessages()) {
    const bool isError = each.Kind == LogKind::Error || each.Kind == LogKind::Assert || each.Kind == LogKind::Exception;
    if (isError) errors.push_back("The log has an error: " + each.Text);
  }
  const std::lock_guard lock(_lock);
  errors.insert(errors.end(), _failures.begin(), _failures.end());
  _failures.clear();
  return errors;
}

std::vector<std::string> ErrorWatch::Faults() {
  // One expected text covers every error that contains it. Expectations are kept, so a later call
  // looks for them again among newer errors.
  std::vector<std::string> errors = Take();

  std::vector<std::string> missing;
  for (const std::string& words : _expected) {
    const auto isExpected = [&](const std::string& error) { return error.find(words) != std::string::npos; };
    if (std::none_of(errors.begin(), errors.end(), isExpected)) missing.push_back("No error came with: " + words);
  }
  // This runs after the search for missing texts, which needs the errors that are erased here.
  std::erase_if(errors, [&](const std::string& error) {
    return std::any_of(_expected.begin(), _expected.end(),
                       [&](const std::string& words) { return error.find(words) != std::string::npos; });
  });
  errors.insert(errors.end(), missing.begin(), missing.end());
  return errors;
}

}  // namespace qs
