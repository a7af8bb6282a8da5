#include "client/features/topbar/ui/top_bar_presenter.h"

#include "client/core/app/ab_experiments.h"
#include "client/features/wallet/refresh_wallet_command.h"

namespace qs::topbar {

void TopBarPresenter::Initialize() {
  _parts.End();  // so that a second Initialize does not subscribe twice
  _refreshWallet.Execute();
  View().SetIsRedesignEnabled(app::TopBarAbExperiment::IsTopBarRedesignEnabled(_abTests));

  AddBadges(_parts);
  AddSlotPlay(_parts);
  AddFrenzy(_parts);
  AddBalances(_parts);
  AddButtons(_parts);
  AddOffers(_parts);
  AddFlyInTargets(_parts);
}

}  // namespace qs::topbar
