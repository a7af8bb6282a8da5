/*
 * Keeps the game informed of the coins that can be bet, sending the amount after a successful load
 * and when the balance or the free spins change. The amount is worked out afresh for each message,
 * so there is no cached copy to go stale.
 */
#include "client/features/script_slots/player/impl/pellacor_balance_handler.h"

#include <utility>

#include "client/features/script_slots/bridge/pellacor_events.h"
#include "client/features/script_slots/bridge/pellacor_methods.h"
#include "client/features/slots/player/bettable_coins.h"

namespace qs::script_slots {

PellacorBalanceHandler::PellacorBalanceHandler(IPellacorEvents& events, std::shared_ptr<IPellacorMethods> methods)
    : _methods(std::move(methods)) {
  const Action sendBalance(this, &PellacorBalanceHandler::SendBalance);
  _balance.Balance().Bind(sendBalance);
  _freeSpins.Updated += sendBalance;
  events.Loaded += {this, &PellacorBalanceHandler::OnLoaded};
}

// A failed load sends nothing from here.
void PellacorBalanceHandler::OnLoaded(const LoadedPayload& loaded) {
  if (loaded.Success) SendBalance();
}

void PellacorBalanceHandler::SendBalance() { _methods->SetBalance(slots::BettableCoins(_balance, _freeSpins)); }

}  // namespace qs::script_slots
