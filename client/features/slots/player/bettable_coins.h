#pragma once

#include <algorithm>

#include "client/features/slots/player/free_spin_provider.h"
#include "client/features/slots/player/game_balance_provider.h"

namespace qs::slots {

// What a game is told that the player has. A free spin counts as the coins that it saves, so that the player can spin
// without them.
inline std::int64_t BettableCoins(const IGameBalanceProvider& balance, const IFreeSpinProvider& freeSpins) {
  return std::max(freeSpins.MinBetCovered(), balance.Balance().Value());
}

}  // namespace qs::slots
