/*
 * Joins the sector view of the star map to the models, the asset downloads and the commands behind
 * it. The payload comes in through PayloadKeeper, and the other objects are injected as the fields
 * are initialised. Loading the sector, showing the map and loading a constellation are separate
 * tasks, while wishes of the player such as opening the shop or another sector have plain methods.
 */
#pragma once

#include <exception>
#include <memory>
#include <optional>

#include "base/container.h"
#include "base/task.h"
#include "client/features/starscapes/commands/starscapes_sector_view_payload.h"
#include "client/features/starscapes/map_screen_presenter.h"
#include "client/features/starscapes/sector/ui/starscapes_sector_view.h"
#include "client/gui/views/payload.h"

namespace qs::app {
class IUIStateModel;
}
namespace qs::seasons {
class IOpenSeasonsViewCommand;
}
namespace qs::views {
class IQuellstarViewManager;
}

namespace qs::starscapes {

class OpenStarscapesSectorCommand;
class ShowPlanetShopCommand;
class StarscapesAssetDownloadManager;
class StarscapesHomeModel;
class StarscapesSectorModel;

class StarscapesSectorPresenter final : public MapScreenPresenter<StarscapesSectorView>,
                                        public views::PayloadKeeper<StarscapesSectorViewPayload> {
 public:
  void Initialize() override;
  void Dispose() override;

 private:
  void ListenToView();

  Task<> Load();
  Task<> ShowMap();
  // An exception_ptr keeps the failure alive after the catch block that caught it has ended.
  void OnLayoutFailed(const std::exception_ptr& failure);

  Task<> LoadConstellation(std::shared_ptr<Constellation> constellation);
  Task<> ShowConstellation();

  void OpenPlanetShop();
  void OpenSector(std::shared_ptr<Sector> sector);
  void OnCloseClicked();

  // These are references, so the injected objects have to outlive the presenter.
  StarscapesSectorModel& _sector = Inject<StarscapesSectorModel>();
  StarscapesHomeModel& _home = Inject<StarscapesHomeModel>();
  StarscapesAssetDownloadManager& _assets = Inject<StarscapesAssetDownloadManager>();
  OpenStarscapesSectorCommand& _openSector = Inject<OpenStarscapesSectorCommand>();
  ShowPlanetShopCommand& _showPlanetShop = Inject<ShowPlanetShopCommand>();
  app::IUIStateModel& _uiState = Inject<app::IUIStateModel>();
  seasons::IOpenSeasonsViewCommand& _openSeasons = Inject<seasons::IOpenSeasonsViewCommand>();
  views::IQuellstarViewManager& _viewManager = Inject<views::IQuellstarViewManager>();

  // The view lets the player select another constellation while one is still loading, so requests
  // can overlap.
  int _constellationRequests = 0;  // only the latest one may change the side panel
};

}  // namespace qs::starscapes
