#pragma once

#include "base/task.h"
#include "client/features/account/social/impl/social_account_lists.h"

namespace qs::account {

// For development: shows the popups about signing in without a phone. Every sign-in ends in a conflict, unless a key is
// held when the answer comes: C cancels, F fails on the device, E fails in the client, and A means the wrong account.
class MockSocialSignInModel final : public SocialAccountLists {
 public:
  bool IsAnyAccountConnected() const override { return !_connectedAccounts.empty(); }
  bool IsAccountSupported(AccountType type) const override { return type != AccountType::Google; }
  std::string GetFacebookPicture(int, int) const override { return {}; }
  std::vector<AccountType> UnconnectedAccounts() const override { return {}; }

  std::shared_ptr<IPromise<std::shared_ptr<const SignInResponse>>> SignIn(AccountType type) override;
  std::shared_ptr<IPromise<SocialAccountDetails>> SignOut(AccountType type) override;
  std::shared_ptr<IPromise<>> SignOutOnDevice(AccountType type) override;
  std::shared_ptr<IPromise<std::int64_t>> Migrate(const MigratedAccount& account) override;

 private:
  Task<std::shared_ptr<const SignInResponse>> AnswerSignIn(AccountType type);
  Task<SocialAccountDetails> AnswerSignOut(AccountType type);
  void PutTestAccount(bool isEnabled);
};

}  // namespace qs::account
