#pragma once

#include <source_location>
#include <string>

namespace qs::analytics {

// Records what the player and the client are doing, as spans in the monitoring.
class IInteractionAnalyticsModel {
 public:
  virtual ~IInteractionAnalyticsModel() = default;
  virtual void StartRecording(const std::string& actionName,
                              std::source_location caller = std::source_location::current()) = 0;
  virtual void StopRecording() = 0;
};

}  // namespace qs::analytics
