#include "client/features/preloader/sign_in_preloader_command.h"

#include "api/init/records.h"
#include "base/promise_bridge.h"
#include "client/core/app/ab_test_model.h"
#include "client/core/app/application_configuration_storage.h"
#include "client/core/app/feature_flags_model.h"
#include "client/core/app/persistent_store_model.h"
#include "client/core/wiring/composition.h"
#include "client/core/wiring/installer.h"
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

class SignInPreloaderCommand final : public Object, public ISignInPreloaderCommand {
 public:
  Task<> Execute() override {
    const bool isPremium = _configuration.ClientType == device::ClientType::Premium;
    const bool isDue = isPremium ? IsPremiumLoginEnabled() : ShouldShowSocialSignInView();
    if (!isDue || !_socialSignIn || _socialSignIn->IsAnyAccountConnected()) return Task<>::FromResult();

    // Only the screen owns this promise, so the wait is abandoned when a restart closes the screen.
    const auto closed = Make<Promise<>>();
    _viewManager.OpenView(
        views::ViewDefinitions::PreloaderSignIn,
        {.Payload = views::Payload(PreloaderSignInPayload{closed, isPremium, _configuration.ClientType})});
    UpdatePersistentStore();
    return ToTask(closed);
  }

 private:
  bool IsPremiumLoginEnabled() const {
    const auto flag = _featureFlags.GetFeatureFlag(kPremiumPreloaderFeatureFlag);
    return flag && flag->Value == kIntercomFlagValue;
  }

  bool ShouldShowSocialSignInView() {
    _variant = app::AbTestExtension::GetAbTestVariantByKey(_abTests.ABTests(), kSignInExperimentName);
    if (_variant != kShowOnceVariant) return _variant == kShowAllVariant;
    std::string seen;
    _store.GetValueWithKey(kSocialSignInPersistentStoreKey, seen);
    return seen != kPersistentStoreTrueValue;
  }

  void UpdatePersistentStore() {
    if (_variant == kShowOnceVariant)
      _store.AddOrUpdateKeyAndValue(kSocialSignInPersistentStoreKey, kPersistentStoreTrueValue);
  }

  views::IQuellstarViewManager& _viewManager = Inject<views::IQuellstarViewManager>();
  const app::IApplicationConfigurationStorage& _configuration = Inject<app::IApplicationConfigurationStorage>();
  app::IFeatureFlagsModel& _featureFlags = Inject<app::IFeatureFlagsModel>();
  app::IABTestModel& _abTests = Inject<app::IABTestModel>();
  app::IPersistentStoreModel& _store = Inject<app::IPersistentStoreModel>();
  const std::shared_ptr<account::ISocialSignInModel> _socialSignIn = InjectOptional<account::ISocialSignInModel>();
  std::string _variant;
};

const CompositionStep kSignInPreloaderCommandStep("SignInPreloaderCommand",
                                                  BindTransient<ISignInPreloaderCommand, SignInPreloaderCommand>);

}  // namespace
}  // namespace qs::preloader
