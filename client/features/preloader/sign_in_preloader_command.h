#pragma once

#include "base/task.h"

namespace qs::preloader {

// Invites the player to connect a social account before the lobby opens, where that is due.
class ISignInPreloaderCommand {
 public:
  virtual ~ISignInPreloaderCommand() = default;
  // Ends when the player declines. Signing in restarts the client instead.
  virtual Task<> Execute() = 0;
};

}  // namespace qs::preloader
