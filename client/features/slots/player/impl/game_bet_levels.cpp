/*
 * Copies the response's bet levels into parallel lists and finds the current bet and the window's
 * ends in them.
 */
#include "client/features/slots/player/game_bet_levels.h"

#include "api/games_play/records.h"
#include "base/seq.h"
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
  // Disabled levels are in the lists too, so these positions count them and differ from those of
  // FindEnabledClosestBetIndex.
  BetLevelIndex = IndexOf(totalBets, bets.TotalBet());
  MinBetLevel = IndexOf(totalBets, bets.MinBet());
  MaxBetLevel = IndexOf(totalBets, bets.MaxBet());
}

}  // namespace qs::slots
