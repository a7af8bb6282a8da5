#pragma once

#include <string>

#include "client/core/errors/error_severity.h"

namespace qs::monitoring {

// Recognises one kind of error line in the log, so that it is reported under its own name and with the right severity.
class ILogFilter {
 public:
  virtual ~ILogFilter() = default;

  virtual std::string Category() const = 0;
  virtual errors::ErrorSeverity Severity() const = 0;
  virtual bool Matches(const std::string& condition, const std::string& stacktrace) const = 0;
};

class GlslErrorFilter final : public ILogFilter {
 public:
  std::string Category() const override { return "GlslError"; }
  errors::ErrorSeverity Severity() const override { return errors::ErrorSeverity::Silent; }
  bool Matches(const std::string& condition, const std::string& stacktrace) const override;
};

class ScreenOutOfViewFrustumErrorFilter final : public ILogFilter {
 public:
  std::string Category() const override { return "ScreenNaNError"; }
  errors::ErrorSeverity Severity() const override { return errors::ErrorSeverity::Silent; }
  bool Matches(const std::string& condition, const std::string& stacktrace) const override;
};

}  // namespace qs::monitoring
