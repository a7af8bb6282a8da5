#pragma once

#include <exception>
#include <memory>
#include <optional>

#include "base/container.h"
#include "base/task.h"
#include "client/features/starscapes/commands/starscapes_sector_view_payload.h"
#include "client/features/starscapes/sector/ui/starscapes_sector_view.h"
#include "client/gui/views/base_presenter.h"
#include "client/gui/views/payload.h"

namespace qs::app {
class IRestartManager;
class IUIStateModel;
}  // namespace qs::app
namespace qs::errors {
class IErrorReporter;
}
namespace qs::network {
class INetworkReachability;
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

class StarscapesSectorPresenter final : public views::BaseClosablePresenter<StarscapesSectorView>,
                                        public views::IPayloadReceiver<StarscapesSectorViewPayload> {
 public:
  void SetPayload(StarscapesSectorViewPayload payload) override { _payload = std::move(payload); }
  void Initialize() override;
  void Dispose() override;

 private:
  void OnTransitionInFinished() override;
  void ListenToView();

  Task<> Load();
  Task<> ShowMap();
  void OnLoadFailed(const std::exception_ptr& failure);
  void OnLayoutFailed(const std::exception_ptr& failure);

  Task<> LoadConstellation(std::shared_ptr<Constellation> constellation);
  Task<> ShowConstellation();

  void OpenPlanetShop();
  void OpenSector(std::shared_ptr<Sector> sector);
  void OnCloseClicked();
  bool HasPlayerLeft() const { return CloseAlreadyRequested || !HasView(); }

  StarscapesSectorModel& _sector = Inject<StarscapesSectorModel>();
  StarscapesHomeModel& _home = Inject<StarscapesHomeModel>();
  StarscapesAssetDownloadManager& _assets = Inject<StarscapesAssetDownloadManager>();
  OpenStarscapesSectorCommand& _openSector = Inject<OpenStarscapesSectorCommand>();
  ShowPlanetShopCommand& _showPlanetShop = Inject<ShowPlanetShopCommand>();
  app::IRestartManager& _restarts = Inject<app::IRestartManager>();
  app::IUIStateModel& _uiState = Inject<app::IUIStateModel>();
  errors::IErrorReporter& _errors = Inject<errors::IErrorReporter>();
  network::INetworkReachability& _network = Inject<network::INetworkReachability>();
  seasons::IOpenSeasonsViewCommand& _openSeasons = Inject<seasons::IOpenSeasonsViewCommand>();
  views::IQuellstarViewManager& _viewManager = Inject<views::IQuellstarViewManager>();

  StarscapesSectorViewPayload _payload;
  int _constellationRequests = 0;  // only the latest one may change the side panel
};

}  // namespace qs::starscapes
