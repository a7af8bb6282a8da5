/*
 * Exits the open game once for each change of the requested id, however often the handler is
 * called.
 */
#include "client/features/slots/impl/selected_game_handler.h"

#include <utility>

#include "client/features/lobby/lobby_model.h"
#include "client/features/slots/slot_game_loader.h"

namespace qs::slots {

bool SelectedGameHandler::TryExecuteAction() {
  const std::optional<int> gameId = _lobby.RequestedGameId().Value();
  if (!gameId) return false;
  // The exchange stores the new id and returns the old one. If 7 is stored and 9 is requested, the
  // game is exited; the next call finds 9 on both sides and only returns true.
  if (std::exchange(_lastRequestedGameId, gameId) != gameId) _gameLoader.ExitGame();
  return true;
}

}  // namespace qs::slots
