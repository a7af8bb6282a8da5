/*
 * Collects all that a game needs to start: the server's answer to the load, the player's current
 * balance and sound setting, the canvas for the orientation, and the bets and jackpots. The result
 * is a plain value, which PellacorGameConfiguration::ToJson can later write out.
 */
#include "client/features/script_slots/loading/impl/pellacor_game_configuration_factory.h"

#include "api/games_play/records.h"
#include "base/exception.h"
#include "client/features/slots/player/bet_configuration.h"
#include "client/features/slots/player/client_data_provider.h"
#include "client/features/slots/player/game_balance_provider.h"
#include "client/features/slots/player/in_game_jackpots_storage_reader.h"
#include "engine/files/folders.h"
#include "engine/files/path.h"
#include "engine/platform.h"

namespace qs::script_slots {

// Both cache folders are fixed here, below the platform's persistent folder, so the platform must
// be set up before the factory is built. They are shared by all games, as no game name is part of
// the path.
PellacorGameConfigurationFactory::PellacorGameConfigurationFactory(
    std::shared_ptr<slots::ISlotDeviceCanvasStrategy> canvasStrategy)
    : _gameCachePath(JoinPath(Platform::Get<Folders>().Persistent, "game_cache")),
      _playerCachePath(JoinPath(Platform::Get<Folders>().Persistent, "player_cache")),
      _canvasStrategy(std::move(canvasStrategy)) {}

PellacorGameConfiguration PellacorGameConfigurationFactory::CreateConfiguration(
    const std::string& internalName, bool isLandscape, slots::ILoadGameResponse& response,
    const slots::IBetConfiguration& betConfiguration) const {
  const auto& provider = response.PellacorProvider;
  // Without the provider there is no address to load from, so this fails before any other value is
  // read.
  if (!provider) throw InvalidOperationException("The response to the game load has no address of the script game");
  // Balance and mute state are read once, at this moment, and later changes do not reach the
  // returned value. The initialisers must stay in the order in which the struct declares its
  // members, as C++ demands.
  return {.GameName = internalName,
          .Balance = _balanceProvider.Balance().Value(),
          .IsMuted = _clientDataProvider.IsMuted().Value(),
          .StartInTurboMode = response.StartInTurboMode,
          .GameCategory = response.GameCategory,
          .MathVariant = response.MathVariant,
          .PellacorUrl = provider->PellacorUrl,
          .GameId = response.GameId,
          .GameSessionId = response.GameSessionId,
          .PlayerId = response.PlatformAccountId,
          .ServiceUrl = provider->ServerHost,
          .WssServiceUrl = provider->WssServiceUrl,
          .GameCachePath = _gameCachePath,
          .PlayerCachePath = _playerCachePath,
          .CameraDepth = _clientDataProvider.CameraDepth(),
          .GameCanvas = _canvasStrategy->GetCanvas(isLandscape, response.RequiresAppBottomBar),
          .BetConfiguration = {response, betConfiguration},
          .JackpotConfiguration = CreateJackpotConfiguration(betConfiguration.TotalBet())};
}

// Looks up the jackpots for this one total bet. Tiers and type names are needed together: if
// either is missing, the result is empty and ToJson leaves out the jackpot members.
std::optional<PellacorJackpotConfiguration> PellacorGameConfigurationFactory::CreateJackpotConfiguration(
    std::int64_t totalBet) const {
  const auto tiers = _jackpots.TryGetTiers(totalBet);
  const auto types = _jackpots.TryGetTiersTypeNames(totalBet);
  if (!tiers || !types) return {};
  // The values are passed by position, so their order here has to follow that of the struct.
  return PellacorJackpotConfiguration{tiers->CurrentValues, *types, tiers->TickerValues, tiers->Intervals};
}

}  // namespace qs::script_slots
