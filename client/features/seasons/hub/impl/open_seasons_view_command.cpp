/*
 * Opens the seasons screen in one of three layouts, chosen anew on each call, and passes the tab,
 * the screen the player came from and the location along as payload.
 */
#include "client/features/seasons/hub/impl/open_seasons_view_command.h"

#include <utility>

#include "client/features/missions/missions_hub_model.h"
#include "client/features/seasons/challenges/seasonal_challenges_model.h"
#include "client/gui/views/payload.h"
#include "client/gui/views/quellstar_view_manager.h"
#include "client/gui/views/view_definitions.h"

namespace qs::seasons {

using views::ViewDefinitions;

void OpenSeasonsViewCommand::Execute(app::UIState state, bool closePopups, app::UIState fromState,
                                     std::string location) {
  // The order matters: with both the hub and the challenges available the hub layout wins, and the
  // plain one is left for players with neither.
  const auto& screen = _hub.IsFeatureEnabled()            ? ViewDefinitions::SeasonViewMissionHub
                       : _challenges.IsFeatureAvailable() ? ViewDefinitions::SeasonViewV2
                                                          : ViewDefinitions::SeasonView;
  _viewManager.OpenView(screen,
                        {.Payload = views::Payload(app::OpenStatePayload{state, fromState, std::move(location)}),
                         .ClosePopups = closePopups});
}

}  // namespace qs::seasons
