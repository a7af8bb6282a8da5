/*
 * Presents card payments through the completion calls of a purchasing client. Product lookups
 * finish inside the call, while initialising and paying return tasks that free coroutines wait for
 * and then report through a callback tied to the bridge. Exceptions become an AppStoreError on the
 * way, so an operation ends with either a result or an error. Init has to succeed before a
 * purchase can be paid.
 */
#include "client/features/payments/cards/impl/adyen_purchasing_native_bridge.h"

#include "base/log/log.h"
#include "client/features/payments/cards/card_purchasing_client.h"

namespace qs::payments {
namespace {

// Of the exception that is being handled.
AppStoreErrorPtr CurrentError(ErrorType type) {
  // Must run inside a catch block, where current_exception is set. A cancellation overrides the
  // type the caller asked for, so a cancelled payment reports UserCancelled and not ActionFailed.
  const auto failure = std::current_exception();
  if (As<AdyenCancelException>(failure)) type = ErrorType::UserCancelled;
  return std::make_shared<AppStoreError>(MessageOf(failure), type, "", 0, ErrorContext::Bridge, failure);
}

// The functions below do not belong to the bridge: waiting for a payment that never ends must not keep it alive.

Task<> ReportInitialisation(Task<> initialisation, Callback<const AppStoreErrorPtr&> completed) {
  AppStoreErrorPtr error;
  try {
    co_await initialisation;
  } catch (...) {
    error = CurrentError(ErrorType::ActionFailed);
  }
  // Called after the try block, so that an exception from the callback is not caught here and
  // reported a second time.
  completed(error);
}

// Takes the id by value, because the coroutine goes on after Purchase has returned and the
// caller's string may be gone.
Task<> ReportPayment(Task<AdyenTransaction> payment, std::string productId,
                     Callback<const std::shared_ptr<const AppStoreTransaction>&, const AppStoreErrorPtr&> completed) {
  std::shared_ptr<AppStoreTransaction> transaction;
  AppStoreErrorPtr error;
  try {
    const AdyenTransaction paid = co_await payment;
    // Created after the wait, so a failed payment leaves it null.
    transaction = std::make_shared<AppStoreTransaction>();
    transaction->TransactionId = paid.PspReference;
    transaction->ProductId = std::move(productId);
    transaction->ReceiptProvider = AppStoreReceiptProvider::Other;
  } catch (...) {
    error = CurrentError(ErrorType::ActionFailed);
  }
  completed(transaction, error);
}

}  // namespace

std::shared_ptr<IPurchasingClient> CreateCardPurchasingClient(std::shared_ptr<IAdyenRestClient> restClient,
                                                              std::shared_ptr<const IStoreReader> store) {
  const auto adyen = Make<Adyen>(Make<AndroidAdyenPaymentBridge>(), std::move(restClient));
  const auto bridge = Make<AdyenPurchasingNativeBridge>(adyen, std::move(store));
  // The one bridge fills both roles, native bridge and event notifier.
  return CreatePurchasingClient(bridge, bridge);
}

void AdyenPurchasingNativeBridge::Init() {
  _adyen->SetLogLevel(_logLevel);
  Spawn(ReportInitialisation(_adyen->Initialise(), {this, [this](const AppStoreErrorPtr& error) {
                                                      if (error) {
                                                        Log::Warn(this, "Adyen initialization failed {0}",
                                                                  error->Message());
                                                      }
                                                      OnInitComplete(error);
                                                    }}));
}

void AdyenPurchasingNativeBridge::Fetch(const std::vector<std::string>& productIds) {
  AppStoreProducts products;
  AppStoreErrorPtr error;
  try {
    products = _productFetcher.Fetch(productIds);
  } catch (...) {
    error = CurrentError(ErrorType::ActionFailed);
  }
  OnFetchComplete(products, error);
}

void AdyenPurchasingNativeBridge::Purchase(const std::string& productId) {
  std::shared_ptr<const AppStoreProduct> product;
  AppStoreErrorPtr error;
  try {
    product = _productFetcher.Fetch(productId);
  } catch (...) {
    error = CurrentError(ErrorType::ProductNotAvailable);
  }
  // Without a product there is no price to charge, so the payment must not start.
  if (error) return OnPurchaseComplete(nullptr, error);
  Spawn(ReportPayment(_adyen->Pay(product->AmountInMinorUnits, product->LocalizedCurrencyCode), productId,
                      {this, [this](const std::shared_ptr<const AppStoreTransaction>& transaction,
                                    const AppStoreErrorPtr& failure) { OnPurchaseComplete(transaction, failure); }}));
}

void AdyenPurchasingNativeBridge::SetLogLevel(int level) {
  // Kept as well as passed on, because LogLevel answers from it and Init sends it again.
  _logLevel = level;
  _adyen->SetLogLevel(level);
}

}  // namespace qs::payments
