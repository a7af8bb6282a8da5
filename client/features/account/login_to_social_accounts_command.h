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
  // Success restarts the client. If two game accounts compete, which also fulfills the promise, the player chooses one
  // first. The command shows failures itself.
  virtual std::shared_ptr<IPromise<std::shared_ptr<ISignInResponse>>> Execute(AccountType type) = 0;
};

}  // namespace qs::account
