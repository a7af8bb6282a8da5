#pragma once

#include <optional>
#include <string>

#include "base/cancellation.h"
#include "base/task.h"

namespace qs::analytics {

// Sends what happens in the client to the backend's event log.
class IAnalyticsEventService {
 public:
  virtual ~IAnalyticsEventService() = default;

  // Where the player is. Events that name no place of their own carry it.
  virtual const std::string& Location() const = 0;
  virtual void SetLocation(std::string location) = 0;

  // Empty texts and absent numbers say nothing. Before the backend is known the event waits, and this has ended.
  virtual Task<> SendAnalyticsEvent(std::string actionType, std::string itemType, std::string itemId,
                                    std::string argumentType, std::optional<int> argumentChange = {},
                                    std::optional<int> argumentNewValue = {}, CancellationToken token = {}) = 0;
};

}  // namespace qs::analytics
