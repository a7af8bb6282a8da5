#pragma once

#include <optional>
#include <string>

#include "base/cancellation.h"
#include "base/ordered_map.h"
#include "base/task.h"
#include "client/core/analytics/event_data.h"

namespace qs::analytics {

// Sends what happens in the client to the backend's event log.
class IAnalyticsEventService {
 public:
  virtual ~IAnalyticsEventService() = default;

  // The player's current location; empty until it is set. Used for events that have no location of their own.
  virtual const std::string& Location() const = 0;
  virtual void SetLocation(std::string location) = 0;

  // Call once the backend's address is known. Sends the queued events in order.
  virtual void Initialise() = 0;

  // Stamps the event with the current time and location. Before Initialise, queues it and returns a completed task.
  virtual Task<> SendAnalyticsEvent(EventData event, CancellationToken cancellation = {}) = 0;
  virtual Task<> SendAnalyticsEvent(std::string actionType, EventData::Text itemType, EventData::Text itemId,
                                    CancellationToken cancellation = {}) = 0;
  // An absent number keeps the event's default value; an absent argument type clears the default.
  virtual Task<> SendAnalyticsEvent(std::string actionType, EventData::Text itemType, EventData::Text itemId,
                                    EventData::Text argumentType, std::optional<int> argumentChange = {},
                                    std::optional<int> argumentNewValue = {}, CancellationToken cancellation = {}) = 0;

  // Sends data about this installation, outside the event log. The name defaults to "payload". Empty values are left
  // out.
  virtual Task<> SendMobilePayload(OrderedMap<std::string, std::string> payload, std::string name = {},
                                   CancellationToken cancellation = {}) = 0;
};

}  // namespace qs::analytics
