#pragma once

#include <memory>
#include <string>

#include "base/container.h"
#include "client/core/app/application_configuration_storage.h"
#include "client/features/preloader/sign_in_preloader_command.h"

namespace qs::account {
class ISocialSignInModel;
}  // namespace qs::account
namespace qs::app {
class IABTestModel;
class IFeatureFlagsModel;
class IPersistentStoreModel;
}  // namespace qs::app
namespace qs::views {
class IQuellstarViewManager;
}

namespace qs::preloader {

class SignInPreloaderCommand final : public Object, public ISignInPreloaderCommand {
 public:
  Task<> Execute() override;

 private:
  bool IsPremiumLoginEnabled() const;
  bool ShouldShowSocialSignInView();
  void UpdatePersistentStore();

  views::IQuellstarViewManager& _viewManager = Inject<views::IQuellstarViewManager>();
  const app::IApplicationConfigurationStorage& _configuration = Inject<app::IApplicationConfigurationStorage>();
  app::IFeatureFlagsModel& _featureFlags = Inject<app::IFeatureFlagsModel>();
  app::IABTestModel& _abTests = Inject<app::IABTestModel>();
  app::IPersistentStoreModel& _store = Inject<app::IPersistentStoreModel>();
  account::ISocialSignInModel& _socialSignIn = Inject<account::ISocialSignInModel>();
  std::string _variant;
};

}  // namespace qs::preloader
