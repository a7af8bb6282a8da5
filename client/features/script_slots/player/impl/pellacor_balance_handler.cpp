#include "client/features/script_slots/player/impl/pellacor_balance_handler.h"

#include <algorithm>
#include <utility>

#include "client/features/script_slots/bridge/pellacor_events.h"
#include "client/features/script_slots/bridge/pellacor_methods.h"
#include "client/features/slots/player/free_spin_provider.h"
#include "client/features/slots/player/game_balance_provider.h"

namespace qs::script_slots {

PellacorBalanceHandler::PellacorBalanceHandler(IPellacorEvents& events, std::shared_ptr<IPellacorMethods> methods)
    : _methods(std::move(methods)) {
  const Action sendBalance(this, &PellacorBalanceHandler::SendBalance);
  _balance.Balance().Bind(sendBalance);
  _freeSpins.Updated += sendBalance;
  events.Loaded += {this, &PellacorBalanceHandler::OnLoaded};
}

void PellacorBalanceHandler::OnLoaded(const LoadedPayload& loaded) {
  if (loaded.Success) SendBalance();
}

// A free spin counts as the coins that it saves, so that the player can spin without them.
void PellacorBalanceHandler::SendBalance() {
  _methods->SetBalance(std::max(_freeSpins.MinBetCovered(), _balance.Balance().Value()));
}

}  // namespace qs::script_slots
