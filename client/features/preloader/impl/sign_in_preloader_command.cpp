#include "client/features/preloader/impl/sign_in_preloader_command.h"

#include "api/init/records.h"
#include "base/promise_bridge.h"
#include "client/core/app/ab_test_model.h"
#include "client/core/app/feature_flags_model.h"
#include "client/core/app/persistent_store_model.h"
#include "client/features/account/social_sign_in_model.h"
#include "client/features/preloader/ui/preloader_sign_in_presenter.h"
#include "client/gui/views/quellstar_view_manager.h"
#include "client/gui/views/view_definitions.h"

namespace qs::preloader {
namespace {

constexpr const char* kPremiumPreloaderFeatureFlag = "feature_premium_login";
constexpr const char* kIntercomFlagValue = "enabled_intercom";
constexpr const char* kSignInExperimentName = "social_login_landing";
constexpr const char* kShowOnceVariant = "display_once";
constexpr const char* kShowAllVariant = "display_all";
constexpr const char* kSocialSignInPersistentStoreKey = "social_login_landing_seen";
constexpr const char* kPersistentStoreTrueValue = "true";

}  // namespace

Task<> SignInPreloaderCommand::Execute() {
  const bool isPremium = _configuration.ClientType == device::ClientType::Premium;
  const bool isDue = isPremium ? IsPremiumLoginEnabled() : ShouldShowSocialSignInView();
  if (!isDue || _socialSignIn.IsAnyAccountConnected()) return Task<>::FromResult();

  // Only the screen owns this promise, so the wait is abandoned when a restart closes the screen.
  const auto closed = Make<Promise<>>();
  _viewManager.OpenView(
      views::ViewDefinitions::PreloaderSignIn,
      {.Payload = views::Payload(PreloaderSignInPayload{closed, isPremium, _configuration.ClientType})});
  UpdatePersistentStore();
  return ToTask(closed);
}

bool SignInPreloaderCommand::IsPremiumLoginEnabled() const {
  const auto flag = _featureFlags.GetFeatureFlag(kPremiumPreloaderFeatureFlag);
  return flag && flag->Value == kIntercomFlagValue;
}

bool SignInPreloaderCommand::ShouldShowSocialSignInView() {
  _variant = app::AbTestExtension::GetAbTestVariantByKey(_abTests.ABTests(), kSignInExperimentName);
  if (_variant != kShowOnceVariant) return _variant == kShowAllVariant;
  std::string seen;
  _store.GetValueWithKey(kSocialSignInPersistentStoreKey, seen);
  return seen != kPersistentStoreTrueValue;
}

void SignInPreloaderCommand::UpdatePersistentStore() {
  if (_variant == kShowOnceVariant)
    _store.AddOrUpdateKeyAndValue(kSocialSignInPersistentStoreKey, kPersistentStoreTrueValue);
}

}  // namespace qs::preloader
