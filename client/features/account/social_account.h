#pragma once

namespace qs::account {

// The networks through which a player can sign in.
enum class AccountType { Unknown, Google, Apple, Facebook };

// Sign-in errors raised on the device.
enum class NativeErrorType {
  Unknown,
  Cancelled,
  SignInCurrentlyInProgress,
  SignInFailed,
  SignOutFailed,
  SignInRequired,
  InvalidAccount,
  NoNetwork,
  Timeout,
  InternalError,
  Unsupported,
  NotHandled,
};

class ISocialAccountNativeError {
 public:
  virtual ~ISocialAccountNativeError() = default;
  virtual NativeErrorType Type() const = 0;
};

// Sign-in errors reported by the backend; the values are its error codes.
enum class SocialAccountErrorType {
  Unknown = 0,
  SocialNetworkValidationFailed = 71,
  IncorrectAccountUsed = 1017,
  AlreadyDisconnected = 1018,
  UserDoesNotHaveNetwork = 1019,
};

class ISocialAccountException {
 public:
  virtual ~ISocialAccountException() = default;
  virtual SocialAccountErrorType ErrorType() const = 0;
};

}  // namespace qs::account
