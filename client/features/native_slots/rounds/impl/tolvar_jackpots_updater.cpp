/*
 * Sends jackpot values for a given bet in one of two ways: a reset sends a starting point and then
 * the target, an update only the target. Where the storage has no tiers for the bet, the engine
 * keeps what it has.
 */
#include "client/features/native_slots/rounds/impl/tolvar_jackpots_updater.h"

#include "client/core/utils/scheduling/routine_runner.h"
#include "client/features/native_slots/bridge/tolvar_methods.h"
#include "client/features/slots/player/in_game_jackpots_storage_reader.h"

namespace qs::native_slots {

void TolvarJackpotsUpdater::ResetJackpots(std::int64_t totalBet) {
  const auto tiers = _jackpots.TryGetTiers(totalBet);
  if (!tiers) return;
  _methods->UpdateJackpots({tiers->TickerValues});
  // Waits a frame so that the two values arrive as separate steps. The callback holds its own
  // methods pointer and values, so it does not need this updater to be alive.
  _routineRunner.NextFrame([methods = _methods, values = tiers->CurrentValues] { methods->UpdateJackpots({values}); });
}

void TolvarJackpotsUpdater::UpdateJackpots(std::int64_t totalBet) {
  if (const auto tiers = _jackpots.TryGetTiers(totalBet)) _methods->UpdateJackpots({tiers->CurrentValues});
}

void TolvarJackpotsUpdater::RefreshJackpots(std::int64_t previousBet, std::int64_t newBet) {
  _jackpots.AreJackpotsSame(previousBet, newBet) ? UpdateJackpots(newBet) : ResetJackpots(newBet);
}

}  // namespace qs::native_slots
