/*
 * Lets the slots code open the crash game through its own interfaces. It asks the factory for a
 * loader, giving the canvas strategy of the device, and then calls Load, which hands back the
 * player through a callback. What the loader works with is injected, and stays owned by others.
 */
#pragma once

#include <memory>
#include <utility>

#include "base/container.h"
#include "client/features/slots/player/game_loader.h"
#include "client/features/slots/session/game_loader_factory.h"

namespace qs::app {
// Declared only, since the loader holds references to these types; the source file includes them.
class IServerTimeProvider;
}
namespace qs::assets {
class IAssetBundlesProviderModel;
}
namespace qs::device {
class IApplicationContext;
}
namespace qs::network {
class INetworkReachability;
}

namespace qs::crash {

class CrashGameFreeGameModel;
class CrashGameMultiplierTableProvider;
class CrashGameService;

// Opens the crash game as a slot game is opened.
class CrashGameLoader final : public Object, public slots::IGameLoader {
 public:
  explicit CrashGameLoader(std::shared_ptr<slots::ISlotDeviceCanvasStrategy> canvasStrategy)
      : _canvasStrategy(std::move(canvasStrategy)) {}

  // Calls playerInitialised once, as its last step. If the load fails or is cancelled before that,
  // the task ends with the exception and the callback isn't called.
  Task<> Load(slots::GameLoadData gameLoadData, std::shared_ptr<slots::ISlotBetConfiguration> betConfiguration,
              std::shared_ptr<slots::ILoadGameResponse> loadGameResponse, PlayerInitialised playerInitialised,
              ProgressSink progress, CancellationToken cancellationToken) override;

 private:
  const std::shared_ptr<slots::ISlotDeviceCanvasStrategy> _canvasStrategy;
  CrashGameFreeGameModel& _freeGame = Inject<CrashGameFreeGameModel>();
  CrashGameMultiplierTableProvider& _table = Inject<CrashGameMultiplierTableProvider>();
  CrashGameService& _service = Inject<CrashGameService>();
  app::IServerTimeProvider& _serverTime = Inject<app::IServerTimeProvider>();
  assets::IAssetBundlesProviderModel& _bundles = Inject<assets::IAssetBundlesProviderModel>();
  device::IApplicationContext& _context = Inject<device::IApplicationContext>();
  network::INetworkReachability& _network = Inject<network::INetworkReachability>();
  // Creates the player, which needs the configuration and the view model of this one load.
  Container& _container = Inject<Container>();
};

class CrashGameLoaderFactory final : public Object, public slots::ICrashGameLoaderFactory {
 public:
  std::shared_ptr<slots::IGameLoader> Create(
      std::shared_ptr<slots::ISlotDeviceCanvasStrategy> canvasStrategy) override {
    // Each call makes a new loader, bound to the strategy it was given.
    return _container.Create<CrashGameLoader>(std::move(canvasStrategy));
  }

 private:
  Container& _container = Inject<Container>();
};

}  // namespace qs::crash
