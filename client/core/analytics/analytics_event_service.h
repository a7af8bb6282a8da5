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

  // Where the player is; empty when nobody has said. Events that name no place of their own carry it.
  virtual const std::string& Location() const = 0;
  virtual void SetLocation(std::string location) = 0;

  // The backend is known. Events that came before follow now, in their order.
  virtual void Initialise() = 0;

  // Time and place are those of the call. An event that has to wait for the backend has ended at once for its sender.
  virtual Task<> SendAnalyticsEvent(EventData event, CancellationToken cancellation = {}) = 0;
  virtual Task<> SendAnalyticsEvent(std::string actionType, EventData::Text itemType, EventData::Text itemId,
                                    CancellationToken cancellation = {}) = 0;
  // Absent numbers leave those that every event has; an absent argument type doesn't.
  virtual Task<> SendAnalyticsEvent(std::string actionType, EventData::Text itemType, EventData::Text itemId,
                                    EventData::Text argumentType, std::optional<int> argumentChange = {},
                                    std::optional<int> argumentNewValue = {}, CancellationToken cancellation = {}) = 0;

  // Facts about this installation, outside the event log. They travel under the name, or else as "payload", and empty
  // ones not at all.
  virtual Task<> SendMobilePayload(OrderedMap<std::string, std::string> payload, std::string name = {},
                                   CancellationToken cancellation = {}) = 0;
};

}  // namespace qs::analytics
