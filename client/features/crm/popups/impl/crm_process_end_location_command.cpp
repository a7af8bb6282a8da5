/*
 * Requests from the lobby the game that the stored end location names, and does nothing if the
 * location is of another kind or that game is already being played.
 */
#include "client/features/crm/popups/impl/crm_process_end_location_command.h"

#include "api/crm/records.h"
#include "client/features/crm/crm_model.h"
#include "client/features/lobby/lobby_model.h"
#include "client/features/slots/current_game_session.h"

namespace qs::crm {

void CrmProcessEndLocationCommand::Execute() {
  const auto game = std::dynamic_pointer_cast<api::crm::ICrmGameEndLocation>(_endLocation.EndLocation());
  if (!game || (_session.IsActive() && _session.GameId() == game->GameId)) return;
  _lobby.RequestedGameId().Set(game->GameId);
}

}  // namespace qs::crm
