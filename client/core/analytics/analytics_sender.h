#pragma once

#include <string>

#include "client/core/analytics/event_data.h"

namespace qs::analytics {

class IAnalyticsSender {
 public:
  virtual ~IAnalyticsSender() = default;

  // With the device and the player's balance filled in.
  virtual EventData CreateDefaultEvent(std::string actionType) = 0;
  // Doesn't wait for the result.
  virtual void LogEvent(EventData event) = 0;
};

}  // namespace qs::analytics
