#pragma once

#include <memory>
#include <string>

#include "api/app_charge/forward.h"
#include "base/cancellation.h"
#include "base/container.h"
#include "base/task.h"

namespace qs::api::app_charge {
class IAppChargeApi;
}
namespace qs::app {
struct ApplicationConfigurationStorage;
}
namespace qs::errors {
class IErrorReporter;
}
namespace qs::utils {
class IUrlNavigationService;
}

namespace qs::shop {

class AppChargeAnalyticsModel;

class AppChargeService final : public Object {
 public:
  Task<std::shared_ptr<api::app_charge::IAppChargeOtpResponse>> GetOneTimePassword(std::string publicKey);
  Task<std::shared_ptr<api::app_charge::IAppChargeCheckoutUrlResponse>> CheckoutAppChargeUrl(
      int catalogId, int productId, std::string offerId, CancellationToken cancellation);
  // Opens the callback of a link, still escaped, with the code that logs the player in to the web store.
  void OpenAppChargeUrl(const std::string& callbackUrl, const std::string& code, const std::string& privateKey);
  // Throws if the browser does not open. The exception does not quote the address, which is a secret.
  void OpenInBrowser(const std::string& address);

 private:
  api::app_charge::IAppChargeApi& _api = Inject<api::app_charge::IAppChargeApi>();
  const app::ApplicationConfigurationStorage& _configuration = Inject<app::ApplicationConfigurationStorage>();
  utils::IUrlNavigationService& _navigation = Inject<utils::IUrlNavigationService>();
  errors::IErrorReporter& _errors = Inject<errors::IErrorReporter>();
  AppChargeAnalyticsModel& _analytics = Inject<AppChargeAnalyticsModel>();
};

}  // namespace qs::shop
