/*
 * Fills in the two coin amounts of the offer and passes on its button presses, allowing one answer
 * at a time.
 */
#include "client/features/daily_spin/wheel/ui/daily_supreme_spin_wheel_purchase_subview.h"

#include "client/core/utils/currency_format_util.h"

namespace qs::daily_spin {

void DailySupremeSpinWheelPurchaseSubView::Initialize() {
  ContinueButton->Clicked += {this, &DailySupremeSpinWheelPurchaseSubView::OnContinueClicked};
  PurchaseButton->Clicked += {this, &DailySupremeSpinWheelPurchaseSubView::OnPurchaseClicked};
}

void DailySupremeSpinWheelPurchaseSubView::Configure(const PurchaseViewModel& model) {
  CollectCoinAmount->SetText(utils::CurrencyFormatUtil::FormatForceShrunken(model.CurrentCoinAmount));
  WinUpToCoinAmount->SetText(utils::CurrencyFormatUtil::FormatForceShrunken(model.WinUpToCoinAmount));
}

void DailySupremeSpinWheelPurchaseSubView::SetButtonsInteractable(bool interactable) {
  ContinueButton->Interactable = interactable;
  PurchaseButton->Interactable = interactable;
}

void DailySupremeSpinWheelPurchaseSubView::OnContinueClicked() {
  // Switching off both buttons before the event stops a second press from answering the same offer
  // twice, and gives a handler that calls EnableButtons the last word.
  SetButtonsInteractable(false);
  ContinueClicked();
}

void DailySupremeSpinWheelPurchaseSubView::OnPurchaseClicked() {
  // Buying locks the continue button too, so the offer can't be declined while the purchase runs.
  SetButtonsInteractable(false);
  PurchaseClicked();
}

}  // namespace qs::daily_spin
