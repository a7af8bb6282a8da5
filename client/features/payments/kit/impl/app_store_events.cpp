/*
 * Turns what happens in the app store into named events with text payloads and hands them to the
 * logger. Each event method picks a name, adds the values that explain it and goes through Record,
 * which sets the channel and the common prefix. Exceptions skip Record, because the logger takes
 * them through a separate call. The methods are const and keep nothing between calls, so the order
 * of events is simply the order in which the caller reports them.
 */
#include "client/features/payments/kit/impl/app_store_events.h"

namespace qs::payments {
namespace {

constexpr const char* kChannel = "MobilePaymentsChannel";

// A null product or transaction leaves its keys out instead of logging them empty. With both null
// the payload is empty.
IAppStoreLogger::Payload PurchasePayload(const std::shared_ptr<const AppStoreProduct>& product,
                                         const std::shared_ptr<const AppStoreTransaction>& transaction) {
  IAppStoreLogger::Payload payload;
  if (product) {
    payload["productId"] = product->ProductId;
    payload["productJson"] = product->OriginalJson;
  }
  if (transaction) {
    payload["transactionId"] = transaction->TransactionId;
    payload["receipt"] = transaction->Receipt;
    payload["transactionJson"] = transaction->OriginalJson;
  }
  return payload;
}

}  // namespace

void AppStoreEvents::LogEventTryUpdateState(const std::string& fromState, const std::string& toState) const {
  Record("TryUpdateState", {{"fromState", fromState}, {"toState", toState}});
}

void AppStoreEvents::LogEventOnInitialized() const { Record("OnInitialized"); }

void AppStoreEvents::LogEventOnInitializedFailed(const std::string& reason) const {
  Record("OnInitializedFailed", {{"reason", reason}});
}

void AppStoreEvents::LogEventRequestProductsSucceed() const { Record("RequestProductsSucceed"); }

void AppStoreEvents::FetchAdditionalProductsEvents(const AppStoreErrorPtr& error) const {
  // A null error means success, so one call records exactly one of the two events.
  if (!error) return Record("FetchAdditionalProductsSucceed");
  Record("FetchAdditionalProductsFailed", {{"reason", error->OriginalJson}});
}

// Has the same two outcomes as FetchAdditionalProductsEvents, but under names of its own, so a
// fetch made for a purchase can be told apart in the log.
void AppStoreEvents::BuyProductEvents(const AppStoreErrorPtr& error) const {
  if (!error) return Record("BuyProductFetchAdditionalProductsSucceed");
  Record("BuyProductFetchAdditionalProductsFailed", {{"reason", error->OriginalJson}});
}

void AppStoreEvents::LogEventBuyProductInitiatePurchase() const { Record("BuyProductInitiatePurchase"); }

void AppStoreEvents::LogEventBuyProductSucceed(const std::string& productId) const {
  Record("BuyProductSucceed", {{"productId", productId}});
}

void AppStoreEvents::LogEventResumeSucceed() const { Record("ResumeSucceed"); }

void AppStoreEvents::LogEventDeferredPaymentVerified(bool pendingItemsExist) const {
  Record("DeferredPaymentVerified", {{"pendingItemsExist", pendingItemsExist ? "True" : "False"}});
}

void AppStoreEvents::LogEventOnPurchaseFailed(const std::shared_ptr<const AppStoreProduct>& product,
                                              const std::shared_ptr<const AppStoreTransaction>& transaction,
                                              const AppStoreError& error) const {
  auto payload = PurchasePayload(product, transaction);
  // The reason is added to the purchase's own keys, so a failure without product and transaction
  // still says why it happened.
  payload["reason"] = error.OriginalJson;
  Record("OnPurchaseFailed", payload);
}

void AppStoreEvents::LogEventProcessPurchase(const std::shared_ptr<const AppStoreProduct>& product,
                                             const std::shared_ptr<const AppStoreTransaction>& transaction) const {
  Record("ProcessPurchase", PurchasePayload(product, transaction));
}

void AppStoreEvents::LogException(const std::exception_ptr& exception) const {
  _appStoreLogger.RecordPaymentException(kChannel, exception);
}

void AppStoreEvents::Record(const std::string& eventName, const IAppStoreLogger::Payload& payload) const {
  // The prefix is added only here, so callers pass the bare name: "OnInitialized" is logged as
  // "AppStore-OnInitialized".
  _appStoreLogger.RecordEvent(kChannel, "AppStore-" + eventName, payload);
}

}  // namespace qs::payments
