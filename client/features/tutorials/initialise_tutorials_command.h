#pragma once

#include "base/event.h"
#include "base/task.h"

namespace qs::tutorials {

class IInitialiseTutorialsCommand {
 public:
  virtual ~IInitialiseTutorialsCommand() = default;

  Event<> StartedLate;  // CatchUp has started the tutorials again

  // Updates the player's journeys and starts the tutorials. Never fails.
  virtual Task<> Execute() = 0;
  // Updates the journeys once more. Starts the tutorials again if they had to start without them.
  virtual Task<> CatchUp() = 0;
};

}  // namespace qs::tutorials
