/*
 * Keeps the engine's copy of the bettable coins up to date. A change of the free spins or of the
 * balance, a successful load and a presented round all lead to SendBalance, which computes the
 * amount afresh from both providers, so no event has to carry it.
 */
#include "client/features/native_slots/rounds/impl/tolvar_balance_handler.h"

#include <utility>

#include "client/features/native_slots/bridge/tolvar_events.h"
#include "client/features/native_slots/bridge/tolvar_methods.h"
#include "client/features/slots/player/bettable_coins.h"

namespace qs::native_slots {

TolvarBalanceHandler::TolvarBalanceHandler(std::shared_ptr<ITolvarMethods> methods, ITolvarEvents& events)
    : _methods(std::move(methods)) {
  const Action sendBalance(this, &TolvarBalanceHandler::SendBalance);
  _freeSpins.Updated += sendBalance;
  _balance.Balance().Bind(sendBalance);
  events.Loaded += {this, &TolvarBalanceHandler::OnLoaded};
  events.RoundPresented += sendBalance;
}

void TolvarBalanceHandler::OnLoaded(const LoadedPayload* loaded) {
  // After a failed load nothing is sent from here.
  if (Required(loaded).Success) SendBalance();
}

void TolvarBalanceHandler::SendBalance() { _methods->SetBalance(slots::BettableCoins(_balance, _freeSpins)); }

}  // namespace qs::native_slots
