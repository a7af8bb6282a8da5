/*
 * Opens script games behind the general IGameLoader interface. PellacorLoaderFactory builds a
 * loader for a given canvas strategy, and the loader can then serve one load after another. Its
 * services stay the same for its whole life, while the game operation is replaced with each load.
 */
#pragma once

#include <memory>
#include <utility>

#include "base/container.h"
#include "client/features/script_slots/loading/impl/pellacor_assets_loader.h"
#include "client/features/slots/player/game_loader.h"
#include "client/features/slots/session/game_loader_factory.h"

namespace qs::slots {
class ISlotCleanupService;
}

namespace qs::script_slots {

class IPellacorAnalyticsService;
class IPellacorPlayerContext;
class PellacorCreateGameOperation;
class PellacorGameConfigurationFactory;
class PellacorPlayerFactory;
// A declaration is enough here, although CreateGame takes the type by value: only code that
// defines or calls that method needs the full type.
struct PellacorGameConfiguration;

// Opens script games.
class PellacorLoader final : public Object, public slots::IGameLoader {
 public:
  explicit PellacorLoader(std::shared_ptr<PellacorGameConfigurationFactory> configurationFactory)
      : _configurationFactory(std::move(configurationFactory)) {}

  Task<> Load(slots::GameLoadData gameLoadData, std::shared_ptr<slots::ISlotBetConfiguration> betConfiguration,
              std::shared_ptr<slots::ILoadGameResponse> loadGameResponse, PlayerInitialised playerInitialised,
              ProgressSink progress, CancellationToken cancellationToken) override;

 private:
  // The returned task uses the player by reference, so the caller must keep the player until the
  // task has ended.
  Task<> CreateGame(PellacorGameConfiguration configuration, IPellacorPlayerContext& player, ProgressSink progress,
                    CancellationToken cancellationToken);

  const std::shared_ptr<PellacorGameConfigurationFactory> _configurationFactory;
  // Carries state between two calls in Load: DownloadAssets is given neither a game nor a path, so
  // it depends on the GetAssets before it.
  const std::shared_ptr<PellacorAssetsLoader> _assetsLoader = Make<PellacorAssetsLoader>();
  PellacorPlayerFactory& _playerFactory = Inject<PellacorPlayerFactory>();
  IPellacorAnalyticsService& _analytics = Inject<IPellacorAnalyticsService>();
  slots::ISlotCleanupService& _cleanupService = Inject<slots::ISlotCleanupService>();
  slots::ISlotsAssetsConfigurationWriteModel& _configurationModel =
      Inject<slots::ISlotsAssetsConfigurationWriteModel>();
  assets::ICaching& _caching = Inject<assets::ICaching>();

  // Of the latest load. It outlives it, because the game can report a recovery later.
  std::shared_ptr<PellacorCreateGameOperation> _createGameOperation;
};

class PellacorLoaderFactory final : public Object, public slots::IPellacorLoaderFactory {
 public:
  std::shared_ptr<slots::IGameLoader> Create(std::shared_ptr<slots::ISlotDeviceCanvasStrategy> canvasStrategy) override;

 private:
  // Kept because Create builds both the loader and its configuration factory through it.
  Container& _container = Inject<Container>();
};

}  // namespace qs::script_slots
