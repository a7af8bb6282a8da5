/*
 * Runs the lobby screen from its opening on. Initialize starts the popup handlers, reports the
 * lobby as loaded, begins the preloads and moves the UI state from Preloader to Lobby. After that
 * the presenter reacts to events: the first push connection reports the lobby as ready, and UI
 * state changes restart the idle music. A background task loads the large screens one by one.
 */
#include "client/features/lobby/ui/lobby_presenter.h"

#include "client/core/analytics/analytics_model.h"
#include "client/core/app/ui_state_model.h"
#include "client/core/debug/wistle_model.h"
#include "client/core/network/push/messaging_model.h"
#include "client/features/charms/charms_assets_preload_command.h"
#include "client/features/charms/charms_characters_download_manager.h"
#include "client/features/crash/crash_tutorial_preload_command.h"
#include "client/gui/popups/handler_sets.h"
#include "client/gui/views/quellstar_view_manager.h"
#include "client/gui/views/view_definitions.h"
#include "engine/assets/assets.h"
#include "engine/scene/game_object.h"
#include "engine/waits.h"

namespace qs::lobby {
namespace {

constexpr double kSecondsToSettle = 2;

// They open within one frame, so it should not have to read their templates too.
constexpr const views::CataloguedView* kLargeScreens[] = {
    &views::ViewDefinitions::StarscapesHome, &views::ViewDefinitions::CollectablesCardsRevealView,
    &views::ViewDefinitions::CollectablesHome, &views::ViewDefinitions::CharmsHub};

}  // namespace

LobbyPresenter::LobbyPresenter() : _lobbyHandlers(Inject<Container>().Create<popups::LobbyHandlers>()) {}

void LobbyPresenter::Initialize() {
  _lobbyHandlers->Start();
  _analyticsModel.LogLobbyLoaded();
  _messagingModel.OnConnectedAndSubscribed += {this, &LobbyPresenter::OnConnectedAndSubscribed};
  // The connection may already be up, in which case no event need follow. The subscription has to
  // come first, because this call removes it when connected; the other way round, a later event
  // would log the lobby as ready twice.
  OnConnectedAndSubscribed(_messagingModel.IsConnectedAndSubscribed());
  _crashTutorialPreloadCommand.Execute();
  _charmsAssetsPreloadCommand.ExecuteAndForget();
  _uiStateModel.ChangeState(app::UIState::Preloader, app::UIState::Lobby);
  // Subscribed after the change above, so that a notification raised inside ChangeState doesn't
  // reach this presenter.
  _uiStateModel.State().OnChange += {this, &LobbyPresenter::OnUiStateChanged};
  _wistleModel.EndMeasurement();
  Spawn(LoadLargeScreens());
}

void LobbyPresenter::Dispose() { _lobbyHandlers->Dispose(); }

void LobbyPresenter::OnConnectedAndSubscribed(bool isConnected) {
  if (!isConnected) return;
  _messagingModel.OnConnectedAndSubscribed -= {this, &LobbyPresenter::OnConnectedAndSubscribed};
  _analyticsModel.LogLobbyReady();
}

void LobbyPresenter::OnUiStateChanged(std::shared_ptr<const app::StateProperties> state) {
  // Back on the root layer nothing covers the lobby, so the charms characters can go. The tutorial
  // case below restarts the music but leaves them loaded.
  if (state->Layer == app::UILayer::Root) {
    View().RestartIdleMusic();
    _charmsCharactersDownloadManager.UnloadAllCharmsCharacters();
  } else if (_viewManager.IsViewOpen(*views::TutorialViewDefinitions::HoldAndSpinBonus)) {
    View().RestartIdleMusic();
  }
}

Task<> LobbyPresenter::LoadLargeScreens() {
  // Taken before the wait and kept in the coroutine, so the loop can tell that the lobby has
  // closed without touching the presenter.
  const Handle<LobbyView> lobby = &View();
  co_await Delay(TimeSpan::FromSeconds(kSecondsToSettle));
  for (const views::CataloguedView* each : kLargeScreens) {
    if (!lobby) co_return;
    const auto loading = Assets::Current().BuiltIn().LoadAsync<GameObject>((*each)->LandscapeAssetPath);
    co_await loading.Ended();  // whoever opens the screen is told of a failure
  }
}

}  // namespace qs::lobby
