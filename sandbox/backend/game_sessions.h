#pragma once

#include <cstdint>
#include <map>

#include "sandbox/backend/feature.h"

namespace qs::sandbox {

// Opens a session each time the player loads a game.
class GameSessions final : public Feature {
 public:
  explicit GameSessions(Backend& backend);

  // Returns false if the player has too few coins. When he comes back, the game begins with the bet that he has paid.
  [[nodiscard]] bool PayBet(int gameId, std::int64_t bet);

 private:
  ScriptedAnswer Load(const Request& request);

  int _sessions = 0;
  std::map<int, std::int64_t> _bets;  // by game
};

}  // namespace qs::sandbox
