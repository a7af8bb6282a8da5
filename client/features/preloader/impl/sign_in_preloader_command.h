/*
 * Declares the sign-in offer, split into the decision, the wait for the account state and the
 * invitation.
 */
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
class IRestartManager;
}  // namespace qs::app
namespace qs::views {
class IQuellstarViewManager;
}

namespace qs::preloader {

class SignInPreloaderCommand final : public Object, public ISignInPreloaderCommand {
 public:
  Task<> Execute() override;

 private:
  // Whether the player has no account connected. False also if that does not become known soon.
  Task<bool> IsUnconnected() const;
  // Completes when the player closes the screen.
  Task<> Invite();
  // Selects the rule for the offer and is also passed to the screen in its payload.
  bool IsPremium() const { return _configuration.ClientType == device::ClientType::Premium; }
  bool IsPremiumLoginEnabled() const;
  // Not const, because it saves the variant that UpdatePersistentStore reads afterwards.
  bool ShouldShowSocialSignInView();
  void UpdatePersistentStore();

  views::IQuellstarViewManager& _viewManager = Inject<views::IQuellstarViewManager>();
  const app::ApplicationConfigurationStorage& _configuration = Inject<app::ApplicationConfigurationStorage>();
  app::IFeatureFlagsModel& _featureFlags = Inject<app::IFeatureFlagsModel>();
  app::IABTestModel& _abTests = Inject<app::IABTestModel>();
  app::IPersistentStoreModel& _store = Inject<app::IPersistentStoreModel>();
  // The number of restart attempts identifies the current run. If it changes during the wait, the
  // offer is dropped.
  app::IRestartManager& _restarts = Inject<app::IRestartManager>();
  account::ISocialSignInModel& _socialSignIn = Inject<account::ISocialSignInModel>();
  // Stays empty on premium clients, which skip the A/B test, so nothing is stored for them.
  std::string _variant;
};

}  // namespace qs::preloader
