/*
 * Follows the views that are added to the root layer and reports each change of location. The
 * constructor starts from the preloader's view id, and every later location is compared with the
 * stored one, so adding the same view twice reports nothing.
 */
#include "client/features/slots/impl/location_analytics_reporting_service.h"

#include "base/log/log.h"
#include "client/core/analytics/analytics_event_service.h"
#include "client/core/analytics/analytics_sender.h"
#include "client/features/slots/current_game_session.h"
#include "client/gui/views/view_definitions.h"
#include "client/gui/views/view_layer_names.h"
#include "client/gui/views/view_manager.h"

namespace qs::slots {

LocationAnalyticsReportingService::LocationAnalyticsReportingService()
    : _previousLocation(views::ViewDefinitions::ApplicationPreloader->ViewId) {
  Inject<views::IViewManager>().GetLayer(views::ViewLayerNames::Root).ViewAdded +=
      {this, &LocationAnalyticsReportingService::OnRootViewAdded};
  _analyticsEventService.SetLocation(_previousLocation);
}

void LocationAnalyticsReportingService::OnRootViewAdded(std::shared_ptr<views::ViewData> view) {
  const bool isGame = view->Definition->ViewId == views::ViewDefinitions::Game->ViewId;
  // The game view has the same id for every game, so the game's analytics name is used instead.
  // This makes a move from one game to another count as a transition.
  const std::string location = isGame ? GetAnalyticsGameName(_currentGameSession) : view->Definition->ViewId;
  if (location == _previousLocation) return;
  _analyticsEventService.SetLocation(location);

  auto event = _analyticsSender.CreateDefaultEvent("transition");
  event.ItemType = "previous_location";
  event.ItemId = _previousLocation;
  _analyticsSender.LogEvent(std::move(event));

  Log::Info(this, "State Changed From: {0}, To: {1}", _previousLocation, location);
  // This must stay last: the event and the log line above still need the old location.
  _previousLocation = location;
}

}  // namespace qs::slots
