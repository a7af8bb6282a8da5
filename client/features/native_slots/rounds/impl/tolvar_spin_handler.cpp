/*
 * Tracks the current round with flags and keeps one routine for the auto play wait. A round start
 * or a completed recovery leads to BeginPlaying; wins are then added through ReportWin until
 * ReportSpinEnded closes the spin. From there auto play waits for its next spin, or play ends. The
 * routines only ask the engine to spin: the state changes when RoundStarted comes in.
 */
#include "client/features/native_slots/rounds/impl/tolvar_spin_handler.h"

#include <utility>

#include "client/features/native_slots/bridge/tolvar_events.h"
#include "client/features/native_slots/bridge/tolvar_methods.h"
#include "client/features/native_slots/rounds/impl/tolvar_interactivity_handler.h"
#include "client/features/slots/player/free_spin_provider.h"
#include "engine/engine.h"

namespace qs::native_slots {
namespace {

constexpr float kAutoPlayDelay = 1;  // seconds

}  // namespace

TolvarSpinHandler::TolvarSpinHandler(std::shared_ptr<ITolvarMethods> methods, ITolvarEvents& events)
    : _methods(std::move(methods)) {
  events.RoundStarted += {this, &TolvarSpinHandler::OnRoundStarted};
  events.AutoPlayToggled += {this, &TolvarSpinHandler::OnAutoPlayToggled};
  events.RecoveryStatusChanged += {this, &TolvarSpinHandler::OnRecoveryStatusChanged};
}

// Stops auto play too, which would otherwise spin the next game that the engine opens.
void TolvarSpinHandler::Dispose() {
  _routineRunner.StopRoutine(_routine);
  Retire();
}

void TolvarSpinHandler::OnRoundStarted(const RoundStartedPayload* round) {
  _totalWin = 0;
  // A wager of 100 raises SpinStarted with 100, or with 0 if a free spin pays for the round.
  BeginPlaying(_freeSpins.IsEligibleForFreeSpin() ? 0 : Required(round).Wager);
}

void TolvarSpinHandler::OnRecoveryStatusChanged(const RecoveryStatusPayload* recovery) {
  const RecoveryStatus status = Required(recovery).Status;
  if (status == RecoveryStatus::Completed) BeginPlaying(0);  // the recovered round goes on
  if (status == RecoveryStatus::RecoveryPoint) _methods->RecoverySaved();
}

void TolvarSpinHandler::BeginPlaying(std::int64_t coinsWithdrawn) {
  _routineRunner.StopRoutine(_routine);  // auto play still waits if the player has spun by hand
  _isPlaying = true;
  _isSpinning = true;
  PlayStarted();
  SpinStarted({coinsWithdrawn});
}

void TolvarSpinHandler::ReportSpinEnded() {
  _methods->ClearRecoveryData();
  _isSpinning = false;
  SpinEnded({_totalWin});
  _isAutoPlaying ? Run(WaitForNextAutoSpin()) : EndPlaying();
}

void TolvarSpinHandler::EndPlaying() {
  _isPlaying = false;
  PlayEnded();
}

void TolvarSpinHandler::OnAutoPlayToggled(const AutoPlayToggledPayload* toggle) {
  SetIsAutoPlaying(Required(toggle).Enabled.value_or(!_isAutoPlaying));
}

void TolvarSpinHandler::SetIsAutoPlaying(bool isAutoPlaying) {
  if (std::exchange(_isAutoPlaying, isAutoPlaying) == isAutoPlaying) return;
  _methods->NotifyAutoPlay(isAutoPlaying);
  AutoPlayToggled(isAutoPlaying);
  if (isAutoPlaying) {
    // During play no routine is started here, because ReportSpinEnded starts the wait when the
    // spin is over.
    if (!_isPlaying) Run(WaitForGameEnabled());
  } else {
    _routineRunner.StopRoutine(_routine);
    // During a spin, play goes on until ReportSpinEnded. Between two spins nothing else would end
    // it.
    if (!_isSpinning) EndPlaying();
  }
}

void TolvarSpinHandler::Run(Routine routine) { _routine = _routineRunner.StartRoutine(std::move(routine)); }

Routine TolvarSpinHandler::WaitForGameEnabled() {
  while (!InteractivityProvider->Interactable()) co_yield Wait::NextFrame();
  _methods->Spin();
}

Routine TolvarSpinHandler::WaitForNextAutoSpin() {
  float playableSeconds = 0;
  while (playableSeconds < kAutoPlayDelay) {
    // A frame in which the game cannot be played sets the time back to 0, so the whole second must
    // pass without a break. The frame in which the wait starts counts already, as it is added
    // before the first yield.
    playableSeconds = InteractivityProvider->Interactable() ? playableSeconds + Engine::Current().Time().Delta : 0;
    co_yield Wait::NextFrame();
  }
  _methods->Spin();
}

}  // namespace qs::native_slots
