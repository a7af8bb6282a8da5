/*
 * Fetches the player, the missions and the piggy banks anew when the network becomes reachable
 * after the application has been initialized.
 */
#include "client/boot/impl/network_reachability_service.h"

#include "client/core/app/application_model.h"
#include "client/core/app/catch_up.h"
#include "client/core/network/meridial_service.h"
#include "client/core/network/network_reachability.h"
#include "client/features/missions/missions_model.h"
#include "client/features/piggybank/piggy_bank_model.h"

namespace qs::app {

void NetworkReachabilityService::Initialize() {
  _networkReachability.ReachabilityChanged += {this, &NetworkReachabilityService::OnReachabilityChanged};
}

void NetworkReachabilityService::OnReachabilityChanged(bool isReachable) {
  if (!isReachable || !_application.IsAppInitialized()) return;
  // The player and the missions load side by side, and neither waits for the other.
  Spawn(RefreshPlayer());
  Spawn(_missions.GetMissions());
  _piggyBanks.Refresh();
}

Task<> NetworkReachabilityService::RefreshPlayer() {
  // The balances must arrive before they are shown. CatchUp then shows them at once or after a
  // running round or popup.
  co_await _meridial.GameUpdateCall({.User = true});
  _catchUp.ShowBalances();
}

}  // namespace qs::app
