#pragma once

#include "client/features/account/social_account.h"

namespace qs::account {

// The accounts of other services with which the player has signed in.
class ISocialSignInModel {
 public:
  virtual ~ISocialSignInModel() = default;

  virtual bool IsAnyAccountConnected() const = 0;
  // Whether one can sign in with it on this device.
  virtual bool IsAccountSupported(AccountType type) const = 0;
};

}  // namespace qs::account
