#pragma once

namespace qs::preloader {

// Removes the player from this device, so that the next start creates a new player.
class IResetUserCommand {
 public:
  virtual ~IResetUserCommand() = default;

  virtual void ResetApiToken() = 0;
  // Also resets the tutorial.
  virtual void ResetUser() = 0;
  virtual void ResetUserAndDeactivateAccount() = 0;
};

}  // namespace qs::preloader
