#pragma once

#include <string>
#include <utility>

#include "base/exception.h"

namespace qs::monitoring {

// An error that is known by its texts alone, for those who take exceptions. Nobody throws it.
class NewRelicCaughtException : public ExceptionOf<NewRelicCaughtException> {
 public:
  NewRelicCaughtException(std::string message, std::string stackTrace)
      : ExceptionOf(std::move(message)), StackTrace(std::move(stackTrace)) {}

  const std::string StackTrace;
};

}  // namespace qs::monitoring
