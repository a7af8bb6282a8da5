/*
 * Runs one checkout at a time: Execute starts Checkout, which gets the page's address from
 * AppChargeModel and lets AppChargeService open it. If the browser does not open, OpenBrowser
 * cancels the redirect, which takes the loading panel down.
 */
#pragma once

#include <string>

#include "base/task.h"
#include "base/token_source_utils.h"
#include "client/core/app/disposable_command.h"
#include "client/features/shop/webstore/app_charge_web_checkout_command.h"

namespace qs::errors {
class IErrorReporter;
}

namespace qs::shop {

class AppChargeModel;
class AppChargeService;

class AppChargeWebCheckoutCommand final : public app::DisposableCommand, public IAppChargeWebCheckoutCommand {
 public:
  void Execute(const crm::CrmStoreProduct& product) override;
  void Dispose() override;

 private:
  Task<> Checkout(int catalogId, int productId, std::string offerId, CancellationToken token);
  void OpenBrowser(const std::string& url);

  // Each Execute renews it, which cancels the checkout before.
  TokenSourceUtils::Source _checkout;
  AppChargeModel& _model = Inject<AppChargeModel>();
  AppChargeService& _service = Inject<AppChargeService>();
  errors::IErrorReporter& _errors = Inject<errors::IErrorReporter>();
};

}  // namespace qs::shop
