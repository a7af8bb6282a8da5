#pragma once

#include <algorithm>
#include <cstdint>
#include <memory>
#include <string>
#include <vector>

namespace qs::crash {

struct CrashGameRoundPlayer {
  std::string Name;
  std::int64_t Wager = 0;
  float Multiplier = 0;  // where he cashes out; 0 if that isn't known yet
  bool IsCurrentPlayer = false;
};

// The other players of one round. The screen adds the player himself once his bet is accepted.
struct CrashGameRound {
  int Id = 0;
  std::vector<std::shared_ptr<CrashGameRoundPlayer>> Players;

  // Null if the player himself doesn't play.
  std::shared_ptr<CrashGameRoundPlayer> CurrentPlayer() const {
    const auto found = std::ranges::find_if(Players, [](const auto& each) { return each->IsCurrentPlayer; });
    return found == Players.end() ? nullptr : *found;
  }
};

using CrashGameRounds = std::vector<std::shared_ptr<CrashGameRound>>;

}  // namespace qs::crash
