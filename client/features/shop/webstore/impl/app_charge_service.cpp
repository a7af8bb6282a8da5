/*
 * Passes requests for codes and checkout addresses on to the backend's API and opens the resulting
 * addresses in the browser. OpenAppChargeUrl checks the callback of a link against the configured
 * hosts, adds the code and ends in OpenInBrowser, which checkout pages reach directly.
 */
#include "client/features/shop/webstore/impl/app_charge_service.h"

#include "api/app_charge/client.h"
#include "base/log/log.h"
#include "client/core/app/application_configuration_storage.h"
#include "client/core/errors/error_reporter.h"
#include "client/features/shop/webstore/impl/app_charge_analytics_model.h"
#include "client/features/shop/webstore/impl/callback_address.h"
#include "client/features/web/url_navigation_service.h"

namespace qs::shop {

using namespace api::app_charge;

Task<std::shared_ptr<IAppChargeOtpResponse>> AppChargeService::GetOneTimePassword(std::string publicKey) {
  return _api.GetOtpAuth(std::move(publicKey));
}

Task<std::shared_ptr<IAppChargeCheckoutUrlResponse>> AppChargeService::CheckoutAppChargeUrl(
    int catalogId, int productId, std::string offerId, CancellationToken cancellation) {
  return _api.GetCheckoutUrl(catalogId, productId, std::move(offerId), std::move(cancellation));
}

void AppChargeService::OpenAppChargeUrl(const std::string& callbackUrl, const std::string& code,
                                        const std::string& privateKey) {
  // Parsed here, not taken over from the validator, because the code must go only to a checked
  // address, whoever calls.
  const auto callback = ParseCallback(callbackUrl, _configuration.WebStoreCallbackHosts);
  if (!callback) {
    const Exception failure("The callback is no address of the web store.");
    Log::Warn(this, failure.Message());
    _errors.ReportNewRelicHandledException(
        errors::Error::GenericError().CloneWithException(std::make_exception_ptr(failure)),
        errors::ErrorSeverity::Silent);
    // Returns instead of throwing: the failure is reported here, and an exception would make
    // AppChargeModel log a second one.
    return _analytics.LogIncorrectCallbackUrl();
  }
  // With the path /login, no fragment, code 1234 and key k, the address ends in
  // /login?proofKey=1234&token=k; an empty key leaves out the token part.
  OpenInBrowser(AddCodeToCallback(*callback, code, privateKey));
}

void AppChargeService::OpenInBrowser(const std::string& address) {
  try {
    _navigation.OpenURL(address);
  } catch (...) {
    // Not passed on, because the platform's message can quote the address.
    throw Exception("The web store could not be opened in the browser.");
  }
}

}  // namespace qs::shop
