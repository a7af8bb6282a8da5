/*
 * Fills the popup about a full charge with the active charm's skill text, type and icon, and
 * reports its opening and closing to the view model, by which the game's other presenters hold
 * back their own updates.
 */
#pragma once

#include "client/features/charms/in_game/ui/charm_charging_complete_popup_view.h"
#include "client/features/charms/parts/action_invoker_closable_presenter.h"

namespace qs::charms {

class CharmChargingCompleteViewModel;
class CharmsIconsDownloadManager;
class CharmsModel;

class CharmChargingCompletePopupPresenter final
    : public ActionInvokerClosablePresenter<CharmChargingCompletePopupView> {
 public:
  void Initialize() override;
  void Dispose() override;

 private:
  CharmsModel& _charms = Inject<CharmsModel>();
  CharmsIconsDownloadManager& _icons = Inject<CharmsIconsDownloadManager>();
  CharmChargingCompleteViewModel& _viewModel = Inject<CharmChargingCompleteViewModel>();
};

}  // namespace qs::charms
