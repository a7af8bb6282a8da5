#pragma once

#include <deque>
#include <exception>
#include <functional>
#include <memory>
#include <optional>
#include <string>
#include <vector>

#include "base/completion_source.h"
#include "base/container.h"
#include "client/features/payments/kit/impl/app_store_events.h"
#include "client/features/payments/kit/impl/store_purchases.h"

namespace qs::kit {
class IEngineLifecycle;
}

namespace qs::payments {

enum class AppStoreState {
  Unknown,
  Initializing,
  Fetching,
  Ready,
  Purchasing,
  Pending,
  Deferred,
  Delivering,
  Resuming
};

// While it is Ready, Pending or Deferred, the store is idle. Each other state ends only with its own operation,
// whatever the platform's store reports meanwhile.
class AppStore final : public Object, public IAppStore {
 public:
  AppStore();

  Task<> Initialise() override;
  Task<AppStoreProducts> RequestProducts(std::vector<std::string> productIds) override;
  Task<std::shared_ptr<const AppStoreBaseTransaction>> BuyProduct(std::string productId) override;
  Task<AppStoreResumeResult> Resume() override;
  Task<> Resync() override;
  bool HasPendingPurchases() const override { return _hasPendingPurchases; }
  void Reconsider() override;

 private:
  struct ProductRequest {
    std::vector<std::string> ProductIds;
    CompletionSource<AppStoreProducts> Outcome;
  };
  struct PurchaseTask {
    std::string ProductId;
    CompletionSource<std::shared_ptr<const AppStoreBaseTransaction>> Outcome;
  };
  using Failed = std::function<void(const std::exception_ptr&)>;
  // Something that was asked of the store while it was not idle.
  struct PendingTask {
    std::function<void()> Start;
    Failed Fail;
  };
  using FetchRecord = void (AppStoreEvents::*)(const AppStoreErrorPtr&) const;

  bool IsIdle() const;
  // Whether requests for products wait until the running operation has ended.
  bool IsQueueing() const;
  void ChangeState(AppStoreState state);
  // Purchases can be resumed only in Deferred, so with any in the queue that is the idle state.
  void BecomeIdle();
  bool HasOwn(StorePurchase::Stage stage) const;
  // A fetch often runs in the background, so a purchase or a resume waits for its end, and starts even if it fails.
  void StartAfterFetch(const std::function<void()>& start);
  void ProcessQueue();
  static void FailAll(const std::deque<PendingTask>& tasks, const std::exception_ptr& reason);

  void OnInitialised(const AppStoreErrorPtr& error);
  void OnPause(bool isPaused);
  Task<> EndUnlessAnswered(Task<std::shared_ptr<const AppStoreBaseTransaction>> purchase);
  void Resync(IPurchasingClient::Callback completed);
  void OnResyncComplete(const AppStoreErrorPtr& error);

  void HandleRequest(const ProductRequest& request);
  void FailRequest(const ProductRequest& request, const std::exception_ptr& failure);
  void Fetch(std::vector<std::string> productIds, FetchRecord record,
             std::function<void(const AppStoreProducts&)> succeeded, Failed failed);

  void HandlePurchase(const PurchaseTask& purchase);
  void StartPurchase(const PurchaseTask& purchase);
  void FailPurchase(const PurchaseTask& purchase, const std::exception_ptr& failure);

  void OnPurchaseComplete(const std::shared_ptr<const AppStoreProduct>& product,
                          const std::shared_ptr<const AppStoreTransaction>& transaction, const AppStoreErrorPtr& error);
  void OnPurchaseFailed(const std::shared_ptr<const AppStoreProduct>& product,
                        const std::shared_ptr<const AppStoreTransaction>& transaction, const AppStoreError& error);
  void OnPaymentPending(const std::string& productId, bool isAwaited);
  Task<> Deliver(PurchaseTask purchase, std::shared_ptr<StorePurchase> bought);
  void Finish(const std::shared_ptr<StorePurchase>& purchase);
  void FetchProductOf(const std::shared_ptr<StorePurchase>& purchase);
  // The backend's answer can never arrive any more: a soft restart can drop the request, and the end of the client
  // does. The purchase stays in the queue. Raises no events, because their listeners may be gone too.
  void OnInterrupted();
  void StartResume(const CompletionSource<AppStoreResumeResult>& outcome);
  Task<> ResumeDeferredPurchases(CompletionSource<AppStoreResumeResult> outcome);

  IPurchasingClient& _client = Inject<IPurchasingClient>();
  IAppStoreReceiptVerifier& _verifier = Inject<IAppStoreReceiptVerifier>();
  kit::IEngineLifecycle& _lifecycle = Inject<kit::IEngineLifecycle>();
  const AppStoreEvents _storeEvents{Inject<IAppStoreLogger>()};

  AppStoreState _state = AppStoreState::Unknown;
  std::optional<CompletionSource<>> _initialisation;
  std::deque<PendingTask> _pendingTasks;
  bool _isProcessingQueue = false;
  std::optional<PurchaseTask> _purchase;  // while it is Purchasing or Delivering
  bool _hasPendingPurchases = false;
  StorePurchases _purchases;  // all that the store has reported and not dropped from its list, also other accounts'
  // How often the store was asked for its list of unfinished purchases, and how often it has answered.
  int _listsAsked = 0;
  int _listsAnswered = 0;
};

}  // namespace qs::payments
