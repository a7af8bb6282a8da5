#pragma once

#include <deque>
#include <memory>

#include "client/features/payments/kit/app_store.h"

namespace qs::payments {

// Bought in the platform's store, but not yet verified and finished.
struct DeferredPurchase {
  std::shared_ptr<const AppStoreProduct> Product;  // may be null
  std::shared_ptr<const AppStoreTransaction> Transaction;
};
using DeferredPurchases = std::deque<std::shared_ptr<DeferredPurchase>>;

// Has the backend verify each purchase once, then finishes the accepted ones in the platform's store. A purchase leaves
// the queue when it is finished, so it is not lost if this is interrupted. The others move to the end of the queue.
Task<AppStoreResumeResult> VerifyDeferredPurchases(IPurchasingClient& client, IAppStoreReceiptVerifier& verifier,
                                                   DeferredPurchases& queue);

}  // namespace qs::payments
