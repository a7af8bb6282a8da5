#pragma once

#include "base/container.h"
#include "client/core/account/user_service.h"
#include "client/features/marketing/intercom_user.h"

namespace qs::marketing {

// Captures the account id when the chat first asks for its user.
struct AccountUser final : Object, IntercomUser {
  AccountUser() { UserId = Inject<account::IUserService>().GameAccountId(); }
};

}  // namespace qs::marketing
