#pragma once

#include "base/task.h"

namespace qs::preloader {

// Takes the player from the loading screen to the lobby, or straight into a game.
class IApplicationLoadedCommand {
 public:
  virtual ~IApplicationLoadedCommand() = default;
  // Completes when the lobby is open, or at once if a game opens instead.
  virtual Task<> Execute() = 0;
};

}  // namespace qs::preloader
