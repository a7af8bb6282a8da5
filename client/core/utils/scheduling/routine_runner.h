#pragma once

#include "base/callback.h"
#include "engine/scene/component.h"
#include "engine/scene/handle.h"
#include "engine/scene/routine.h"

namespace qs::utils {

// Runs routines for those who are no part of the scene. Main thread only.
class IRoutineRunner {
 public:
  virtual ~IRoutineRunner() = default;

  // Runs up to the first wait inside the call. None when it cannot run.
  virtual RoutineHandle StartRoutine(Routine routine) = 0;
  virtual void StopRoutine(const RoutineHandle& routine) = 0;

  // Each calls back once, and not when its routine is stopped before.
  RoutineHandle AfterFrame(Action callback);  // after rendering, in this frame
  RoutineHandle NextFrame(Action callback);
  RoutineHandle AfterSeconds(float delay, Action callback);  // of game time
};

// Any component as a runner, for as long as it exists.
class RoutineRunner final : public Object, public IRoutineRunner {
 public:
  explicit RoutineRunner(Component& host) : _host(&host) {}

  RoutineHandle StartRoutine(Routine routine) override {
    return _host ? _host->StartRoutine(std::move(routine)) : nullptr;
  }
  void StopRoutine(const RoutineHandle& routine) override {
    if (_host) _host->StopRoutine(routine);
  }

 private:
  const Handle<Component> _host;
};

}  // namespace qs::utils
