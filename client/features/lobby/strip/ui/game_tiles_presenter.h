/*
 * Declares the link between the strip's view and the lobby, UI state and CRM models. The handlers
 * do the work in response to events, and apart from the injected references the only state kept
 * here is whether a game selection is waiting.
 */
#pragma once

#include <memory>
#include <optional>
#include <string>

#include "client/core/analytics/refilled_group_game_tile_information.h"
#include "client/core/app/ui_state.h"
#include "client/features/lobby/strip/ui/game_tiles_view.h"
#include "client/gui/views/base_presenter.h"

namespace qs::analytics {
class IAnalyticsModel;
}
namespace qs::app {
class IUIStateModel;
}
namespace qs::crm {
class CrmAnalyticsModel;
class ICrmTileClickedCommand;
class ICrmTileModel;
}  // namespace qs::crm
namespace qs::views {
class IApplicationQuitCommand;
class IInteractionManager;
}  // namespace qs::views

namespace qs::lobby {

class ILobbyModel;
class ILobbyTilesProvider;

class GameTilesPresenter final : public views::BasePresenter<GameTilesView> {
 public:
  GameTilesPresenter();

  void Initialize() override;
  void Dispose() override;

 private:
  LobbyTileList ShownTiles() const;
  void SetInitialFocus();
  void SetMaximised(bool isMaximised);

  void OnGameTilesReorganized(const RefilledGroupGameTileInformation& information);
  void OnMaximized(const GameTile& tile, int index);
  // The view raises this after the tile's hide animation, but not when another tile takes its
  // place.
  void OnMinimized() { SetMaximised(false); }
  void OnBackButtonPressed();
  void OnUiStateChanged(std::shared_ptr<const app::StateProperties> state);
  void OnGameRequested(std::optional<int> gameId);
  void OnCrmStoreChanged();
  void OnCrmTileClicked(std::shared_ptr<crm::ICrmTileData> crm);
  void OnCrmTileChanged(const std::string& currentOfferId, const std::string& previousOfferId);

  ILobbyTilesProvider& _tilesProvider = Inject<ILobbyTilesProvider>();
  ILobbyModel& _lobbyModel = Inject<ILobbyModel>();
  analytics::IAnalyticsModel& _analyticsModel = Inject<analytics::IAnalyticsModel>();
  app::IUIStateModel& _uiStateModel = Inject<app::IUIStateModel>();
  views::IApplicationQuitCommand& _quitCommand = Inject<views::IApplicationQuitCommand>();
  views::IInteractionManager& _interactionManager = Inject<views::IInteractionManager>();
  crm::ICrmTileModel& _crmTileModel = Inject<crm::ICrmTileModel>();
  crm::ICrmTileClickedCommand& _crmTileClickedCommand = Inject<crm::ICrmTileClickedCommand>();
  crm::CrmAnalyticsModel& _crmAnalyticsModel = Inject<crm::CrmAnalyticsModel>();
  // Must stay below _crmTileModel: members are initialised in the order of declaration, and the
  // constructor puts that reference in here.
  const StripServices _services;

  // True if the last check found a layer other than the root, even when no game was requested. The
  // game id itself stays in the lobby model, so a request withdrawn meanwhile opens nothing.
  bool _isGameTileSelectionPending = false;
};

}  // namespace qs::lobby
