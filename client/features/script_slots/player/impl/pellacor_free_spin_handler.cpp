/*
 * Decides when the free spin offer is sent to the game, renewed or withdrawn. Changes of the bet
 * and of the player's free spins lead to TryRegisterFreeSpin, and the end of a spin first settles
 * whether a free spin was used.
 */
#include "client/features/script_slots/player/impl/pellacor_free_spin_handler.h"

#include <utility>

#include "base/seq.h"
#include "client/features/script_slots/bridge/pellacor_events.h"
#include "client/features/script_slots/bridge/pellacor_methods.h"
#include "client/features/script_slots/player/impl/pellacor_bet_handler.h"
#include "client/features/slots/player/free_spin_provider.h"

namespace qs::script_slots {

PellacorFreeSpinHandler::PellacorFreeSpinHandler(IPellacorEvents& events, std::shared_ptr<IPellacorMethods> methods,
                                                 std::shared_ptr<PellacorBetHandler> bets, std::string gameCategory)
    : _methods(std::move(methods)), _bets(std::move(bets)), _gameCategory(std::move(gameCategory)) {
  _freeSpins.Updated += {this, &PellacorFreeSpinHandler::OnFreeSpinUpdated};
  _bets->BetLevelChanged += {this, &PellacorFreeSpinHandler::TryRegisterFreeSpin};
  events.RecoveryStarted += {this, [this] { _isRecoveredSpin = true; }};
}

// An update during a spin waits, because OnSpinEnded reads _isFreeSpin to decide whether to
// consume, and registering now could change it.
void PellacorFreeSpinHandler::OnFreeSpinUpdated() {
  if (_isSpinning) {
    _hasPendingFreeSpinUpdate = true;
  } else {
    TryRegisterFreeSpin();
  }
}

void PellacorFreeSpinHandler::OnSpinEnded() {
  // Cleared first, so that an update raised from here on is registered at once instead of being
  // left pending.
  _isSpinning = false;
  if (std::exchange(_isRecoveredSpin, false)) {
    TryRegisterFreeSpin();  // an earlier session has paid for the spin
  } else if (_isFreeSpin) {
    _freeSpins.ConsumeFreeSpin();
    TryRegisterFreeSpin();
  }
  if (std::exchange(_hasPendingFreeSpinUpdate, false)) TryRegisterFreeSpin();
}

// Eligible sends an offer, even if one stands already, because the bet may have changed. Going
// from eligible to not eligible sends an empty payload to withdraw it; staying not eligible sends
// nothing.
void PellacorFreeSpinHandler::TryRegisterFreeSpin() {
  const bool wasFreeSpin = std::exchange(_isFreeSpin, _freeSpins.IsEligibleForFreeSpin());
  if (_isFreeSpin) {
    const std::int64_t bet = _bets->BetLevel();
    _methods->SetPayloadData(FreeSpinOffer{bet, IndexOf(_bets->BetLevels(), bet), _gameCategory});
  } else if (wasFreeSpin) {
    _methods->SetPayloadData({});
  }
}

}  // namespace qs::script_slots
