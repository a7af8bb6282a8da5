/*
 * Declares the presenter that controls the way out of a completed purchase. Its close button and
 * the back button both end in Leave, so the same closing steps run on either route.
 */
#pragma once

#include <memory>

#include "client/features/store/payment_flow/ui/payment_complete_view.h"
#include "client/features/store/transaction_result.h"
#include "client/gui/views/base_presenter.h"
#include "client/gui/views/payload.h"

namespace qs::app {
class ICatalogReloadManager;
}
namespace qs::crm {
class IOpenUpSaleCommand;
}
namespace qs::wallet {
class ICoinWalletModel;
}

namespace qs::store {

// Ends a purchase, or goes on to the offer that follows it.
class PaymentCompletedPresenter final : public views::BaseClosablePresenter<IPaymentCompleteView>,
                                        public views::IPayloadReceiver<std::shared_ptr<const TransactionResult>> {
 public:
  void SetPayload(std::shared_ptr<const TransactionResult> result) override;
  void Initialize() override;

 private:
  // Back must not close the popup directly, as that would skip the offer and leave catalog reloads
  // blocked.
  void OnBackButtonPressed() override { Leave(); }
  void Leave();

  wallet::ICoinWalletModel& _coins = Inject<wallet::ICoinWalletModel>();
  crm::IOpenUpSaleCommand& _openUpSale = Inject<crm::IOpenUpSaleCommand>();
  app::ICatalogReloadManager& _catalogReloads = Inject<app::ICatalogReloadManager>();
  // Must not be null, since Initialize and Leave dereference it without a check.
  std::shared_ptr<const TransactionResult> _result;
};

}  // namespace qs::store
