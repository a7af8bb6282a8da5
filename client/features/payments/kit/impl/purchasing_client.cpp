/*
 * Puts requests to the native store and its separate answers back together. Requests go through
 * the bridge, and answers come back through the notifier's events, which the constructor
 * subscribes to. Init must be answered before fetches, purchases and finishes are let through.
 * Fetches run one at a time from a queue and fill a product cache, which later fetches and
 * purchase answers are looked up in. Init and fetch requests also get a time limit, after which
 * the client answers them itself.
 */
#include "client/features/payments/kit/impl/purchasing_client.h"

#include <algorithm>
#include <utility>

#include "base/log/log.h"
#include "base/text.h"
#include "engine/waits.h"

namespace qs::payments {
namespace {

// An answer can get lost, such as while the phone updates its store.
const TimeSpan kLongestAnswer = TimeSpan::FromSeconds(30);

const AppStoreErrorPtr& PluginUninitialisedError() {
  static const AppStoreErrorPtr error =
      std::make_shared<AppStoreError>("Plugin is not initialised", ErrorType::PluginNotInitialised);
  return error;
}

// The native store never answers a request that it refuses with an exception, so the client does.
template <class Request, class Answer>
void SendRequest(Request request, Answer answer) {
  // The refusal is only noted in the catch block and answered after it, so exceptions from the
  // answer's own listeners are not taken for a refusal by the store.
  AppStoreErrorPtr refusal;
  try {
    request();
  } catch (...) {
    const auto reason = std::current_exception();
    refusal =
        std::make_shared<AppStoreError>(MessageOf(reason), ErrorType::Unknown, "", 0, ErrorContext::Bridge, reason);
  }
  if (refusal) answer(refusal);
}

}  // namespace

std::shared_ptr<IPurchasingClient> CreatePurchasingClient(std::shared_ptr<IPurchasingNativeBridge> bridge,
                                                          std::shared_ptr<IAppStoreEventNotifier> notifier) {
  return Make<PurchasingClient>(std::move(bridge), std::move(notifier));
}

PurchasingClient::PurchasingClient(std::shared_ptr<IPurchasingNativeBridge> bridge,
                                   std::shared_ptr<IAppStoreEventNotifier> notifier)
    : _bridge(std::move(bridge)), _notifier(std::move(notifier)) {
  // Subscribing here, before a request can be sent, means that no answer finds the client without
  // a handler.
  _notifier->OnInitComplete += {this, &PurchasingClient::OnInitCompleted};
  _notifier->OnFetchComplete += {this, &PurchasingClient::OnFetchCompleted};
  _notifier->OnPurchaseComplete += {this, &PurchasingClient::OnPurchaseCompleted};
  _notifier->OnResyncComplete += {this, &PurchasingClient::OnResyncCompleted};
  _notifier->OnFinishComplete += {this, &PurchasingClient::OnFinishCompleted};
  _notifier->OnBatchFinishComplete += {this, &PurchasingClient::OnBatchFinishCompleted};
}

void PurchasingClient::Init(Callback completed) {
  Log::Debug(this, "Initialising");
  // The callback must be added before the request, because a refusal is answered inside
  // SendRequest. Added later, it would wait for the next answer.
  _initCallbacks += std::move(completed);
  Spawn(EndUnlessAnswered(_initAnswers, {this, &PurchasingClient::OnInitCompleted}));
  SendRequest([this] { _bridge->Init(); }, [this](const AppStoreErrorPtr& refusal) { OnInitCompleted(refusal); });
}

void PurchasingClient::Fetch(std::vector<std::string> productIds, FetchCallback completed, bool forceUpdate) {
  if (!CheckInitialised([&](const AppStoreErrorPtr& error) { completed({}, error); })) return;
  Log::Debug(this, "Fetching");
  AppStoreProducts cached;
  std::vector<std::string> cachedIds, missingIds;
  for (const std::string& each : productIds) {
    // A forced update treats each id as missing, so the whole list is sent to the store.
    const auto product = forceUpdate ? nullptr : CachedProduct(each);
    (product ? cachedIds : missingIds).push_back(each);
    if (product) cached.push_back(product);
  }
  if (cached.empty()) {
    Log::Debug(this, "Product ids not in cache, fetching all from store");
  } else {
    Log::Debug(this, "Bypassing already fetched ids {0}", Join(cachedIds, ", "));
  }
  // Also true for an empty list of ids, which succeeds with no products. The callback then runs
  // before Fetch returns, even while other fetches are queued.
  if (missingIds.empty()) {
    Log::Debug(this, "List to fetch from app store is empty, bypassing bridge");
    completed(cached, nullptr);
    return;
  }
  Log::Debug(this, "Enqueueing fetch");
  // Keeps all the ids, not just the missing ones. If A is cached and B is not, only B is sent, but
  // the caller gets both, because OnFetchCompleted collects the result from the cache.
  _fetchQueue.push_back({std::move(productIds), std::move(completed)});
  // The front entry is the one in progress, so a size of 1 means that this request is alone and
  // must be sent now. Otherwise OnFetchCompleted sends it when its turn comes.
  if (_fetchQueue.size() > 1) {
    Log::Debug(this, "Fetch queue is busy, delaying fetch");
    return;
  }
  Log::Debug(this, "Fetch queue is not busy, executing fetch");
  SendFetch(missingIds);
}

void PurchasingClient::Purchase(const std::string& productId) {
  // A purchase has no callback of its own. A refusal takes the same way out as a real answer, with
  // neither product nor transaction. No time limit is set here.
  const auto refuse = [this](const AppStoreErrorPtr& error) { OnPurchaseComplete(nullptr, nullptr, error); };
  if (!CheckInitialised(refuse)) return;
  Log::Debug(this, "Purchasing {0}", productId);
  SendRequest([&] { _bridge->Purchase(productId); }, refuse);
}

void PurchasingClient::Finish(const std::string& transactionId, Callback completed) {
  // Uses the callback directly, so this check has to come before the callback is moved away.
  if (!CheckInitialised(completed)) return;
  Log::Debug(this, "Finishing transaction {0}", transactionId);
  _finishCallbacks += std::move(completed);
  SendRequest([&] { _bridge->Finish(transactionId); },
              [this](const AppStoreErrorPtr& refusal) { OnFinishCompleted(refusal); });
}

void PurchasingClient::BatchFinish(const std::vector<std::string>& transactionIds, BatchCallback completed) {
  // Gives each requested id the same error, so a failure of the whole batch has the same shape as
  // a normal answer. It may capture by reference, because it is called only before BatchFinish
  // returns.
  const auto forAll = [&](const AppStoreErrorPtr& error) {
    AppStoreErrors errors;
    for (const std::string& each : transactionIds) errors[each] = error;
    return errors;
  };
  if (!CheckInitialised([&](const AppStoreErrorPtr& error) { completed(forAll(error)); })) return;
  Log::Debug(this, "Finishing transactions {0}", Join(transactionIds, ","));
  _batchFinishCallbacks += std::move(completed);
  SendRequest([&] { _bridge->Finish(transactionIds); },
              [&](const AppStoreErrorPtr& refusal) { OnBatchFinishCompleted(forAll(refusal)); });
}

void PurchasingClient::Resync(Callback completed) {
  // Added before the check, unlike in Finish, because a failed check also goes through
  // OnResyncCompleted, which raises OnResyncComplete and then calls the waiting callbacks.
  _resyncCallbacks += std::move(completed);
  if (!CheckInitialised({this, &PurchasingClient::OnResyncCompleted})) return;
  Log::Debug(this, "Resyncing");
  SendRequest([this] { _bridge->Resync(); }, [this](const AppStoreErrorPtr& refusal) { OnResyncCompleted(refusal); });
}

void PurchasingClient::CheckForUnfinishedTransactions() {
  Log::Debug(this, "CheckForUnfinishedTransactions on application resume");
  // Has no callback of its own, but a refusal ends the resyncs that are waiting, since both share
  // OnResyncCompleted.
  SendRequest([this] { _bridge->CheckForUnfinishedTransactions(); },
              [this](const AppStoreErrorPtr& refusal) { OnResyncCompleted(refusal); });
}

void PurchasingClient::OnInitCompleted(const AppStoreErrorPtr& error) {
  Log::Info(this, "Init completed");
  // Tells the waits started by Init that an answer has come, so they end without reporting a
  // failure.
  ++_initAnswers;
  _isInitialised = true;
  // The flag is already set, so a callback can fetch at once. The event is emptied before it is
  // raised, so a callback added meanwhile waits for the next answer instead of being lost. The
  // other handlers empty theirs in the same way.
  std::exchange(_initCallbacks, {})(error);
}

void PurchasingClient::OnFetchCompleted(const AppStoreProducts& products, const AppStoreErrorPtr& error) {
  Log::Info(this, "Fetch completed");
  if (_fetchQueue.empty()) {
    Log::Warn(this, "No callback was set for this fetch");
    return;
  }
  // Stored before the check for late answers, so the products of a late one still reach the cache.
  for (const auto& each : products) _products[each->ProductId] = each;
  // The answer to an earlier fetch can come late, or twice.
  const auto isFetched = [this](const auto& each) { return std::ranges::count(_fetchedIds, each->ProductId) > 0; };
  // If B is awaited and a late answer brings only A, the request for B stays in front and its time
  // limit keeps running. An empty list must pass, because refusals and timeouts arrive that way,
  // with just an error.
  if (!products.empty() && std::ranges::none_of(products, isFetched)) return;
  ++_fetchAnswers;
  const FetchRequest request = std::move(_fetchQueue.front());
  _fetchQueue.pop_front();
  AppStoreProducts found;
  for (const std::string& each : request.ProductIds) {
    if (auto product = CachedProduct(each)) {
      found.push_back(std::move(product));
    } else {
      Log::Warn(this, "Requested Id {0} was not returned by app store", each);
    }
  }
  // The finished request is already out of the queue and the next one is on its way before the
  // callback runs, so a callback that fetches again finds the queue in order.
  if (!_fetchQueue.empty()) {
    Log::Debug(this, "Fetch queue has {0} remaining, executing next one", _fetchQueue.size());
    SendFetch(_fetchQueue.front().ProductIds);
  }
  // Products and an error can come together: if A was cached and the fetch of B failed, the caller
  // gets A and the error.
  request.Completed(found, error);
}

void PurchasingClient::OnPurchaseCompleted(const std::shared_ptr<const AppStoreTransaction>& transaction,
                                           const AppStoreErrorPtr& error) {
  Log::Info(this, "Purchase completed");
  std::shared_ptr<const AppStoreProduct> product;
  if (transaction) {
    Log::Info(this, "Transaction {0} - {1}", transaction->TransactionId, transaction->ProductId);
    // Only products fetched earlier are known here. For others the product stays null, and the
    // transaction is passed on all the same.
    product = CachedProduct(transaction->ProductId);
    if (product) {
      Log::Debug(this, "Purchased product: {0}", product->ProductId);
    } else {
      Log::Info(this, "No cached product found");
    }
  } else {
    Log::Debug(this, "Transaction is null");
  }
  OnPurchaseComplete(product, transaction, error);
}

void PurchasingClient::OnFinishCompleted(const AppStoreErrorPtr& error) {
  Log::Info(this, "Finish completed");
  std::exchange(_finishCallbacks, {})(error);
}

void PurchasingClient::OnBatchFinishCompleted(const AppStoreErrors& errors) {
  Log::Info(this, "Batch finish completed");
  std::exchange(_batchFinishCallbacks, {})(errors);
}

void PurchasingClient::OnResyncCompleted(const AppStoreErrorPtr& error) {
  Log::Info(this, "Resync completed");
  OnResyncComplete(error);
  std::exchange(_resyncCallbacks, {})(error);
}

bool PurchasingClient::CheckInitialised(const Callback& completed) const {
  if (_isInitialised) return true;
  Log::Debug(this, "Plugin not initialised");
  completed(PluginUninitialisedError());
  return false;
}

void PurchasingClient::SendFetch(std::vector<std::string> productIds) {
  const auto fail = [this](const AppStoreErrorPtr& error) { OnFetchCompleted({}, error); };
  // Must be set before the request goes out, because OnFetchCompleted compares the answer with
  // these ids.
  _fetchedIds = productIds;
  Spawn(EndUnlessAnswered(_fetchAnswers, {this, fail}));
  SendRequest([&] { _bridge->Fetch(productIds); }, fail);
}

Task<> PurchasingClient::EndUnlessAnswered(const int& answers, Callback end) {
  // `answers` is a reference to the client's counter, so it shows answers that come during the
  // delay. If it was 2 at the start and is still 2 afterwards, the request is ended; at 3 nothing
  // happens. The handler called by `end` raises the counter itself.
  const int before = answers;
  co_await Delay(kLongestAnswer);
  if (answers == before) {
    end(std::make_shared<AppStoreError>("The store has not answered.", ErrorType::PurchaseClientNotReady));
  }
}

std::shared_ptr<const AppStoreProduct> PurchasingClient::CachedProduct(const std::string& productId) const {
  const auto found = _products.find(productId);
  return found != _products.end() ? found->second : nullptr;
}

}  // namespace qs::payments
