/*
 * Lists what the slots feature contributes to the application: one composition step and three
 * popup handlers, each as a name paired with a function that creates the object.
 */
#include "client/core/wiring/composition.h"
#include "client/features/slots/impl/bet_change_on_level_up_handler.h"
#include "client/features/slots/impl/gameplay_analytics_handler.h"
#include "client/features/slots/impl/location_analytics_reporting_service.h"
#include "client/features/slots/impl/selected_game_handler.h"
#include "client/gui/popups/handler_slot.h"

namespace qs::slots {
namespace {

void StartLocationReporting(Container& container) {
  // The service works only through the view event that it subscribes to, and nothing here holds it
  // after creation, so the container has to keep it alive.
  container.KeepAlive(container.Create<LocationAnalyticsReportingService>());
}

const CompositionStep kSteps[] = {
    {"LocationAnalyticsReportingService", StartLocationReporting},
};

const popups::HandlerSlot kHandlers[] = {
    {"BetChangeOnLevelUpHandler", popups::MakeHandler<BetChangeOnLevelUpHandler>},
    {"SelectedGameHandler", popups::MakeHandler<SelectedGameHandler>},
    {"GameplayAnalyticsHandler", popups::MakeHandler<GameplayAnalyticsHandler>},
};

}  // namespace
}  // namespace qs::slots
