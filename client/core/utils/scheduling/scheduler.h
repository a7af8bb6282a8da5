#pragma once

#include "base/event.h"
#include "engine/scene/routine.h"

namespace qs::utils {

// The main thread as the device's services see it.
class IScheduler {
 public:
  virtual ~IScheduler() = default;

  // The seconds of each fixed step of the engine.
  Event<float> GameClock;

  // From any thread.
  virtual bool IsMainThread() const = 0;
  virtual void SubmitRoutine(Routine routine) = 0;
  virtual void SubmitAction(Action action) = 0;
};

}  // namespace qs::utils
