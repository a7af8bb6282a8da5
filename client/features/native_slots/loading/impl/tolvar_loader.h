/*
 * Loads a game in two stages, first its files and then its player and engine, and passes on what
 * the engine reports about recovering a round. TolvarLoaderFactory makes the loaders and ties each
 * one to a canvas strategy through its configuration factory. The services are injected
 * references, while the two shared pointers at the end are replaced by every load that gets far
 * enough to create them.
 */
#pragma once

#include <memory>
#include <utility>

#include "base/container.h"
#include "client/features/slots/player/game_loader.h"
#include "client/features/slots/session/game_loader_factory.h"

namespace qs::assets {
// The forward declarations suffice because the class holds just references and std::shared_ptr
// members of these types. A std::unique_ptr member would need the full type wherever the
// destructor is generated.
class IDiskUsageProvider;
}
namespace qs::slots {
class ISlotCleanupService;
}

namespace qs::native_slots {

class ITolvarLibrariesPrewarmOperationFactory;
class ITolvarPlayerFactory;
class RecoveryAssetService;
class RecoveryAssetServiceFactory;
class TolvarAnalyticsService;
class TolvarAssetsLoader;
class TolvarConfigurationFactory;
class TolvarCreateGameOperation;

// Opens the games of the native slot engine.
class TolvarLoader final : public Object, public slots::IGameLoader {
 public:
  explicit TolvarLoader(std::shared_ptr<TolvarConfigurationFactory> configurationFactory)
      : _configurationFactory(std::move(configurationFactory)) {}

  // Finishes when the engine has reported the game as loaded, not when the files are ready. On a
  // full disk it throws OutOfSpaceException before any download. The player is handed to
  // playerInitialised while the load is still running.
  Task<> Load(slots::GameLoadData gameLoadData, std::shared_ptr<slots::ISlotBetConfiguration> betConfiguration,
              std::shared_ptr<slots::ILoadGameResponse> loadGameResponse, PlayerInitialised playerInitialised,
              ProgressSink progress, CancellationToken cancellationToken) override;

 private:
  // The second stage of Load, which expects the assets to be unpacked already. It replaces both
  // pointers below.
  Task<> CreateGame(const slots::GameLoadData& game, std::shared_ptr<slots::ISlotBetConfiguration> betConfiguration,
                    slots::ILoadGameResponse& response, const PlayerInitialised& playerInitialised,
                    ProgressSink progress, CancellationToken cancellationToken);
  void OnRecoveryFinished(const slots::RecoveryResult& result);

  // Made for one canvas strategy and kept for all loads of this loader.
  const std::shared_ptr<TolvarConfigurationFactory> _configurationFactory;
  TolvarAssetsLoader& _assetsLoader = Inject<TolvarAssetsLoader>();
  ITolvarLibrariesPrewarmOperationFactory& _prewarmFactory = Inject<ITolvarLibrariesPrewarmOperationFactory>();
  TolvarAnalyticsService& _analytics = Inject<TolvarAnalyticsService>();
  assets::IDiskUsageProvider& _diskUsage = Inject<assets::IDiskUsageProvider>();
  slots::ISlotCleanupService& _cleanupService = Inject<slots::ISlotCleanupService>();
  RecoveryAssetServiceFactory& _recoveryServiceFactory = Inject<RecoveryAssetServiceFactory>();
  ITolvarPlayerFactory& _playerFactory = Inject<ITolvarPlayerFactory>();

  // Of the latest load. They outlive it, because the engine can report a recovery later.
  std::shared_ptr<RecoveryAssetService> _recoveryService;
  std::shared_ptr<TolvarCreateGameOperation> _createGameOperation;
};

class TolvarLoaderFactory final : public Object, public slots::ITolvarLoaderFactory {
 public:
  // Makes a new loader with a configuration factory of its own on each call, so two canvas
  // strategies never share one.
  std::shared_ptr<slots::IGameLoader> Create(std::shared_ptr<slots::ISlotDeviceCanvasStrategy> canvasStrategy) override;

 private:
  Container& _container = Inject<Container>();
};

}  // namespace qs::native_slots
