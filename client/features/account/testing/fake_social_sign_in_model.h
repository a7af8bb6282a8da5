/*
 * Answers questions about social accounts from a list the test fills, and records sign-ins,
 * sign-outs and migrations instead of performing them. Those three return promises that stay
 * pending until the test settles them. Settling one does not touch the account list, so a test
 * that needs the account to appear or vanish changes the list itself.
 */
#pragma once

#include <algorithm>

#include "api/social_networks/records.h"
#include "base/promise_utils.h"
#include "client/features/account/social_sign_in_model.h"

namespace qs::account {

// A guest on a device that supports every network. The test sets the accounts, and settles what the model was asked.
class FakeSocialSignInModel : public ISocialSignInModel {
 public:
  using SignInPromise = Promise<std::shared_ptr<const SignInResponse>>;
  using SignOutPromise = Promise<SocialAccountDetails>;

  std::vector<std::shared_ptr<SocialAccount>> Accounts;
  MigratedAccounts Conflict;
  std::vector<AccountType> Unsupported;

  std::vector<AccountType> SignIns, SignOuts;
  std::vector<std::int64_t> Migrations;  // the game accounts to keep
  // Calls of the same kind share one promise, whatever the account type. Replace it before the
  // next call if that call needs its own outcome.
  std::shared_ptr<SignInPromise> SigningIn = Make<SignInPromise>();
  std::shared_ptr<SignOutPromise> SigningOut = Make<SignOutPromise>();
  std::shared_ptr<Promise<std::int64_t>> Migrating = Make<Promise<std::int64_t>>();

  // Duplicates are not checked, and lookups return the first match: connecting a type as enabled
  // and then again as disabled leaves it enabled.
  void Connect(AccountType type, bool isEnabled = true) {
    Accounts.push_back(std::make_shared<SocialAccount>(SocialAccount{.Type = type, .Enabled = isEnabled}));
  }

  // A disabled account still counts as connected.
  bool IsAnyAccountConnected() const override { return !Accounts.empty(); }
  bool IsAccountSupported(AccountType type) const override {
    return std::find(Unsupported.begin(), Unsupported.end(), type) == Unsupported.end();
  }
  bool IsConnected(AccountType type) const override { return Find(type) != nullptr; }
  bool IsAccountEnabled(AccountType type) const override {
    const auto* account = Find(type);
    return account && account->Enabled == true;
  }
  std::string GetFacebookPicture(int, int) const override { return {}; }
  std::vector<AccountType> UnconnectedAccounts() const override { return {}; }
  const std::vector<std::shared_ptr<SocialAccount>>& ConnectedAccounts() const override { return Accounts; }
  const MigratedAccounts& AccountsToMigrate() const override { return Conflict; }

  std::shared_ptr<IPromise<std::shared_ptr<const SignInResponse>>> SignIn(AccountType type) override {
    SignIns.push_back(type);
    return SigningIn;
  }
  std::shared_ptr<IPromise<SocialAccountDetails>> SignOut(AccountType type) override {
    SignOuts.push_back(type);
    return SigningOut;
  }
  // Already fulfilled and not recorded in SignOuts, unlike SignOut.
  std::shared_ptr<IPromise<>> SignOutOnDevice(AccountType) override { return FulfilledPromise(); }
  // Reads through AccountInfo, so the account passed in must have it set.
  std::shared_ptr<IPromise<std::int64_t>> Migrate(const MigratedAccount& account) override {
    Migrations.push_back(account.AccountInfo->GameAccountId);
    return Migrating;
  }

 private:
  const SocialAccount* Find(AccountType type) const {
    for (const auto& each : Accounts) {
      if (each->Type == type) return each.get();
    }
    return nullptr;
  }
};

}  // namespace qs::account
