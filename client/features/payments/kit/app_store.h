#pragma once

#include <memory>
#include <string>
#include <vector>

#include "base/task.h"
#include "client/features/payments/kit/purchasing_client.h"

namespace qs {
class Container;
}

namespace qs::payments {

using BaseTransactions = std::vector<std::shared_ptr<const AppStoreBaseTransaction>>;

struct AppStoreResumeResult {
  BaseTransactions DeliveredReceipts;
  std::vector<std::shared_ptr<const AppStoreTransaction>> Transactions;  // the store's, one for each of the receipts
  int NumberOfClosedUndeliveredReceipts = 0;
  bool ArePurchasesPending = false;
};

// Has purchases verified by the backend, before the store consumes them.
class IAppStoreReceiptVerifier {
 public:
  virtual ~IAppStoreReceiptVerifier() = default;

  // Returns the purchase as the backend has accepted it.
  virtual Task<std::shared_ptr<const AppStoreBaseTransaction>> VerifyTransaction(
      std::shared_ptr<const AppStoreProduct> product, std::shared_ptr<const AppStoreTransaction> transaction) = 0;
  // For a purchase that was left unfinished. The product may be null. Returns all transactions that the backend has
  // accepted in its answer. Fails with AppStoreReceiptVerificationException if the backend will never accept it.
  virtual Task<BaseTransactions> VerifyResumedTransaction(std::shared_ptr<const AppStoreProduct> product,
                                                          std::shared_ptr<const AppStoreTransaction> transaction) = 0;
  // Notes whose purchase the store reports for the first time. Returns whether it is the one under way. If that is of
  // another product, isExpected is false.
  virtual bool Claim(const AppStoreTransaction& transaction, bool isExpected) = 0;
  // Whether another game account than the present one has paid. Its purchase waits until that account is signed in.
  virtual bool IsOfAnotherAccount(const AppStoreTransaction& transaction) = 0;
  // The store has listed its unfinished purchases, which are of these products.
  virtual void NoteListed(const std::vector<std::string>& productIds) = 0;
};

// The platform's store, one operation at a time. An operation that the store's state does not allow fails its task.
class IAppStore {
 public:
  virtual ~IAppStore() = default;

  // Each with a product id of the platform's store, but PaymentRecovered with the backend's.
  Event<const std::string&> PaymentDeferred;  // it was bought, but not verified: see Resume
  Event<const std::vector<std::string>&> PaymentRecovered;
  Event<const std::string&> PaymentComplete;
  Event<const std::string&> PaymentCancelled;
  Event<const std::string&> PaymentPending;
  Event<const std::string&> PaymentFailed;
  Event<const std::string&> PaymentStarted;
  // The numbers of deferred purchases before the resume, of those delivered, and of those left.
  Event<int, int, int> ResumptionCompleted;
  Event<int, int, int> ResumptionFailed;
  Event<bool> DeferredPurchasesChanged;

  virtual Task<> Initialise() = 0;
  virtual Task<AppStoreProducts> RequestProducts(std::vector<std::string> productIds) = 0;
  // Returns the verified transaction. Fails with PaymentPendingException if the payment is still to come.
  virtual Task<std::shared_ptr<const AppStoreBaseTransaction>> BuyProduct(std::string productId) = 0;
  // Verifies and finishes the deferred purchases.
  virtual Task<AppStoreResumeResult> Resume() = 0;
  virtual Task<> Resync() = 0;
  // Whether the present game account has deferred purchases. False during a resume.
  virtual bool HasPendingPurchases() const = 0;
  // Call it at each start and when another game account is signed in. Resume then tries again what the backend has
  // refused.
  virtual void Reconsider() = 0;
};

// Creates the app store. The container must bind IPurchasingClient, IAppStoreReceiptVerifier, IAppStoreLogger and
// kit::IEngineLifecycle.
std::shared_ptr<IAppStore> CreateAppStore(Container& container);

}  // namespace qs::payments
