#include "client/features/store/base_transaction_processor.h"

#include <algorithm>

#include "api/payments/records.h"
#include "base/scope_guard.h"
#include "client/core/errors/error_catalogue.h"
#include "client/features/payments/kit/app_store_error.h"
#include "client/features/payments/payments_service.h"
#include "client/features/payments/store/store_product.h"
#include "client/features/store/payment_error_helper.h"

namespace qs::store {
namespace {

// The upsale has three reels, and shows three values on each.
bool FitsReels(const payments::UpsaleOffer& offer) {
  const auto& awards = offer.Offer().UpsaleAwards;
  return awards.size() == BaseTransactionProcessor::MaximumUpsaleAwardsAllowed &&
         std::ranges::all_of(awards, [](const auto& award) {
           return award->PossibleEnhancements.size() >= BaseTransactionProcessor::ReelVerticalSymbolCount;
         });
}

}  // namespace

void BaseTransactionProcessor::ProcessPayment() {
  if (!std::exchange(_isStarted, true)) Spawn(Process());
}

Task<> BaseTransactionProcessor::Process() {
  const ScopeGuard atEnd([this] { DropListeners(); });
  std::shared_ptr<const payments::PaymentResult> result;
  std::exception_ptr failure;
  try {
    result = co_await Buy();
  } catch (...) {
    failure = std::current_exception();
  }
  // Outside the try block, so that a listener's exception does not turn a success into a failure.
  if (failure) {
    OnPaymentFailed(failure);
  } else {
    OnPaymentSuccess(*result);
  }
}

void BaseTransactionProcessor::OnPaymentSuccess(const payments::PaymentResult& result) {
  const auto offer = std::ranges::find_if(result.UpsaleOffers, [](const auto& each) { return FitsReels(*each); });
  OnSuccess(std::make_shared<const TransactionResult>(
      TransactionResult{.ProductId = result.ProductId,
                        .ProductType = _product->ProductType,
                        .Awards = result.Awards,
                        .BonusAwards = result.BonusAwards,
                        .SpecialRewards = result.SpecialRewards,
                        .UpsaleOffer = offer == result.UpsaleOffers.end() ? nullptr : *offer,
                        .UpsaleAwards = result.UpsaleAwards,
                        .BundleItems = result.BundleItems,
                        .MultiplierId = result.MultiplierId,
                        .OfferId = result.OfferId}));
}

void BaseTransactionProcessor::OnPaymentFailed(const std::exception_ptr& exception) {
  if (IsCancellation(exception)) {  // by a soft restart or a change of the account
    OnCancel();
  } else if (_paymentsService.IsResumptionRequired()) {
    OnFail(errors::PaymentError::ResumptionIncomplete().CloneWithException(exception));
  } else if (PaymentErrorHelper::IsAppStoreCancelAction(exception) ||
             As<payments::PaymentPendingException>(exception)) {
    // A pending payment is no failure: the store tells the player how to pay, and the product is delivered later.
    OnCancel();
  } else {
    OnFail(PaymentErrorHelper::ExtractError(exception, _product));
  }
}

BaseTransactionProcessor::PurchaseTask CatalogTransactionProcessor::Buy() {
  return PaymentsService().PurchaseProductAsync(Product(), _catalog, nullptr, {});
}

void CatalogTransactionProcessor::OnPaymentSuccess(const payments::PaymentResult& result) {
  BaseTransactionProcessor::OnPaymentSuccess(result);
  if (_onSuccess) _onSuccess();
}

}  // namespace qs::store
