/*
 * Subscribes to the store's events in the constructor and turns them into analytics events with an
 * action, an item type and an item id. Single products send their id, recovered payments send a
 * list, and resumptions send their counts as JSON text. Changes of deferred purchases go only to
 * the debug log.
 */
#include "client/features/payments/service/impl/app_store_event_reporter.h"

#include "base/format.h"
#include "base/log/log.h"
#include "base/text.h"
#include "client/core/analytics/analytics_event_service.h"
#include "client/features/payments/kit/app_store.h"

namespace qs::payments {

AppStoreEventReporter::AppStoreEventReporter() {
  const auto reportProduct = [this](Event<const std::string&>& event, const char* actionType) {
    // The handler outlives this helper, so it captures the action's pointer by value; the pointer
    // refers to a string literal.
    event += {this, [this, actionType](const std::string& productId) { Report(actionType, "product", productId); }};
  };
  reportProduct(_appStore.PaymentStarted, "payment_started");
  reportProduct(_appStore.PaymentComplete, "payment_completed");
  reportProduct(_appStore.PaymentCancelled, "payment_cancelled");
  reportProduct(_appStore.PaymentPending, "payment_pending");
  reportProduct(_appStore.PaymentFailed, "payment_failed");
  reportProduct(_appStore.PaymentDeferred, "payment_deferred");
  _appStore.PaymentRecovered += {this, [this](const std::vector<std::string>& productIds) {
                                   // Several products make one event: ids a and b are sent as "[a,
                                   // b]".
                                   Report("payment_recovered", "product", "[" + Join(productIds, ", ") + "]");
                                 }};

  const auto reportResumption = [this](Event<int, int, int>& event, const char* actionType) {
    event +=
        {this, [this, actionType](int open, int closed, int cancelled) {
           // Doubled braces print as single ones. Counts 3, 2 and 1 give { "numOpen" : 3,
           // "numClose" : 2, "invalidCount" : 1 }.
           Report(actionType, "payment_resumption",
                  Format(R"({{ "numOpen" : {0}, "numClose" : {1}, "invalidCount" : {2} }})", open, closed, cancelled));
         }};
  };
  reportResumption(_appStore.ResumptionCompleted, "resumption_completed");
  reportResumption(_appStore.ResumptionFailed, "resumption_failed");
  _appStore.DeferredPurchasesChanged +=
      {this, [this](bool hasDeferred) { Log::Debug(this, "DeferredPurchasesChanged changed: {0}", hasDeferred); }};
}

void AppStoreEventReporter::Report(const std::string& actionType, const std::string& itemType,
                                   const std::string& itemId) const {
  // The result is dropped, so the store's handlers do not wait for the sending.
  _analytics.SendAnalyticsEvent(actionType, itemType, itemId).Ignore();
}

}  // namespace qs::payments
