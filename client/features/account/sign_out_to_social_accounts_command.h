#pragma once

#include <memory>

#include "base/promise.h"
#include "client/features/account/social_account.h"

namespace qs::account {

enum class SignOutToSocialAccountsCommandResult { Completed, Cancelled };

class ISignOutToSocialAccountsCommand {
 public:
  virtual ~ISignOutToSocialAccountsCommand() = default;
  // Asks the player first. A failure is not shown: that is left to the caller. Each command runs only once.
  virtual std::shared_ptr<IPromise<SignOutToSocialAccountsCommandResult>> Execute(AccountType type) = 0;
};

}  // namespace qs::account
