/*
 * Declares the error reporter that the rest of the client reaches as IErrorReporter. Its two
 * Report overloads take an error with the action to run afterwards, and the shorter one leaves
 * source and severity to the reporter. The collaborators are references injected on construction,
 * so their bindings must exist by then.
 */
#pragma once

#include <string>
#include <vector>

#include "base/container.h"
#include "client/core/errors/error_reporter.h"

namespace qs::app {
class IRestartManager;
}
namespace qs::monitoring {
class INewRelicFunnelService;
}

namespace qs::errors {

class IDecoratedErrorProvider;
class IErrorPopupManager;

class ErrorReporter final : public Object, public IErrorReporter {
 public:
  void Report(const Error& error, Action callback) override;
  void Report(const Error& error, const std::string& source, ErrorSeverity severity, Action callback) override;
  // Records the error without showing a popup and returns the id under which it was recorded.
  std::string ReportNewRelicHandledException(const Error& error, ErrorSeverity severity) override;

 private:
  void Record(const std::exception_ptr& exception, const std::string& source, ErrorSeverity severity,
              const std::string& uid, const std::vector<std::string>& metadata = {});

  IErrorPopupManager& _errorPopupManager = Inject<IErrorPopupManager>();
  monitoring::INewRelicFunnelService& _newRelicService = Inject<monitoring::INewRelicFunnelService>();
  IDecoratedErrorProvider& _decoratedErrorProvider = Inject<IDecoratedErrorProvider>();
  app::IRestartManager& _restartManager = Inject<app::IRestartManager>();
};

}  // namespace qs::errors
