/*
 * Connects the claim button and the animator to the presenter: a press raises
 * CollectButtonPressed, and the animator's hidden event is passed on as ViewHidden.
 */
#include "client/features/payments/receipts/ui/payment_receipts_popup_view.h"

namespace qs::payments {
namespace {

// Registers the hidden event as the answer to both triggers, since the presenter moves on only
// after ViewHidden.
const bool kHidesWithoutArt = [] {
  using View = PaymentReceiptsPopupView;
  for (const AnimatorHash trigger : {View::CloseHash, View::NextReceiptHash}) {
    AnimatorScript::Add(AnimatorStimulus::Trigger(trigger), View::ReceiptHiddenHash);
  }
  return true;
}();

}  // namespace

void PaymentReceiptsPopupView::Initialize() {
  RootView::Initialize();
  ClaimButton->Clicked += {this, &PaymentReceiptsPopupView::OnClaimClicked};
  _animator->AddListener(ReceiptHiddenHash, {this, &PaymentReceiptsPopupView::OnHidden});
}

void PaymentReceiptsPopupView::OnClaimClicked() {
  // Disabled before the event is raised, so a second press cannot collect the same receipt twice.
  // UpdateView enables it again.
  ClaimButton->Interactable = false;
  CollectButtonPressed();
}

void PaymentReceiptsPopupView::UpdateView(const api::payments::IPaymentTransaction& payment,
                                          const std::string& languageCode, int page, int pageCount) {
  ClaimButton->Interactable = true;
  Receipt->Configure(payment, languageCode);
  PageCounterContainer->SetActive(pageCount > 1);
  PageCounter->Translate(PageCounterLocalizationKey, {page, pageCount});
}

}  // namespace qs::payments
