#pragma once

#include "base/event.h"

namespace qs::analytics {
class IInteractionAnalyticsModel;
}

namespace qs::app {

class IRestartNotifier {
 public:
  virtual ~IRestartNotifier() = default;

  // The running state was torn down, and the client is about to load anew.
  Event<> RestartOccured;
};

// Starts the client anew without leaving the process: a soft restart.
class IRestartManager : public IRestartNotifier {
 public:
  // Restarts so far.
  virtual int RestartAttempts() const = 0;
  virtual void Setup(analytics::IInteractionAnalyticsModel& interactions) = 0;
  virtual void Restart() = 0;
  // Restart() as a callback. All of them are equal, which tells an error that restarts the client from others.
  virtual Action RestartAction() = 0;
};

}  // namespace qs::app
