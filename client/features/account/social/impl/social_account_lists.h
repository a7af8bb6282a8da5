#pragma once

#include <memory>
#include <vector>

#include "client/core/wiring/model.h"
#include "client/features/account/social_sign_in_model.h"

namespace qs::account {

// The accounts of a sign-in model, real or mock.
class SocialAccountLists : public Model, public ISocialSignInModel {
 public:
  bool IsConnected(AccountType type) const override { return Find(type) != nullptr; }
  bool IsAccountEnabled(AccountType type) const override;
  const std::vector<std::shared_ptr<SocialAccount>>& ConnectedAccounts() const override { return _connectedAccounts; }
  const MigratedAccounts& AccountsToMigrate() const override { return _accountsToMigrate; }

 protected:
  std::shared_ptr<SocialAccount> Find(AccountType type) const;
  // Replaces the account of the same type.
  void Put(SocialAccount account);

  std::vector<std::shared_ptr<SocialAccount>> _connectedAccounts;  // at most one a type
  MigratedAccounts _accountsToMigrate;
};

}  // namespace qs::account
