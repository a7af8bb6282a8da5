/*
 * Runs one store operation at a time as a state machine and keeps a list of the purchases that the
 * store has reported. RequestProducts, BuyProduct and Resume start at once, wait in a queue or
 * fail, depending on the state; callbacks from the client carry them on, and BecomeIdle works out
 * the resting state from the list. A bought item goes through the verifier first and is finished
 * with the store only once credited, so a failed verification leaves it deferred for Resume. Two
 * counts of lists, asked for and answered, show which purchases have lapsed.
 */
#include "client/features/payments/kit/impl/app_store.h"

#include <algorithm>
#include <utility>

#include "base/enum_name.h"
#include "base/log/log.h"
#include "base/promise.h"
#include "base/scope_guard.h"
#include "base/text.h"
#include "client/core/device/kit/engine.h"
#include "engine/waits.h"

namespace qs::payments {
namespace {

// A listener that throws must not stop a purchase halfway.
template <class... Params, class... Args>
void Raise(const Event<Params...>& event, const Args&... args) {
  try {
    event(args...);
  } catch (...) {
    BasePromise::OnCallbackException(std::current_exception());
  }
}

std::exception_ptr ToFailure(const AppStoreError& error) { return std::make_exception_ptr(error); }

// The store covers the client until the player has paid or cancelled, and answers at once.
const TimeSpan kPatience = TimeSpan::FromSeconds(10);

// What costs nothing can lack an id. The receipt then tells which purchase it is.
bool IsSame(const AppStoreTransaction& one, const AppStoreTransaction& other) {
  return one.TransactionId == other.TransactionId && one.ProductId == other.ProductId &&
         (!one.TransactionId.empty() || one.Receipt == other.Receipt);
}

}  // namespace

std::shared_ptr<IAppStore> CreateAppStore(Container& container) { return container.Create<AppStore>(); }

AppStore::AppStore() {
  _client.OnPurchaseComplete += {this, &AppStore::OnPurchaseComplete};
  _client.OnResyncComplete += {this, &AppStore::OnResyncComplete};
}

bool AppStore::IsIdle() const {
  return _state == AppStoreState::Ready || _state == AppStoreState::Pending || _state == AppStoreState::Deferred;
}

bool AppStore::IsQueueing() const {
  return _state == AppStoreState::Initializing || _state == AppStoreState::Fetching ||
         _state == AppStoreState::Resuming;
}

void AppStore::ChangeState(AppStoreState state) {
  if (state == _state) return;
  const AppStoreState from = std::exchange(_state, state);
  Log::Debug(this, "TryUpdateState from {0} to {1} SUCCESS", EnumName(from), EnumName(state));
  _storeEvents.LogEventTryUpdateState(EnumName(from), EnumName(state));
  if (state == AppStoreState::Fetching) return;  // it says nothing about the purchases
  const bool hasPendingPurchases = state == AppStoreState::Deferred;
  // The event marks changes only: Deferred to Resuming raises false, and a return to Deferred
  // raises true. Ready to Purchasing raises nothing.
  if (std::exchange(_hasPendingPurchases, hasPendingPurchases) == hasPendingPurchases) return;
  Raise(DeferredPurchasesChanged, hasPendingPurchases);
}

void AppStore::BecomeIdle() {
  using enum StorePurchase::Stage;
  // Deferred wins over Pending: with one purchase of each kind, Resume must stay possible, and it
  // starts only from Deferred.
  ChangeState(HasOwn(Deferred)  ? AppStoreState::Deferred
              : HasOwn(Pending) ? AppStoreState::Pending
                                : AppStoreState::Ready);
}

bool AppStore::HasOwn(StorePurchase::Stage stage) const {
  return std::ranges::any_of(_purchases, [&](const auto& each) {
    return each->State == stage && !_verifier.IsOfAnotherAccount(*each->Transaction);
  });
}

void AppStore::Reconsider() {
  for (const auto& each : _purchases) {
    // BecomeIdle asks only for Deferred and Pending, so a refused purchase has no effect on the
    // state until this puts it back among the deferred.
    if (each->State == StorePurchase::Stage::Refused) each->State = StorePurchase::Stage::Deferred;
  }
  if (IsIdle()) BecomeIdle();
}

void AppStore::StartAfterFetch(const std::function<void()>& start) {
  if (_state != AppStoreState::Fetching) return start();
  // The failed fetch was somebody else's, so the waiting task starts in that case too, and then
  // succeeds or fails by the state it finds.
  _pendingTasks.push_back({start, [start](const std::exception_ptr&) { start(); }});
}

void AppStore::ProcessQueue() {
  if (_isProcessingQueue) return;  // a task has ended inside the call that started it
  _isProcessingQueue = true;
  const ScopeGuard done([this] { _isProcessingQueue = false; });
  Log::Debug(this, "Start Process Queue, pendingTasks Count: {0}", _pendingTasks.size());
  while (!_pendingTasks.empty() && !IsQueueing()) {
    // Taken off the queue before it starts, because Start can append tasks or cause the queue to
    // be emptied.
    const PendingTask next = std::move(_pendingTasks.front());
    _pendingTasks.pop_front();
    next.Start();
  }
}

void AppStore::FailAll(const std::deque<PendingTask>& tasks, const std::exception_ptr& reason) {
  for (const PendingTask& each : tasks) each.Fail(reason);
}

Task<> AppStore::Initialise() {
  // Callers share one initialisation. Its task is handed out again after success; only a failure
  // clears it and lets a new attempt begin.
  if (_initialisation) return _initialisation->GetTask();
  // A copy, because an error reported inside Init clears the member before the task is returned.
  const CompletionSource<> initialisation = _initialisation.emplace();
  ChangeState(AppStoreState::Initializing);
  _client.Init({this, &AppStore::OnInitialised});
  return initialisation.GetTask();
}

void AppStore::OnInitialised(const AppStoreErrorPtr& error) {
  if (_state != AppStoreState::Initializing) return;
  if (error) {
    _storeEvents.LogEventOnInitializedFailed(error->OriginalJson);
    // Cleared first, so that whoever learns of the failure can try again at once.
    const auto initialisation = std::exchange(_initialisation, std::nullopt);
    const auto tasks = std::exchange(_pendingTasks, {});
    ChangeState(AppStoreState::Unknown);
    FailAll(tasks, ToFailure(*error));
    initialisation->TrySetException(ToFailure(*error));
    return;
  }
  _lifecycle.OnPause += {this, &AppStore::OnPause};
  _storeEvents.LogEventOnInitialized();
  BecomeIdle();
  ProcessQueue();
  _initialisation->TrySetResult();
}

void AppStore::OnPause(bool isPaused) {
  Log::Debug(this, "onResume: _stateMachine.CurrentState = {0}", EnumName(_state));
  if (isPaused || _state == AppStoreState::Resuming) return;
  ++_listsAsked;
  if (_state == AppStoreState::Purchasing) Spawn(EndUnlessAnswered(_purchase->Outcome.GetTask()));
  _client.CheckForUnfinishedTransactions();
  Log::Debug(this, "onResume: 'CheckForUnfinishedTransactions()' is called");
}

// The store's answer can get lost. If the player has paid after all, the store reports that later.
Task<> AppStore::EndUnlessAnswered(Task<std::shared_ptr<const AppStoreBaseTransaction>> purchase) {
  co_await Delay(kPatience);
  // The task is that of the purchase under way when the player came back. If it ended after 4
  // seconds and another began, IsDone is true and the later purchase goes on untouched.
  if (_state != AppStoreState::Purchasing || purchase.IsDone()) co_return;
  // No product and no transaction means the purchase under way, and UserCancelled makes the event
  // PaymentCancelled rather than PaymentFailed. FailPurchase then asks the store for its list.
  OnPurchaseFailed(nullptr, nullptr,
                   AppStoreError("The store has not answered.", ErrorType::UserCancelled, {}, 0, ErrorContext::Bridge,
                                 std::make_exception_ptr(TimeoutException())));
}

void AppStore::Resync(IPurchasingClient::Callback completed) {
  // Counted before the request, so that purchases reported in reply already carry the new number.
  ++_listsAsked;
  _client.Resync(std::move(completed));
}

// A purchase that was reported only before the store was asked for this list is no longer on it: it was refunded, for
// example, or a pending payment has lapsed.
void AppStore::OnResyncComplete(const AppStoreErrorPtr& error) {
  // Lists are matched to requests by count alone. The minimum keeps a list that nobody asked for
  // from running ahead: with 2 asked and 2 answered, it stays 2.
  _listsAnswered = std::min(_listsAnswered + 1, _listsAsked);
  // An error says nothing about the purchases, and none is dropped during a delivery or a resume,
  // yet the answer is counted in each case.
  if (error || _state == AppStoreState::Delivering || _state == AppStoreState::Resuming) return;
  // A purchase last reported at count 1 is dropped when list 2 is answered; one reported at count
  // 2 stays. Credited ones are kept, so that a repeated report is recognised and not delivered
  // twice.
  const auto isListed = [this](const auto& each) { return each->ListsAsked >= _listsAnswered; };
  std::erase_if(_purchases,
                [&](const auto& each) { return each->State != StorePurchase::Stage::Credited && !isListed(each); });
  std::vector<std::string> productIds;
  if (_purchase) productIds.push_back(_purchase->ProductId);  // the player can pay at any moment
  for (const auto& each : _purchases) {
    if (isListed(each)) productIds.push_back(each->Transaction->ProductId);
  }
  _verifier.NoteListed(productIds);
  if (IsIdle()) BecomeIdle();
}

Task<AppStoreProducts> AppStore::RequestProducts(std::vector<std::string> productIds) {
  const ProductRequest request{std::move(productIds), {}};
  HandleRequest(request);
  return request.Outcome.GetTask();
}

void AppStore::HandleRequest(const ProductRequest& request) {
  const std::string state = EnumName(_state);
  Log::Debug(this, "RequestProducts with ids {0} - Current State {1}", Join(request.ProductIds, ", "), state);
  const auto fail = [this, request](const std::exception_ptr& failure) { FailRequest(request, failure); };
  if (_state == AppStoreState::Unknown || IsQueueing()) {
    Log::Debug(this, "RequestProducts - AppStoreState: {0} - Enqueue PendingRequestProductsTask", state);
    // Queued before Initialise is called, in case the answer comes inside that call. A failed
    // initialisation reaches the request through its Fail function, so the task of Initialise
    // itself can be ignored.
    _pendingTasks.push_back({[this, request] { HandleRequest(request); }, fail});
    if (_state == AppStoreState::Unknown) Initialise().Ignore();
  } else if (IsIdle()) {
    Fetch(
        request.ProductIds, &AppStoreEvents::FetchAdditionalProductsEvents,
        [this, request](const AppStoreProducts& products) {
          _storeEvents.LogEventRequestProductsSucceed();
          request.Outcome.TrySetResult(products);
        },
        fail);
  } else {
    const std::string message =
        "Trying to request products while in state " + state + ". This is not supposed to happen.";
    Log::Warn(this, message);
    fail(std::make_exception_ptr(Exception(message)));
  }
}

void AppStore::FailRequest(const ProductRequest& request, const std::exception_ptr& failure) {
  _storeEvents.LogException(failure);
  request.Outcome.TrySetException(failure);
}

void AppStore::Fetch(std::vector<std::string> productIds, FetchRecord record,
                     std::function<void(const AppStoreProducts&)> succeeded, Failed failed) {
  ChangeState(AppStoreState::Fetching);
  const auto onFetched = [=, this](const AppStoreProducts& products, const AppStoreErrorPtr& error) {
    (_storeEvents.*record)(error);
    // Taken first, because a caller can add new tasks as soon as it learns of the failure.
    const auto failedTasks = error ? std::exchange(_pendingTasks, {}) : std::deque<PendingTask>();
    // Idle before anybody is told, so that a purchase waiting for this fetch can find Ready and
    // start, and a caller can make its next request.
    BecomeIdle();
    if (error) {
      failed(ToFailure(*error));
      FailAll(failedTasks, ToFailure(*error));
    } else {
      succeeded(products);
    }
    ProcessQueue();
  };
  _client.Fetch(std::move(productIds), {this, onFetched}, false);
}

Task<std::shared_ptr<const AppStoreBaseTransaction>> AppStore::BuyProduct(std::string productId) {
  const PurchaseTask purchase{std::move(productId), {}};
  if (_state == AppStoreState::Unknown) {
    _pendingTasks.push_back({[this, purchase] { HandlePurchase(purchase); },
                             [purchase](const auto& failure) { purchase.Outcome.TrySetException(failure); }});
    Initialise().Ignore();
  } else {
    StartAfterFetch([this, purchase] { HandlePurchase(purchase); });
  }
  return purchase.Outcome.GetTask();
}

void AppStore::HandlePurchase(const PurchaseTask& purchase) {
  // In a state that is not idle, StartPurchase is sure to refuse, so no fetch is made. An idle
  // state fetches first, and StartPurchase checks the state again afterwards.
  if (!IsIdle()) return StartPurchase(purchase);
  Fetch(
      {purchase.ProductId}, &AppStoreEvents::BuyProductEvents,
      [this, purchase](const AppStoreProducts&) { StartPurchase(purchase); },
      [purchase](const std::exception_ptr& failure) { purchase.Outcome.TrySetException(failure); });
}

void AppStore::StartPurchase(const PurchaseTask& purchase) {
  if (_state != AppStoreState::Ready) {
    const std::string reason = "Cannot transition to Purchasing state from: " + EnumName(_state);
    FailPurchase(purchase, _state == AppStoreState::Pending
                               ? std::make_exception_ptr(EarlierPaymentPendingException(reason))
                               : std::make_exception_ptr(InvalidOperationException(reason)));
    return;
  }
  _purchase = purchase;
  ChangeState(AppStoreState::Purchasing);
  _storeEvents.LogEventBuyProductInitiatePurchase();
  Raise(PaymentStarted, purchase.ProductId);
  _client.Purchase(purchase.ProductId);
}

// If the purchase was the one under way, callers clear _purchase and leave the busy state first,
// because whoever awaits the outcome may buy again at once.
void AppStore::FailPurchase(const PurchaseTask& purchase, const std::exception_ptr& failure) {
  purchase.Outcome.TrySetException(failure);
  // If the store has completed the purchase after all, it reports that now.
  Log::Info(this, "ProcessPurchaseTask is failed, call 'IPurchasingClient.Resync()'");
  Resync({});
  _storeEvents.LogException(failure);
}

// A known purchase is only skipped or finished again. A new one is recorded, and is then announced
// as pending, delivered at once if the player is waiting for it, or deferred until Resume.
void AppStore::OnPurchaseComplete(const std::shared_ptr<const AppStoreProduct>& product,
                                  const std::shared_ptr<const AppStoreTransaction>& transaction,
                                  const AppStoreErrorPtr& error) {
  if (error) return OnPurchaseFailed(product, transaction, *error);
  if (!transaction) {
    return OnPurchaseFailed(product, nullptr, AppStoreError("The transaction is null.", ErrorType::ParsingException));
  }
  const std::string& id = transaction->TransactionId;
  const bool isPending = transaction->TransactionStatus == AppStoreTransactionStatus::Pending;
  if (!isPending) {
    Log::Debug(this, "ProcessPurchase {0}", id);
    _storeEvents.LogEventProcessPurchase(product, transaction);
  }
  const auto known =
      std::ranges::find_if(_purchases, [&](const auto& each) { return IsSame(*each->Transaction, *transaction); });
  // A pending purchase that now comes as paid is no duplicate: it passes on, and its pending
  // record is removed below. One reported as pending twice is a duplicate.
  if (known != _purchases.end() && (isPending || (*known)->State != StorePurchase::Stage::Pending)) {
    Log::Debug(this, "Attempting to add duplicate transaction id {0}", id);
    // The exchange gives the older number. A purchase credited at count 3 and reported again at
    // count 4 is still open in the store, so it is finished again; a second report at count 3 does
    // nothing.
    const bool isStillListed = std::exchange((*known)->ListsAsked, _listsAsked) < _listsAsked;
    if (isStillListed && (*known)->State == StorePurchase::Stage::Credited) Finish(*known);
    return;
  }
  // A pending payment can lack an id until it arrives. The store sells a product again only after that.
  std::erase_if(_purchases, [&](const auto& each) {
    const std::string& pendingId = each->Transaction->TransactionId;
    return each->State == StorePurchase::Stage::Pending && each->Transaction->ProductId == transaction->ProductId &&
           (pendingId.empty() || pendingId == id);
  });

  // An earlier purchase can be reported while the player buys another product, or the same one again.
  const bool isAwaited = _verifier.Claim(
      *transaction, _state == AppStoreState::Purchasing && transaction->ProductId == _purchase->ProductId);
  // Recorded as Deferred even when awaited, so that if the delivery fails, BecomeIdle finds it and
  // Resume can take it up.
  const auto bought = std::make_shared<StorePurchase>(
      product, transaction, isPending ? StorePurchase::Stage::Pending : StorePurchase::Stage::Deferred, _listsAsked);
  _purchases.push_back(bought);
  if (isPending) return OnPaymentPending(transaction->ProductId, isAwaited);
  if (isAwaited) return Spawn(Deliver(*_purchase, bought));

  Log::Debug(this, "No outcome - autodeferred ProcessPurchase {0}", id);
  // While another operation runs, the state stays as it is; the BecomeIdle at its end picks this
  // purchase up.
  if (IsIdle()) BecomeIdle();
  Raise(PaymentDeferred, transaction->ProductId);
  if (!product) FetchProductOf(bought);
}

void AppStore::FetchProductOf(const std::shared_ptr<StorePurchase>& purchase) {
  const std::string& id = purchase->Transaction->ProductId;
  Log::Info(this, "Fetching Product id: {0} as no product metadata", id);
  // The state does not become Fetching, so this holds up no other operation. If it fails, Product
  // stays null, which VerifyResumedTransaction accepts.
  const auto onFetched = [=, this](const AppStoreProducts& products, const AppStoreErrorPtr& error) {
    if (error) return Log::Warn(this, "Fetch Product fails product id: {0} error: {1}", id, *error);
    Log::Info(this, "Fetch Product success product id: {0}", id);
    const auto found = std::ranges::find(products, id, [](const auto& each) { return each->ProductId; });
    if (found == products.end()) return Log::Warn(this, "Product is null when fetching product id: {0}", id);
    purchase->Product = *found;
  };
  _client.Fetch({id}, {this, onFetched}, false);
}

Task<> AppStore::Deliver(PurchaseTask purchase, std::shared_ptr<StorePurchase> bought) {
  ChangeState(AppStoreState::Delivering);
  std::shared_ptr<const AppStoreBaseTransaction> verified;
  std::exception_ptr failure;
  bool isWaiting = true;
  // Applies if the coroutine is destroyed while it waits for the verifier. After the wait, the
  // steps below set the state.
  const ScopeGuard interrupted([&] {
    if (isWaiting) OnInterrupted();
  });
  try {
    verified = co_await _verifier.VerifyTransaction(bought->Product, bought->Transaction);
  } catch (...) {
    failure = std::current_exception();
  }
  isWaiting = false;
  _purchase.reset();
  if (failure) {
    BecomeIdle();
    Log::Info(this,
              As<AppStoreReceiptVerificationException>(failure)
                  ? "Product unverified. Refreshing receipt and deferring"
                  : "Error " + MessageOf(failure) + " prevented verification. Enqueuing transaction and deferring");
    Raise(PaymentDeferred, bought->Product ? bought->Product->ProductId : bought->Transaction->ProductId);
    FailPurchase(purchase, failure);
    co_return;
  }
  Log::Debug(this, "Product delivered {0}. Closing {1}", verified->ProductId, verified->TransactionId);
  // Must come before BecomeIdle, which would otherwise still count this purchase as Deferred and
  // so block the next one.
  Finish(bought);
  BecomeIdle();
  _storeEvents.LogEventBuyProductSucceed(verified->ProductId);
  purchase.Outcome.TrySetResult(verified);
  Raise(PaymentComplete, verified->ProductId);
}

void AppStore::Finish(const std::shared_ptr<StorePurchase>& purchase) {
  // Credited whatever the store answers, so that it is not verified again. If finishing fails,
  // OnPurchaseComplete calls Finish again when a later list reports it.
  purchase->State = StorePurchase::Stage::Credited;
  purchase->ListsAsked = _listsAsked;
  const std::string& id = purchase->Transaction->TransactionId;
  // Without an id, the store could end another one, which is not credited yet. So this one waits until the store lists
  // it again.
  const auto isAtRisk = [](const auto& each) {
    return each->State == StorePurchase::Stage::Deferred && each->Transaction->TransactionId.empty();
  };
  // With two free items without ids, one credited and one still deferred, Finish returns here. The
  // number stored above lets the next list trigger it again, when the other may be credited too.
  if (id.empty() && std::ranges::any_of(_purchases, isAtRisk)) return;
  const auto onFinished = [this, id](const AppStoreErrorPtr& error) {
    if (error) Log::Warn(this, "Fail to finish transaction transactionId: {0} error: {1}", id, *error);
  };
  _client.Finish(id, {this, onFinished});
}

void AppStore::OnInterrupted() {
  _purchase.reset();
  // Written directly, not through ChangeState, so that no log or listener is called while a
  // coroutine is being destroyed. Deferred keeps Resume possible.
  _state = AppStoreState::Deferred;
  _hasPendingPurchases = true;
}

void AppStore::OnPaymentPending(const std::string& productId, bool isAwaited) {
  const auto purchase = isAwaited ? std::exchange(_purchase, std::nullopt) : std::nullopt;
  if (purchase || IsIdle()) BecomeIdle();
  Log::Debug(this, "Payment Pending {0}", productId);
  if (purchase) {
    FailPurchase(*purchase, std::make_exception_ptr(
                                PaymentPendingException("The payment for " + productId + " is still to come.")));
  }
  Raise(PaymentPending, productId);
}

void AppStore::OnPurchaseFailed(const std::shared_ptr<const AppStoreProduct>& product,
                                const std::shared_ptr<const AppStoreTransaction>& transaction,
                                const AppStoreError& error) {
  _storeEvents.LogEventOnPurchaseFailed(product, transaction, error);
  if (_state == AppStoreState::Delivering) return;  // what is being delivered is paid for, so it cannot fail any more
  std::string productId = product ? product->ProductId : transaction ? transaction->ProductId : std::string();
  // A report without a product id is taken to mean the purchase under way. One that names another
  // product is not, and the player's purchase goes on.
  const bool isAwaited = _purchase && (productId.empty() || productId == _purchase->ProductId);
  const auto purchase = isAwaited ? std::exchange(_purchase, std::nullopt) : std::nullopt;
  if (purchase) {
    productId = purchase->ProductId;
  } else {
    // A pending payment was declined. The report may not tell which.
    std::string declined = productId;
    std::erase_if(_purchases, [&](const auto& each) {
      const AppStoreTransaction& pending = *each->Transaction;
      if (each->State != StorePurchase::Stage::Pending) return false;
      // With no product id, every pending payment of the present account is dropped; with one,
      // those of that product, whoever paid. If two go, the event names just one of them.
      if (productId.empty() ? _verifier.IsOfAnotherAccount(pending) : pending.ProductId != productId) return false;
      declined = pending.ProductId;
      return true;
    });
    productId = declined;
  }
  if (purchase || IsIdle()) BecomeIdle();
  if (purchase) FailPurchase(*purchase, ToFailure(error));
  Raise(error.Type == ErrorType::UserCancelled ? PaymentCancelled : PaymentFailed, productId);
}

Task<AppStoreResumeResult> AppStore::Resume() {
  const CompletionSource<AppStoreResumeResult> outcome;
  StartAfterFetch([this, outcome] { StartResume(outcome); });
  return outcome.GetTask();
}

void AppStore::StartResume(const CompletionSource<AppStoreResumeResult>& outcome) {
  if (_state == AppStoreState::Deferred) return Spawn(ResumeDeferredPurchases(outcome));
  const auto refusal =
      std::make_exception_ptr(InvalidOperationException("Cannot transition to Resume state from: " + EnumName(_state)));
  _storeEvents.LogException(refusal);
  outcome.TrySetException(refusal);
}

Task<> AppStore::ResumeDeferredPurchases(CompletionSource<AppStoreResumeResult> outcome) {
  // A snapshot that shares its entries with _purchases: a change of State shows in both, while
  // purchases reported during the wait join only the list and are left for a later resume.
  StorePurchases purchases;
  std::ranges::copy_if(_purchases, std::back_inserter(purchases), [this](const auto& each) {
    return each->State == StorePurchase::Stage::Deferred && !_verifier.IsOfAnotherAccount(*each->Transaction);
  });
  const int open = static_cast<int>(purchases.size());
  ChangeState(AppStoreState::Resuming);
  bool isWaiting = true;
  const ScopeGuard interrupted([&] {
    if (isWaiting) OnInterrupted();
  });
  const auto result = co_await VerifyPurchases(_verifier, purchases);
  isWaiting = false;
  for (const auto& each : purchases) {
    if (std::ranges::count(result.Transactions, each->Transaction)) each->State = StorePurchase::Stage::Credited;
  }
  // A second loop, because Finish holds back a purchase without an id while another such one is
  // Deferred. All credited ones must have left that stage first.
  for (const auto& each : purchases) {
    if (each->State == StorePurchase::Stage::Credited) Finish(each);
  }
  _storeEvents.LogEventDeferredPaymentVerified(result.ArePurchasesPending);

  const int left = result.NumberOfClosedUndeliveredReceipts;
  // With 3 open and 1 left, both events carry 3, 2, 1. With none left only ResumptionCompleted is
  // raised, with all 3 left only ResumptionFailed.
  if (left != open) Raise(ResumptionCompleted, open, open - left, left);
  if (left > 0) Raise(ResumptionFailed, open, open - left, left);
  _storeEvents.LogEventResumeSucceed();
  // After the resumption events, so their listeners still meet Resuming, but before the outcome,
  // whose receiver may buy at once.
  BecomeIdle();
  outcome.TrySetResult(result);
  std::vector<std::string> recovered;
  for (const auto& each : result.DeliveredReceipts) recovered.push_back(each->ProductId);
  Raise(PaymentRecovered, recovered);
  ProcessQueue();
}

Task<> AppStore::Resync() {
  const CompletionSource<> finished;
  // Settles this caller's task only. What the list means for the purchases is worked out in
  // OnResyncComplete, which is bound to an event of the client.
  const auto onSynced = [this, finished](const AppStoreErrorPtr& error) {
    if (error) {
      Log::Debug(this, "'Resync()' failed with {0}", *error);
      finished.TrySetException(ToFailure(*error));
    } else {
      Log::Debug(this, "'Resync()'successful");
      finished.TrySetResult();
    }
  };
  Resync({this, onSynced});
  Log::Debug(this, "'Resync()' is called");
  return finished.GetTask();
}

}  // namespace qs::payments
