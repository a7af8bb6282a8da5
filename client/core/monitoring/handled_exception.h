#pragma once

#include <exception>
#include <string>
#include <vector>

#include "client/core/errors/error_severity.h"

namespace qs::monitoring {

class INewRelicFunnelService;

struct HandledExceptionExtension {
  // Adds the player's latest interactions, the loyalty programme and the end of the log. Never throws, so the player
  // still sees the error if the monitoring fails.
  static void RecordHandledException(INewRelicFunnelService& funnelService, std::exception_ptr exception,
                                     const std::string& source, errors::ErrorSeverity severity, const std::string& uid,
                                     const std::vector<std::string>& exceptionData = {});
};

}  // namespace qs::monitoring
