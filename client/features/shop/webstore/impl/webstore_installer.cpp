/*
 * Wires the web store feature into the client: its backend API, models, service, commands and the
 * popup's presenter. kSteps contributes the bindings, and kLoadingSteps runs the validator's
 * Enable during loading.
 */
#include "api/app_charge/client.h"
#include "client/core/wiring/composition.h"
#include "client/core/wiring/installer.h"
#include "client/core/wiring/loading_order.h"
#include "client/features/shop/webstore/impl/app_charge_analytics_model.h"
#include "client/features/shop/webstore/impl/app_charge_deep_link_validator.h"
#include "client/features/shop/webstore/impl/app_charge_model.h"
#include "client/features/shop/webstore/impl/app_charge_otp_view_open_command.h"
#include "client/features/shop/webstore/impl/app_charge_service.h"
#include "client/features/shop/webstore/impl/app_charge_web_checkout_command.h"
#include "client/features/shop/webstore/ui/app_charge_otp_presenter.h"

namespace qs::shop {
namespace {

class AppChargeInstaller final : public Installer {
  void BindApi() override { Single<api::app_charge::IAppChargeApi, api::app_charge::AppChargeApi>(); }
  void BindModels() override {
    AllInterfaces<AppChargeAnalyticsModel>();
    AllInterfaces<AppChargeDeepLinkValidator>();
    AllInterfaces<AppChargeModel>();
  }
  void BindServices() override { GetContainer().Bind<AppChargeService>(); }
  void BindCommands() override {
    Transient<IAppChargeWebCheckoutCommand, AppChargeWebCheckoutCommand>();
    // Each user gets its own instance with its own event subscriptions, so StopWaiting affects
    // only the instance that it is called on. AppChargeModel therefore keeps one and calls both
    // Execute and StopWaiting on it.
    GetContainer().Bind<AppChargeOtpViewOpenCommand>().Transient();
  }
  void BindPresenters(views::PresenterBinder& binder) override {
    binder.Bind<AppChargeOtpView, AppChargeOtpPresenter>();
  }
};

const CompositionStep kSteps[] = {
    {"AppChargeInstaller", Install<AppChargeInstaller>},
};

// Until this step, a link that opened the client stays with the deep link provider; Enable then
// picks it up.
const preloader::LoadingStep kLoadingSteps[] = {
    {"AppChargeDeepLinkValidator", preloader::With<AppChargeDeepLinkValidator>(&AppChargeDeepLinkValidator::Enable)},
};

}  // namespace
}  // namespace qs::shop
