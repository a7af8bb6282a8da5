#pragma once

#include <cstdint>
#include <vector>

#include "api/games_play/forward.h"

namespace qs::slots {

class IBetConfiguration;

// The bet ladder as a game receives it. The lists have one entry for each bet level of the load response.
struct GameBetLevels {
  GameBetLevels() = default;
  GameBetLevels(api::games_play::ILoadGameResponse& response, const IBetConfiguration& bets);

  // These are positions in the lists, or -1 for a bet that the response does not have.
  int BetLevelIndex = 0;
  int MinBetLevel = 0;
  int MaxBetLevel = 0;

  std::vector<std::int64_t> BetMultipliers;
  std::vector<bool> EnabledBetLevels;
  std::vector<std::int64_t> ScaleFactors;
};

}  // namespace qs::slots
