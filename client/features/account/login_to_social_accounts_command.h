#pragma once

#include <memory>

#include "base/promise.h"
#include "client/features/account/social_account.h"

namespace qs::account {

struct SignInResponse;
using ISignInResponse = const SignInResponse;

class ILoginToSocialAccountsCommand {
 public:
  virtual ~ILoginToSocialAccountsCommand() = default;
  // Success restarts the client. On any other outcome the command shows its own popups and fails the promise.
  virtual std::shared_ptr<IPromise<std::shared_ptr<ISignInResponse>>> Execute(AccountType type) = 0;
};

}  // namespace qs::account
