#pragma once

#include <memory>
#include <vector>

#include "client/features/payments/kit/app_store.h"

namespace qs::payments {

// What the platform's store has reported.
struct StorePurchase {
  enum class Stage {
    Pending,   // the payment is still to come
    Deferred,  // paid, but not credited yet
    Refused,   // the backend will never credit it; it is asked once more after each start
    Credited,  // the store can report it until it knows that the purchase is finished
  };

  std::shared_ptr<const AppStoreProduct> Product;  // may be null
  std::shared_ptr<const AppStoreTransaction> Transaction;
  Stage State{};
  int ListsAsked = 0;  // how often the store was asked for its list when it last reported this purchase
};
using StorePurchases = std::vector<std::shared_ptr<StorePurchase>>;

// Has the backend verify each purchase once. The accepted ones are then to be finished in the platform's store.
Task<AppStoreResumeResult> VerifyPurchases(IAppStoreReceiptVerifier& verifier, StorePurchases purchases);

}  // namespace qs::payments
