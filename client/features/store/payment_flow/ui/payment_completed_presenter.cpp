/*
 * Drives the popup at the end of a purchase: the payload supplies the balances, Initialize links
 * the close button, and Leave decides what comes next. SetPayload has to run before Initialize,
 * which already reads the result.
 */
#include "client/features/store/payment_flow/ui/payment_completed_presenter.h"

#include <utility>

#include "client/core/app/catalog_reload_manager.h"
#include "client/features/crm/payment_complete/open_up_sale_command.h"
#include "client/features/rewards/award_extensions.h"
#include "client/features/wallet/balance_math.h"
#include "client/features/wallet/wallet_model.h"

namespace qs::store {

using rewards::AwardExtensions;
using rewards::AwardType;

void PaymentCompletedPresenter::SetPayload(std::shared_ptr<const TransactionResult> result) {
  _result = std::move(result);
  if (!AwardExtensions::HasType(_result->Awards, AwardType::Coins)) return;
  // With a displayed balance of 100 and an award of 50, the view gets 100 and 150.
  const std::int64_t balance = _coins.DisplayBalance().Value();
  View().Configure(balance, wallet::Plus(balance, AwardExtensions::GetAmount(_result->Awards, AwardType::Coins)));
}

void PaymentCompletedPresenter::Initialize() {
  if (_result->AlreadyCompleted) _coins.SynchronizeDisplayBalance();
  View().CloseClicked += {this, &PaymentCompletedPresenter::Leave};
}

void PaymentCompletedPresenter::Leave() {
  _coins.SynchronizeDisplayBalance();
  // The offer takes over here, so this popup neither closes itself nor unblocks catalog reloads.
  if (_result->UpsaleOffer) return _openUpSale.Execute(_result);
  _catalogReloads.UnBlockCatalogReload();
  CloseView();
}

}  // namespace qs::store
