/*
 * Declares the presenter that stands between a resumed upsale's transaction result and its view.
 * It takes the balances from three wallets, one for each currency, and leaves the reveal of packs
 * to the purchase collection. The result itself is not kept: what is needed later is copied into
 * _config.
 */
#pragma once

#include "client/features/crm/payment_complete/impl/purchase_collection.h"
#include "client/features/crm/payment_complete/ui/upsale_resumption_view.h"
#include "client/gui/views/base_presenter.h"
#include "client/gui/views/payload.h"

namespace qs::store {
class IUpsaleAnalyticsModel;
}
namespace qs::wallet {
class ICoinWalletModel;
class IGemWalletModel;
class IZarnelWalletModel;
}  // namespace qs::wallet

namespace qs::crm {

class UpsaleResumptionPresenter final
    : public views::BasePresenter<UpsaleResumptionView>,
      public views::IPayloadReceiver<std::shared_ptr<const store::TransactionResult>> {
 public:
  static constexpr const char* ResumptionCatalogId = "resumption";

  void SetPayload(std::shared_ptr<const store::TransactionResult> result) override;
  void Initialize() override;
  // Does not depend on a claim, so the catalogs are unblocked however the popup ends.
  void Dispose() override { _purchase.UnblockCatalogs(); }

 private:
  void SynchroniseBalances();
  void OnClaimButtonPressed();
  Task<> Claim(CancellationToken token);

  wallet::ICoinWalletModel& _coins = Inject<wallet::ICoinWalletModel>();
  wallet::IGemWalletModel& _gems = Inject<wallet::IGemWalletModel>();
  wallet::IZarnelWalletModel& _zarnel = Inject<wallet::IZarnelWalletModel>();
  store::IUpsaleAnalyticsModel& _analytics = Inject<store::IUpsaleAnalyticsModel>();
  PurchaseCollection& _purchase = Inject<PurchaseCollection>();
  // Written by SetPayload and read again when the player claims, so it has to outlive the call to
  // Configure.
  UpsaleResumptionViewConfig _config;
  bool _isClaimed = false;
};

}  // namespace qs::crm
