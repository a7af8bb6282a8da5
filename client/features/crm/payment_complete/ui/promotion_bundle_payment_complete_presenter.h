/*
 * Keeps the result of a coin purchase as its payload and turns a press of the collect button into
 * the coroutine Collect, which gets the button's position and the presenter's token. The payload
 * is shared and const, so this class can read the result but not change it.
 */
#pragma once

#include "client/features/crm/payment_complete/impl/purchase_collection.h"
#include "client/features/crm/payment_complete/ui/promotion_bundle_payment_complete_view.h"
#include "client/gui/views/base_presenter.h"
#include "client/gui/views/payload.h"

namespace qs::shop {
class IShopPerksModel;
}

namespace qs::crm {

// Completes a purchase of coins that the shop perk has increased.
class PromotionBundlePaymentCompletePresenter final
    : public views::BasePresenter<PromotionBundlePaymentCompleteView>,
      public views::IPayloadReceiver<std::shared_ptr<const store::TransactionResult>> {
 public:
  void SetPayload(std::shared_ptr<const store::TransactionResult> result) override { _result = std::move(result); }
  void Initialize() override;
  // Doesn't look at _isCollected, so the catalogs are unblocked even if the popup goes before the
  // player has collected.
  void Dispose() override { _purchase.UnblockCatalogs(); }

 private:
  void OnCollectButtonPressed(Vector3 from) { Spawn(Collect(from, Token())); }
  void OnCoinsUpdateAnimationFinished();
  Task<> Collect(Vector3 from, CancellationToken token);
  Task<> LeadOn(CancellationToken token);
  void CloseView() override;

  shop::IShopPerksModel& _shopPerks = Inject<shop::IShopPerksModel>();
  PurchaseCollection& _purchase = Inject<PurchaseCollection>();
  std::shared_ptr<const store::TransactionResult> _result;
  bool _isCollected = false;
  bool _canCloseAfterCoinsUpdate = false;
};

}  // namespace qs::crm
