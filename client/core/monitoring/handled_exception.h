#pragma once

#include <exception>
#include <string>
#include <vector>

#include "client/core/errors/error_severity.h"

namespace qs::monitoring {

class INewRelicFunnelService;

struct HandledExceptionExtension {
  // With the player's latest interactions, his loyalty programme and the end of the log. Never fails, so that
  // the player still hears of the error when the monitoring cannot.
  static void RecordHandledException(INewRelicFunnelService& funnelService, std::exception_ptr exception,
                                     const std::string& source, errors::ErrorSeverity severity, const std::string& uid,
                                     const std::vector<std::string>& exceptionData = {});
};

}  // namespace qs::monitoring
