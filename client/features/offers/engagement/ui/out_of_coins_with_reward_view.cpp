/*
 * Passes the clicks on a popup's buttons on as events for its presenter. The close button may be
 * missing from a popup.
 */
#include "client/features/offers/engagement/ui/out_of_coins_with_reward_view.h"

namespace qs::offers {

void OutOfCoinsWithRewardBaseView::Initialize() {
  RootView::Initialize();
  ConfirmShopButton->Clicked += {this, [this] { ShopClicked(); }};
  ConfirmLobbyButton->Clicked += {this, &OutOfCoinsWithRewardBaseView::OnConfirmLobbyClicked};
  if (CloseButton) CloseButton->Clicked += {this, [this] { CloseClicked(); }};
}

void OutOfCoinsWithRewardBaseView::OnConfirmLobbyClicked() {
  // Both buttons go off before the event is raised, since the action may wait for the backend and
  // a second click would start it again.
  ConfirmShopButton->Interactable = false;
  ConfirmLobbyButton->Interactable = false;
  SecondaryActionClicked();
}

}  // namespace qs::offers
