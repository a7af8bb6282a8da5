/*
 * Runs the resumption of unfinished purchases and reports it as one success or one failure.
 * ProcessPayment spawns Process, which waits for the payments service and passes the receipts to
 * OnResumed; there they become transaction results, of which one is handed to OnSuccess. The
 * listeners are dropped when Process ends, so a processor serves one run.
 */
#include <algorithm>

#include "api/payments/records.h"
#include "base/log/log.h"
#include "base/scope_guard.h"
#include "base/text.h"
#include "client/core/errors/error_catalogue.h"
#include "client/features/payments/payments_service.h"
#include "client/features/payments/product_types.h"
#include "client/features/store/impl/transaction_processors.h"
#include "client/features/store/payment_error_helper.h"

namespace qs::store {
namespace {

using ResultPtr = std::shared_ptr<const TransactionResult>;

errors::Error Incomplete(const char* reason) {
  return errors::PaymentError::ResumptionIncomplete().CloneWithException(std::make_exception_ptr(Exception(reason)));
}

// The backend knows nothing of this purchase.
bool IsInvalid(api::payments::ITransaction& receipt) {
  // All three signs must hold. A receipt with a blank id is still valid if TransactionWas is set
  // or its product type is known.
  return !receipt.TransactionWas && Trim(receipt.TransactionId).empty() &&
         receipt.ProductType == payments::ProductType::Unknown;
}

// Returns null for a receipt of an unknown kind.
ResultPtr ResultOf(api::payments::ITransaction& receipt) {
  if (const auto* payment = dynamic_cast<api::payments::IPaymentTransaction*>(&receipt)) {
    return std::make_shared<const TransactionResult>(TransactionResult{.ProductType = payment->ProductType,
                                                                       .AlreadyCompleted = payment->TransactionWas,
                                                                       .Awards = payment->Awards,
                                                                       .BonusAwards = payment->BonusAwards,
                                                                       .SpecialRewards = payment->SpecialRewards,
                                                                       .BundleItems = payment->BundleItems,
                                                                       .IsResumedPurchase = true});
  }
  if (const auto* upsale = dynamic_cast<api::payments::IUpsalePaymentTransaction*>(&receipt)) {
    return std::make_shared<const TransactionResult>(
        TransactionResult{.ProductType = payments::ProductType::UpsaleWheel,
                          .AlreadyCompleted = upsale->TransactionWas,
                          .UpsaleAwards = upsale->AwardsInfo});
  }
  return nullptr;
}

}  // namespace

void ResumptionProcessor::ProcessPayment() {
  // A second call does nothing, since the first one sets the flag and the run does not clear it.
  if (!std::exchange(_isStarted, true)) Spawn(Process());
}

Task<> ResumptionProcessor::Process() {
  // The guard acts on every way out, after OnSuccess or OnFail has been raised.
  const ScopeGuard atEnd([this] { DropListeners(); });
  Log::Debug(this, "Start Resumption Processing...");
  std::shared_ptr<const payments::ResumeResult> result;
  std::exception_ptr failure;
  try {
    result = co_await _paymentsService.ResumeAsync();
  } catch (...) {
    failure = std::current_exception();
  }
  // Reported outside the try block, so an exception from a listener is not taken for a failed
  // resumption.
  if (failure) {
    OnFail(PaymentErrorHelper::ExtractError(failure));
  } else {
    OnResumed(*result);
  }
}

void ResumptionProcessor::OnResumed(const payments::ResumeResult& result) {
  const auto& receipts = result.DeliveredReceipts;
  if (receipts.empty()) return OnFail(Incomplete("No Payment Receipt Found"));

  std::vector<ResultPtr> results;
  for (const auto& each : receipts) {
    if (auto delivered = ResultOf(*each)) results.push_back(std::move(delivered));
  }
  // One invalid receipt fails the whole resumption, even if others gave results. A receipt of an
  // unknown kind that is not invalid is just left out, unless no result remains.
  if (results.empty() || std::ranges::any_of(receipts, [](const auto& each) { return IsInvalid(*each); })) {
    return OnFail(Incomplete("No Valid Payment Receipt Found"));
  }
  // The first result not yet completed wins: with a completed one followed by two new ones, the
  // second is reported. If all were completed, the first is.
  const auto news = std::ranges::find_if(results, [](const ResultPtr& each) { return !each->AlreadyCompleted; });
  OnSuccess(news == results.end() ? results.front() : *news);
}

}  // namespace qs::store
