#pragma once

namespace qs::slots {
class ISlotPlayer;
}

namespace qs::qa {

// Steps through all bets of the open game, in the backend's order. The game itself may refuse a bet.
struct UnifiedPlayerBetExtensions {
  static void BetUp(slots::ISlotPlayer& player);  // to the first bet, if the current one is not in the list
  static void BetDown(slots::ISlotPlayer& player);
  static void MaxBet(slots::ISlotPlayer& player);
};

}  // namespace qs::qa
