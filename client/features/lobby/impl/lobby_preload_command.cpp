/*
 * Replaces the running game with the lobby and brings the models up to date. Execute starts the
 * refresh without waiting for it, then destroys the player and opens the lobby, while a guard
 * closes the tracking and lifts the restart block however this ends. A failed refresh therefore
 * does not stop the lobby from opening.
 */
#include "client/features/lobby/impl/lobby_preload_command.h"

#include <exception>
#include <string>

#include "base/exception.h"
#include "base/log/log.h"
#include "base/scope_guard.h"
#include "client/core/analytics/interaction_analytics_model.h"
#include "client/core/analytics/loading_funnel_insights_model.h"
#include "client/core/app/background_restart_manager.h"
#include "client/core/app/catch_up.h"
#include "client/core/app/restart_manager.h"
#include "client/features/collectables/collectables_model.h"
#include "client/features/jackpots/jackpot_update_service.h"
#include "client/features/marketing/rewarded_ads_service.h"
#include "client/features/missions/missions_model.h"
#include "client/features/persistence_missions/persistence_model.h"
#include "client/features/rewards/uncollected/refresh_uncollected_rewards_and_orb_balance_command.h"
#include "client/features/slots/meta/slot_meta_provider.h"
#include "client/features/slots/slot_game_service.h"
#include "client/features/slots/unified_player.h"
#include "client/gui/views/root_view_manager.h"
#include "engine/assets/assets.h"
#include "engine/waits.h"

namespace qs::lobby {
namespace {

constexpr const char* kTrackingSource = "Lobby Preloader";

}  // namespace

Task<> LobbyPreloadCommand::Execute(bool withoutPreloader) {
  _jackpotUpdateService.StopJackpotUpdates();
  _jackpotUpdateService.StartJackpotUpdatesForAllGames();
  // The guard below lifts this block again; the two must stay paired.
  _backgroundRestartManager.BlockRestartInBackground();
  _interactionAnalyticsModel.StartRecording("QS_GameExit");
  Spawn(RefreshModels());
  _loadingFunnelInsightsModel.StartTracking(kTrackingSource);

  // The guard reads both variables when it runs, so they are declared before it and outlive it. If
  // the wait is abandoned, neither branch below is reached and the tracking ends as not
  // successful, without a message.
  bool hasSucceeded = false;
  std::string failure;
  // A guard, because a soft restart can abandon the wait for a view. It does nothing if the client is destroyed.
  const ScopeGuard finish(Action(&_container, [&] {
    _loadingFunnelInsightsModel.StopTracking(kTrackingSource, hasSucceeded, failure);
    _interactionAnalyticsModel.StopRecording();
    _backgroundRestartManager.UnblockRestartInBackground();
  }));
  try {
    co_await ReplaceGameWithLobby(withoutPreloader);
    hasSucceeded = true;
  } catch (...) {
    failure = MessageOf(std::current_exception());
    throw;
  }
}

Task<> LobbyPreloadCommand::ReplaceGameWithLobby(bool withoutPreloader) {
  // Read before the first wait, so that a restart during any of the waits shows: 3 here and 4
  // after Destroy cancels the command.
  const int restarts = _restartManager.RestartAttempts();
  co_await NextFrame();
  co_await NextFrame();
  co_await _unifiedPlayer.Destroy();
  // After a soft restart the lobby would replace the application's loading screen, and so end the loading.
  if (_restartManager.RestartAttempts() != restarts) throw OperationCancelledException();
  co_await (withoutPreloader ? _viewManager.ExitGameWithoutPreloader() : _viewManager.OpenLobby());
}

Task<> LobbyPreloadCommand::RefreshModels() {
  co_await Assets::Current().UnloadUnused();
  // Spawned, so the steps after it do not wait for the missions.
  Spawn(_missionsModel.GetMissions());
  _refreshUncollectedRewardsAndOrbBalanceCommand.Execute();
  _persistenceModel.ResetCurrentPersistenceGame();
  _collectablesModel.Startup();
  _rewardedAdsService.Refresh();
  _slotMetaProvider.RefreshCounters();
  Spawn(_slotGameService.LoadGames());
  try {
    // This call is awaited because the balances shown at the end depend on it. A cancellation is
    // passed on, while another failure is logged and skips ShowBalances.
    co_await _meridialService.GameUpdateCall({.User = true, .Bonuses = true, .Jackpots = true, .GameCategories = true});
  } catch (const OperationCancelledException&) {
    throw;
  } catch (...) {
    Log::Warn(this, "The lobby is out of date until the client has caught up: {0}", std::current_exception());
    co_return;
  }
  _catchUp.ShowBalances();  // the player can be in the next game by now, or about to claim something
}

}  // namespace qs::lobby
