#pragma once

#include <deque>
#include <map>
#include <memory>
#include <string>
#include <vector>

#include "base/object.h"
#include "base/task.h"
#include "client/features/payments/kit/purchasing_client.h"

namespace qs::payments {

class PurchasingClient final : public Object, public IPurchasingClient {
 public:
  using FetchCallback = qs::Callback<const AppStoreProducts&, const AppStoreErrorPtr&>;
  using BatchCallback = qs::Callback<const AppStoreErrors&>;

  PurchasingClient(std::shared_ptr<IPurchasingNativeBridge> bridge, std::shared_ptr<IAppStoreEventNotifier> notifier);

  void Init(Callback completed) override;
  void Fetch(std::vector<std::string> productIds, FetchCallback completed, bool forceUpdate) override;
  void Purchase(const std::string& productId) override;
  void Finish(const std::string& transactionId, Callback completed) override;
  void BatchFinish(const std::vector<std::string>& transactionIds, BatchCallback completed);
  void Resync(Callback completed) override;
  void CheckForUnfinishedTransactions() override;

 private:
  struct FetchRequest {
    std::vector<std::string> ProductIds;
    FetchCallback Completed;
  };

  void OnInitCompleted(const AppStoreErrorPtr& error);
  void OnFetchCompleted(const AppStoreProducts& products, const AppStoreErrorPtr& error);
  void OnPurchaseCompleted(const std::shared_ptr<const AppStoreTransaction>& transaction,
                           const AppStoreErrorPtr& error);
  void OnFinishCompleted(const AppStoreErrorPtr& error);
  void OnBatchFinishCompleted(const AppStoreErrors& errors);
  void OnResyncCompleted(const AppStoreErrorPtr& error);

  // Returns false and tells the caller if the store has not started yet.
  bool CheckInitialised(const Callback& completed) const;
  void SendFetch(std::vector<std::string> productIds);
  // Ends a request that the native store has not answered. `answers` counts its answers to requests of that kind.
  Task<> EndUnlessAnswered(const int& answers, Callback end);
  std::shared_ptr<const AppStoreProduct> CachedProduct(const std::string& productId) const;

  const std::shared_ptr<IPurchasingNativeBridge> _bridge;
  const std::shared_ptr<IAppStoreEventNotifier> _notifier;
  bool _isInitialised = false;
  std::map<std::string, std::shared_ptr<const AppStoreProduct>> _products;
  std::deque<FetchRequest> _fetchQueue;  // the native store is busy with the first
  std::vector<std::string> _fetchedIds;  // what it was asked for
  int _fetchAnswers = 0;
  int _initAnswers = 0;
  // The next answer of a kind goes to everybody who waits for that kind.
  Event<const AppStoreErrorPtr&> _initCallbacks;
  Event<const AppStoreErrorPtr&> _finishCallbacks;
  Event<const AppStoreErrors&> _batchFinishCallbacks;
  Event<const AppStoreErrorPtr&> _resyncCallbacks;
};

}  // namespace qs::payments
