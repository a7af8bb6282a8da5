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

// Listens wherever failures end up that no feature handled, and reports them. The player is told of the grave ones;
// once that popup is dismissed, the client restarts.
class ErrorManager final : public Object {
 public:
  ErrorManager();

  // The first one that knows an error line decides how it is reported.
  void RegisterErrorFilter(std::shared_ptr<monitoring::ILogFilter> filter);
  // Whether the player is spared what the log alone knows of.
  void SetLogErrorsAndExceptionsSilent(bool silent) { _shouldSilenceLogErrorsAndExceptions = silent; }

  // Hears nothing any more.
  void Dispose() { Retire(); }

 private:
  void OnLogMessage(const std::string& text, const std::string& stack, LogKind kind);
  void OnErrorLine(const std::string& text, const std::string& stack);
  void OnEngineFailure(std::exception_ptr failure);
  void OnPromiseFailure(std::exception_ptr failure);
  void OnTaskFailure(std::exception_ptr failure);
  void OnDataRouterFailure(const std::shared_ptr<const network::DataRouterException>& failure);
  void OnCrmFailure(std::exception_ptr failure);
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
