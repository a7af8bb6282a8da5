/*
 * Declares the client that carries out sign-ins, with the state that its requests and the
 * networks' answers share. A request stores its promise here, and a private handler, called by the
 * notifier of a bridge, settles it later. The notifiers raise their events on the main thread and
 * the state has no lock, so the client has to be used on that thread as well.
 */
#pragma once

#include <map>

#include "base/log/log_text.h"
#include "client/features/account/social/native/impl/social_account_native_bridge.h"
#include "client/features/account/social/native/social_account_client.h"

namespace qs::account {

class SocialAccountClient final : public Object, public ISocialAccountClient {
 public:
  explicit SocialAccountClient(const std::vector<std::shared_ptr<ISocialAccountNativeBridge>>& bridges);

  Event<const NativeAccountPtr&> SignedIn;
  Event<const NativeAccountPtr&> SignedOut;  // null if the account was signed in before the client started
  // The account is null when OnRevoked raises this, so a handler must not read a type from it.
  Event<const NativeAccountPtr&, const NativeErrorPtr&> Revoked;

  void Init(const GoogleConfig& config) override { Configure(config); }
  void Init(const AppleConfig& config) override { Configure(config); }
  void Init(const FacebookConfig& config) override { Configure(config); }

  std::shared_ptr<IPromise<NativeAccountPtr>> SignIn(AccountType type) override;
  std::shared_ptr<IPromise<>> SignOut(AccountType type) override;
  bool IsAccountTypeSupported(AccountType type) const override;

  qs::LogLevel LogLevel() const override { return _logLevel; }
  void SetLogLevel(qs::LogLevel level) override;

  // False also for an unsupported type, which is logged, and for Google and Apple, whose bridges
  // cannot tell without asking for the status.
  bool IsSignedIn(AccountType type) const;
  // Those that signed in through this client, one a type.
  const std::vector<NativeAccountPtr>& SignedInAccounts() const { return _signedInAccounts; }

 private:
  template <class Config>
  void Configure(const Config& config);
  template <class... Ts>
  std::shared_ptr<IPromise<Ts...>> Request(AccountType type, std::shared_ptr<Promise<Ts...>>& current,
                                           void (ISocialAccountNativeBridge::*request)());
  ISocialAccountNativeBridge* Find(AccountType type) const;
  NativeAccountPtr TakeSignedInAccount(AccountType type);

  void OnStatusRequestComplete(AccountType type, const std::optional<SocialAccountStatus>& status,
                               const NativeErrorPtr& error);
  void OnSignInComplete(AccountType type, const NativeAccountPtr& account, const NativeErrorPtr& error);
  void OnSignOutComplete(AccountType type, const NativeErrorPtr& error);
  void OnRevoked(const NativeErrorPtr& error);

  template <class... Args>
  void Write(qs::LogLevel level, std::string_view message, const Args&... args) const {
    // The text is put together only after the level test, but the caller has worked out the
    // arguments by then.
    if (level >= _logLevel) Loggers(level, LogText(message, args...));
  }

  // Null before the first request. A settled promise stays here until the next request replaces
  // it.
  std::shared_ptr<Promise<NativeAccountPtr>> _signInPromise;
  std::shared_ptr<Promise<>> _signOutPromise;
  qs::LogLevel _logLevel = qs::LogLevel::Debug;
  // The newest is last, since a repeated sign-in erases the old entry and appends the new one.
  std::vector<NativeAccountPtr> _signedInAccounts;
  // Filled only by the constructor, so a type without a bridge stays unsupported for the client's
  // whole life.
  std::map<AccountType, std::shared_ptr<ISocialAccountNativeBridge>> _nativeBridges;
};

}  // namespace qs::account
