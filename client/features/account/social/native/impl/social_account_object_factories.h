/*
 * Declares the readers that turn a network's JSON texts into the accounts, statuses and errors
 * which the notifier raises. Facebook's two platform classes share the outer steps and differ in
 * how they read an account and an error. The classes have no fields, so a temporary one does as
 * well, as in the Apple bridge's Init.
 */
#pragma once

#include <string>

#include "client/features/account/social/native/impl/social_account_native_bridge.h"

namespace qs {
// A forward declaration is enough, because Json is used here only by reference.
class Json;
}

namespace qs::account {

class GoogleAccountFactory final : public ISocialAccountObjectFactory {
 public:
  NativeAccountPtr CreateAccount(const std::string& json) const override;
  NativeErrorPtr CreateError(const std::string& json) const override;
  SocialAccountStatus CreateAccountStatus(const std::string& json) const override;
};

// The account is written nearly the same on Android and iOS, the errors are not.
class FacebookAccountFactory : public ISocialAccountObjectFactory {
 public:
  NativeAccountPtr CreateAccount(const std::string& json) const override;
  SocialAccountStatus CreateAccountStatus(const std::string& json) const override;

 private:
  // The step that depends on the platform. It returns a value and not a pointer, so an override
  // cannot answer with null.
  virtual NativeSocialAccount ReadAccount(const Json& account) const = 0;
};

// CreateError is still pure in the base class, so each platform class has to supply its own.
class AndroidFacebookAccountFactory final : public FacebookAccountFactory {
 public:
  NativeErrorPtr CreateError(const std::string& json) const override;

 private:
  NativeSocialAccount ReadAccount(const Json& account) const override;
};

class IosFacebookAccountFactory final : public FacebookAccountFactory {
 public:
  NativeErrorPtr CreateError(const std::string& json) const override;

 private:
  NativeSocialAccount ReadAccount(const Json& account) const override;
};

class AppleSignInAccountFactory final : public ISocialAccountObjectFactory {
 public:
  NativeAccountPtr CreateAccount(const std::string& json) const override;
  NativeErrorPtr CreateError(const std::string& json) const override;
  // Not part of the common interface: the Apple bridge calls it directly for the text that the
  // layer's Init returns.
  NativeErrorPtr CreateInitError(const std::string& json) const;
  SocialAccountStatus CreateAccountStatus(const std::string& json) const override;
};

}  // namespace qs::account
