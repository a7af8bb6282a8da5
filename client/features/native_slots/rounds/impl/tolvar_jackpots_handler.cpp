/*
 * Turns three events into calls to the jackpots updater. A successful load starts the display
 * afresh, while new values in the storage and a collected jackpot send just the current values.
 * Changes of the bet do not pass through here: the bet handler calls the same updater itself.
 */
#include "client/features/native_slots/rounds/impl/tolvar_jackpots_handler.h"

#include <utility>

#include "base/container.h"
#include "client/features/native_slots/bridge/tolvar_events.h"
#include "client/features/native_slots/rounds/impl/tolvar_jackpots_updater.h"
#include "client/features/native_slots/rounds/impl/tolvar_spin_server_handler.h"
#include "client/features/slots/player/bet_configuration.h"
#include "client/features/slots/player/in_game_jackpots_storage_reader.h"

namespace qs::native_slots {

TolvarJackpotsHandler::TolvarJackpotsHandler(std::shared_ptr<TolvarJackpotsUpdater> updater,
                                             TolvarSpinServerHandler& spinServerHandler,
                                             std::shared_ptr<slots::IBetConfiguration> bets, ITolvarEvents& events)
    : _updater(std::move(updater)), _bets(std::move(bets)) {
  events.Loaded += {this, &TolvarJackpotsHandler::OnLoaded};
  Inject<slots::IInGameJackpotsStorageReader>().Updated() += {this, &TolvarJackpotsHandler::UpdateJackpots};
  spinServerHandler.JackpotCollected += {this, &TolvarJackpotsHandler::UpdateJackpots};
}

void TolvarJackpotsHandler::OnLoaded(const LoadedPayload* loaded) {
  // A reset, not an update, so that the engine first gets the values to count from.
  if (Required(loaded).Success) _updater->ResetJackpots(_bets->TotalBet());
}

// The bet is read at the time of the event, since the values are looked up by bet and it may have
// changed since the last one.
void TolvarJackpotsHandler::UpdateJackpots() { _updater->UpdateJackpots(_bets->TotalBet()); }

}  // namespace qs::native_slots
