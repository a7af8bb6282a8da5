#pragma once

#include <string>

#include "client/core/analytics/event_data.h"

namespace qs::analytics {

// Makes events that say already what every event of the client says.
class IAnalyticsEventFactory {
 public:
  virtual ~IAnalyticsEventFactory() = default;
  virtual EventData Create(std::string actionType, EventData::Text itemType, EventData::Text itemId) = 0;
};

}  // namespace qs::analytics
