/*
 * Asks the backend to verify a list of purchases one after another and sums up which were
 * accepted. It finishes nothing in the platform's store; the caller gets the accepted transactions
 * for that. The only change to a purchase is its stage when the backend refuses it.
 */
#include "client/features/payments/kit/impl/store_purchases.h"

#include <map>
#include <utility>

#include "base/log/log.h"

namespace qs::payments {

// Takes its own copy of the list, so the caller's may change during the waits. The entries are
// shared pointers, so a new stage is seen by the caller too.
Task<AppStoreResumeResult> VerifyPurchases(IAppStoreReceiptVerifier& verifier, StorePurchases purchases) {
  AppStoreResumeResult result;
  // One answer of the backend can accept several purchases.
  std::map<std::string, std::shared_ptr<const AppStoreBaseTransaction>> accepted;
  for (const auto& purchase : purchases) {
    const std::string& id = purchase->Transaction->TransactionId;
    // If the answer for purchase 1 also lists purchase 2, the latter is accepted without a request
    // of its own.
    if (!accepted.contains(id)) {
      try {
        const auto transactions = co_await verifier.VerifyResumedTransaction(purchase->Product, purchase->Transaction);
        for (const auto& each : transactions) accepted.insert_or_assign(each->TransactionId, each);
        if (!accepted.contains(id)) Log::Info(nullptr, "Unexpected transaction id {0}. Cannot close transaction.", id);
      } catch (...) {
        const auto failure = std::current_exception();
        Log::Info(nullptr, "Unable to verify resumed transaction {0}", MessageOf(failure));
        // Only this exception marks a purchase as refused. After other failures the stage stays as
        // it was.
        if (As<AppStoreReceiptVerificationException>(failure)) purchase->State = StorePurchase::Stage::Refused;
      }
    }
    if (auto found = accepted.extract(id)) {
      result.DeliveredReceipts.push_back(std::move(found.mapped()));
      // Filled together with DeliveredReceipts, so entries at the same index belong to the same
      // purchase.
      result.Transactions.push_back(purchase->Transaction);
    } else {
      ++result.NumberOfClosedUndeliveredReceipts;
    }
  }
  result.ArePurchasesPending = result.NumberOfClosedUndeliveredReceipts > 0;
  co_return result;
}

}  // namespace qs::payments
