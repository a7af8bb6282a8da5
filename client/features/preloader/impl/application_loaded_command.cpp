/*
 * Decides where the player goes once loading is done. The tutorial game comes first, then a deep
 * link into a game, and otherwise the lobby, after which other links are followed. An unfinished
 * purchase rules out links but not the tutorial.
 */
#include "client/features/preloader/impl/application_loaded_command.h"

#include "api/init/records.h"
#include "base/log/log.h"
#include "client/core/app/application_model.h"
#include "client/features/marketing/deep_link_redirect_model.h"
#include "client/features/payments/payments_service.h"
#include "client/features/slots/game_model.h"
#include "client/features/slots/slot_game_loader.h"
#include "client/features/tutorials/ftue_next_gen_model.h"
#include "client/features/tutorials/tutorial_manager.h"
#include "client/features/tutorials/tutorial_model.h"
#include "client/gui/views/root_view_manager.h"

namespace qs::preloader {

Task<> ApplicationLoadedCommand::Execute() {
  _applicationModel.SetApplicationInitialized(true);
  if (const auto game = FindTutorialGame()) co_return OpenTutorialGame(game->GameId);

  // An unfinished purchase takes priority over a deep link.
  const bool followsLink = !_payments.IsResumptionRequired();
  // A link into a game skips the lobby. Other links wait until the lobby is open.
  if (followsLink && _deepLinks.CanRedirectToGame()) co_return _deepLinks.TriggerRedirect();
  co_await _rootViewManager.OpenLobby();
  if (followsLink) FollowLink();
}

std::shared_ptr<api::init::IGameTileConfiguration> ApplicationLoadedCommand::FindTutorialGame() const {
  // Either check ends the search before the tile is looked up, so the warning below concerns only
  // players who are due this tutorial.
  if (_ftueNextGen.IsFeatureEnabled()) return nullptr;
  if (_tutorialModel.IsTutorialSeen(tutorials::TutorialEvent::ShowWelcomeToGamePopup)) return nullptr;
  const int tileId = _tutorialModel.GameConfigurationId();
  auto game = _gameModel.GetGameConfigurationWithTileId(tileId);
  // A failure here would repeat at every start, so the player goes to the lobby instead.
  if (!game) Log::Warn(this, "There is no game behind the tutorial's tile {0}", tileId);
  return game;
}

void ApplicationLoadedCommand::OpenTutorialGame(int gameId) {
  // Any waiting link is cancelled before the game opens, so that it cannot pull the player out of
  // the tutorial.
  _deepLinks.CancelRedirect("Opening tutorial game", false);
  _tutorialManager.OpenTutorialGame();
  _gameLoader.OpenGameFromAnotherLoader(gameId);
}

void ApplicationLoadedCommand::FollowLink() {
  // Reached with the lobby open, so a link that cannot be followed is reported there.
  if (_deepLinks.CanRedirect()) {
    _deepLinks.TriggerRedirect();
  } else {
    _deepLinks.TryReportDeepLinkUnavailableError();
  }
}

}  // namespace qs::preloader
