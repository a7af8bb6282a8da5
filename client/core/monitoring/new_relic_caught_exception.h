#pragma once

#include <string>
#include <utility>

#include "base/exception.h"

namespace qs::monitoring {

// Wraps an error known only by its message and stack trace, for APIs that take an exception. It is never thrown.
class NewRelicCaughtException : public ExceptionOf<NewRelicCaughtException> {
 public:
  NewRelicCaughtException(std::string message, std::string stackTrace)
      : ExceptionOf(std::move(message)), StackTrace(std::move(stackTrace)) {}

  const std::string StackTrace;
};

}  // namespace qs::monitoring
