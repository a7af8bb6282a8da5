/*
 * Verifies the queued purchases with the backend one after another, then finishes the accepted
 * ones in the platform's store. The first loop sorts purchases into accepted and not accepted, and
 * the second finishes and removes the accepted. The caller's queue is changed along the way, so it
 * shows what is still open at each moment.
 */
#include "client/features/payments/kit/impl/deferred_purchases.h"

#include <map>
#include <utility>

#include "base/completion_source.h"
#include "base/log/log.h"

namespace qs::payments {
namespace {

Task<AppStoreErrorPtr> FinishTransaction(IPurchasingClient& client, const std::string& transactionId) {
  // The callback holds a copy of the source, because this function returns before the answer
  // comes. An error becomes the task's result, not an exception, so the caller's loop goes on
  // after it.
  const CompletionSource<AppStoreErrorPtr> finished;
  client.Finish(transactionId, [finished](const AppStoreErrorPtr& error) { finished.TrySetResult(error); });
  return finished.GetTask();
}

}  // namespace

Task<AppStoreResumeResult> VerifyDeferredPurchases(IPurchasingClient& client, IAppStoreReceiptVerifier& verifier,
                                                   DeferredPurchases& queue) {
  AppStoreResumeResult result;
  // One answer of the backend can accept several purchases.
  std::map<std::string, std::shared_ptr<const AppStoreBaseTransaction>> accepted;
  DeferredPurchases delivered;
  // Walks over a copy, because the body erases from the queue and appends to it, which would
  // invalidate its iterators.
  for (const auto& purchase : DeferredPurchases(queue)) {
    const std::string& id = purchase->Transaction->TransactionId;
    if (!accepted.contains(id)) {
      try {
        const auto transactions = co_await verifier.VerifyResumedTransaction(purchase->Product, purchase->Transaction);
        for (const auto& each : transactions) accepted.insert_or_assign(each->TransactionId, each);
        if (!accepted.contains(id)) Log::Info(nullptr, "Unexpected transaction id {0}. Cannot close transaction.", id);
      } catch (...) {
        Log::Info(nullptr, "Unable to verify resumed transaction {0}", MessageOf(std::current_exception()));
      }
    }
    if (auto found = accepted.extract(id)) {
      result.DeliveredReceipts.push_back(std::move(found.mapped()));
      delivered.push_back(purchase);
    } else {
      ++result.NumberOfClosedUndeliveredReceipts;
      // With A, B, C queued and A not accepted, the queue becomes B, C, A.
      std::erase(queue, purchase);
      queue.push_back(purchase);
    }
  }
  for (const auto& purchase : delivered) {
    const std::string& id = purchase->Transaction->TransactionId;
    // Waits for each answer before the next request: PurchasingClient gives a finish answer to all
    // waiting callbacks, so parallel requests could receive each other's errors.
    if (const auto error = co_await FinishTransaction(client, id)) {
      Log::Warn(nullptr, "Fail to finish transaction transactionId: {0} error: {1}", id, *error);
    }
    std::erase(queue, purchase);
  }
  result.ArePurchasesPending = !queue.empty();
  co_return result;
}

}  // namespace qs::payments
