#include "client/features/slots/player/game_bet_levels.h"

#include <algorithm>

#include "api/games_play/records.h"
#include "client/features/slots/player/bet_configuration.h"

namespace qs::slots {

GameBetLevels::GameBetLevels(api::games_play::ILoadGameResponse& response, const IBetConfiguration& bets) {
  std::vector<std::int64_t> totalBets;
  for (const auto& level : response.BetLevels) {
    totalBets.push_back(level->BetValue);
    BetMultipliers.push_back(level->BetMultiplier);
    EnabledBetLevels.push_back(level->BetEnabled);
    ScaleFactors.push_back(level->ScaleFactor);
  }
  const auto levelOf = [&](std::int64_t totalBet) {
    const auto found = std::ranges::find(totalBets, totalBet);
    return found == totalBets.end() ? -1 : static_cast<int>(found - totalBets.begin());
  };
  BetLevelIndex = levelOf(bets.TotalBet());
  MinBetLevel = levelOf(bets.MinBet());
  MaxBetLevel = levelOf(bets.MaxBet());
}

}  // namespace qs::slots
