/*
 * Turns the game's play and round events into the client's own events and sums the wins that the
 * server reports in between. A round's start clears the sum, settled bets and jackpots add to it,
 * and the end of its presentation sends it out. The free spin handler hears of each start and end
 * before the listeners do. Server answers are not heard until the game has loaded for the first
 * time.
 */
#include "client/features/script_slots/player/impl/pellacor_spin_handler.h"

#include <utility>

#include "client/features/script_slots/bridge/pellacor_events.h"
#include "client/features/script_slots/bridge/pellacor_methods.h"
#include "client/features/script_slots/connection/pellacor_server_response_handler.h"
#include "client/features/script_slots/player/impl/pellacor_free_spin_handler.h"
#include "client/features/wallet/balance_math.h"

namespace qs::script_slots {

PellacorSpinHandler::PellacorSpinHandler(IPellacorEvents& events, std::shared_ptr<IPellacorMethods> methods,
                                         std::shared_ptr<PellacorServerResponseHandler> serverCallbacks,
                                         std::shared_ptr<PellacorFreeSpinHandler> freeSpins)
    : _methods(std::move(methods)), _serverCallbacks(std::move(serverCallbacks)), _freeSpins(std::move(freeSpins)) {
  events.Loaded += {this, [this](const LoadedPayload&) { OnLoaded(); }};
  events.PlayStarted += {this, &PellacorSpinHandler::OnPlayStarted};
  events.RoundStarted += {this, &PellacorSpinHandler::OnRoundStarted};
  events.RoundPresented += {this, &PellacorSpinHandler::OnRoundPresented};
  events.PlayEnded += {this, &PellacorSpinHandler::OnPlayEnded};
}

void PellacorSpinHandler::SetIsAutoPlaying(bool isAutoPlaying) {
  _isAutoPlaying = isAutoPlaying;
  _methods->TriggerAutoPlay(isAutoPlaying);
}

void PellacorSpinHandler::OnLoaded() {
  // Later loads return here, so the two win handlers are added once and stay in place when the
  // page comes back.
  if (!std::exchange(_isRecovering, false)) return;  // a page that was lost loads again
  _serverCallbacks->SettleBetReceived += {this, &PellacorSpinHandler::OnSettleBetReceived};
  _serverCallbacks->JackpotWinReceived += {this, &PellacorSpinHandler::OnJackpotWinReceived};
  _serverCallbacks->Initialise();
}

void PellacorSpinHandler::OnPlayStarted(const PlayStartedPayload& play) {
  _isPlaying = true;
  _isAutoPlaying = play.IsAutoPlaying;
  if (_isAutoPlaying) AutoPlayToggled(true);
  PlayStarted();
}

void PellacorSpinHandler::OnPlayEnded() {
  // The flags are cleared before the events go out, so a listener that asks during them already
  // sees the play as over.
  const bool wasAutoPlaying = std::exchange(_isAutoPlaying, false);
  _isPlaying = false;
  if (wasAutoPlaying) AutoPlayToggled(false);
  PlayEnded();
}

void PellacorSpinHandler::OnRoundStarted(const RoundStartedPayload& round) {
  _freeSpins->OnSpinStarted();
  _currentWin = 0;
  // A wager of 100 goes out as 0 while the game still recovers or when the round is a free spin,
  // since neither costs the player coins now.
  SpinStarted({_isRecovering || _freeSpins->IsFreeSpin() ? 0 : round.Wager});
}

void PellacorSpinHandler::OnRoundPresented() {
  _freeSpins->OnSpinEnded();
  SpinEnded({_currentWin});
}

void PellacorSpinHandler::OnSettleBetReceived(const PellacorSettleBetResponse& settlement) {
  _currentWin = wallet::Plus(_currentWin, settlement.Win);
}

void PellacorSpinHandler::OnJackpotWinReceived(const PellacorJackpotWinResponse& win) {
  // Adds to the same sum as settled bets: a settled 150 and a jackpot of 1000 end the round with
  // 1150.
  _currentWin = wallet::Plus(_currentWin, win.CollectedCoins);
}

}  // namespace qs::script_slots
