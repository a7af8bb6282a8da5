/*
 * Connects the common bridge interface to the Java client for Google, the Facebook login object
 * and the iOS layer for Apple. The Google and Facebook constructors attach the notifier, while the
 * Apple bridge does so in Init. Requests then go out through the native side, and its answers
 * reach the notifier as JSON texts. Where a network gives no answer to a sign-out, the bridge
 * reports one itself.
 */
#include "client/features/account/social/native/impl/native_bridges.h"

#include "base/log/log.h"
#include "client/core/device/java_calls.h"

namespace qs::account {
namespace {

// In the order in which the account's details are asked for.
const std::vector<std::string> kUserFields = {"picture",     "name",       "email",    "id",
                                              "permissions", "first_name", "last_name"};

// A status without permission, whatever its reason, gives Limited; only a given permission gives
// Enabled.
facebook_login::LoginTrackingMode ToLoginTrackingMode(device::AppTrackingStatus status) {
  return IsTrackingPermissionGiven(status) ? facebook_login::LoginTrackingMode::Enabled
                                           : facebook_login::LoginTrackingMode::Limited;
}

}  // namespace

// The Java object is made while the members are initialised, because _nativeBridge is const. The
// lambda captures a shared pointer to the notifier and not this, so the callbacks do not depend on
// the bridge staying alive. A JavaException leaves the constructor, and NativeBridgeFactory then
// goes on without Google.
GoogleAccountNativeBridge::GoogleAccountNativeBridge(std::shared_ptr<SocialAccountNativeEventNotifier> notifier)
    : IConfigurableNativeBridge(std::move(notifier)), _nativeBridge([answers = EventNotifier] {
        const auto text = [](const JavaArguments& texts, std::size_t index) {
          return texts.at(index).As<std::string>();
        };
        // The keys are the method names that the Java side calls, so they must match its interface
        // exactly.
        JavaInterface callback{.Name = "com.orvane.android.googleaccount.SocialAccountCallback"};
        callback.Methods["signInComplete"] = [=](const JavaArguments& texts) {
          answers->SignInComplete(text(texts, 0), text(texts, 1));
        };
        callback.Methods["signOutComplete"] = [=](const JavaArguments& texts) {
          answers->SignOutComplete(text(texts, 0));
        };
        callback.Methods["statusRequestComplete"] = [=](const JavaArguments& texts) {
          answers->StatusRequestComplete(text(texts, 0), text(texts, 1));
        };
        callback.Methods["revoked"] = [=](const JavaArguments& texts) { answers->Revoked(text(texts, 0)); };

        IJavaBridge& java = qs::Platform::Get<IJavaBridge>();
        return java.New("com.orvane.android.googleaccount.SocialAccountClient",
                        device::AndroidComponentsProvider::CurrentActivity(), java.Implement(std::move(callback)));
      }()) {}

void GoogleAccountNativeBridge::Init(const GoogleConfig& config) {
  // The flag is set after the id check, so a call without an id can be followed by a good one.
  // From then on a further call changes nothing, even if it brings another id.
  if (_isInitialised) return;
  if (!config.Id) return Log::Warn(this, "Google auth client id can not be null");
  _isInitialised = true;
  _nativeBridge.Call("init", *config.Id);
}

FacebookAccountNativeBridge::FacebookAccountNativeBridge(
    std::shared_ptr<SocialAccountNativeEventNotifier> notifier,
    std::shared_ptr<IAppTrackingStatusProvider> appTrackingStatusProvider,
    std::shared_ptr<facebook_login::IFacebookLoginNativeBridge> facebookLogin, bool stayLoggedInOnTrackingModeChange)
    : IConfigurableNativeBridge(std::move(notifier)),
      _appTrackingStatusProvider(std::move(appTrackingStatusProvider)),
      _facebookLogin(std::move(facebookLogin)) {
  // The handlers are attached before the login object's Init below, so that an answer given during
  // Init is heard too.
  const auto& answers = _facebookLogin->EventNotifier;
  answers->OnRequestStatusComplete += {EventNotifier.get(), &SocialAccountNativeEventNotifier::StatusRequestComplete};
  answers->OnLoginComplete += {EventNotifier.get(), &SocialAccountNativeEventNotifier::SignInComplete};
  auto status = device::AppTrackingStatus::Authorized;
  if (_appTrackingStatusProvider) {
    // The present status is only remembered for Init; the handler below passes on each later
    // change by itself.
    status = _appTrackingStatusProvider->AppTrackingStatus();
    _appTrackingStatusProvider->AppTrackingStatusUpdated +=
        {this, [this](device::AppTrackingStatus updated) {
           _facebookLogin->SetLoginTrackingMode(ToLoginTrackingMode(updated));
         }};
  }
  _facebookLogin->Init(ToLoginTrackingMode(status), stayLoggedInOnTrackingModeChange);
}

void FacebookAccountNativeBridge::Init(const FacebookConfig& config) {
  // This only stores what SignIn will ask for, since the login object was initialised in the
  // constructor. A config without permissions leaves the earlier ones in place.
  if (!config.Permissions) return Log::Warn(this, "Facebook permissions is null");
  _permissions = *config.Permissions;
}

void FacebookAccountNativeBridge::SignIn() { _facebookLogin->LoginWithUserFields(_permissions, kUserFields); }

void FacebookAccountNativeBridge::SignOut() {
  _facebookLogin->LogOut();
  // The empty text is read as "no error", so a waiting sign-out ends as a success.
  EventNotifier->SignOutComplete({});  // Facebook does not answer
}

void AppleSignInNativeBridge::Init(const AppleConfig&) {
  // The callbacks own a share of the notifier and do not use this, so the layer may call them even
  // after the bridge is gone.
  const auto error =
      _layer->Init([answers = EventNotifier](const std::string& account,
                                             const std::string& error) { answers->SignInComplete(account, error); },
                   [answers = EventNotifier](const std::string& status, const std::string& error) {
                     answers->StatusRequestComplete(status, error);
                   },
                   [answers = EventNotifier](const std::string& reason) { answers->Revoked(reason); });
  try {
    // The text returned by Init does not pass through the notifier, so it is read here. A failure,
    // readable or not, is only logged; callers notice it by IsInitialised.
    const auto failure = AppleSignInAccountFactory().CreateInitError(error);
    if (failure) Log::Warn(this, "Apple sign-in failed to initialise: {0}", failure->ToString());
  } catch (const SocialAccountError& unreadable) {
    Log::Warn(this, "Apple sign-in failed to initialise: {0}", unreadable);
  }
}

}  // namespace qs::account
