/*
 * Turns the engine's round and jackpot events into spawned calls of the spin service and takes the
 * outcome back through callbacks. Wins go to the spin handler as they become known. Settlement and
 * presentation can come in either order, so a counter set at the round's start decides when the
 * spin handler hears that the spin has ended. A failure leaves as ErrorOccured with a code for the
 * kind of call, or as BalanceInsufficient if a bet is refused for that reason.
 */
#include "client/features/native_slots/rounds/impl/tolvar_spin_server_handler.h"

#include <utility>

#include "client/core/network/api_exception.h"
#include "client/features/native_slots/bridge/tolvar_events.h"
#include "client/features/native_slots/bridge/tolvar_methods.h"
#include "client/features/native_slots/rounds/impl/tolvar_spin_handler.h"
#include "client/features/native_slots/rounds/impl/tolvar_spin_service.h"
#include "client/features/slots/player/free_spin_provider.h"

namespace qs::native_slots {
namespace {

constexpr int kInsufficientBalanceCode = 4005;

bool IsBalanceInsufficient(const std::exception_ptr& failure) {
  const auto* error = As<network::ApiException>(failure);
  return error && error->ErrorCode == kInsufficientBalanceCode;
}

// These are not members, because a call can outlast the game and must not keep the handler alive.
Task<> Follow(Task<> call, Action succeeded, Callback<std::exception_ptr> failed) {
  try {
    co_await call;
  } catch (...) {
    failed(std::current_exception());
    co_return;
  }
  // Stands outside the try block, so that an exception from succeeded is not taken for a failed
  // call. Callers pass an empty Action where success needs no further step.
  succeeded();
}

Task<> FollowTrigger(Task<jackpots::JackpotWinList> call, Callback<const jackpots::JackpotWinList&> succeeded,
                     Callback<std::exception_ptr> failed) {
  try {
    succeeded(co_await call);
  } catch (...) {
    failed(std::current_exception());
  }
}

}  // namespace

TolvarSpinServerHandler::TolvarSpinServerHandler(ITolvarEvents& events, std::shared_ptr<ITolvarMethods> methods,
                                                 std::shared_ptr<TolvarSpinService> spinService,
                                                 std::shared_ptr<TolvarSpinHandler> spinHandler)
    : _methods(std::move(methods)), _spinService(std::move(spinService)), _spinHandler(std::move(spinHandler)) {
  events.RoundEnded += {this, &TolvarSpinServerHandler::OnRoundEnded};
  events.RoundStarted += {this, &TolvarSpinServerHandler::OnRoundStarted};
  events.RoundPresented += {this, &TolvarSpinServerHandler::OnRoundPresented};
  events.JackpotTriggered += {this, &TolvarSpinServerHandler::OnJackpotTriggered};
  events.CollectJackpotWin += {this, &TolvarSpinServerHandler::OnCollectJackpotWin};
  events.FeatureTotalWinChanged += {this, &TolvarSpinServerHandler::OnFeatureTotalWinChanged};
}

void TolvarSpinServerHandler::Dispose() {
  Retire();
  _spinService->Dispose();
}

void TolvarSpinServerHandler::OnRoundStarted(const RoundStartedPayload* started) {
  RoundStartedPayload round = Required(started);
  _callbacksRemaining = kSpinCallbacksCount;
  // TolvarSpinHandler asks the same for its SpinStarted event. The answer should not change in
  // between, so the free spin is consumed only when the placement has succeeded, not here.
  round.UseFreeSpin = _freeSpins->IsEligibleForFreeSpin();
  Action placed;
  // Does not need this handler: the backend has used up the free spin even if the game is closed by now.
  if (round.UseFreeSpin) placed = [freeSpins = _freeSpins] { freeSpins->ConsumeFreeSpin(); };
  Spawn(Follow(_spinService->PlaceBet(round), placed, {this, &TolvarSpinServerHandler::OnBetNotPlaced}));
}

// The spin goes on.
void TolvarSpinServerHandler::OnBetNotPlaced(std::exception_ptr failure) {
  IsBalanceInsufficient(failure) ? BalanceInsufficient() : RaiseError(TolvarServerErrorCodes::PlaceBetFailed)(failure);
}

void TolvarSpinServerHandler::OnRoundEnded(const RoundEndedPayload* round) {
  // Set before the call is spawned, because OnBetSettled clears it. The win is also reported
  // before the call, since the settlement can end the spin and SpinEnded carries the total.
  _isWaitingForSettleBet = true;
  _spinHandler->ReportWin(Required(round).Win);
  Spawn(Follow(_spinService->SettleBet(*round), {this, &TolvarSpinServerHandler::OnBetSettled},
               {this, &TolvarSpinServerHandler::OnBetNotSettled}));
}

void TolvarSpinServerHandler::OnBetSettled() {
  _isWaitingForSettleBet = false;
  IsWaitingForSettleBetAfterRoundPresented.Set(false);
  // Comes last, because it can end the spin, and listeners then find no settlement pending.
  CountCallback();
}

// Unless the balance was too low, the spin does not end and the game stays disabled: the client opens it again.
void TolvarSpinServerHandler::OnBetNotSettled(std::exception_ptr failure) {
  // Without CountCallback the count cannot reach 0, so ReportSpinEnded does not run and the
  // recovery data is not cleared.
  if (!IsBalanceInsufficient(failure)) return RaiseError(TolvarServerErrorCodes::SettleBetFailed)(failure);
  OnBetSettled();
  BalanceInsufficient();
}

void TolvarSpinServerHandler::OnRoundPresented() {
  if (_isWaitingForSettleBet) IsWaitingForSettleBetAfterRoundPresented.Set(true);
  CountCallback();
}

void TolvarSpinServerHandler::CountCallback() {
  // If the bet is settled first, the count goes from 2 to 1 and the presentation brings it to 0;
  // the other order works alike. A further callback would make it -1, which does not end the spin
  // again.
  if (--_callbacksRemaining == 0) _spinHandler->ReportSpinEnded();
}

void TolvarSpinServerHandler::OnFeatureTotalWinChanged(const FeatureTotalWinChangedPayload* feature) {
  Spawn(Follow(_spinService->FeatureTotalWinChanged(Required(feature)), {},
               RaiseError(TolvarServerErrorCodes::FeatureTotalWinChangedFailed)));
}

void TolvarSpinServerHandler::OnCollectJackpotWin(const CollectJackpotWinPayload* win) {
  Spawn(Follow(_spinService->CollectAndConsumeJackpot(Required(win)), {},
               RaiseError(TolvarServerErrorCodes::CollectJackpotFailed)));
}

void TolvarSpinServerHandler::OnJackpotTriggered(const JackpotTriggeredPayload* trigger) {
  Spawn(FollowTrigger(_spinService->TriggerJackpot(Required(trigger)), {this, &TolvarSpinServerHandler::OnJackpotsWon},
                      RaiseError(TolvarServerErrorCodes::TriggerJackpotFailed)));
}

void TolvarSpinServerHandler::OnJackpotsWon(const jackpots::JackpotWinList& wins) {
  // The engine hears of every win, even if it is already collected; only the total leaves those
  // out. With an open win of 500 and a collected one of 200, the total grows by 500.
  for (const auto& each : wins) {
    // After a return to the game, the balance can have it already.
    if (!each->IsCollected) _spinHandler->ReportWin(each->Value);
    _methods->JackpotWinAvailable({each->Id, each->TierPosition, each->Value});
  }
  JackpotCollected();
}

Callback<std::exception_ptr> TolvarSpinServerHandler::RaiseError(int code) {
  return {this, [this, code](const std::exception_ptr& failure) {
            ErrorOccured(std::make_exception_ptr(TolvarMeridialException(failure, code)));
          }};
}

}  // namespace qs::native_slots
