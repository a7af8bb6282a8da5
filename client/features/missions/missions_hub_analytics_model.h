#pragma once

#include <string>

namespace qs::missions {

class IMissionsHubAnalyticsModel {
 public:
  virtual ~IMissionsHubAnalyticsModel() = default;
  virtual void LogMissionsHubFeatureViewClicked(const std::string& itemId, const std::string& location) = 0;
};

}  // namespace qs::missions
