#pragma once

#include <memory>
#include <string>

#include "base/container.h"
#include "client/gui/views/view_data.h"

namespace qs::analytics {
class IAnalyticsEventService;
class IAnalyticsSender;
}  // namespace qs::analytics

namespace qs::slots {

class ICurrentGameSession;

// Reports the player's location to the backend's event log: the current root view or game.
class LocationAnalyticsReportingService final : public Object {
 public:
  LocationAnalyticsReportingService();

 private:
  void OnRootViewAdded(std::shared_ptr<views::ViewData> view);

  analytics::IAnalyticsSender& _analyticsSender = Inject<analytics::IAnalyticsSender>();
  ICurrentGameSession& _currentGameSession = Inject<ICurrentGameSession>();
  analytics::IAnalyticsEventService& _analyticsEventService = Inject<analytics::IAnalyticsEventService>();
  std::string _previousLocation;
};

}  // namespace qs::slots
