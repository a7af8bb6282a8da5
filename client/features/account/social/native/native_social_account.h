#pragma once

#include <optional>
#include <string>

#include "base/exception.h"
#include "client/features/account/social_account.h"

namespace qs::account {

// The account with which the player signed in on this device. What the network does not tell is empty.
struct NativeSocialAccount {
  std::optional<std::string> Id;
  std::optional<std::string> Token;  // secret
  std::optional<std::string> FirstName;
  std::optional<std::string> LastName;
  std::optional<std::string> Email;
  std::optional<std::string> PhotoUrl;
  AccountType Type = AccountType::Unknown;
  std::optional<std::string> TrackingMode;

  std::string ToString() const;  // for log lines: names the type and the id only
};

// A failure that a network's sign-in reported on this device.
class SocialAccountError final : public ExceptionOf<SocialAccountError>, public ISocialAccountNativeError {
 public:
  SocialAccountError(std::string message, int code, NativeErrorType type, std::string json = {},
                     std::exception_ptr inner = nullptr)
      : ExceptionOf(std::move(message), std::move(inner)), Code(code), Json(std::move(json)), _type(type) {}

  NativeErrorType Type() const override { return _type; }
  std::string ToString() const;  // for log lines: what the device reported, without its secrets

  const int Code;
  const std::string Json;  // as the device reported it; may hold secrets

 private:
  const NativeErrorType _type;
};

}  // namespace qs::account
