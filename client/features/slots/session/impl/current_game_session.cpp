/*
 * Fills the session from two sources, the catalogue for the name and provider and the load
 * response for the session id, and clears it again.
 */
#include "client/features/slots/session/impl/current_game_session.h"

#include "api/games/records.h"
#include "api/games_play/records.h"
#include "client/features/slots/games_storage.h"

namespace qs::slots {

void CurrentGameSession::SetGameId(std::int32_t gameId) {
  const auto game = _gamesStorage.GetGameDataByGameId(gameId);
  // Thrown before a field changes, so an unknown id leaves the session as it was.
  if (!game) throw KeyNotFoundException("The catalogue has no game " + std::to_string(gameId));
  _gameId = gameId;
  _gameName = game->ProviderData->InternalName;
  _gameProvider = game->ProviderData->Provider;
}

void CurrentGameSession::SetGameData(const api::games_play::LoadGameResponse& response) {
  _gameSessionId = response.GameSessionId;
}

// The provider keeps its last value, so check IsActive before relying on it.
void CurrentGameSession::Reset() {
  _gameId = kNoGame;
  _gameName.clear();
  _gameSessionId.clear();
}

}  // namespace qs::slots
