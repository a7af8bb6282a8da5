/*
 * Gathers failures from six sources and passes them to the error reporter. The constructor
 * subscribes one handler to each source, and the handler chooses the source label and the
 * severity. Failures that come from the log go straight to ReportAndShow, while the others are
 * logged first through LogAndReport.
 */
#include "client/gui/errors/impl/error_manager.h"

#include <algorithm>
#include <utility>

#include "base/log/log.h"
#include "base/main_thread.h"
#include "base/promise.h"
#include "base/task.h"
#include "client/core/app/restart_manager.h"
#include "client/core/app/time_manager.h"
#include "client/core/errors/application_message_provider.h"
#include "client/core/errors/error_reporter.h"
#include "client/core/monitoring/log_filter.h"
#include "client/core/monitoring/new_relic_caught_exception.h"
#include "client/core/monitoring/new_relic_constants.h"
#include "client/core/network/data_router.h"
#include "engine/device/device.h"
#include "engine/engine.h"

namespace qs::errors {
namespace {

using monitoring::NewRelicConstants;

// Log messages are plain text, but the reporter works on exceptions. The logged stack is kept
// inside, so the report shows where the message arose and not where it was handled.
std::exception_ptr FailureOf(const std::string& text, const std::string& stack) {
  return std::make_exception_ptr(monitoring::NewRelicCaughtException(text, stack));
}

}  // namespace

ErrorManager::ErrorManager() {
  Inject<IApplicationMessageProvider>().LogMessageReceived += {this, &ErrorManager::OnLogMessage};
  Engine::Current().Failed() += {this, &ErrorManager::OnEngineFailure};
  BasePromise::OnCallbackException += {this, &ErrorManager::OnPromiseFailure};
  UnobservedTaskFailures() += {this, &ErrorManager::OnTaskFailure};
  Inject<network::IDataRouterService>().Subscribe<network::DataRouterException>(
      {this, &ErrorManager::OnDataRouterFailure});
  Inject<app::ITimeManager>().OnAlarmExecutionException += {this, &ErrorManager::OnAlarmFailure};
}

void ErrorManager::RegisterErrorFilter(std::shared_ptr<monitoring::ILogFilter> filter) {
  // Filters are tried in the order of registration, so a narrow filter has to be registered before
  // a broader one that matches the same lines.
  _errorFilters.push_back(std::move(filter));
}

void ErrorManager::OnLogMessage(const std::string& text, const std::string& stack, LogKind kind) {
  // Messages of other kinds are ignored. The filters apply to error lines, not to logged
  // exceptions.
  if (kind == LogKind::Error) OnErrorLine(text, stack);
  if (kind == LogKind::Exception) {
    ReportAndShow(FailureOf(text, stack), NewRelicConstants::LogExceptionSource, SeverityOfLog());
  }
}

void ErrorManager::OnErrorLine(const std::string& text, const std::string& stack) {
  const auto filter = std::ranges::find_if(_errorFilters, [&](const auto& each) { return each->Matches(text, stack); });
  if (filter == _errorFilters.end()) {
    ReportAndShow(FailureOf(text, stack), NewRelicConstants::LogErrorSource, SeverityOfLog());
  } else {
    // The filter's own severity counts here, so SetLogErrorsAndExceptionsSilent has no effect on a
    // line that a filter matches.
    ReportAndShow(FailureOf(text, stack), (*filter)->Category(), (*filter)->Severity());
  }
}

// Receives an exception from a hook or a routine. It has not been logged yet.
void ErrorManager::OnEngineFailure(std::exception_ptr failure) {
  LogAndReport(failure, NewRelicConstants::LogExceptionSource, SeverityOfLog());
}

void ErrorManager::OnPromiseFailure(std::exception_ptr failure) {
  // A failing promise callback opens a popup in the editor only; elsewhere it is just reported.
  const auto severity = _device.Facts.IsEditor ? ErrorSeverity::Critical : ErrorSeverity::Silent;
  LogAndReport(failure, NewRelicConstants::VurExceptionSource, severity);
}

// Called on the thread on which the task failed.
void ErrorManager::OnTaskFailure(std::exception_ptr failure) {
  // Logging and reporting are moved to the main thread. The lambda holds its own copy of the
  // exception pointer, which keeps the exception alive until then.
  MainThread::Run({this, [this, failure] {
                     LogAndReport(failure, NewRelicConstants::AsyncTaskExceptionSource, ErrorSeverity::Silent);
                   }});
}

void ErrorManager::OnDataRouterFailure(const std::shared_ptr<const network::DataRouterException>& failure) {
  // The inner exception says what went wrong, so it is preferred. Without one, the router's
  // exception itself is copied and reported.
  const auto cause = failure->Inner() ? failure->Inner() : std::make_exception_ptr(*failure);
  LogAndReport(cause, NewRelicConstants::VurExceptionSource, ErrorSeverity::Critical);
}

void ErrorManager::OnAlarmFailure(std::exception_ptr failure) {
  LogAndReport(failure, NewRelicConstants::TimeManager, ErrorSeverity::Major);
}

ErrorSeverity ErrorManager::SeverityOfLog() const {
  // Read for each failure, so a change of the setting applies to the next logged message.
  return _shouldSilenceLogErrorsAndExceptions ? ErrorSeverity::Silent : ErrorSeverity::Critical;
}

void ErrorManager::LogAndReport(const std::exception_ptr& failure, const std::string& source, ErrorSeverity severity) {
  // Logged as a warning, because OnLogMessage acts on errors and exceptions and would report the
  // same failure again.
  Log::Warn(this, "Exception: {0}", failure);
  ReportAndShow(failure, source, severity);
}

void ErrorManager::ReportAndShow(std::exception_ptr failure, const std::string& source, ErrorSeverity severity) {
  // The restart action is attached whatever the severity. The popup manager recognizes it and does
  // not queue a second popup that would restart the client as well.
  _errorReporter.Report(Error::GenericError().CloneWithException(std::move(failure)), source, severity,
                        _restartManager.RestartAction());
}

}  // namespace qs::errors
