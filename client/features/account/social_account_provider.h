#pragma once

#include "client/features/account/social_sign_in_model.h"

namespace qs::account {

// Gives views limited access to the player's social accounts.
class SocialAccountProvider {
 public:
  explicit SocialAccountProvider(const ISocialSignInModel& model) : _model(model) {}

  bool IsSocialAccountSupported(AccountType type) const { return _model.IsAccountSupported(type); }

 private:
  const ISocialSignInModel& _model;
};

}  // namespace qs::account
