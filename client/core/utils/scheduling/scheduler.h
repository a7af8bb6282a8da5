#pragma once

#include "base/event.h"
#include "engine/scene/routine.h"

namespace qs::utils {

// Gives the device services access to the main thread.
class IScheduler {
 public:
  virtual ~IScheduler() = default;

  // Raised for each fixed step of the engine, with the step's duration in seconds.
  Event<float> GameClock;

  // May be called from any thread.
  virtual bool IsMainThread() const = 0;
  virtual void SubmitRoutine(Routine routine) = 0;
  virtual void SubmitAction(Action action) = 0;
};

}  // namespace qs::utils
