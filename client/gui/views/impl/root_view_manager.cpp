/*
 * Moves the client between preloaders, lobby and game. A change records the new root state, opens
 * the next view and empties the root 3D layer and the layers above it where needed. Entering or
 * leaving a game also calls the orientation manager before the next view opens and awaits the turn
 * afterwards. The methods that return a task complete when their views have opened and such a turn
 * has ended; the void ones return at once.
 */
#include "client/gui/views/impl/root_view_manager.h"

#include "base/promise_bridge.h"
#include "client/core/app/ui_state_model.h"
#include "client/gui/views/impl/view_failures.h"
#include "client/gui/views/orientation_manager.h"
#include "client/gui/views/view_definitions.h"
#include "client/gui/views/view_layer_names.h"
#include "client/gui/views/view_manager.h"

namespace qs::views {
namespace {

using app::UIState;

}  // namespace

Task<> RootViewManager::Open(std::shared_ptr<const ViewDefinition> definition,
                             std::shared_ptr<IPayloadInjector> payload) {
  auto opened = _viewManager.OpenView(std::move(definition), std::move(payload))->ViewOpened;
  co_await ToTask(std::move(opened));
}

Task<> RootViewManager::OpenAlone(std::shared_ptr<const ViewDefinition> definition) {
  Clear3dLayer();
  co_await Open(std::move(definition));
}

void RootViewManager::Clear3dLayer() { _viewManager.GetLayer(ViewLayerNames::Root3d).ClearLayer(); }

// Does not rotate the screen: the code that enters or leaves a game does that.
void RootViewManager::CloseTopLayers() {
  // The confirmation layer is not in this list, so a view on it stays open.
  for (const char* each : {ViewLayerNames::Screen, ViewLayerNames::Popups, ViewLayerNames::PopupsUpper,
                           ViewLayerNames::Tutorial, ViewLayerNames::LegacyTutorial}) {
    IManagedView* view = _viewManager.GetLayer(each).CurrentView();
    if (!view || view->IsClosing()) continue;
    // The orientation manager has to know about this close before it begins, or the close could
    // turn the screen.
    _orientationManager.CloseViewWithoutOrientationChange(each);
    view->CloseView();
  }
}

void RootViewManager::OpenPreloaderTransition() {
  // The same state as in OpenApplicationPreloader, so CurrentState() does not tell the two apart.
  _state = RootViewState::ApplicationPreloader;
  Spawn(OpenAlone(ViewDefinitions::PreloaderTransition));
}

void RootViewManager::OpenApplicationPreloader(std::string themeCode) {
  _state = RootViewState::ApplicationPreloader;
  Spawn(OpenAlone(ViewDefinitions::ApplicationPreloader->CloneWithThemeCode(std::move(themeCode))));
}

Task<> RootViewManager::OpenLobby() {
  _state = RootViewState::Lobby;
  // The games scroller has to be open before the lobby is requested, because it lies behind the
  // lobby.
  co_await Open(ViewDefinitions::GamesScrollerNew);
  co_await Open(ViewDefinitions::Lobby);
}

Task<> RootViewManager::OpenGamePreloader(std::shared_ptr<const slots::GamePreloaderPayload> payload,
                                          bool isLandscape) {
  _state = RootViewState::GamePreloader;
  _uiState.ChangeState(UIState::Lobby, UIState::Preloader);
  const auto turned = _orientationManager.EnterGame(!isLandscape);
  co_await Open(ViewDefinitions::GamePreloader, Payload(std::move(payload)));
  // The upper layers stay until the preloader has opened, and the root 3D layer stays until the
  // screen has turned as well.
  CloseTopLayers();
  co_await turned;
  Clear3dLayer();
}

void RootViewManager::OpenGame() {
  _state = RootViewState::Game;
  Clear3dLayer();
  _viewManager.OpenView(ViewDefinitions::Game)->ViewOpened->Fail({this, &RootViewManager::OnGameScreenFailed});
}

// No caller waits for the game screen, and without it the player cannot leave the game.
void RootViewManager::OnGameScreenFailed(std::exception_ptr failure) {
  ReportViewFailure(failure, &*ViewDefinitions::Game, _errorReporter, _restartManager);
}

Task<> RootViewManager::OpenLobbyPreloader() {
  _state = RootViewState::LobbyPreloader;
  _uiState.ChangeState(UIState::Game, UIState::Preloader);
  // Unlike in OpenGamePreloader, the old views start to close before the new one is requested.
  CloseTopLayers();
  const auto turned = _orientationManager.ExitGame();
  co_await OpenAlone(ViewDefinitions::LobbyPreloader);
  co_await turned;
}

Task<> RootViewManager::ExitGameWithoutPreloader() {
  CloseTopLayers();
  const auto turned = _orientationManager.ExitGame();
  // OpenLobby clears nothing itself, so without this call the old content of the root 3D layer
  // would still be there when the lobby's views are requested.
  Clear3dLayer();
  co_await OpenLobby();
  co_await turned;
}

}  // namespace qs::views
