#include "client/features/offers/out_of_coins/ui/free_spin_lobby_bottom_bar.h"

#include "client/features/offers/engagement_extension_model.h"
#include "client/features/offers/out_of_coins_model.h"
#include "client/gui/views/quellstar_view_manager.h"
#include "client/gui/views/view_definitions.h"

namespace qs::offers {

void FreeSpinLobbyBottomBarPresenter::Initialize() {
  if (_outOfCoins.IsOutOfCoinsV3Enabled() || _engagement.IsFeatureEnabled()) return View().Hide();
  View().ClaimClicked += {this, &FreeSpinLobbyBottomBarPresenter::OpenWheel};
  _outOfCoins.OnFreeSpinTokenUpdated += {this, &FreeSpinLobbyBottomBarPresenter::Refresh};
  _outOfCoins.OnOutOfCoinsBonusUpdated += {this, &FreeSpinLobbyBottomBarPresenter::Refresh};
  Refresh();
}

// The bonus can be gone without an event: the backend had no prize for a wheel that the player has closed.
void FreeSpinLobbyBottomBarPresenter::OpenWheel() {
  if (!_outOfCoins.IsOutOfCoinsBonusReady()) return Refresh();
  _viewManager.OpenView(views::ViewDefinitions::OutOfCoinsPopupWheel);
}

void FreeSpinLobbyBottomBarPresenter::Refresh() {
  View().OnFreeSpinTokenUpdated(_outOfCoins.IsOutOfCoinsBonusReady() && !_outOfCoins.FreeSpinToken());
}

}  // namespace qs::offers
