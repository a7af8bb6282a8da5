#pragma once

#include <memory>

#include "base/promise.h"
#include "client/features/account/social_account.h"

namespace qs::account {

struct SignInResponse;

class ILoginToSocialAccountsCommand {
 public:
  virtual ~ILoginToSocialAccountsCommand() = default;
  // Restarts the client once the player is signed in. If two game accounts compete, the promise is fulfilled too, but
  // the player chooses one of them first. The command shows failures itself.
  virtual std::shared_ptr<IPromise<std::shared_ptr<const SignInResponse>>> Execute(AccountType type) = 0;
};

}  // namespace qs::account
