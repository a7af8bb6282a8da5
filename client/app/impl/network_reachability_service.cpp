/*
 * Brings the player's data up to date when the network returns. Initialize and Dispose add and
 * remove the same handler, so the two must stay a matching pair.
 */
#include "client/app/impl/network_reachability_service.h"

#include "client/app/application_model.h"
#include "client/app/ui_state_model.h"
#include "client/missions/missions_model.h"
#include "client/network/meridial_service.h"
#include "client/network/network_reachability.h"
#include "client/piggybank/piggy_bank_model.h"
#include "client/wallet/refresh_wallet_command.h"

namespace qs::app {

void NetworkReachabilityService::Initialize() {
  _networkReachability.ReachabilityChanged += {this, &NetworkReachabilityService::OnReachabilityChanged};
}

void NetworkReachabilityService::Dispose() {
  _networkReachability.ReachabilityChanged -= {this, &NetworkReachabilityService::OnReachabilityChanged};
}

void NetworkReachabilityService::OnReachabilityChanged(bool isReachable) {
  // Before the client is initialised there is nothing to catch up on, so the event is dropped, not
  // kept for later.
  if (!isReachable || !_application.IsAppInitialized()) return;
  Spawn(RefreshPlayer());
  if (_missions) Spawn(_missions->GetMissions());
  if (_piggyBanks) _piggyBanks->Refresh();
}

Task<> NetworkReachabilityService::RefreshPlayer() {
  // The spin is checked after the reply, so a spin that began during the wait counts too.
  co_await _meridial.GameUpdateCall({.User = true});
  // The spin shows its own win first.
  if (_refreshWallet && !_uiState.GetActiveStatus(UIState::Spinning)) _refreshWallet->Execute();
}

}  // namespace qs::app
