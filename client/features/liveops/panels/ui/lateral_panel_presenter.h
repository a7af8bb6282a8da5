/*
 * Declares the presenter that joins the side panel view to the models that decide its content. The
 * models are injected as references at construction, before Initialize subscribes to them, and
 * _hasEvents remembers whether the last configuration had events.
 */
#pragma once

#include "client/features/liveops/panels/ui/lateral_panel_lobby_view.h"
#include "client/gui/views/base_presenter.h"

namespace qs::app {
// Forward declarations are enough, since only references are held here; the source file includes
// the full types.
class ITopbarModel;
class IUIStateModel;
}  // namespace qs::app
namespace qs::lobby {
class ICrmInSlotModel;
}
namespace qs::missions {
class IMissionProgressPackModel;
}
namespace qs::offers {
class IOutOfCoinsModel;
}

namespace qs::liveops {

// For the side panels of the lobby and of slot games.
class LateralPanelPresenter final : public views::BasePresenter<LateralPanelLobbyView> {
 public:
  void Initialize() override;

 private:
  void ConfigureView();
  void OnEventChanged();
  void OnOutOfCoinsTokenUpdated();
  void OnProgressPackUpdated();
  bool IsOutOfCoinsTokenAvailable() const;

  app::ITopbarModel& _topbar = Inject<app::ITopbarModel>();
  ILiveOpsModel& _liveOps = Inject<ILiveOpsModel>();
  offers::IOutOfCoinsModel& _outOfCoins = Inject<offers::IOutOfCoinsModel>();
  app::IUIStateModel& _uiState = Inject<app::IUIStateModel>();
  lobby::ICrmInSlotModel& _crmInSlot = Inject<lobby::ICrmInSlotModel>();
  missions::IMissionProgressPackModel& _progressPack = Inject<missions::IMissionProgressPackModel>();
  bool _hasEvents = false;
};

}  // namespace qs::liveops
