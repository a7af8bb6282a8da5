#include "client/core/wiring/composition.h"
#include "client/core/wiring/installer.h"
#include "client/features/lobby/lobby_model.h"
#include "client/features/slots/bet_restrictions_service.h"
#include "client/features/slots/current_game_session.h"
#include "client/features/slots/impl/bet_change_on_level_up_handler.h"
#include "client/features/slots/impl/gameplay_analytics_handler.h"
#include "client/features/slots/impl/location_analytics_reporting_service.h"
#include "client/features/slots/impl/selected_game_handler.h"
#include "client/features/slots/slot_analytics_model.h"
#include "client/features/slots/slot_game_loader.h"
#include "client/features/slots/unified_player.h"
#include "client/features/tutorials/tutorial_model.h"
#include "client/gui/popups/handler_slot.h"

namespace qs::slots {
namespace {

void StartLocationReporting(Container& container) {
  container.KeepAlive(container.Create<LocationAnalyticsReportingService>());
}

const CompositionStep kSteps[] = {
    {"LocationAnalyticsReportingService", BindWhereBound<StartLocationReporting, ICurrentGameSession>},
};

const popups::HandlerSlot kHandlers[] = {
    {"BetChangeOnLevelUpHandler",
     popups::MakeHandler<BetChangeOnLevelUpHandler, IUnifiedPlayer, IBetRestrictionsService, tutorials::ITutorialModel,
                         ICurrentGameSession>},
    {"SelectedGameHandler", popups::MakeHandler<SelectedGameHandler, ISlotGameLoader, lobby::ILobbyModel>},
    {"GameplayAnalyticsHandler",
     popups::MakeHandler<GameplayAnalyticsHandler, IUnifiedPlayer, ICurrentGameSession, ISlotAnalyticsModel>},
};

}  // namespace
}  // namespace qs::slots
