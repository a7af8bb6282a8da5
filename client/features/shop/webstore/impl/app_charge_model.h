#pragma once

#include <memory>
#include <string>

#include "base/collections/bindable_property.h"
#include "base/container.h"
#include "base/task.h"
#include "base/token_source_utils.h"
#include "client/core/wiring/model.h"
#include "client/features/shop/webstore/impl/app_charge_data.h"

namespace qs::account {
class IUserModel;
class IUserService;
}  // namespace qs::account
namespace qs::errors {
class IErrorReporter;
}
namespace qs::utils {
class IVirtualEngine;
}
namespace qs::views {
class IInteractionManager;
class LoadingProcess;
}  // namespace qs::views

namespace qs::shop {

class AppChargeAnalyticsModel;
class AppChargeDeepLinkValidator;
class AppChargeOtpViewOpenCommand;
class AppChargeService;

// Leads the player to the web store and back. From the request for a checkout until the player returns from the
// browser, a loading panel covers the client.
class AppChargeModel final : public Model {
 public:
  using Interfaces = TypeList<>;

  AppChargeModel();
  void Initialize() override;
  void Reset() override;

  // The last code for the player to type on a computer; empty at first.
  collections::IBindableProperty<std::string>& OtpCode() { return _otpCode; }

  // Returns the address of the product's checkout page. The caller must open it, or call CancelRedirect. A second
  // checkout cancels the first.
  Task<std::string> CheckoutAppChargeUrl(int catalogId, int productId, std::string offerId, CancellationToken token);
  void CancelRedirect() { _redirectToAppCharge.reset(); }

 private:
  void OnPause(bool isPaused);
  void DropCode();
  void OnLinkReceived(AppChargeData link) { Spawn(RetrieveOtp(std::move(link))); }
  Task<> RetrieveOtp(AppChargeData link);

  collections::MutableBindableProperty<std::string> _otpCode;
  TokenSourceUtils::Source _checkout;
  std::shared_ptr<const views::LoadingProcess> _redirectToAppCharge;  // set while the player is in the browser

  AppChargeService& _service = Inject<AppChargeService>();
  AppChargeDeepLinkValidator& _links = Inject<AppChargeDeepLinkValidator>();
  AppChargeOtpViewOpenCommand& _openOtpView = Inject<AppChargeOtpViewOpenCommand>();
  AppChargeAnalyticsModel& _analytics = Inject<AppChargeAnalyticsModel>();
  account::IUserModel& _user = Inject<account::IUserModel>();
  account::IUserService& _account = Inject<account::IUserService>();
  views::IInteractionManager& _interactions = Inject<views::IInteractionManager>();
  errors::IErrorReporter& _errors = Inject<errors::IErrorReporter>();
  utils::IVirtualEngine& _engine = Inject<utils::IVirtualEngine>();
};

}  // namespace qs::shop
