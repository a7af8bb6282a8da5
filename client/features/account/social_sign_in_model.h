#pragma once

#include <string>

#include "client/features/account/social_account.h"

namespace qs::account {

// The accounts of other services with which the player has signed in.
class ISocialSignInModel {
 public:
  virtual ~ISocialSignInModel() = default;

  virtual bool IsAnyAccountConnected() const = 0;
  // Whether this device supports signing in with that account type.
  virtual bool IsAccountSupported(AccountType type) const = 0;
  // The URL of the player's picture at that size; empty without a connected Facebook account.
  virtual std::string GetFacebookPicture(int width, int height) const = 0;
};

}  // namespace qs::account
