#include "client/features/charms/in_game/ui/charm_charging_complete_popup_presenter.h"

#include "client/features/charms/assets/charms_icons_download_manager.h"
#include "client/features/charms/in_game/impl/charm_charging_complete_view_model.h"
#include "client/features/charms/models/charms_model.h"

namespace qs::charms {

// The charm can have left the socket already. The popup then has nothing to tell, and closes by itself.
void CharmChargingCompletePopupPresenter::Initialize() {
  View().CloseClicked += {this, &CharmChargingCompletePopupPresenter::OnBackButtonPressed};
  _viewModel.NotifyCharmChargingCompleteViewOpen();
  const auto& charm = _charms.ActiveCharm();
  if (charm) View().Configure(charm->SkillText(), charm->Type(), _icons.GetIcon(charm->AssetId()));
}

void CharmChargingCompletePopupPresenter::Dispose() { _viewModel.NotifyCharmChargingCompleteViewClosed(); }

}  // namespace qs::charms
