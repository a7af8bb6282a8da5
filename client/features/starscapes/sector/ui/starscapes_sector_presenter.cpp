/*
 * Connects the sector view with the models, commands and asset downloads. Initialize subscribes to
 * the view and starts to load the sector, then its layout, and then gives both to the view. A
 * selected constellation takes a similar path, first its data and then its configuration. After a
 * wait, these steps check that the player is still there before they touch the view again. The
 * constellation steps also compare a request number, so that a late answer can't replace a newer
 * one.
 */
#include "client/features/starscapes/sector/ui/starscapes_sector_presenter.h"

#include <utility>

#include "client/core/app/ui_state_model.h"
#include "client/features/seasons/open_seasons_view_command.h"
#include "client/features/starscapes/assets/starscapes_asset_download_manager.h"
#include "client/features/starscapes/assets/starscapes_stars_config.h"
#include "client/features/starscapes/commands/starscapes_commands.h"
#include "client/features/starscapes/models/starscapes_home_model.h"
#include "client/features/starscapes/models/starscapes_sector_model.h"
#include "client/features/starscapes/starscapes_extensions.h"
#include "client/gui/views/quellstar_view_manager.h"
#include "client/gui/views/quellstar_view_manager_extensions.h"
#include "client/gui/views/view_definitions.h"

namespace qs::starscapes {

using app::UIState;
using views::ViewDefinitions;

void StarscapesSectorPresenter::Initialize() {
  _uiState.UpdateState(UIState::StarscapesSector, true);
  // Subscribes before loading begins, so that input during the load is already handled.
  ListenToView();
  Spawn(Load());
}

void StarscapesSectorPresenter::ListenToView() {
  auto& view = View();
  view.CloseClicked += {this, &StarscapesSectorPresenter::OnCloseClicked};
  view.GalaxyButtonClicked += {this, [this] { _viewManager.OpenView(ViewDefinitions::StarscapesHome); }};
  view.ZarnelButtonClicked +=
      {this, [this] { _openSeasons.Execute(UIState::Rewards, /*closePopups=*/true, UIState::StarscapesSector); }};
  view.ConstellationItemButtonClicked +=
      {this, [this](const auto& constellation) { Spawn(LoadConstellation(constellation)); }};
  view.ReloadConstellationButtonClicked += {this, [this] { Spawn(ShowConstellation()); }};
  view.ConstellationPlanetButtonClicked += {this, &StarscapesSectorPresenter::OpenPlanetShop};
  // The neighbour is looked up at the time of the click, from the sector that the model holds
  // then.
  view.NextSectorButtonClicked += {this, [this] { OpenSector(_home.GetNextSector(_sector.CurrentSector())); }};
  view.PreviousSectorButtonClicked += {this, [this] { OpenSector(_home.GetPreviousSector(_sector.CurrentSector())); }};
}

// Takes back the flag that Initialize set. Nothing here cancels a load that still waits, so the
// loads ask HasPlayerLeft when they go on.
void StarscapesSectorPresenter::Dispose() { _uiState.UpdateState(UIState::StarscapesSector, false); }

Task<> StarscapesSectorPresenter::Load() {
  try {
    co_await _sector.LoadSector(_payload.Sector->Id());
  } catch (...) {
    // A coroutine can't use co_await inside a handler, so the failure goes to an ordinary method
    // as an exception_ptr.
    co_return OnLoadFailed(std::current_exception());
  }
  if (!HasPlayerLeft()) co_await ShowMap();
}

Task<> StarscapesSectorPresenter::ShowMap() {
  // Held in a local, so that the layout is shown with the sector for which it was requested, even
  // if the model changes during the wait.
  const auto sector = _sector.CurrentSector();
  std::shared_ptr<StarscapesStarsConfig> layout;
  try {
    layout = co_await _assets.GetSectorConfig(*sector);
  } catch (...) {
    co_return OnLayoutFailed(std::current_exception());
  }
  if (!HasPlayerLeft()) View().Configure(*sector, *layout, _home.Sectors(), _payload.ConstellationToOpen);
}

void StarscapesSectorPresenter::OnLayoutFailed(const std::exception_ptr& failure) {
  // A cancellation, or a failure after the player has left, ends quietly. Any other failure stops
  // the spinner and opens a popup whose action leads to the lobby.
  if (HasPlayerLeft() || IsCancellation(failure)) return;
  View().DisableLoadingSpinner();
  const Action leadToLobby(this, [this] {
    CloseView();
    _viewManager.OpenView(ViewDefinitions::Lobby);
  });
  views::QuellstarViewManagerExtensions::OpenStarscapesGenericReloadDataPopup(
      _viewManager, popups::GenericReloadPopupConfigurations::SectorDataConfiguration, leadToLobby);
}

// The pointer is taken by value, so the coroutine's frame keeps the constellation alive after the
// click handler has returned.
Task<> StarscapesSectorPresenter::LoadConstellation(std::shared_ptr<Constellation> constellation) {
  // If A is selected as request 1 and then B as request 2, A's data arrives to find that 1 is no
  // longer the latest number, and A isn't shown.
  const int request = ++_constellationRequests;
  View().LoadingPanelEnable();
  try {
    co_await _sector.LoadConstellation(constellation->Id());
  } catch (...) {
    co_return;  // the panel keeps loading until the player closes it or selects another constellation
  }
  if (!HasPlayerLeft() && request == _constellationRequests) co_await ShowConstellation();
}

Task<> StarscapesSectorPresenter::ShowConstellation() {
  // Shows what the model holds as current, so the reload button can start here without loading the
  // constellation's data again.
  const auto constellation = _sector.CurrentConstellation();
  if (!constellation) co_return;
  // Shares the counter with LoadConstellation, so a newer selection or another reload makes this
  // answer stale as well.
  const int request = ++_constellationRequests;
  const auto isStillShown = [&] { return !HasPlayerLeft() && request == _constellationRequests; };
  View().LoadingPanelEnable();
  View().ShowConstellationLoading(*constellation);
  std::shared_ptr<StarscapesConstellationConfiguration> configuration;
  try {
    configuration = co_await _assets.GetStarscapesConstellationConfiguration(*constellation);
  } catch (...) {
    // The error of a stale request is dropped, as it would cover the newer constellation.
    if (isStillShown()) View().ShowConstellationLoadingError();
    co_return;
  }
  if (isStillShown()) View().ShowSidePanelConstellation(*constellation, configuration);
}

void StarscapesSectorPresenter::OpenPlanetShop() {
  const auto& constellation = _sector.CurrentConstellation();
  // Without a current constellation or an available star, the click does nothing.
  const auto star = constellation ? StarscapesExtensions::GetNextAvailableStar(*constellation) : nullptr;
  if (star) _showPlanetShop.Execute(star, TemporalConstellationType::Regular);
}

void StarscapesSectorPresenter::OpenSector(std::shared_ptr<Sector> sector) {
  // A null sector, as when there is no neighbour, opens nothing.
  if (sector) _openSector.Execute({std::move(sector)});
}

void StarscapesSectorPresenter::OnCloseClicked() {
  CloseView();
  _home.ReloadHome();
}

}  // namespace qs::starscapes
