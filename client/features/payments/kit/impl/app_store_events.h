/*
 * Declares the event log that AppStore writes its steps to. Each public method stands for one
 * step, and the private Record sends the events to the logger in a common form.
 */
#pragma once

#include <exception>
#include <memory>
#include <string>

#include "client/features/payments/kit/app_store_logger.h"
#include "client/features/payments/kit/purchasing_client.h"

namespace qs::payments {

// Records each step of the app store. A missing product, transaction or error is null.
class AppStoreEvents {
 public:
  // Keeps only a reference, so the logger must outlive this object.
  explicit AppStoreEvents(IAppStoreLogger& logger) : _appStoreLogger(logger) {}

  void LogEventTryUpdateState(const std::string& fromState, const std::string& toState) const;
  void LogEventOnInitialized() const;
  void LogEventOnInitializedFailed(const std::string& reason) const;
  void LogEventRequestProductsSucceed() const;
  // This method and BuyProductEvents share one signature, because AppStore's FetchRecord is a
  // member pointer of that type and lets a fetch be given either of them. Change both together
  // with that alias.
  void FetchAdditionalProductsEvents(const AppStoreErrorPtr& error) const;
  void BuyProductEvents(const AppStoreErrorPtr& error) const;
  void LogEventBuyProductInitiatePurchase() const;
  void LogEventBuyProductSucceed(const std::string& productId) const;
  void LogEventResumeSucceed() const;
  void LogEventDeferredPaymentVerified(bool pendingItemsExist) const;
  void LogEventOnPurchaseFailed(const std::shared_ptr<const AppStoreProduct>& product,
                                const std::shared_ptr<const AppStoreTransaction>& transaction,
                                const AppStoreError& error) const;
  void LogEventProcessPurchase(const std::shared_ptr<const AppStoreProduct>& product,
                               const std::shared_ptr<const AppStoreTransaction>& transaction) const;
  void LogException(const std::exception_ptr& exception) const;

 private:
  // The empty default serves events that have nothing to tell but their name.
  void Record(const std::string& eventName, const IAppStoreLogger::Payload& payload = {}) const;

  IAppStoreLogger& _appStoreLogger;
};

}  // namespace qs::payments
