#pragma once

#include <memory>

#include "api/shared/forward.h"
#include "api/social_networks/forward.h"
#include "base/exception.h"
#include "client/features/account/social_account.h"

namespace qs::account {

// A request to link or unlink an account failed. Has the message of its cause.
class SocialSignInServiceException final : public ExceptionOf<SocialSignInServiceException>,
                                           public ISocialAccountException {
 public:
  explicit SocialSignInServiceException(const std::exception_ptr& cause);
  SocialAccountErrorType ErrorType() const override { return _errorType; }

 private:
  const SocialAccountErrorType _errorType;
};

// The network's account already belongs to another game account.
class ConflictedAccountsException final : public ExceptionOf<ConflictedAccountsException> {
 public:
  using AccountPtr = std::shared_ptr<api::social_networks::IAccountInfo>;

  ConflictedAccountsException(AccountPtr current, AccountPtr other)
      : CurrentAccount(std::move(current)), OtherAccount(std::move(other)) {}

  const AccountPtr CurrentAccount;
  const AccountPtr OtherAccount;
};

class InvalidAccountTypeException final : public ExceptionOf<InvalidAccountTypeException> {
  using ExceptionOf::ExceptionOf;
};

}  // namespace qs::account
