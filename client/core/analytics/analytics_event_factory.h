#pragma once

#include <string>

#include "client/core/analytics/event_data.h"

namespace qs::analytics {

// Creates events with the fields common to all events already filled in.
class IAnalyticsEventFactory {
 public:
  virtual ~IAnalyticsEventFactory() = default;
  virtual EventData Create(std::string actionType, EventData::Text itemType, EventData::Text itemId) = 0;
};

}  // namespace qs::analytics
