#pragma once

#include "base/task.h"

namespace qs::preloader {

// Invites the player to connect a social account before the lobby opens, if an invitation is due.
class ISignInPreloaderCommand {
 public:
  virtual ~ISignInPreloaderCommand() = default;
  // Completes when the player declines. Signing in restarts the client instead.
  virtual Task<> Execute() = 0;
};

}  // namespace qs::preloader
