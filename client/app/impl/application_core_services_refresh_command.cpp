/*
 * Starts the refresh of bonuses, player, rewards and missions side by side without waiting for
 * them. Parts that aren't there are skipped.
 */
#include "client/app/impl/application_core_services_refresh_command.h"

#include "client/bonuses/bonus_service.h"
#include "client/missions/missions_model.h"
#include "client/network/meridial_service.h"
#include "client/rewards/refresh_uncollected_rewards_and_orb_balance_command.h"
#include "client/slots/unified_player.h"
#include "client/views/quellstar_view_manager.h"
#include "client/views/view_definitions.h"
#include "client/views/view_layer_names.h"
#include "client/wallet/refresh_wallet_command.h"

namespace qs::app {

using views::ViewDefinitions;
using views::ViewLayerNames;

void ApplicationCoreServicesRefreshCommand::Execute() {
  if (_bonuses) Spawn(_bonuses->RefreshBonuses());
  // While a slot is being played, neither the player nor the wallet is refreshed, as the wallet
  // follows in RefreshPlayer.
  if (!_slotPlayer || !_slotPlayer->IsPlaying()) Spawn(RefreshPlayer());
  if (_refreshRewards) _refreshRewards->Execute();
  if (_missions) Spawn(_missions->GetMissions());
}

Task<> ApplicationCoreServicesRefreshCommand::RefreshPlayer() {
  co_await _meridial.GameUpdateCall({.User = true});
  // Looks for popups only after the call has ended, since one may have opened or closed meanwhile.
  if (_refreshWallet && !DoesPopupShowBalances()) _refreshWallet->Execute();
}

// A popup lets the counters follow in its own time.
bool ApplicationCoreServicesRefreshCommand::DoesPopupShowBalances() const {
  if (!_views) return false;
  if (_views->HasViewOnLayer(ViewLayerNames::PopupsUpper)) return true;
  // An open UncollectedPersistenceRewards lifts the hold of this layer, but not that of
  // PopupsUpper.
  return _views->HasViewOnLayer(ViewLayerNames::Popups) &&
         !_views->IsViewOpen(*ViewDefinitions::UncollectedPersistenceRewards);
}

}  // namespace qs::app
