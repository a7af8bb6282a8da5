/*
 * Carries the reason for a refused sign-out, both as a value to branch on and as a message that
 * ends with the account type.
 */
#pragma once

#include "base/enum_name.h"
#include "base/exception.h"
#include "client/features/account/social_account.h"

namespace qs::account {

// Why a sign-out was not even started.
class SignOutException final : public ExceptionOf<SignOutException> {
 public:
  enum class Reason { AccountTypeUnknown, AccountNotConnected, SignOutCommandIsAlreadyInProgress };

  // AccountNotConnected with Facebook, for example, gives "Error SignOut: Social Account is not
  // Connected, Account Type: Facebook".
  explicit SignOutException(Reason reason, AccountType type = AccountType::Unknown)
      : ExceptionOf(TextOf(reason) + (" " + EnumName(type))), Type(reason) {}

  const Reason Type;

 private:
  static std::string TextOf(Reason reason) {
    switch (reason) {
      case Reason::AccountTypeUnknown:
        return "Error SignOut: Account Type:";
      case Reason::AccountNotConnected:
        return "Error SignOut: Social Account is not Connected, Account Type:";
      case Reason::SignOutCommandIsAlreadyInProgress:
        return "Error SignOut: is already in progress, Account Type:";
    }
    // Reached only by a value outside the enumeration.
    return "Error SignOut:";
  }
};

}  // namespace qs::account
