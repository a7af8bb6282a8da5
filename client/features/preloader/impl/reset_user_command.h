/*
 * Declares the command that makes the client forget its player.
 */
#pragma once

#include <memory>

#include "base/container.h"
#include "client/features/preloader/reset_user_command.h"

namespace qs::account {
class IAuthenticationService;
class IUserModel;
}  // namespace qs::account
namespace qs::app {
class IPersistentStoreModel;
}
namespace qs::device {
class IApplicationContext;
}
namespace qs::tutorials {
class ITutorialModel;
}

namespace qs::preloader {

// The resets grow in scope: the token, then also the tutorial, then also the user. None of them
// restarts the client, so StartFailures does that itself afterwards.
class ResetUserCommand final : public Object, public IResetUserCommand {
 public:
  void ResetApiToken() override;
  void ResetUser() override;
  void ResetUserAndDeactivateAccount() override;

 private:
  app::IPersistentStoreModel& _store = Inject<app::IPersistentStoreModel>();
  device::IApplicationContext& _context = Inject<device::IApplicationContext>();
  account::IAuthenticationService& _authentication = Inject<account::IAuthenticationService>();
  // Used only by ResetUserAndDeactivateAccount, before the token is cleared.
  account::IUserModel& _userModel = Inject<account::IUserModel>();
  tutorials::ITutorialModel& _tutorialModel = Inject<tutorials::ITutorialModel>();
};

}  // namespace qs::preloader
