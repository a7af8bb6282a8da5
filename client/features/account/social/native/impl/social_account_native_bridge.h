#pragma once

#include <memory>
#include <optional>
#include <string>
#include <utility>

#include "base/event.h"
#include "base/log/logger.h"
#include "client/features/account/social/native/native_social_account.h"

namespace qs::account {

using NativeAccountPtr = std::shared_ptr<const NativeSocialAccount>;
using NativeErrorPtr = std::shared_ptr<const SocialAccountError>;

struct SocialAccountStatus {
  NativeAccountPtr Account;
  bool IsSignedIn = false;
};

// Reads the JSON texts of one network. Each throws SocialAccountError if the text is unreadable.
class ISocialAccountObjectFactory {
 public:
  virtual ~ISocialAccountObjectFactory() = default;
  virtual NativeAccountPtr CreateAccount(const std::string& json) const = 0;
  virtual NativeErrorPtr CreateError(const std::string& json) const = 0;  // null for a blank text
  virtual SocialAccountStatus CreateAccountStatus(const std::string& json) const = 0;
};

// Receives a network's answers as JSON texts, on any thread, and raises what they say on the main thread. An unreadable
// answer is raised as an error, because somebody is waiting for it.
class SocialAccountNativeEventNotifier final : public Object {
 public:
  explicit SocialAccountNativeEventNotifier(std::shared_ptr<const ISocialAccountObjectFactory> factory)
      : _factory(std::move(factory)) {}

  Event<const NativeErrorPtr&> OnRevoked;
  Event<const NativeAccountPtr&, const NativeErrorPtr&> OnSignInComplete;
  Event<const NativeErrorPtr&> OnSignOutComplete;
  // Without a status if the answer was unreadable.
  Event<const std::optional<SocialAccountStatus>&, const NativeErrorPtr&> OnStatusRequestComplete;

  void SignInComplete(const std::string& account, const std::string& error);
  void SignOutComplete(const std::string& error);
  void StatusRequestComplete(const std::string& status, const std::string& error);
  void Revoked(const std::string& reason);

 private:
  template <class Record>
  using Create = Record (ISocialAccountObjectFactory::*)(const std::string&) const;

  // The record is empty if it or the error is unreadable.
  template <class Record>
  std::pair<std::optional<Record>, NativeErrorPtr> Read(Create<Record> create, const std::string& json,
                                                        const std::string& error) const;
  NativeErrorPtr ReadError(const std::string& error) const;

  const std::shared_ptr<const ISocialAccountObjectFactory> _factory;
};

// Signs in with one network on this device. The answers come through the notifier.
class ISocialAccountNativeBridge {
 public:
  explicit ISocialAccountNativeBridge(std::shared_ptr<SocialAccountNativeEventNotifier> notifier)
      : EventNotifier(std::move(notifier)) {}
  virtual ~ISocialAccountNativeBridge() = default;

  const std::shared_ptr<SocialAccountNativeEventNotifier> EventNotifier;

  virtual void RequestStatus() = 0;
  virtual void SignIn() = 0;
  virtual void SignOut() = 0;
  virtual void SetLogLevel(LogLevel level) = 0;
  virtual account::AccountType AccountType() const = 0;
  virtual bool IsSupported() const = 0;
  virtual bool IsInitialised() const = 0;
  virtual bool IsSignedIn() const = 0;
};

template <class Config>
class IConfigurableNativeBridge : public ISocialAccountNativeBridge {
 public:
  using ISocialAccountNativeBridge::ISocialAccountNativeBridge;

  virtual void Init(const Config& config) = 0;
  account::AccountType AccountType() const final { return Config::Type; }
};

}  // namespace qs::account
