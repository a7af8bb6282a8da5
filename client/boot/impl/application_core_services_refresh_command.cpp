#include "client/boot/impl/application_core_services_refresh_command.h"

#include "client/core/network/meridial_service.h"
#include "client/features/bonuses/bonus_service.h"
#include "client/features/missions/missions_model.h"
#include "client/features/rewards/refresh_uncollected_rewards_and_orb_balance_command.h"
#include "client/features/slots/unified_player.h"
#include "client/features/wallet/refresh_wallet_command.h"
#include "client/gui/views/quellstar_view_manager.h"
#include "client/gui/views/view_definitions.h"
#include "client/gui/views/view_layer_names.h"

namespace qs::app {

using views::ViewDefinitions;
using views::ViewLayerNames;

void ApplicationCoreServicesRefreshCommand::Execute() {
  Spawn(_bonuses.RefreshBonuses());
  if (!_slotPlayer.IsPlaying()) Spawn(RefreshPlayer());
  _refreshRewards.Execute();
  Spawn(_missions.GetMissions());
}

Task<> ApplicationCoreServicesRefreshCommand::RefreshPlayer() {
  co_await _meridial.GameUpdateCall({.User = true});
  if (!DoesPopupShowBalances()) _refreshWallet.Execute();
}

// Such a popup decides for itself when the displayed balances update.
bool ApplicationCoreServicesRefreshCommand::DoesPopupShowBalances() const {
  if (_views.HasViewOnLayer(ViewLayerNames::PopupsUpper)) return true;
  return _views.HasViewOnLayer(ViewLayerNames::Popups) &&
         !_views.IsViewOpen(*ViewDefinitions::UncollectedPersistenceRewards);
}

}  // namespace qs::app
