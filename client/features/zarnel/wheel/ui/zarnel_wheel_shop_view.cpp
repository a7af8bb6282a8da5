/*
 * Shows the states of the shop and turns its buttons into events, while the decisions are left to
 * whoever listens. The rings passed to ConfigureZarnelWheel are kept, because the odds popup is
 * created anew at each opening and filled from them.
 */
#include "client/features/zarnel/wheel/ui/zarnel_wheel_shop_view.h"

#include <utility>

namespace qs::zarnel {

void ZarnelWheelShopView::Initialize() {
  BaseClosableView::Initialize();
  PurchaseCompletePopup->Owner().SetActive(false);
  PurchaseButton->Clicked += {this, &ZarnelWheelShopView::Purchase};
  OddsInfoButton->Clicked += {this, &ZarnelWheelShopView::OpenRewardsOddsInfoPopup};
  PurchaseCompletePopup->ProceedButton->Clicked += {this, &ZarnelWheelShopView::Proceed};
}

void ZarnelWheelShopView::SetLoadingState(bool isLoading) {
  LoadingContainer->SetActive(isLoading);
  Wheel->Owner().SetActive(!isLoading);
  // Both buttons wait for the end of loading. The odds popup, for example, would have no rings to
  // list before then.
  PurchaseButton->Interactable = !isLoading;
  OddsInfoButton->Interactable = !isLoading;
}

void ZarnelWheelShopView::ConfigureZarnelWheel(ZarnelWheelRings rings) {
  _rings = std::move(rings);
  Wheel->ConfigureZarnelWheel(_rings);
}

void ZarnelWheelShopView::ShowPurchaseCompletePopup() { PurchaseCompletePopup->Owner().SetActive(true); }

void ZarnelWheelShopView::Proceed() {
  // Blocks a second click, which would raise the event again and open the spin twice.
  PurchaseCompletePopup->ProceedButton->Interactable = false;
  OpenZarnelWheelSpinView();
}

void ZarnelWheelShopView::OpenRewardsOddsInfoPopup() {
  if (_oddsInfoPopup) return;
  _oddsInfoPopup = &OddsInfoPopupTemplate.Create(&Owner());
  _oddsInfoPopup->OnCloseButtonClick += {this, &ZarnelWheelShopView::CloseRewardsOddsInfoPopup};
  _oddsInfoPopup->ConfigureRewardsOddsInfo(_rings);
  RewardsOddsInfoPopupOpened();
}

void ZarnelWheelShopView::CloseRewardsOddsInfoPopup() {
  // Without an open popup this does nothing, so callers need not check, and the closed event is
  // raised once for each opening.
  if (!_oddsInfoPopup) return;
  Destroy(_oddsInfoPopup->Owner());
  _oddsInfoPopup = nullptr;
  RewardsOddsInfoPopupClosed();
}

}  // namespace qs::zarnel
