#pragma once

#include <cstdint>
#include <map>

#include "sandbox/backend/feature.h"

namespace qs::sandbox {

// Opens a session each time the player loads a game.
class GameSessions final : public Feature {
 public:
  explicit GameSessions(Backend& backend);

  // The game begins with this bet when the player comes back.
  void NoteBet(int gameId, std::int64_t bet) { _bets[gameId] = bet; }

 private:
  ScriptedAnswer Load(const Request& request);

  int _sessions = 0;
  std::map<int, std::int64_t> _bets;  // by game
};

}  // namespace qs::sandbox
