#pragma once

#include "base/task.h"

namespace qs::tutorials {

// Updates the player's journeys and starts the tutorials. Never fails.
class IInitialiseTutorialsCommand {
 public:
  virtual ~IInitialiseTutorialsCommand() = default;
  virtual Task<> Execute() = 0;
};

}  // namespace qs::tutorials
