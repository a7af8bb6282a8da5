#pragma once

#include <memory>

#include "api/init/forward.h"
#include "base/exception.h"

namespace qs::app {

// The player's account is blocked, so the client doesn't start.
class AccountStatusException : public ExceptionOf<AccountStatusException> {
 public:
  explicit AccountStatusException(std::shared_ptr<api::init::IAccountStatus> accountStatus)
      : ExceptionOf("The account is blocked"), AccountStatus(std::move(accountStatus)) {}

  const std::shared_ptr<api::init::IAccountStatus> AccountStatus;  // why, and until when
};

}  // namespace qs::app
