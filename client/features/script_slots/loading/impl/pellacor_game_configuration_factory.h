/*
 * Gathers what a script game has to know about its session into one PellacorGameConfiguration,
 * from the answer to the load request, the bet configuration and three injected client services.
 * PellacorLoader asks for it before it creates a player, so a response without an address ends the
 * load before any download.
 */
#pragma once

#include <cstdint>
#include <memory>
#include <string>
#include <utility>

#include "base/container.h"
#include "client/features/script_slots/loading/pellacor_game_configuration.h"
#include "client/features/slots/player/game_loader.h"

namespace qs::slots {
class IClientDataProvider;
class IGameBalanceProvider;
class IInGameJackpotsStorageReader;
}  // namespace qs::slots

namespace qs::script_slots {

class PellacorGameConfigurationFactory final : public Object {
 public:
  explicit PellacorGameConfigurationFactory(std::shared_ptr<slots::ISlotDeviceCanvasStrategy> canvasStrategy);

  // Throws InvalidOperationException if the response does not tell where the game is.
  PellacorGameConfiguration CreateConfiguration(const std::string& internalName, bool isLandscape,
                                                slots::ILoadGameResponse& response,
                                                const slots::IBetConfiguration& betConfiguration) const;

 private:
  // Without a value, the four jackpot lists are left out of the game's JSON.
  std::optional<PellacorJackpotConfiguration> CreateJackpotConfiguration(std::int64_t totalBet) const;

  const std::string _gameCachePath;
  const std::string _playerCachePath;
  const std::shared_ptr<slots::ISlotDeviceCanvasStrategy> _canvasStrategy;
  // A reference, like the two below, so the service must outlive the factory.
  slots::IInGameJackpotsStorageReader& _jackpots = Inject<slots::IInGameJackpotsStorageReader>();
  slots::IGameBalanceProvider& _balanceProvider = Inject<slots::IGameBalanceProvider>();
  slots::IClientDataProvider& _clientDataProvider = Inject<slots::IClientDataProvider>();
};

}  // namespace qs::script_slots
