#pragma once

#include "base/task.h"

namespace qs::tutorials {

// Brings the player's journeys up to date, and the tutorials to life. Never fails.
class IInitialiseTutorialsCommand {
 public:
  virtual ~IInitialiseTutorialsCommand() = default;
  virtual Task<> Execute() = 0;
};

}  // namespace qs::tutorials
