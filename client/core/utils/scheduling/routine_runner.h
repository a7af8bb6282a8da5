#pragma once

#include "base/callback.h"
#include "engine/scene/component.h"
#include "engine/scene/handle.h"
#include "engine/scene/routine.h"

namespace qs::utils {

// Runs routines for code outside the scene. Main thread only.
class IRoutineRunner {
 public:
  virtual ~IRoutineRunner() = default;

  // Runs the routine synchronously up to its first wait. Returns null if it cannot run.
  virtual RoutineHandle StartRoutine(Routine routine) = 0;
  virtual void StopRoutine(const RoutineHandle& routine) = 0;

  // Each of these calls back once, unless its routine is stopped first.
  RoutineHandle AfterFrame(Action callback);  // after rendering, in this frame
  RoutineHandle NextFrame(Action callback);
  RoutineHandle AfterSeconds(float delay, Action callback);  // in game time
};

// Adapts any component to IRoutineRunner, for as long as the component exists.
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
