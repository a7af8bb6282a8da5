#pragma once

#include "base/task.h"

namespace qs::preloader {

// Leads the player from the loading screen to the lobby, or straight into a game.
class IApplicationLoadedCommand {
 public:
  virtual ~IApplicationLoadedCommand() = default;
  // Ends once the lobby is open; at once where a game opens.
  virtual Task<> Execute() = 0;
};

}  // namespace qs::preloader
