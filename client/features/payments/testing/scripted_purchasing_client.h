#pragma once

#include <deque>
#include <functional>
#include <map>
#include <memory>
#include <set>
#include <string>
#include <utility>
#include <vector>

#include "base/object.h"
#include "base/text.h"
#include "client/features/payments/kit/purchasing_client.h"

namespace qs::payments {

// A platform's store that a test operates. It answers inside the call, or with IsSlow when the test calls Answer(). As
// a real store does, it reports a purchase on each resync until that purchase is finished.
//
//   store.Sell("coins");
//   const auto bought = appStore.BuyProduct("coins");
//   store.ReportPurchase("coins", "t1");
class ScriptedPurchasingClient final : public Object, public IPurchasingClient {
 public:
  // Part of every receipt, signature and JSON, so that a test can search the log for it.
  static constexpr const char* kSecret = "TOP-SECRET";

  void Sell(const std::string& productId, const Decimal& price = Decimal::Parse("1.99")) {
    _products[productId] =
        std::make_shared<const AppStoreProduct>(AppStoreProduct{.ProductId = productId,
                                                                .LocalizedPrice = price,
                                                                .LocalizedPriceString = "$" + price.ToString(),
                                                                .LocalizedCurrencyCode = "USD"});
  }

  // Raised for each call: "init", "fetch coins, gems", "purchase coins", "finish t1", "resync" or "check".
  Event<const std::string&> Called;
  // The calls since the last time, in order.
  std::vector<std::string> TakeCalls() { return std::exchange(_calls, {}); }

  // The answer to the next "init", "fetch", "finish" or "resync" is an error.
  void FailNext(const std::string& call, ErrorType type) { _failures[call] = MakeError(type); }

  bool IsSlow = false;
  // Gives the oldest answer that is still due. Returns false if there is none.
  bool Answer() {
    if (_due.empty()) return false;
    const auto answer = std::move(_due.front());
    _due.pop_front();
    answer();
    return true;
  }

  // Called when the client asks for a purchase. Without it, the purchase waits for one of the reports below.
  std::function<void(const std::string& productId)> Purchased;

  void ReportPurchase(const std::string& productId, const std::string& transactionId,
                      AppStoreTransactionStatus status = AppStoreTransactionStatus::Purchased) {
    Report(ReportPurchaseLater(productId, transactionId, status));
  }
  // Only when the client next asks for the unfinished purchases.
  std::shared_ptr<const AppStoreTransaction> ReportPurchaseLater(
      const std::string& productId, const std::string& transactionId,
      AppStoreTransactionStatus status = AppStoreTransactionStatus::Purchased) {
    const std::string secret = std::string(kSecret) + " of " + transactionId;
    auto transaction = std::make_shared<AppStoreTransaction>();
    transaction->TransactionId = transactionId;
    transaction->ProductId = productId;
    transaction->Receipt = "receipt " + secret;
    transaction->ReceiptSignature = "signature " + secret;
    transaction->ReceiptProvider = AppStoreReceiptProvider::GooglePlay;
    transaction->OriginalJson = "json " + secret;
    transaction->TransactionStatus = status;
    return _unfinished[{transactionId, productId}] = transaction;
  }
  void ReportFailure(ErrorType type) { OnPurchaseComplete(nullptr, nullptr, MakeError(type)); }
  // The store no longer lists the purchase, because it was refunded, for example.
  void Forget(const std::string& transactionId) {
    std::erase_if(_unfinished, [&](const auto& each) { return each.first.first == transactionId; });
  }

  // The transactions that the client has not finished.
  std::vector<std::string> Unfinished() const {
    std::vector<std::string> ids;
    for (const auto& [key, transaction] : _unfinished) ids.push_back(key.first);
    return ids;
  }

  void Init(Callback completed) override {
    Record("init");
    Complete("init", std::move(completed));
  }
  void Fetch(std::vector<std::string> productIds,
             qs::Callback<const AppStoreProducts&, const AppStoreErrorPtr&> completed, bool) override {
    Record("fetch " + Join(productIds, ", "));
    Complete("fetch", [this, productIds, completed](const AppStoreErrorPtr& error) {
      AppStoreProducts found;
      for (const std::string& each : productIds) {
        if (error || !_products.contains(each)) continue;
        _described.insert(each);
        found.push_back(_products[each]);
      }
      completed(found, error);
    });
  }
  void Purchase(const std::string& productId) override {
    Record("purchase " + productId);
    if (Purchased) Purchased(productId);
  }
  void Finish(const std::string& transactionId, Callback completed) override {
    Record("finish " + transactionId);
    if (!_failures.contains("finish")) Forget(transactionId);
    Complete("finish", std::move(completed));
  }
  void Resync(Callback completed) override {
    Record("resync");
    Complete("resync", [this, completed](const AppStoreErrorPtr& error) {
      if (!error) ReportUnfinished();
      OnResyncComplete(error);
      completed(error);
    });
  }
  void CheckForUnfinishedTransactions() override {
    Record("check");
    Complete("check", [this](const AppStoreErrorPtr& error) {
      ReportUnfinished();
      OnResyncComplete(error);
    });
  }

 private:
  void Record(const std::string& call) {
    _calls.push_back(call);
    Called(call);
  }

  static AppStoreErrorPtr MakeError(ErrorType type) {
    return std::make_shared<AppStoreError>("The store failed", type, "json " + std::string(kSecret));
  }

  void Complete(const std::string& call, Callback answer) {
    const auto failure = _failures.extract(call);
    const AppStoreErrorPtr error = failure ? failure.mapped() : nullptr;
    _due.push_back([answer = std::move(answer), error] { answer(error); });
    if (!IsSlow) Answer();
  }

  // Like the real client, adds the product only if it was fetched before.
  void Report(const std::shared_ptr<const AppStoreTransaction>& transaction) {
    const bool isDescribed = _described.contains(transaction->ProductId);
    OnPurchaseComplete(isDescribed ? _products[transaction->ProductId] : nullptr, transaction, nullptr);
  }
  void ReportUnfinished() {
    for (const auto& [key, transaction] : std::map(_unfinished)) Report(transaction);
  }

  std::map<std::string, std::shared_ptr<const AppStoreProduct>> _products;
  std::set<std::string> _described;
  // By the transaction's id and the product, because a transaction that costs nothing has no id.
  std::map<std::pair<std::string, std::string>, std::shared_ptr<const AppStoreTransaction>> _unfinished;
  std::map<std::string, AppStoreErrorPtr> _failures;
  std::deque<std::function<void()>> _due;
  std::vector<std::string> _calls;
};

}  // namespace qs::payments
