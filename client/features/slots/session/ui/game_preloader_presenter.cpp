/*
 * Drives a game's loading screen. Initialize looks up the game and starts loading its artwork,
 * which replaces the default container when it arrives, while the payload's progress property
 * feeds the loading bar. Dispose undoes the block on background restarts and gives back the
 * spritesheet reference.
 */
#include "client/features/slots/session/ui/game_preloader_presenter.h"

#include "api/games/records.h"
#include "base/log/log.h"
#include "client/core/app/background_restart_manager.h"
#include "client/features/lobby/game_tiles_asset_loader.h"
#include "client/features/slots/exit_game_command.h"
#include "client/features/slots/games_storage.h"
#include "client/gui/views/root_view_manager.h"

namespace qs::slots {

void GamePreloaderPresenter::Initialize() {
  _backgroundRestartManager.BlockRestartInBackground();
  View().BackButtonPressed += {this, &GamePreloaderPresenter::LeaveGame};
  _game = _gamesStorage.GetGameDataByGameId(_payload->GameID);
  View().ToggleDefaultPreloaderContainer(true);
  // Without a game there is no spritesheet name to load, so the default container stays. The back
  // button is already connected.
  if (!_game) return Log::Warn(this, "Game Tile data not found : {0}: {1}", _payload->GameID, _payload->GameName);

  Spawn(ShowArtwork(Token()));
  _payload->GameLoadProgressProvider->Bind(Callback<float>(this, &GamePreloaderPresenter::SetProgress));
  View().ConfigureTip();
}

void GamePreloaderPresenter::Dispose() {
  if (_game) _tilesAssetLoader.RemoveReference(_game->ProviderData->SpritesheetName);
  _backgroundRestartManager.UnblockRestartInBackground();
}

// What the client does before and after the game itself loads ends soon. But a game may never load.
void GamePreloaderPresenter::LeaveGame() {
  // At progress 0 a press does nothing, and neither does one made after the root view has moved on
  // to another state.
  const bool hasBegun = _payload->GameLoadProgressProvider->Value() > 0;
  const bool hasEnded = _rootViewManager.CurrentState() != views::RootViewState::GamePreloader;
  if (hasBegun && !hasEnded) _exitGameCommand.Execute();
}

Task<> GamePreloaderPresenter::ShowArtwork(CancellationToken token) {
  const auto assets = co_await _tilesAssetLoader.LoadExpandedAssets(_game->ProviderData->SpritesheetName);
  // The wait may outlast the screen, so the token is checked before the view is touched.
  if (!token.IsCancelled()) View().Configure(_payload->GameName, assets);
}

}  // namespace qs::slots
