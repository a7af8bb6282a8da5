/*
 * Keeps the chat's UserId equal to the account's GameAccountId, read once at construction, because
 * the event reports only later changes, and again at each UserChanged.
 */
#pragma once

#include "base/container.h"
#include "client/core/account/user_service.h"
#include "client/features/marketing/support_chat/impl/intercom_user.h"

namespace qs::marketing {

class AccountUser final : public Object, public IntercomUser {
 public:
  AccountUser() {
    _account.UserChanged += {this, &AccountUser::Update};
    Update();
  }

 private:
  void Update() { UserId = _account.GameAccountId(); }

  account::IUserService& _account = Inject<account::IUserService>();
};

}  // namespace qs::marketing
