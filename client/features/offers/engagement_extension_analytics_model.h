#pragma once

#include <string>

namespace qs::offers {

// Reports the popups that a player who is low on coins sees, such as "loc_orbs", and their buttons, such as "shop".
class IEngagementExtensionAnalyticsModel {
 public:
  virtual ~IEngagementExtensionAnalyticsModel() = default;
  virtual void LogLowOnCoinsPopupShown(std::string itemId) = 0;
  virtual void LogLowOnCoinsPopupClosed() = 0;
  virtual void LogZarnelMilestonesViewOpened() = 0;
  virtual void LogLowOnCoinsPopupButtonClicked(std::string itemId, std::string buttonId) = 0;
};

}  // namespace qs::offers
