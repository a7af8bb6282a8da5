#include "client/features/account/social/native/impl/facebook_login.h"

#include "base/main_thread.h"
#include "client/core/device/java_calls.h"

namespace qs::account::facebook_login {

std::function<void(const std::string&, const std::string&)> NativeCallbacksEventNotifier::Raise(
    Answer NativeCallbacksEventNotifier::* answer) {
  return [self = Self(this), answer](const std::string& first, const std::string& second) {
    MainThread::Run([self, answer, first, second] { ((*self).*answer)(first, second); });
  };
}

AndroidNativeBridge::AndroidNativeBridge()
    : _nativeFacebookLogin([this] {
        using Notifier = NativeCallbacksEventNotifier;
        const auto forward = [this](Notifier::Answer Notifier::* answer) {
          return [raise = EventNotifier->Raise(answer)](const JavaArguments& texts) {
            raise(texts.at(0).As<std::string>(), texts.at(1).As<std::string>());
          };
        };
        IJavaBridge& java = qs::Platform::Get<IJavaBridge>();
        return java.New(
            "com.orvane.android.facebooklogin.FacebookLogin",
            java.Implement({.Name = "com.orvane.android.facebooklogin.NativeCallback",
                            .Methods = {{"onLoginResponse", forward(&Notifier::OnLoginComplete)},
                                        {"onUserDetailsResponse", forward(&Notifier::OnRequestUserDetailsComplete)},
                                        {"onRequestStatusResponse", forward(&Notifier::OnRequestStatusComplete)},
                                        {"onAccessTokenChanged", forward(&Notifier::OnAccessTokenChanged)}}}),
            device::AndroidComponentsProvider::CurrentActivity());
      }()) {}

void AndroidNativeBridge::Init(LoginTrackingMode, bool) {
  if (_isInitialised) return;
  _isInitialised = true;
  _nativeFacebookLogin.Call("init");
}

void AndroidNativeBridge::Login(const Texts& permissions) { _nativeFacebookLogin.Call("login", permissions); }

void AndroidNativeBridge::LoginWithUserFields(const Texts& permissions, const Texts& userFields) {
  _nativeFacebookLogin.Call("loginWithUserFields", permissions, userFields);
}

void AndroidNativeBridge::RequestUserDetails(const Texts& userFields) {
  _nativeFacebookLogin.Call("requestUserDetails", userFields);
}

void AndroidNativeBridge::RequestStatus() { _nativeFacebookLogin.Call("requestStatus"); }

void AndroidNativeBridge::LogOut() { _nativeFacebookLogin.Call("logOut"); }

void AndroidNativeBridge::SetLogLevel(int level) {
  if (std::exchange(_logLevel, level) != level) _nativeFacebookLogin.Call("setLogLevel", level);
}

bool AndroidNativeBridge::IsLoggedIn() const { return _nativeFacebookLogin.Call<bool>("isLoggedIn"); }

void IosNativeBridge::Init(LoginTrackingMode mode, bool stayLoggedInOnTrackingModeChange) {
  if (_isInitialised) return;
  _stayLoggedInOnTrackingModeChange = stayLoggedInOnTrackingModeChange;
  _isInitialised = true;
  using Notifier = NativeCallbacksEventNotifier;
  _layer->Init(EventNotifier->Raise(&Notifier::OnLoginComplete),
               EventNotifier->Raise(&Notifier::OnRequestStatusComplete),
               EventNotifier->Raise(&Notifier::OnRequestUserDetailsComplete),
               EventNotifier->Raise(&Notifier::OnAccessTokenChanged));
  SetLoginTrackingMode(mode);
}

void IosNativeBridge::Login(const Texts& permissions) {
  ApplyTrackingMode();
  _layer->Login(permissions);
}

void IosNativeBridge::LoginWithUserFields(const Texts& permissions, const Texts& userFields) {
  ApplyTrackingMode();
  _layer->LoginWithUserFields(permissions, userFields);
}

void IosNativeBridge::SetLogLevel(int level) {
  if (std::exchange(_logLevel, level) != level) _layer->SetLogLevel(level);
}

void IosNativeBridge::SetLoginTrackingMode(LoginTrackingMode mode) {
  if (!_isInitialised) return;
  _nextLoginTrackingMode = mode;
  if (!_stayLoggedInOnTrackingModeChange || !IsLoggedIn()) ApplyTrackingMode();
}

void IosNativeBridge::ApplyTrackingMode() {
  if (_layer->GetLoginTrackingMode() != _nextLoginTrackingMode) _layer->SetLoginTrackingMode(_nextLoginTrackingMode);
}

std::shared_ptr<IFacebookLoginNativeBridge> SharedIosBridge() {
  static const auto bridge = std::make_shared<IosNativeBridge>(std::make_shared<IosFacebookLayer>());
  return bridge;
}

}  // namespace qs::account::facebook_login
