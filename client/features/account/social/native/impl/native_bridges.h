/*
 * Three bridges translate the common sign-in calls for a Java object, a Facebook login object and
 * an iOS layer. A request returns nothing: its answer comes later, or during the call, through the
 * inherited EventNotifier. The request methods check neither IsSupported nor IsInitialised, so the
 * caller has to ask first, as SocialAccountClient does.
 */
#pragma once

#include <vector>

#include "client/features/account/social/native/impl/facebook_login.h"
#include "client/features/account/social/native/impl/social_account_native_bridge.h"
#include "client/features/account/social/native/impl/social_account_object_factories.h"
#include "client/features/account/social/native/social_account_client.h"
#include "client/features/account/social/native/social_account_config.h"

namespace qs::account {

class GoogleAccountNativeBridge final : public IConfigurableNativeBridge<GoogleConfig> {
 public:
  explicit GoogleAccountNativeBridge(std::shared_ptr<SocialAccountNativeEventNotifier> notifier);

  void Init(const GoogleConfig& config) override;
  void RequestStatus() override { _nativeBridge.Call("requestStatus"); }
  void SignIn() override { _nativeBridge.Call("signIn"); }
  void SignOut() override { _nativeBridge.Call("signOut"); }
  // The level crosses to Java as a plain number, so the numeric values of LogLevel are part of the
  // agreement with that side.
  void SetLogLevel(LogLevel level) override { _nativeBridge.Call("setLogLevel", static_cast<int>(level)); }
  bool IsSupported() const override { return true; }
  bool IsInitialised() const override { return _isInitialised; }
  bool IsSignedIn() const override { return false; }  // only the answer to RequestStatus tells

 private:
  // Const, so the Java client made in the constructor serves the bridge for its whole life.
  const JavaObject _nativeBridge;
  // Becomes true when Init is given a client id, and is not cleared by SignOut.
  bool _isInitialised = false;
};

// Unlike the other two bridges, this one is itself the receiver of an event, the change of the
// tracking status. It is an Object for that and is created with Make.
class FacebookAccountNativeBridge final : public Object, public IConfigurableNativeBridge<FacebookConfig> {
 public:
  // The provider may be null; then tracking counts as allowed.
  FacebookAccountNativeBridge(std::shared_ptr<SocialAccountNativeEventNotifier> notifier,
                              std::shared_ptr<IAppTrackingStatusProvider> appTrackingStatusProvider,
                              std::shared_ptr<facebook_login::IFacebookLoginNativeBridge> facebookLogin,
                              bool stayLoggedInOnTrackingModeChange);

  void Init(const FacebookConfig& config) override;
  void RequestStatus() override { _facebookLogin->RequestStatus(); }
  void SignIn() override;
  void SignOut() override;
  void SetLogLevel(LogLevel level) override { _facebookLogin->SetLogLevel(static_cast<int>(level)); }
  bool IsSupported() const override { return true; }
  bool IsInitialised() const override { return _facebookLogin->IsInitialised(); }
  bool IsSignedIn() const override { return _facebookLogin->IsLoggedIn(); }

 private:
  // Null on Android, where the factory passes no provider.
  const std::shared_ptr<IAppTrackingStatusProvider> _appTrackingStatusProvider;
  // Holds the login state. IsInitialised and IsSignedIn ask it each time, so no copy here can go
  // stale.
  const std::shared_ptr<facebook_login::IFacebookLoginNativeBridge> _facebookLogin;
  // Empty until Init brings some; a SignIn before that asks for no permissions.
  std::vector<std::string> _permissions;
};

// The Apple functions of the application's iOS layer. This application does not have that layer, so they do nothing.
class IosAppleSignInLayer {
 public:
  using Answer = std::function<void(const std::string& result, const std::string& error)>;

  // All functions are virtual, so the bridge can be given a subclass that does the real work.
  virtual ~IosAppleSignInLayer() = default;
  // Returns an error as JSON, or an empty text.
  virtual std::string Init(Answer /*signIn*/, Answer /*status*/, std::function<void(const std::string&)> /*revoked*/) {
    // The three callbacks are dropped, so no answer ever comes from this class.
    return {};
  }
  virtual void RequestStatus() {}
  virtual void SignIn() {}
  virtual void SetLogLevel(int /*level*/) {}
  // Because this is false, SocialAccountClient refuses a request before it reaches the empty
  // functions. Were it true along with IsInitialised, RequestStatus would give no answer and the
  // sign-in promise would stay pending.
  virtual bool IsSupported() const { return false; }
  virtual bool IsInitialised() const { return false; }
};

// Keeps no state of its own: what it says about support and initialisation is the layer's answer
// at that moment.
class AppleSignInNativeBridge final : public IConfigurableNativeBridge<AppleConfig> {
 public:
  AppleSignInNativeBridge(std::shared_ptr<SocialAccountNativeEventNotifier> notifier,
                          std::shared_ptr<IosAppleSignInLayer> layer)
      : IConfigurableNativeBridge(std::move(notifier)), _layer(std::move(layer)) {}

  void Init(const AppleConfig& config) override;
  void RequestStatus() override { _layer->RequestStatus(); }
  void SignIn() override { _layer->SignIn(); }
  // Answered on the spot, since a sign-out promise would otherwise wait for an answer that never
  // comes.
  void SignOut() override { EventNotifier->SignOutComplete({}); }  // Apple has no sign-out
  void SetLogLevel(LogLevel level) override { _layer->SetLogLevel(static_cast<int>(level)); }
  bool IsSupported() const override { return _layer->IsSupported(); }
  bool IsInitialised() const override { return _layer->IsInitialised(); }
  bool IsSignedIn() const override { return false; }  // only the answer to RequestStatus tells

 private:
  const std::shared_ptr<IosAppleSignInLayer> _layer;
};

}  // namespace qs::account
