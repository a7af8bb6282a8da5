#include "client/features/native_slots/rounds/impl/tolvar_balance_handler.h"

#include <algorithm>
#include <utility>

#include "client/features/native_slots/bridge/tolvar_events.h"
#include "client/features/native_slots/bridge/tolvar_methods.h"
#include "client/features/slots/player/free_spin_provider.h"
#include "client/features/slots/player/game_balance_provider.h"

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
  if (Required(loaded).Success) SendBalance();
}

// A free spin counts as the coins that it saves, so that the player can spin without them.
void TolvarBalanceHandler::SendBalance() {
  _methods->SetBalance(std::max(_freeSpins.MinBetCovered(), _balance.Balance().Value()));
}

}  // namespace qs::native_slots
