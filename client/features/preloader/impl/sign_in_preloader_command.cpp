/*
 * Decides whether to offer a social sign-in and waits until the player closes the offer. Execute
 * first picks the rule for the client type: a feature flag for premium clients, an A/B test for
 * the others. Only when an offer is due does it wait for the account state and open the screen.
 * The variant found by the test stays in _variant, because Invite needs it later to record the
 * offer.
 */
#include "client/features/preloader/impl/sign_in_preloader_command.h"

#include "api/init/records.h"
#include "base/promise_bridge.h"
#include "client/core/app/ab_test_model.h"
#include "client/core/app/feature_flags_model.h"
#include "client/core/app/persistent_store_model.h"
#include "client/core/app/restart_manager.h"
#include "client/features/account/social_sign_in_model.h"
#include "client/features/preloader/ui/preloader_sign_in_presenter.h"
#include "client/gui/views/quellstar_view_manager.h"
#include "client/gui/views/view_definitions.h"
#include "engine/engine.h"
#include "engine/waits.h"

namespace qs::preloader {
namespace {

constexpr const char* kPremiumPreloaderFeatureFlag = "feature_premium_login";
constexpr const char* kIntercomFlagValue = "enabled_intercom";
constexpr const char* kSignInExperimentName = "social_login_landing";
constexpr const char* kShowOnceVariant = "display_once";
constexpr const char* kShowAllVariant = "display_all";
constexpr const char* kSocialSignInPersistentStoreKey = "social_login_landing_seen";
constexpr const char* kPersistentStoreTrueValue = "true";
constexpr double kLongestWaitSeconds = 10;

}  // namespace

Task<> SignInPreloaderCommand::Execute() {
  const bool isDue = IsPremium() ? IsPremiumLoginEnabled() : ShouldShowSocialSignInView();
  if (isDue && co_await IsUnconnected()) co_await Invite();
}

// Without the networks, the offer would have no buttons. The next start can make it instead.
Task<bool> SignInPreloaderCommand::IsUnconnected() const {
  const auto now = [] { return Engine::Current().Time().SinceStart; };
  const double end = now() + kLongestWaitSeconds;
  const int run = _restarts.RestartAttempts();
  // Gives up after the time limit, so a wait begun at second 25 ends just after second 35. The
  // captured locals live in the coroutine frame and stay valid while it waits.
  const auto isDecided = [&] {
    return _socialSignIn.IsAnyAccountConnected() || _socialSignIn.AreAccountsKnown().has_value() || now() > end ||
           run != _restarts.RestartAttempts();
  };
  if (!isDecided()) co_await WaitUntil(isDecided);
  // Tested again, because a timeout or a restart also ends the wait. An empty optional does not
  // equal true, so unknown accounts mean no offer.
  co_return run == _restarts.RestartAttempts() && !_socialSignIn.IsAnyAccountConnected() &&
      _socialSignIn.AreAccountsKnown() == true;
}

Task<> SignInPreloaderCommand::Invite() {
  // Only the screen owns this promise, so the wait is abandoned when a restart closes the screen.
  const auto closed = Make<Promise<>>();
  _viewManager.OpenView(
      views::ViewDefinitions::PreloaderSignIn,
      {.Payload = views::Payload(PreloaderSignInPayload{closed, IsPremium(), _configuration.ClientType})});
  // Recorded once the screen is open, not when it closes, so quitting in between still counts as
  // seen.
  UpdatePersistentStore();
  return ToTask(closed);
}

bool SignInPreloaderCommand::IsPremiumLoginEnabled() const {
  // A missing flag counts as disabled, like any value other than the expected one.
  const auto flag = _featureFlags.GetFeatureFlag(kPremiumPreloaderFeatureFlag);
  return flag && flag->Value == kIntercomFlagValue;
}

bool SignInPreloaderCommand::ShouldShowSocialSignInView() {
  _variant = app::AbTestExtension::GetAbTestVariantByKey(_abTests.ABTests(), kSignInExperimentName);
  // Only the show-once variant consults the store. An unknown variant means no offer.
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
