#pragma once

#include <functional>
#include <memory>
#include <string>
#include <utility>
#include <vector>

#include "base/event.h"
#include "engine/native/java_value.h"

// Logs in to Facebook through the application's native layer. Knows nothing of accounts: every answer is two JSON
// texts, of which the second is an error.
namespace qs::account::facebook_login {

enum class LoginTrackingMode { Enabled, Limited };

using Texts = std::vector<std::string>;

// Receives the native layer's answers on any thread and raises them on the main thread.
class NativeCallbacksEventNotifier final : public Object {
 public:
  using Answer = Event<const std::string&, const std::string&>;

  Answer OnLoginComplete;
  Answer OnRequestUserDetailsComplete;
  Answer OnRequestStatusComplete;
  Answer OnAccessTokenChanged;  // the old token and the current one

  // For the native layer.
  std::function<void(const std::string&, const std::string&)> Raise(Answer NativeCallbacksEventNotifier::* answer);
};

class IFacebookLoginNativeBridge {
 public:
  virtual ~IFacebookLoginNativeBridge() = default;

  const std::shared_ptr<NativeCallbacksEventNotifier> EventNotifier = Make<NativeCallbacksEventNotifier>();

  // Only the first call has an effect.
  virtual void Init(LoginTrackingMode mode, bool stayLoggedInOnTrackingModeChange) = 0;
  virtual void Login(const Texts& permissions) = 0;
  virtual void LoginWithUserFields(const Texts& permissions, const Texts& userFields) = 0;
  virtual void RequestUserDetails(const Texts& userFields) = 0;
  virtual void RequestStatus() = 0;
  virtual void LogOut() = 0;
  virtual void SetLogLevel(int level) = 0;
  virtual void SetLoginTrackingMode(LoginTrackingMode mode) = 0;
  virtual bool IsInitialised() const = 0;
  virtual bool IsLoggedIn() const = 0;
};

class AndroidNativeBridge final : public IFacebookLoginNativeBridge {
 public:
  AndroidNativeBridge();

  void Init(LoginTrackingMode mode, bool stayLoggedInOnTrackingModeChange) override;
  void Login(const Texts& permissions) override;
  void LoginWithUserFields(const Texts& permissions, const Texts& userFields) override;
  void RequestUserDetails(const Texts& userFields) override;
  void RequestStatus() override;
  void LogOut() override;
  void SetLogLevel(int level) override;
  void SetLoginTrackingMode(LoginTrackingMode) override {}  // Android has no such mode
  bool IsInitialised() const override { return _isInitialised; }
  bool IsLoggedIn() const override;

 private:
  const JavaObject _nativeFacebookLogin;
  int _logLevel = 0;
  bool _isInitialised = false;
};

// The Facebook functions of the application's iOS layer. This application does not have that layer, so they do nothing.
class IosFacebookLayer {
 public:
  using Answer = std::function<void(const std::string&, const std::string&)>;

  virtual ~IosFacebookLayer() = default;
  virtual void Init(Answer /*login*/, Answer /*status*/, Answer /*userDetails*/, Answer /*accessTokenChange*/) {}
  virtual void Login(const Texts& /*permissions*/) {}
  virtual void LoginWithUserFields(const Texts& /*permissions*/, const Texts& /*userFields*/) {}
  virtual void RequestUserDetails(const Texts& /*userFields*/) {}
  virtual void RequestStatus() {}
  virtual void LogOut() {}
  virtual void SetLogLevel(int /*level*/) {}
  virtual void SetLoginTrackingMode(LoginTrackingMode) {}
  virtual LoginTrackingMode GetLoginTrackingMode() const { return LoginTrackingMode::Limited; }
  virtual bool IsLoggedIn() const { return false; }
};

class IosNativeBridge final : public IFacebookLoginNativeBridge {
 public:
  explicit IosNativeBridge(std::shared_ptr<IosFacebookLayer> layer) : _layer(std::move(layer)) {}

  void Init(LoginTrackingMode mode, bool stayLoggedInOnTrackingModeChange) override;
  void Login(const Texts& permissions) override;
  void LoginWithUserFields(const Texts& permissions, const Texts& userFields) override;
  void RequestUserDetails(const Texts& userFields) override { _layer->RequestUserDetails(userFields); }
  void RequestStatus() override { _layer->RequestStatus(); }
  void LogOut() override { _layer->LogOut(); }
  void SetLogLevel(int level) override;
  // Ignored before Init. A login belongs to one mode, so a player who is to stay logged in gets the new mode with the
  // next login.
  void SetLoginTrackingMode(LoginTrackingMode mode) override;
  bool IsInitialised() const override { return _isInitialised; }
  bool IsLoggedIn() const override { return _layer->IsLoggedIn(); }

 private:
  void ApplyTrackingMode();

  const std::shared_ptr<IosFacebookLayer> _layer;
  int _logLevel = 0;
  bool _stayLoggedInOnTrackingModeChange = false;
  LoginTrackingMode _nextLoginTrackingMode = LoginTrackingMode::Enabled;
  bool _isInitialised = false;
};

// An iPhone has one bridge for all callers, because its native layer answers only the one that was initialised last.
std::shared_ptr<IFacebookLoginNativeBridge> SharedIosBridge();

}  // namespace qs::account::facebook_login
