#pragma once

#include "base/event.h"

namespace qs::analytics {
class IInteractionAnalyticsModel;
}

namespace qs::app {

class IRestartNotifier {
 public:
  virtual ~IRestartNotifier() = default;

  // Raised after the running state is torn down and before the client loads again.
  Event<> RestartOccured;
  // Raised next, when the listeners above have ended the former run's commands. First the requests that nobody needs
  // any more are cancelled, then everything is removed that their callers have left on the screen.
  Event<> CommandsEnded;
};

// Performs a soft restart: the client starts again inside the same process.
class IRestartManager : public IRestartNotifier {
 public:
  // Restarts so far.
  virtual int RestartAttempts() const = 0;
  virtual void Setup(analytics::IInteractionAnalyticsModel& interactions) = 0;
  virtual void Restart() = 0;
  // Restart() as a callback. The returned callbacks compare equal, so an error that restarts the client can be
  // recognised.
  virtual Action RestartAction() = 0;
};

}  // namespace qs::app
