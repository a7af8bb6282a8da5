/*
 * Wires the social sign-in feature into the container: the backend API, the native bridge, the
 * sign-in service and the model on top of them. The service and its native client are transient,
 * since the model resolves a new service for each set-up while an older one may still be finishing
 * its work. The debug configuration decides whether the real or the mock model stands behind
 * ISocialSignInModel.
 */
#include "api/social_networks/client.h"
#include "client/core/app/configuration/mock_services_usage_configuration.h"
#include "client/core/debug/mock_services_usage_configuration_model.h"
#include "client/core/wiring/catch_up_step.h"
#include "client/core/wiring/composition.h"
#include "client/core/wiring/installer.h"
#include "client/features/account/social/impl/app_tracking_status_provider.h"
#include "client/features/account/social/impl/mock_social_sign_in_model.h"
#include "client/features/account/social/impl/social_account_rest_client.h"
#include "client/features/account/social/impl/social_sign_in_model.h"
#include "client/features/account/social/impl/social_sign_in_service.h"
#include "client/features/account/social/native/native_bridge_factory.h"

namespace qs::account {
namespace {

std::shared_ptr<ISocialAccountClient> CreateNativeClient(Container& container) {
  constexpr bool kStaysLoggedIn = true;
  return MakeSocialAccountClient(
      container.Get<INativeBridgeFactory>().Create(container.Resolve<IAppTrackingStatusProvider>(), kStaysLoggedIn));
}

class SocialSignServiceInstaller final : public Installer {
  void BindApi() override {
    Single<api::social_networks::ISocialNetworkApi, api::social_networks::SocialNetworkApi>();
    GetContainer().Bind<SocialAccountRestClient>();
  }
  void BindServices() override {
    Single<INativeBridgeFactory, NativeBridgeFactory>();
    Single<IAppTrackingStatusProvider, AppTrackingStatusProvider>();
    // The factory runs anew for each service, so a new service does not initialise the client that
    // a former one still uses.
    GetContainer().BindFactory<ISocialAccountClient>(CreateNativeClient).Transient();
    GetContainer().Bind<SocialSignInService>().Transient();
  }
};

void BindSocialSignInModel(Container& container) {
  const auto& mocks = container.Get<debug::IMockServicesUsageConfigurationModel>().Configuration;
  // Without a debug configuration the real model is bound.
  if (mocks && mocks->UseMockSocialSignInModel) {
    BindModel<ISocialSignInModel, MockSocialSignInModel>(container);
  } else {
    BindModel<ISocialSignInModel, SocialSignInModel>(container);
  }
}

const CompositionStep kSteps[] = {
    {"SocialSignServiceInstaller", Install<SocialSignServiceInstaller>},
    {"SocialSignInModel", BindSocialSignInModel},
};

// Both entries can share CatchUp because it looks at the model's state and repeats just the part
// that failed, the set-up or the list.
const app::CatchUpStep kCatchUps[] = {
    {"/social_networks/configs", preloader::With<ISocialSignInModel>(&ISocialSignInModel::CatchUp)},
    {"/social_networks/list", preloader::With<ISocialSignInModel>(&ISocialSignInModel::CatchUp)},
};

}  // namespace
}  // namespace qs::account
