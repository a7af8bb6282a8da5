#pragma once

namespace qs::preloader {

// Lets this device forget its player: the next start installs a new one.
class IResetUserCommand {
 public:
  virtual ~IResetUserCommand() = default;

  virtual void ResetApiToken() = 0;
  // The tutorial, too.
  virtual void ResetUser() = 0;
  virtual void ResetUserAndDeactivateAccount() = 0;
};

}  // namespace qs::preloader
