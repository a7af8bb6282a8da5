/*
 * Wraps the SDK's calls so that an exception from one ends in a silent report instead of reaching
 * the service. Each method passes its call to Try as a lambda. Where there is a result, the lambda
 * writes it to a captured local, which keeps its default if the call throws.
 */
#include "client/features/marketing/tracking/impl/attribution_tracker.h"

#include "api/init/records.h"
#include "client/core/errors/error_catalogue.h"
#include "client/core/errors/error_reporter.h"
#include "client/features/marketing/tracking/attribution_sdk.h"

namespace qs::marketing {

// Catches whatever the call throws and passes the original along inside the reported exception.
// The name is that of the SDK's method, so a failed SetUserId reads "AppsFlyer Internal
// ErrorAppsFlyer.setCustomerUserId".
template <class Call>
void AttributionTracker::Try(std::string_view name, Call call) {
  try {
    call();
  } catch (...) {
    // The monitoring knows these texts without a space.
    const AttributionException failure("AppsFlyer Internal ErrorAppsFlyer." + std::string(name),
                                       std::current_exception());
    _errors.ReportNewRelicHandledException(
        errors::AppsFlyerError::AppsFlyerInternalError().CloneWithException(std::make_exception_ptr(failure)),
        errors::ErrorSeverity::Silent);
  }
}

bool AttributionTracker::Start(const api::init::IAppsflyerConfiguration& settings) {
  bool isStarted = false;
  Try("start", [&] {
    isStarted = _sdk.Start({.DeveloperKey = settings.DeveloperKey,
                            .AppId = settings.AppId,
                            .PermissionTimeout = TimeSpan::FromSeconds(60)});
  });
  _areEventsReported = settings.EventReportingEnabled;
  return isStarted;
}

void AttributionTracker::SetUserId(const std::string& userId) {
  Try("setCustomerUserId", [&] { _sdk.SetCustomerUserId(userId); });
}

void AttributionTracker::SetCurrencyCode(const std::string& currencyCode) {
  Try("setCurrencyCode", [&] { _sdk.SetCurrencyCode(currencyCode); });
}

void AttributionTracker::SetPushToken(const std::string& token) {
  // The service passes on the token it finds at the start, which may still be empty.
  if (token.empty()) return;
  Try("updateServerUninstallToken", [&] { _sdk.SetUninstallToken(token); });
}

void AttributionTracker::TrackPayment(const std::string& currency, const std::string& price, int quantity) {
  if (!_areEventsReported) return;
  Try("sendEvent", [&] {
    _sdk.SendEvent("af_purchase",
                   {{"af_currency", currency}, {"af_revenue", price}, {"af_quantity", std::to_string(quantity)}});
  });
}

// A call that throws also gives an empty id, and the service then leaves it out of the conversion
// data.
std::string AttributionTracker::InstallationId() {
  std::string id;
  Try("getAppsFlyerId", [&] { id = _sdk.InstallationId(); });
  return id;
}

}  // namespace qs::marketing
