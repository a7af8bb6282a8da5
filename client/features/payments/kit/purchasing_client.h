#pragma once

#include <functional>
#include <map>
#include <memory>
#include <optional>
#include <string>
#include <vector>

#include "base/event.h"
#include "client/features/payments/app_store_product.h"
#include "client/features/payments/kit/app_store_error.h"
#include "client/features/payments/kit/app_store_transaction.h"

namespace qs::payments {

using AppStoreProducts = std::vector<std::shared_ptr<const AppStoreProduct>>;
using AppStoreErrorPtr = std::shared_ptr<const AppStoreError>;   // null means success
using AppStoreErrors = std::map<std::string, AppStoreErrorPtr>;  // by transaction id

// The platform's store, with callbacks. Main thread only.
class IPurchasingClient {
 public:
  using Callback = qs::Callback<const AppStoreErrorPtr&>;

  virtual ~IPurchasingClient() = default;

  // The result of any purchase, also of one that an earlier run left unfinished. The product and the transaction may be
  // null.
  Event<const std::shared_ptr<const AppStoreProduct>&, const std::shared_ptr<const AppStoreTransaction>&,
        const AppStoreErrorPtr&>
      OnPurchaseComplete;
  // The store has reported all unfinished purchases. Raised once for each Resync or CheckForUnfinishedTransactions.
  Event<const AppStoreErrorPtr&> OnResyncComplete;

  virtual void Init(Callback completed) = 0;
  // Products that the store has described before come from a cache, unless forceUpdate is set.
  virtual void Fetch(std::vector<std::string> productIds,
                     qs::Callback<const AppStoreProducts&, const AppStoreErrorPtr&> completed, bool forceUpdate) = 0;
  virtual void Purchase(const std::string& productId) = 0;
  // Consumes a purchase that was delivered.
  virtual void Finish(const std::string& transactionId, Callback completed) = 0;
  // Lets the store report unfinished purchases again.
  virtual void Resync(Callback completed) = 0;
  virtual void CheckForUnfinishedTransactions() = 0;
};

// Receives the answers of a native store as JSON texts, on any thread. A missing text is nullopt.
class IAppStoreNativeCallbacks {
 public:
  using Text = std::optional<std::string>;

  virtual ~IAppStoreNativeCallbacks() = default;

  virtual void InitComplete(Text jsonError) = 0;
  virtual void FetchComplete(Text jsonProducts, Text jsonError) = 0;
  virtual void PurchaseComplete(Text jsonPayment, Text jsonError) = 0;
  virtual void FinishComplete(Text jsonError) = 0;
  virtual void BatchFinishComplete(Text jsonError) = 0;
  virtual void ResyncComplete(Text jsonPayments, Text jsonError) = 0;
};

// Raises the answers of a native store on the main thread.
class IAppStoreEventNotifier {
 public:
  virtual ~IAppStoreEventNotifier() = default;

  Event<const AppStoreErrorPtr&> OnInitComplete;
  Event<const AppStoreProducts&, const AppStoreErrorPtr&> OnFetchComplete;
  Event<const std::shared_ptr<const AppStoreTransaction>&, const AppStoreErrorPtr&> OnPurchaseComplete;
  Event<const AppStoreErrorPtr&> OnFinishComplete;
  Event<const AppStoreErrors&> OnBatchFinishComplete;
  Event<const AppStoreErrorPtr&> OnResyncComplete;
};

// Sends requests to a native store, which answers through IAppStoreNativeCallbacks. An answer can get lost or come
// twice.
class IPurchasingNativeBridge {
 public:
  virtual ~IPurchasingNativeBridge() = default;

  virtual void Init() = 0;
  virtual void Fetch(const std::vector<std::string>& productIds) = 0;
  virtual void Purchase(const std::string& productId) = 0;
  virtual void Finish(const std::string& transactionId) = 0;
  virtual void Finish(const std::vector<std::string>& transactionIds) = 0;
  virtual void Resync() = 0;
  virtual void CheckForUnfinishedTransactions() = 0;
  virtual int LogLevel() const = 0;
  virtual void SetLogLevel(int level) = 0;
};

// Reads the answers of one platform's store. A blank text gives nothing. An unreadable one throws AppStoreError.
class IAppStoreObjectFactory {
 public:
  virtual ~IAppStoreObjectFactory() = default;

  virtual AppStoreProducts CreateProducts(const std::string& json) const = 0;
  virtual std::shared_ptr<const AppStoreTransaction> CreateTransaction(const std::string& json) const = 0;
  virtual AppStoreErrorPtr CreateError(const std::string& json) const = 0;
  virtual AppStoreErrors CreateBatchError(const std::string& json) const = 0;
};

// Creates the client of a native store. The bridge sends the client's requests, and the notifier raises the answers.
std::shared_ptr<IPurchasingClient> CreatePurchasingClient(std::shared_ptr<IPurchasingNativeBridge> bridge,
                                                          std::shared_ptr<IAppStoreEventNotifier> notifier);

}  // namespace qs::payments
