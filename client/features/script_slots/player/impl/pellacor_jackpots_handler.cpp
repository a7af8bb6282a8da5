/*
 * Pushes jackpot values to the game after a successful load, when the stored jackpots change and
 * when the bet changes, as the tiers are looked up by total bet.
 */
#include "client/features/script_slots/player/impl/pellacor_jackpots_handler.h"

#include <utility>

#include "client/features/script_slots/bridge/pellacor_events.h"
#include "client/features/script_slots/bridge/pellacor_methods.h"
#include "client/features/script_slots/player/impl/pellacor_bet_handler.h"
#include "client/features/slots/player/in_game_jackpots_storage_reader.h"

namespace qs::script_slots {

// The bet handler raises BetLevelChanged after storing the new bet, so UpdateJackpots already
// looks up the tiers of that bet.
PellacorJackpotsHandler::PellacorJackpotsHandler(IPellacorEvents& events, std::shared_ptr<IPellacorMethods> methods,
                                                 std::shared_ptr<PellacorBetHandler> bets)
    : _methods(std::move(methods)), _bets(std::move(bets)) {
  const Action update(this, &PellacorJackpotsHandler::UpdateJackpots);
  events.Loaded += {this, &PellacorJackpotsHandler::OnLoaded};
  _jackpots.Updated() += update;
  _bets->BetLevelChanged += update;
}

void PellacorJackpotsHandler::OnLoaded(const LoadedPayload& loaded) {
  if (loaded.Success) UpdateJackpots();
}

// Without tiers for the current bet nothing is sent, and the game is not told to clear the values
// it was given before.
void PellacorJackpotsHandler::UpdateJackpots() {
  const auto tiers = _jackpots.TryGetTiers(_bets->BetLevel());
  if (tiers) _methods->UpdateJackpots({tiers->CurrentValues, tiers->TickerValues, tiers->Intervals});
}

}  // namespace qs::script_slots
