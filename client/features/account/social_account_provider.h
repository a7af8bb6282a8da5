#pragma once

#include "client/features/account/social_sign_in_model.h"

namespace qs::account {

// Gives views limited access to the player's social accounts.
class SocialAccountProvider {
 public:
  explicit SocialAccountProvider(const ISocialSignInModel& model) : _model(model) {}

  bool IsAnyAccountConnected() const { return _model.IsAnyAccountConnected(); }
  bool IsSocialAccountSupported(AccountType type) const { return _model.IsAccountSupported(type); }
  bool IsSocialAccountSignedIn(AccountType type) const {
    return _model.IsConnected(type) && _model.IsAccountEnabled(type);
  }
  // The screens do not offer signing out.
  bool CanSignOut(AccountType) const { return false; }

 private:
  const ISocialSignInModel& _model;
};

}  // namespace qs::account
