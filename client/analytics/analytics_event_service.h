#pragma once

#include <optional>
#include <string>

#include "base/cancellation.h"
#include "base/ordered_map.h"
#include "base/task.h"

namespace qs::analytics {

// Sends what happens in the client to the backend's event log.
class IAnalyticsEventService {
 public:
  virtual ~IAnalyticsEventService() = default;

  // Empty texts and absent numbers say nothing. Before the backend is known the event waits, and this has ended.
  virtual Task<> SendAnalyticsEvent(std::string actionType, std::string itemType, std::string itemId,
                                    std::string argumentType, std::optional<int> argumentChange = {},
                                    std::optional<int> argumentNewValue = {}, CancellationToken token = {}) = 0;

  // Where the player is. Events that name no place of their own carry it.
  virtual const std::string& Location() const = 0;
  virtual void SetLocation(std::string location) = 0;

  // Facts about this installation, outside the event log. They travel under the name, or else as "payload", and empty
  // ones not at all.
  virtual Task<> SendMobilePayload(OrderedMap<std::string, std::string> payload, std::string name = {},
                                   CancellationToken cancellation = {}) = 0;
};

}  // namespace qs::analytics
