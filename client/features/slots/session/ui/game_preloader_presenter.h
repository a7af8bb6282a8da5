/*
 * Declares the presenter that links a game's loading progress and artwork to the preloader view.
 * The shared payload supplies the game's id, its name and the progress property. Initialize sets
 * _game, which steers what follows: the artwork is requested, and its reference removed, only if
 * it is not null.
 */
#pragma once

#include <memory>
#include <utility>

#include "api/games/forward.h"
#include "base/task.h"
#include "client/features/slots/session/game_preloader_payload.h"
#include "client/features/slots/session/ui/game_preloader_view.h"
#include "client/gui/views/base_presenter.h"
#include "client/gui/views/payload.h"

namespace qs::app {
class IBackgroundRestartManager;
}
namespace qs::lobby {
class IGameTilesAssetLoader;
}

namespace qs::views {
class IRootViewManager;
}

namespace qs::slots {

class IExitGameCommand;
class IGamesStorage;

class GamePreloaderPresenter final : public views::BasePresenter<GamePreloaderView>,
                                     public views::PayloadKeeper<std::shared_ptr<const GamePreloaderPayload>> {
 public:
  void Initialize() override;
  void Dispose() override;

 private:
  // Needs a non-null _game, because it reads the spritesheet name without a check.
  Task<> ShowArtwork(CancellationToken token);
  void SetProgress(float progress) { View().SetProgress(progress); }
  void LeaveGame();

  app::IBackgroundRestartManager& _backgroundRestartManager = Inject<app::IBackgroundRestartManager>();
  lobby::IGameTilesAssetLoader& _tilesAssetLoader = Inject<lobby::IGameTilesAssetLoader>();
  IGamesStorage& _gamesStorage = Inject<IGamesStorage>();
  IExitGameCommand& _exitGameCommand = Inject<IExitGameCommand>();
  views::IRootViewManager& _rootViewManager = Inject<views::IRootViewManager>();
  std::shared_ptr<api::games::IGameData> _game;  // null if the catalogue lacks it
};

}  // namespace qs::slots
