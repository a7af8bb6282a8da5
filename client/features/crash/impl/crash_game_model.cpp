/*
 * Looks for the crash game whenever the catalogue arrives and reports when it appears or
 * disappears.
 */
#include "client/features/crash/impl/crash_game_model.h"

#include <algorithm>
#include <utility>

#include "api/init/records.h"
#include "client/features/slots/game_model.h"

namespace qs::crash {

void CrashGameModel::Initialize() { _games.GamesReceived += {this, &CrashGameModel::OnGamesReceived}; }

void CrashGameModel::OnGamesReceived() {
  const auto games = _games.Games();
  const auto game = std::ranges::find(games, "Moonrusk", [](const auto& each) { return each->InternalName; });
  // Must be read before _gameId changes. As the event is raised only on a difference,
  // !wasAvailable is the new state; a mere change of id raises nothing.
  const bool wasAvailable = IsCrashGameAvailableInGameSet();
  _gameId = game == games.end() ? 0 : (*game)->GameId;
  if (IsCrashGameAvailableInGameSet() != wasAvailable) CrashGameAvailabilityInGameSetChanged(!wasAvailable);
}

}  // namespace qs::crash
