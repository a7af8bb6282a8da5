/*
 * Looks up the factor by which a total bet multiplies a jackpot tier, and falls back to 1 when
 * nothing matches.
 */
#include "client/features/jackpots/impl/multipliers.h"

#include <algorithm>

#include "api/jackpots/records.h"

namespace qs::jackpots {

std::int64_t JackpotV1Multiplier::GetMultiplier(std::optional<std::int64_t> totalBet) const {
  // With the entries 100 to 1 and 500 to 5, a bet of 500 gives 5, a bet of 300 gives 1, and no bet
  // gives 5.
  const auto found = totalBet ? ByBet.find(*totalBet)
                              : std::ranges::max_element(ByBet, {}, [](const auto& each) { return each.second; });
  return found == ByBet.end() ? 1 : found->second;
}

std::int64_t JackpotV2Multiplier::GetMultiplier(int tierPosition, std::optional<std::int64_t> totalBet) const {
  api::jackpots::IJackpotScalableMultiplierV2* level = nullptr;
  for (const auto& each : Levels) {
    // With a bet, only a level equal to it is considered; without one, the highest BetLevel wins.
    if (!each || (totalBet && each->BetLevel != *totalBet)) continue;
    if (!level || each->BetLevel > level->BetLevel) level = each.get();
  }
  if (!level) return 1;
  for (const auto& each : level->TiersMultipliers) {
    if (each && each->TierPosition == tierPosition) return each->Multiplier;
  }
  return 1;
}

}  // namespace qs::jackpots
