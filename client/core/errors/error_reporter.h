#pragma once

#include <string>

#include "client/core/errors/error.h"
#include "client/core/errors/error_severity.h"

namespace qs::errors {

// Reports failures to the monitoring and to the player. Ignores cancellations, which are no failures.
class IErrorReporter {
 public:
  virtual ~IErrorReporter() = default;

  // Shows the error popup. The callback runs once the player has dismissed it. An error that restarts the client is a
  // major one, others are minor.
  virtual void Report(const Error& error, Action callback = nullptr) = 0;
  // Shows the popup unless the severity is silent.
  virtual void Report(const Error& error, const std::string& source, ErrorSeverity severity,
                      Action callback = nullptr) = 0;
  // Shows nothing. Returns the id under which the error can be found.
  virtual std::string ReportNewRelicHandledException(const Error& error, ErrorSeverity severity) = 0;
};

}  // namespace qs::errors
