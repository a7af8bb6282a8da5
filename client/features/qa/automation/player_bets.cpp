/*
 * Changes the bet by its position in the configured list, not by an amount. Without a
 * configuration, nothing happens.
 */
#include "client/features/qa/automation/player_bets.h"

#include <algorithm>

#include "client/features/slots/player/bet_configuration.h"
#include "client/features/slots/player/slot_player.h"

namespace qs::qa {
namespace {

void StepBet(slots::ISlotPlayer& player, int step) {
  const auto configuration = player.BetConfiguration();
  if (!configuration) return;
  const auto& bets = configuration->AllBets();
  const auto current = std::ranges::find(bets, configuration->TotalBet());
  // A bet outside the list counts as position -1: a step up gives 0, the first bet, and a step
  // down gives -2, which the range check drops.
  const auto next = (current == bets.end() ? -1 : current - bets.begin()) + step;
  if (next >= 0 && next < std::ssize(bets)) player.SetBet(bets[next]);
}

}  // namespace

void UnifiedPlayerBetExtensions::BetUp(slots::ISlotPlayer& player) { StepBet(player, 1); }

void UnifiedPlayerBetExtensions::BetDown(slots::ISlotPlayer& player) { StepBet(player, -1); }

void UnifiedPlayerBetExtensions::MaxBet(slots::ISlotPlayer& player) {
  if (const auto configuration = player.BetConfiguration()) player.SetBet(configuration->MaxBet());
}

}  // namespace qs::qa
