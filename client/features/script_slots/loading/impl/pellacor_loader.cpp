/*
 * Takes a script game from the server's response to the point where the game has loaded. Load
 * builds the configuration and the player, hands the player to the caller, fetches the manifest
 * and the archives, and creates the game last, because each step uses what an earlier one
 * produced. A failure or a cancellation in any step leaves Load as an exception, and the steps
 * after it do not run.
 */
#include "client/features/script_slots/loading/impl/pellacor_loader.h"

#include "api/games_play/records.h"
#include "base/progress/progress_aggregator.h"
#include "client/core/assets/caching.h"
#include "client/features/script_rendering/bridge/tessaline_native_factory.h"
#include "client/features/script_rendering/button_deck/game_status_manager.h"
#include "client/features/script_slots/loading/impl/pellacor_create_game_operation.h"
#include "client/features/script_slots/loading/impl/pellacor_game_configuration_factory.h"
#include "client/features/script_slots/loading/impl/pellacor_loading_exception.h"
#include "client/features/script_slots/loading/impl/pellacor_native_loader.h"
#include "client/features/script_slots/player/pellacor_player_factory.h"
#include "client/features/slots/game_screen/slot_bottom_bar.h"
#include "client/features/slots/player/bet_configuration.h"
#include "client/features/slots/player/slot_cleanup_service.h"
#include "client/features/slots/player/slots_assets_configuration_model.h"
#include "engine/engine.h"
#include "engine/scene/scene.h"

namespace qs::script_slots {
namespace {

// Throws both when the scene has no tagged object and when that object has no status manager. Load
// calls it last, so a game without buttons fails only after it has loaded.
script_rendering::IGameStatusManager& FindButtons() {
  const GameObject* layer = Engine::Current().GetScene().FindTagged(script_rendering::TessalineNativeFactory::kRootTag);
  auto* buttons = layer ? layer->Get<script_rendering::IGameStatusManager>() : nullptr;
  if (buttons) return *buttons;
  throw PellacorLoadingException(PellacorErrorCodes::General,
                                 "Slot requires bottom bar, but no GameStatusManager found");
}

}  // namespace

std::shared_ptr<slots::IGameLoader> PellacorLoaderFactory::Create(
    std::shared_ptr<slots::ISlotDeviceCanvasStrategy> canvasStrategy) {
  return _container.Create<PellacorLoader>(
      _container.Create<PellacorGameConfigurationFactory>(std::move(canvasStrategy)));
}

// If this fails, the caller deletes the files that are listed in the assets configuration.
Task<> PellacorLoader::Load(slots::GameLoadData game, std::shared_ptr<slots::ISlotBetConfiguration> betConfiguration,
                            std::shared_ptr<slots::ILoadGameResponse> response, PlayerInitialised playerInitialised,
                            ProgressSink progress, CancellationToken cancellationToken) {
  _configurationModel.ClearActiveAssets();      // those of the previous game
  _caching.DeleteCacheGroup("PellacorAssets");  // where older versions kept the files
  // Has to come before the player, which takes its rendering rectangle from it. If it throws,
  // playerInitialised has not been called yet.
  PellacorGameConfiguration configuration =
      _configurationFactory->CreateConfiguration(game.InternalName, game.IsLandscape, *response, *betConfiguration);
  const auto player = _playerFactory.CreatePlayer(
      {.GameId = response->GameId,
       .GameSessionId = response->GameSessionId,
       .GameCategory = response->GameCategory,
       .RenderRect = configuration.GameCanvas.VisibleRenderingRect,
       .SlotBottomBar = response->RequiresAppBottomBar ? std::make_shared<slots::SlotBottomBar>() : nullptr},
      betConfiguration);
  PellacorNativeLoader::EnableNewDeserializer();
  // Runs before the first wait, so the caller already has the player while the files are
  // downloading.
  playerInitialised(player);

  _configurationModel.SetDecompressRootLocation(configuration.GameCachePath);
  // The weights below add up to 1. With all files there and the game itself at 50 percent, the
  // load stands at 0.2 + 0.5 + 0.3 * 0.5 = 0.85.
  ProgressAggregator parts(std::move(progress));
  co_await _assetsLoader->GetAssets(configuration.GameName, configuration.PellacorUrl, configuration.GameCachePath,
                                    parts.Add(0.2f), cancellationToken);
  // Reached only if GetAssets succeeded; a failure there skips this step as well.
  _cleanupService.DeleteOldAssets();
  co_await _assetsLoader->DownloadAssets(parts.Add(0.5f), cancellationToken);
  // The configuration is moved away here, so nothing after this line may read it. The player goes
  // by reference, and the local pointer keeps it alive during the wait.
  co_await CreateGame(std::move(configuration), *player, parts.Add(0.3f), cancellationToken);
  if (response->RequiresAppBottomBar) player->InitializeBottomBar(FindButtons());
}

Task<> PellacorLoader::CreateGame(PellacorGameConfiguration configuration, IPellacorPlayerContext& player,
                                  ProgressSink progress, CancellationToken cancellationToken) {
  // Takes the place of the previous load's operation. The field, not the returned task, keeps the
  // new one alive after the load.
  _createGameOperation = Make<PellacorCreateGameOperation>(std::move(configuration), player.PellacorMethods(),
                                                           player.PellacorEvents(), _analytics);
  // Both handlers are attached before Start, or a recovery that the game reports early would be
  // lost.
  _createGameOperation->RecoveryStarted += {this, [this] { RecoveryStarted(); }};
  _createGameOperation->RecoveryFinished +=
      {this, [this](const slots::RecoveryResult& result) { RecoveryFinished(result); }};
  return _createGameOperation->Start(std::move(progress), std::move(cancellationToken));
}

}  // namespace qs::script_slots
