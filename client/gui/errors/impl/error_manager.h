#pragma once

#include <exception>
#include <memory>
#include <string>
#include <vector>

#include "base/container.h"
#include "client/core/errors/error_severity.h"

namespace qs {
class IDevice;
enum class LogKind;
}  // namespace qs
namespace qs::app {
class IRestartManager;
}
namespace qs::monitoring {
class ILogFilter;
}
namespace qs::network {
class DataRouterException;
}

namespace qs::errors {

class IErrorReporter;

// Subscribes to every source of unhandled failures and reports them. Serious ones show an error popup; when the player
// dismisses it, the client restarts.
class ErrorManager final : public Object {
 public:
  ErrorManager();

  // The first filter that matches a logged error decides how it is reported.
  void RegisterErrorFilter(std::shared_ptr<monitoring::ILogFilter> filter);
  // If silent, logged errors and exceptions are reported without an error popup.
  void SetLogErrorsAndExceptionsSilent(bool silent) { _shouldSilenceLogErrorsAndExceptions = silent; }

  // Stops receiving failures.
  void Dispose() { Retire(); }

 private:
  void OnLogMessage(const std::string& text, const std::string& stack, LogKind kind);
  void OnErrorLine(const std::string& text, const std::string& stack);
  void OnEngineFailure(std::exception_ptr failure);
  void OnPromiseFailure(std::exception_ptr failure);
  void OnTaskFailure(std::exception_ptr failure);
  void OnDataRouterFailure(const std::shared_ptr<const network::DataRouterException>& failure);
  void OnAlarmFailure(std::exception_ptr failure);

  ErrorSeverity SeverityOfLog() const;
  void LogAndReport(const std::exception_ptr& failure, const std::string& source, ErrorSeverity severity);
  void ReportAndShow(std::exception_ptr failure, const std::string& source, ErrorSeverity severity);

  app::IRestartManager& _restartManager = Inject<app::IRestartManager>();
  IErrorReporter& _errorReporter = Inject<IErrorReporter>();
  IDevice& _device = Inject<IDevice>();
  std::vector<std::shared_ptr<monitoring::ILogFilter>> _errorFilters;
  bool _shouldSilenceLogErrorsAndExceptions = false;
};

}  // namespace qs::errors
