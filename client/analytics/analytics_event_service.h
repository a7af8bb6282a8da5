#pragma once

#include <string>

namespace qs::analytics {

// Sends what happens in the client to the backend's event log.
class IAnalyticsEventService {
 public:
  virtual ~IAnalyticsEventService() = default;

  // Where the player is. Events that name no place of their own carry it.
  virtual const std::string& Location() const = 0;
  virtual void SetLocation(std::string location) = 0;
};

}  // namespace qs::analytics
