#pragma once

#include <optional>
#include <string>
#include <vector>

#include "client/features/account/social_account.h"

// What the device needs to sign in with each network, as the backend sends it.
namespace qs::account {

struct GoogleConfig {
  static constexpr AccountType Type = AccountType::Google;
  std::optional<std::string> Id;

  std::string ToString() const;
};

struct AppleConfig {
  static constexpr AccountType Type = AccountType::Apple;
  std::optional<std::string> Id;

  std::string ToString() const;
};

struct FacebookConfig {
  static constexpr AccountType Type = AccountType::Facebook;
  std::optional<std::vector<std::string>> Permissions;
  std::optional<std::string> Id;

  std::string ToString() const;
};

}  // namespace qs::account
