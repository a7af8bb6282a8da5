/*
 * Loads what a crash game needs, gathers it in a view model, and starts a player on it. The steps
 * run one after another, and a failure or a cancellation on the way ends the load before a player
 * exists. The view model gets fixed values from the game's metadata, and functions for what can
 * change during play.
 */
#include "client/features/crash/game/impl/crash_game_loader.h"

#include "api/games/records.h"
#include "api/games_play/records.h"
#include "base/progress/progress_aggregator.h"
#include "client/core/app/server_time_provider.h"
#include "client/core/assets/asset_bundles_provider_model.h"
#include "client/core/assets/asset_groups.h"
#include "client/core/device/application_context.h"
#include "client/core/network/network_reachability.h"
#include "client/core/utils/timing/time.h"
#include "client/features/crash/game/crash_game_multiplier_generator.h"
#include "client/features/crash/game/crash_game_view_model.h"
#include "client/features/crash/game/impl/crash_game_free_game_model.h"
#include "client/features/crash/game/impl/crash_game_multiplier_table_provider.h"
#include "client/features/crash/game/impl/crash_game_player.h"
#include "client/features/crash/game/impl/crash_game_service.h"
#include "client/features/crash/game/impl/crash_game_view_provider.h"
#include "client/features/slots/metadata_item_extensions.h"
#include "client/features/slots/player/canvas_strategy.h"

namespace qs::crash {

using slots::MetdataItemExtensions;

Task<> CrashGameLoader::Load(slots::GameLoadData gameLoadData,
                             std::shared_ptr<slots::ISlotBetConfiguration> betConfiguration,
                             std::shared_ptr<slots::ILoadGameResponse> loadGameResponse,
                             PlayerInitialised playerInitialised, ProgressSink progress,
                             CancellationToken cancellationToken) {
  // Each half counts for 0.5: with the bundle done and the table half done, the total is 0.5 +
  // 0.25 = 0.75. The history and the free game report no progress, so the total can be full before
  // the load ends.
  ProgressAggregator halves(std::move(progress));
  const ProgressSink bundleProgress = halves.Add(0.5f);
  const ProgressSink tableProgress = halves.Add(0.5f);
  const slots::ILoadGameResponse& game = *loadGameResponse;
  co_await _bundles.LoadBundle(assets::AssetGroups::CrashGame, CrashGameViewProvider::kBundle, bundleProgress,
                               cancellationToken);
  // Must be done before the multiplier generator is made, which takes this table and needs at
  // least one row.
  co_await _table.RefreshMultiplierLookUpTable(tableProgress, cancellationToken);
  co_await _service.GetCrashHistory(game.GameId, cancellationToken);
  // Waits for the collection but not for the refresh of the items after it, so a new free game may
  // show up only once the game is open.
  co_await _freeGame.CollectFreeGameBonusIfAvailable(cancellationToken);
  cancellationToken.ThrowIfCancelled();  // the last two also end without a failure when they are cancelled

  // Copied here, because the view model takes over the pointer below. Without these bets the model
  // would answer 0 for the bet that a free game covers.
  _freeGame.SetBetConfiguration(betConfiguration);
  const auto viewModel = std::make_shared<CrashGameViewModel>();
  viewModel->BetConfiguration = std::move(betConfiguration);
  viewModel->MultiplierGenerator = Make<CrashGameMultiplierGenerator>(_table.MultiplierLookUpTable());
  viewModel->MinMultiplier = MetdataItemExtensions::GetFloat(game.Metadata, "crashgame_min_multiplier");
  viewModel->GrandMultiplier = MetdataItemExtensions::GetFloat(game.Metadata, "crashgame_max_multiplier");
  viewModel->DelayBetweenRoundsInSeconds = MetdataItemExtensions::GetInt(game.Metadata, "crashgame_countdown");
  // Without a provider the limit is 0, so any positive timestamp counts as later.
  viewModel->LoadGameTimestamp = game.CrashgameProvider ? game.CrashgameProvider->Token : 0;
  viewModel->RenderRect = _canvasStrategy->GetCanvas(gameLoadData.IsLandscape, false).InternalRenderingRect;
  // These functions hold references to the services and not to the loader, so the view model may
  // outlive the loader but not the services.
  viewModel->FreeGameBet = [&freeGame = _freeGame] { return freeGame.MinBetCovered(); };
  viewModel->IsNetworkConnected = [&network = _network] { return network.IsInternetReachable(); };
  viewModel->ServerTime = [&clock = _serverTime.Time()] { return clock.Now(); };
  viewModel->PreviousMultipliers = _service.CrashGameHistory().PreviousMultipliers;

  const CrashGamePlayerConfiguration configuration{
      .Session = {.ApiToken = _context.ApiToken().value_or(""), .SessionId = game.GameSessionId, .GameId = game.GameId},
      .InternalName = gameLoadData.InternalName};
  const auto player = _container.Create<CrashGamePlayer>(configuration, viewModel);
  // Started before it is handed over: the caller receives a running player, and none at all if the
  // start throws.
  player->Start();
  playerInitialised(player);
}

}  // namespace qs::crash
