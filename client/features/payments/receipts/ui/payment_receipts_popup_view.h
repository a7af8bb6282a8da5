#pragma once

#include <string>

#include "api/payments/forward.h"
#include "client/features/payments/receipts/ui/payment_receipt_subview.h"
#include "client/gui/views/root_view.h"
#include "engine/motion/animator.h"
#include "engine/ui/button.h"

namespace qs::payments {

// Turns the receipts like pages. The animation hides each one before the next is filled in.
class PaymentReceiptsPopupView final : public views::RootView {
 public:
  static constexpr widgets::LocalizableKey PageCounterLocalizationKey{"POPUP:APPCHARGE_RECIEPT_OUTOF"};
  static constexpr AnimatorHash CloseHash = "Close";
  static constexpr AnimatorHash NextReceiptHash = "NextReciept";
  static constexpr AnimatorHash ReceiptHiddenHash = "ReceiptPopupHidden";

  Event<> CollectButtonPressed;
  Event<> ViewHidden;

  Ref<PaymentReceiptSubview> Receipt{"_paymentReceiptSubview"};
  Ref<Button> ClaimButton{"_claimButton"};
  Ref<GameObject> PageCounterContainer{"_pageCounterContainer"};
  Ref<widgets::Localizable> PageCounter{"_pageCounter"};

  void Initialize() override;

  // The pages count from 1.
  void UpdateView(const api::payments::IPaymentTransaction& payment, const std::string& languageCode, int page,
                  int pageCount);
  // Both hide the receipt, and then raise ViewHidden.
  void GoToNextPage() { _animator->SetTrigger(NextReceiptHash); }
  void GoToEnd() { _animator->SetTrigger(CloseHash); }

 private:
  void OnClaimClicked();
  void OnHidden() { ViewHidden(); }

  Ref<Animator> _animator{"_animator"};
};

}  // namespace qs::payments
