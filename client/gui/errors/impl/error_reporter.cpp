/*
 * Records errors for monitoring and hands them to the popup manager. Both Report overloads ignore
 * cancellations, find the exception and stack to send, decorate the error with an id, record it
 * and then show it. The first derives the severity from the callback, the second is told the
 * severity and source.
 */
#include "client/gui/errors/impl/error_reporter.h"

#include <optional>
#include <utility>

#include "client/core/app/restart_manager.h"
#include "client/core/errors/decorated_error_provider.h"
#include "client/core/errors/error_popup_manager.h"
#include "client/core/monitoring/handled_exception.h"
#include "client/core/monitoring/new_relic_caught_exception.h"
#include "engine/log/engine_log.h"

namespace qs::errors {
namespace {

using monitoring::NewRelicCaughtException;

// The details of an error that are sent to monitoring.
struct Details {
  // Either the innermost cause or a replacement made while reporting.
  std::exception_ptr Exception;
  std::string StackTrace;
};

// Stops at an exception without an inner one, or at a foreign type: an Exception around a
// std::runtime_error yields the std::runtime_error.
std::exception_ptr InnermostOf(std::exception_ptr failure) {
  while (const auto* own = As<Exception>(failure)) {
    if (!own->Inner()) break;
    // The inner pointer is copied first, since the assignment can release the exception that own
    // points into.
    failure = std::exception_ptr(own->Inner());
  }
  return failure;
}

std::optional<std::string> StackOf(const std::exception_ptr& failure) {
  if (const auto* caught = As<NewRelicCaughtException>(failure)) return caught->StackTrace;
  if (const auto* own = As<Exception>(failure)) return own->StackText();
  // A foreign exception has no stack to offer, which makes DetailsOf fall back to the current one.
  return std::nullopt;
}

Details DetailsFromHere(std::string message) {
  // This is the stack of the report, not of the place where the failure arose.
  std::string stack = CurrentCallStack();
  return {std::make_exception_ptr(NewRelicCaughtException(std::move(message), stack)), stack};
}

Details DetailsOf(const Error& error) {
  if (!error.Exception()) return DetailsFromHere(error.Description);
  const auto cause = InnermostOf(error.Exception());
  if (auto stack = StackOf(cause)) return {cause, *std::move(stack)};
  // The replacement keeps the full text of the foreign exception, but not its type.
  return DetailsFromHere(FullTextOf(cause));
}

}  // namespace

void ErrorReporter::Report(const Error& error, Action callback) {
  if (IsCancellation(error.Exception())) return;
  // Compared here because the callback is moved away below.
  const bool restartsClient = callback == _restartManager.RestartAction();
  const auto severity = restartsClient ? ErrorSeverity::Major : ErrorSeverity::Minor;
  const Details details = DetailsOf(error);
  Error decorated = _decoratedErrorProvider.DecorateError(error, std::move(callback), details.StackTrace);
  // Recorded before the popup is shown, as the next line moves the decorated error and its id
  // away.
  Record(details.Exception, error.Description, severity, decorated.Uid(), error.Metadata());
  _errorPopupManager.ShowErrorPopup(std::move(decorated));
}

void ErrorReporter::Report(const Error& error, const std::string& source, ErrorSeverity severity, Action callback) {
  if (IsCancellation(error.Exception())) return;
  const Details details = DetailsOf(error);
  Error decorated = _decoratedErrorProvider.DecorateError(error, std::move(callback), details.StackTrace);
  Record(details.Exception, source, severity, decorated.Uid());
  // A silent error has been recorded by now; only its popup is left out.
  if (severity != ErrorSeverity::Silent) _errorPopupManager.ShowErrorPopup(std::move(decorated));
}

std::string ErrorReporter::ReportNewRelicHandledException(const Error& error, ErrorSeverity severity) {
  const Details details = DetailsOf(error);
  // No popup follows, so there is no callback to attach.
  const Error decorated = _decoratedErrorProvider.DecorateError(error, nullptr, details.StackTrace);
  Record(details.Exception, error.Description, severity, decorated.Uid(), error.Metadata());
  return decorated.Uid();
}

void ErrorReporter::Record(const std::exception_ptr& exception, const std::string& source, ErrorSeverity severity,
                           const std::string& uid, const std::vector<std::string>& metadata) {
  // Checked again because this is the innermost cause, which can be a cancellation wrapped in
  // another exception.
  if (IsCancellation(exception)) return;
  monitoring::HandledExceptionExtension::RecordHandledException(_newRelicService, exception, source, severity, uid,
                                                                metadata);
}

}  // namespace qs::errors
