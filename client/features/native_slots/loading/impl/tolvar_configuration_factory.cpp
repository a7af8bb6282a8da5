/*
 * Gathers the configuration of a game from the load response, the client data, the balance, the
 * screen and the assets loader. CreateSessionConfiguration derives the session part from the
 * response, and CreateConfiguration fills in the rest. The game's archives must be set in the
 * assets loader before, since their paths are read here.
 */
#include "client/features/native_slots/loading/impl/tolvar_configuration_factory.h"

#include <algorithm>

#include "api/games_play/records.h"
#include "client/features/native_slots/loading/impl/tolvar_assets_loader.h"
#include "client/features/native_slots/loading/impl/tolvar_jackpot_configuration_factory.h"
#include "client/features/slots/player/bet_configuration.h"
#include "client/features/slots/player/client_data_provider.h"
#include "client/features/slots/player/game_balance_provider.h"
#include "engine/files/folders.h"
#include "engine/files/path.h"
#include "engine/input/screen.h"
#include "engine/platform.h"

namespace qs::native_slots {
namespace {

TolvarSessionConfiguration CreateSessionConfiguration(slots::ILoadGameResponse& response, std::int64_t balance) {
  TolvarSessionConfiguration session{.PlayerId = std::to_string(response.GameId),  // not the account's id
                                     .Balance = balance,
                                     .MathVariant = response.MathVariant};
  // An empty id counts as no session, so SessionId stays unset.
  if (!response.GameSessionId.empty()) session.SessionId = response.GameSessionId;
  // Without a provider, the token, the clear flag and the number of retries keep their defaults.
  if (const auto& provider = response.TolvarProvider) {
    session.RoundToken = provider->Token;
    // The response says whether to recover, the engine wants to know whether to clear:
    // ApplyRecover true gives ClearRecoveryData false.
    session.ClearRecoveryData = !provider->ApplyRecover;
    session.RecoveryRetries = provider->RecoveryRetries;
  }
  return session;
}

}  // namespace

TolvarConfiguration TolvarConfigurationFactory::CreateConfiguration(
    const std::string& internalName, bool isLandscape, slots::ILoadGameResponse& response,
    const slots::IBetConfiguration& betConfiguration) const {
  const IScreen& screen = Platform::Get<IScreen>();
  const TolvarJackpotConfigurationFactory jackpots(_jackpots, _clientDataProvider.JackpotsUpdateInterval());
  // The longer side counts as the width, however the device is held: 1080 by 1920 gives
  // DeviceWidth 1920 and DeviceHeight 1080.
  return {.Name = internalName,
          .RecoveryPath = JoinPath(Platform::Get<Folders>().Persistent, "recovery"),
          .DeviceWidth = std::max(screen.Width(), screen.Height()),
          .DeviceHeight = std::min(screen.Width(), screen.Height()),
          .AssetPaths = _assetsLoader.GetAssetPaths(),
          .GameCanvas = _canvasStrategy->GetCanvas(isLandscape, false),
          .Session = CreateSessionConfiguration(response, _balanceProvider.Balance().Value()),
          .Sound = {.IsMuted = _clientDataProvider.IsMuted().Value()},
          .Bet = {response, betConfiguration},
          .Jackpot = jackpots.CreateJackpotConfiguration(betConfiguration.TotalBet())};
}

}  // namespace qs::native_slots
