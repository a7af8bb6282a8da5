#pragma once

#include <string>

namespace qs::analytics {

// What the client as a whole tells the backend's event log.
class IAnalyticsModel {
 public:
  virtual ~IAnalyticsModel() = default;
  virtual void LogHandledErrorShown(const std::string& errorId) = 0;
};

}  // namespace qs::analytics
