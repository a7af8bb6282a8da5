/*
 * Declares the factory that assembles the configuration with which the engine creates a game. The
 * canvas strategy is passed in by whoever creates the factory, while the other sources are
 * injected. CreateConfiguration changes no member, so the factory can serve several calls.
 */
#pragma once

#include <memory>
#include <string>
#include <utility>

#include "base/container.h"
#include "client/features/native_slots/loading/tolvar_configuration.h"
#include "client/features/slots/player/game_loader.h"

namespace qs::slots {
class IBetConfiguration;
class IClientDataProvider;
class IGameBalanceProvider;
class IInGameJackpotsStorageReader;
}  // namespace qs::slots

namespace qs::native_slots {

class TolvarAssetsLoader;

class TolvarConfigurationFactory final : public Object {
 public:
  explicit TolvarConfigurationFactory(std::shared_ptr<slots::ISlotDeviceCanvasStrategy> canvasStrategy)
      : _canvasStrategy(std::move(canvasStrategy)) {}

  // Everything but the persistent data.
  TolvarConfiguration CreateConfiguration(const std::string& internalName, bool isLandscape,
                                          slots::ILoadGameResponse& response,
                                          const slots::IBetConfiguration& betConfiguration) const;

 private:
  // Picks the canvas for the game's orientation; ToJson writes its rectangle as gameX, gameY,
  // gameWidth and gameHeight.
  const std::shared_ptr<slots::ISlotDeviceCanvasStrategy> _canvasStrategy;
  // Supplies the asset paths, which follow the archives set at the time of the call.
  TolvarAssetsLoader& _assetsLoader = Inject<TolvarAssetsLoader>();
  slots::IInGameJackpotsStorageReader& _jackpots = Inject<slots::IInGameJackpotsStorageReader>();
  // Read once for each configuration, so a later change of the balance is not in the result.
  slots::IGameBalanceProvider& _balanceProvider = Inject<slots::IGameBalanceProvider>();
  slots::IClientDataProvider& _clientDataProvider = Inject<slots::IClientDataProvider>();
};

}  // namespace qs::native_slots
