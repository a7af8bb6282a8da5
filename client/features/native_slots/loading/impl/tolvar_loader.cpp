/*
 * Takes a game from the server's response to a running engine. Load sorts out the files first: it
 * replaces the list of required archives, cleans up, checks the disk, then downloads and unpacks.
 * CreateGame follows with the player, the saved texts, the recovery service and the operation that
 * starts the engine. The steps run one after another, and a failure or cancellation in one of them
 * ends the load through its task. Recovery reports come back from the operation through
 * OnRecoveryFinished.
 */
#include "client/features/native_slots/loading/impl/tolvar_loader.h"

#include "api/games_play/records.h"
#include "base/format.h"
#include "base/log/log.h"
#include "base/progress/progress_aggregator.h"
#include "client/core/assets/cache/web_cache_loader.h"
#include "client/core/assets/disk_usage_provider.h"
#include "client/features/native_slots/loading/impl/recovery_asset_service.h"
#include "client/features/native_slots/loading/impl/tolvar_analytics_service.h"
#include "client/features/native_slots/loading/impl/tolvar_assets_loader.h"
#include "client/features/native_slots/loading/impl/tolvar_configuration_factory.h"
#include "client/features/native_slots/loading/impl/tolvar_create_game_operation.h"
#include "client/features/native_slots/rounds/tolvar_player_factory.h"
#include "client/features/native_slots/tolvar_libraries_prewarm_operation_factory.h"
#include "client/features/slots/player/bet_configuration.h"
#include "client/features/slots/player/slot_cleanup_service.h"
#include "engine/files/files.h"
#include "engine/files/folders.h"
#include "engine/files/path.h"
#include "engine/platform.h"

namespace qs::native_slots {
namespace {

std::string PersistentPath(const std::string& name) { return PathBelow(Platform::Get<Folders>().Persistent, name); }

// A missing file gives an empty text, so a game without saved data is opened like one that saved
// nothing.
std::string ReadIfExists(const std::string& path) {
  const IFiles& files = Platform::Get<IFiles>();
  return files.IsFile(path) ? files.Read(path) : std::string();
}

}  // namespace

std::shared_ptr<slots::IGameLoader> TolvarLoaderFactory::Create(
    std::shared_ptr<slots::ISlotDeviceCanvasStrategy> canvasStrategy) {
  return _container.Create<TolvarLoader>(_container.Create<TolvarConfigurationFactory>(std::move(canvasStrategy)));
}

Task<> TolvarLoader::Load(slots::GameLoadData game, std::shared_ptr<slots::ISlotBetConfiguration> betConfiguration,
                          std::shared_ptr<slots::ILoadGameResponse> response, PlayerInitialised playerInitialised,
                          ProgressSink progress, CancellationToken cancellationToken) {
  // Before anything can fail: the caller then deletes the listed files, which must not be those of the previous game.
  const auto& provider = response->TolvarProvider;
  // Without provider data a default-constructed list is set, so the archives of the previous game
  // do not stay required.
  _assetsLoader.SetRequiredAssets(provider ? provider->RequiredAssets : TolvarAssetsLoader::RequiredAssets());
  // Comes before the space check, so that the room it frees can count for the new game.
  _cleanupService.DeleteOldAssets();
  if (_diskUsage.IsOutOfSpace()) {
    throw assets::OutOfSpaceException(
        Format("Not enough space on disk to download {0} - {1}", game.GameId, game.InternalName));
  }
  ProgressAggregator parts(std::move(progress));
  // The shares add up to 1. Half of the assets stand for 0.45 of the load, and an engine that is
  // half done stands for 0.9 + 0.05 = 0.95.
  const ProgressSink assetsProgress = parts.Add(0.9f);
  const ProgressSink gameProgress = parts.Add(0.1f);
  co_await _assetsLoader.LoadAndUnzip(assetsProgress, cancellationToken);
  // Comes before CreateGame, which is where the engine is first needed. It returns at once if
  // prewarming is off or already done.
  co_await _prewarmFactory.Get(cancellationToken);
  co_await CreateGame(game, betConfiguration, *response, playerInitialised, gameProgress, cancellationToken);
}

// Not a coroutine: the code up to Start runs inside the call, and the task returned is the
// operation's own. The reference parameters are therefore used just while the caller's frame is
// certain to exist.
Task<> TolvarLoader::CreateGame(const slots::GameLoadData& game,
                                std::shared_ptr<slots::ISlotBetConfiguration> betConfiguration,
                                slots::ILoadGameResponse& response, const PlayerInitialised& playerInitialised,
                                ProgressSink progress, CancellationToken cancellationToken) {
  // Filled before the operation is made, because the operation gets this service and reports
  // through it.
  _analytics.GameAnalyticsData = {response.GameId, response.GameSessionId};
  // Must stay ahead of the creation of the player, which takes betConfiguration over by move.
  TolvarConfiguration configuration =
      _configurationFactory->CreateConfiguration(game.InternalName, game.IsLandscape, response, *betConfiguration);
  // For the game 42, "reels", the names are reels_42_persistent_data.dat and
  // 42_global_persistent_data.dat. The player gets the same two paths that are read below, so a
  // changed name would lose what earlier sessions saved.
  const std::string gameFile = PersistentPath(Format("{0}_{1}_persistent_data.dat", game.InternalName, game.GameId));
  const std::string globalFile = PersistentPath(Format("{0}_global_persistent_data.dat", game.GameId));
  const auto player = _playerFactory.Create({.PersistentGameDataFileName = gameFile,
                                             .PersistentGlobalDataFileName = globalFile,
                                             .GameId = game.GameId,
                                             .RenderRect = configuration.GameCanvas.VisibleRenderingRect},
                                            std::move(betConfiguration));
  // The caller receives the player before the engine is asked to create the game, so its own
  // set-up calls come first.
  playerInitialised(player);

  // The path is part of the configuration that the engine gets, so the folder is made before the
  // operation starts.
  Platform::Get<IFiles>().CreateFolder(configuration.RecoveryPath);
  configuration.GamePersistentData = ReadIfExists(gameFile);
  configuration.GlobalPersistentData = ReadIfExists(globalFile);
  _recoveryService = _recoveryServiceFactory.Create();
  // Configured before the operation exists, because a failed recovery is reported to this service
  // as soon as the engine tells of it.
  _recoveryService->Configure(game.GameId, game.InternalName, response.MathVariant, configuration.RecoveryPath);

  // Moves the configuration away, so the last use of its RecoveryPath has to be above.
  _createGameOperation = Make<TolvarCreateGameOperation>(player->TolvarMethods(), player->TolvarEvents(),
                                                         std::move(configuration), _analytics);
  // Both handlers are attached before Start, or a recovery reported early would be missed.
  _createGameOperation->RecoveryStarted += {this, [this] { RecoveryStarted(); }};
  _createGameOperation->RecoveryFinished += {this, &TolvarLoader::OnRecoveryFinished};
  return _createGameOperation->Start(std::move(progress), std::move(cancellationToken));
}

// Passes the end of a recovery on to the listeners. After a failure the service first deals with
// the round's files, and an IoException from that is logged instead of stopping the notification.
void TolvarLoader::OnRecoveryFinished(const slots::RecoveryResult& result) {
  try {
    if (!result.IsSuccessful) _recoveryService->ReportRecoveryFailed();
  } catch (const IoException& failure) {
    // The player is still waiting behind the recovery popup.
    Log::Warn(this, "The recovery files could not be uploaded or deleted: {0}", failure.Message());
  }
  RecoveryFinished(result);
}

}  // namespace qs::native_slots
