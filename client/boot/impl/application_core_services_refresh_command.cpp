/*
 * Starts the refresh of bonuses, player data, rewards and missions side by side. Execute returns
 * while the spawned tasks are still running, so callers can't rely on fresh data afterwards.
 */
#include "client/boot/impl/application_core_services_refresh_command.h"

#include "client/core/app/catch_up.h"
#include "client/core/network/meridial_service.h"
#include "client/features/bonuses/bonus_service.h"
#include "client/features/missions/missions_model.h"
#include "client/features/rewards/uncollected/refresh_uncollected_rewards_and_orb_balance_command.h"
#include "client/features/slots/unified_player.h"

namespace qs::app {

void ApplicationCoreServicesRefreshCommand::Execute() {
  Spawn(_bonuses.RefreshBonuses());
  // During play the catch-up fetches the updates, and this command does not show the balances
  // itself.
  if (_slotPlayer.IsPlaying()) {
    _catchUp.Fetch("/game_updates");
  } else {
    Spawn(RefreshPlayer());
  }
  _refreshRewards.Execute();
  Spawn(_missions.GetMissions());
}

Task<> ApplicationCoreServicesRefreshCommand::RefreshPlayer() {
  co_await _meridial.GameUpdateCall({.User = true});
  _catchUp.ShowBalances();
}

}  // namespace qs::app
