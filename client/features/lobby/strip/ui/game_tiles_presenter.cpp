/*
 * Joins the strip's view to the models around it: model changes become calls on the view, and the
 * view's events become state updates, analytics events or commands. Initialize gives the view its
 * services, fills it with tiles, subscribes to the remaining events and then sets the focus. A
 * request to open a game stays in the lobby model until the UI is on its root layer, and a UI
 * state change tries a waiting request again.
 */
#include "client/features/lobby/strip/ui/game_tiles_presenter.h"

#include <set>

#include "api/init/records.h"
#include "client/core/analytics/analytics_model.h"
#include "client/core/app/ui_state_model.h"
#include "client/features/crm/crm_analytics_model.h"
#include "client/features/crm/crm_tile_clicked_command.h"
#include "client/features/crm/crm_tile_model.h"
#include "client/features/lobby/data/game_tiles_group_organizer.h"
#include "client/features/lobby/data/lobby_tiles_provider.h"
#include "client/features/lobby/lobby_model.h"
#include "client/gui/views/application_quit_command.h"
#include "client/gui/views/feature_skin_placeholder_helper.h"
#include "client/gui/views/interaction_manager.h"

namespace qs::lobby {
namespace {

// Collects addresses, so two results are equal when they hold the same tile objects, whatever
// their order. The set owns nothing.
std::set<const ILobbyTile*> CrmTilesIn(const LobbyTileList& tiles) {
  std::set<const ILobbyTile*> found;
  for (const auto& each : tiles) {
    if (dynamic_cast<const CrmTile*>(each.get())) found.insert(each.get());
  }
  return found;
}

}  // namespace

GameTilesPresenter::GameTilesPresenter()
    : _services{.AssetBundles = Inject<assets::IAssetBundlesService>(),
                .TileArt = Inject<IGameTilesAssetLoader>(),
                .Crms = _crmTileModel,
                .Organizer = Inject<IGameTilesGroupOrganizer>(),
                .GroupAssets = Inject<IGameTileGroupAssetLoader>(),
                .GroupHeaders = Inject<IContentGroupingAssetProvider>(),
                .Skins = Inject<skins::IFeatureSkinAssetProvider>(),
                .SkinPlaceholders = Make<views::FeatureSkinPlaceholderHelper>(Inject<assets::IFeatureSkinsModel>(),
                                                                              Inject<assets::IAssetBundlesService>(),
                                                                              Inject<errors::IErrorReporter>())} {}

void GameTilesPresenter::Initialize() {
  // Subscribed first, because SetInitialFocus can start an animation at once. The view pairs each
  // start with one end, so the blocking stays balanced.
  View().AnimationStarted += {this, [this] { _interactionManager.BeginInputBlocking(); }};
  View().AnimationEnded += {this, [this] { _interactionManager.EndInputBlocking(); }};
  _services.Organizer.GameTilesReorganized += {this, &GameTilesPresenter::OnGameTilesReorganized};
  View().SetServices(_services);
  View().CreateTiles(ShownTiles());

  View().Maximized += {this, &GameTilesPresenter::OnMaximized};
  View().Minimized += {this, &GameTilesPresenter::OnMinimized};
  View().CrmTileClicked += {this, &GameTilesPresenter::OnCrmTileClicked};
  View().CrmTileChanged += {this, &GameTilesPresenter::OnCrmTileChanged};
  _uiStateModel.State().AddListenerAndCallIt({this, &GameTilesPresenter::OnUiStateChanged});
  _lobbyModel.RequestedGameId().OnChange += {this, &GameTilesPresenter::OnGameRequested};
  _crmTileModel.OnCrmStoreChanged += {this, &GameTilesPresenter::OnCrmStoreChanged};
  View().BackButtonPressed += {this, &GameTilesPresenter::OnBackButtonPressed};
  SetInitialFocus();
  // FocusOnGameTile only moves the content. This picks the visible tiles for the new position
  // without waiting for the next frame.
  View().RefreshStrip();
}

void GameTilesPresenter::Dispose() {
  // SetMaximised changes the UI state. This listener could then open a requested game's tile in the closing view.
  _uiStateModel.State().OnChange -= {this, &GameTilesPresenter::OnUiStateChanged};
  SetMaximised(false);
}

LobbyTileList GameTilesPresenter::ShownTiles() const {
  LobbyTileList tiles = _tilesProvider.GameTilesData().LobbyTiles();
  std::erase_if(tiles, [](const auto& each) { return !each->ShouldShowInLobby(); });
  return tiles;
}

// A requested game wins over the last played one, which is centred but not opened. If the request
// has to wait for the root layer, the strip is not moved at all.
void GameTilesPresenter::SetInitialFocus() {
  if (const auto requested = _lobbyModel.RequestedGameId().Value()) {
    OnGameRequested(requested);
  } else if (const auto lastPlayed = _lobbyModel.LastPlayedGameId()) {
    View().FocusOnGameTile(*lastPlayed);
  }
}

void GameTilesPresenter::SetMaximised(bool isMaximised) {
  _uiStateModel.UpdateState(app::UIState::LobbyMaximised, isMaximised);
  _lobbyModel.IsInMaximisedState().Set(isMaximised);
}

void GameTilesPresenter::OnGameTilesReorganized(const RefilledGroupGameTileInformation& information) {
  _analyticsModel.LogGameTilesReorganizedEvent(information);
}

void GameTilesPresenter::OnMaximized(const GameTile& tile, int index) {
  // Must be read before SetMaximised. When one open tile replaces another, the view raises no
  // Minimized, so the value is still true and the second tile is not logged.
  if (!_lobbyModel.IsInMaximisedState().Value()) {
    _analyticsModel.LogCabinetSelected(tile.GameTileSettings()->GameId, index);
  }
  SetMaximised(true);
}

void GameTilesPresenter::OnBackButtonPressed() {
  if (_lobbyModel.IsInMaximisedState().Value()) {
    // The state stays maximised until the tile has finished hiding and OnMinimized runs, so a
    // second press in that time does not quit.
    View().RequestMinimization();
  } else {
    _quitCommand.Execute();
  }
}

// Reads the model instead of the argument, which is out of date if an earlier listener has changed the state again.
void GameTilesPresenter::OnUiStateChanged(std::shared_ptr<const app::StateProperties>) {
  if (!HasView()) return;
  View().SetLobbyVisibility(_uiStateModel.State().Value()->IsFullscreen);
  if (_isGameTileSelectionPending) OnGameRequested(_lobbyModel.RequestedGameId().Value());
}

void GameTilesPresenter::OnGameRequested(std::optional<int> gameId) {
  // If game 42 is requested under another layer, the flag is set and 42 stays in the model. Once
  // the root layer is back, OnUiStateChanged passes 42 in again, and it opens.
  _isGameTileSelectionPending = _uiStateModel.State().Value()->Layer != app::UILayer::Root;
  if (_isGameTileSelectionPending || !gameId) return;
  // Cleared before the tile opens, so that later state changes cannot open it again. A request for
  // a game without a tile is used up too.
  _lobbyModel.RequestedGameId().Set(std::nullopt);
  View().FocusOnGameTileAndExpand(*gameId);
}

void GameTilesPresenter::OnCrmStoreChanged() {
  const LobbyTileList tiles = ShownTiles();
  // With the same CRM tile objects in the strip, their contents are refreshed in place. One added
  // or removed tile needs a new layout.
  if (CrmTilesIn(tiles) == CrmTilesIn(View().CurrentLobbyTiles())) {
    View().UpdateCrmTiles();
  } else {
    View().CreateTiles(tiles);
  }
}

void GameTilesPresenter::OnCrmTileClicked(std::shared_ptr<crm::ICrmTileData> crm) {
  _crmTileClickedCommand.Execute(std::move(crm));
}

void GameTilesPresenter::OnCrmTileChanged(const std::string& currentOfferId, const std::string& previousOfferId) {
  _crmAnalyticsModel.LogCrmTileChanged(currentOfferId, previousOfferId);
}

}  // namespace qs::lobby
