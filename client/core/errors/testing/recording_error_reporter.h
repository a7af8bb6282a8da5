/*
 * Collects reported errors in a list for tests to inspect, and shows nothing. All reports pass
 * through the Report overload with a severity, which leaves out errors whose exception is a
 * cancellation.
 */
#pragma once

#include <string>
#include <vector>

#include "base/exception.h"
#include "client/core/errors/error_reporter.h"

namespace qs::errors {

// Records the reported errors. A test dismisses a popup by calling its callback.
class RecordingErrorReporter final : public Object, public IErrorReporter {
 public:
  struct Entry {
    Error Reported;
    ErrorSeverity Severity;
    Action Callback;
  };

  void Report(const Error& error, Action callback) override {
    // This form receives no severity, so the entry gets a fixed Major, whatever the error is.
    Report(error, "", ErrorSeverity::Major, std::move(callback));
  }
  void Report(const Error& error, const std::string&, ErrorSeverity severity, Action callback) override {
    if (!IsCancellation(error.Exception())) Reports.push_back({error, severity, std::move(callback)});
  }
  std::string ReportNewRelicHandledException(const Error& error, ErrorSeverity severity) override {
    Report(error, "", severity, nullptr);
    // The entry has a null callback, and there is no id to look up.
    return "";
  }

  std::vector<Entry> Reports;
};

}  // namespace qs::errors
