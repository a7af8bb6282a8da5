#pragma once

#include <string>

#include "client/analytics/analytics_model.h"

namespace qs::analytics {

// What the features tell the backend's event log of the player's way through the client.
class IQsAnalyticsModel : public IAnalyticsModel {
 public:
  virtual void LogLocalisationUpdate(const std::string& deviceLocale, const std::string& userLocale) = 0;
};

}  // namespace qs::analytics
