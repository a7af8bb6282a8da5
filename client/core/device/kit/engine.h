#pragma once

#include <functional>
#include <memory>

#include "client/core/device/kit/scheduler.h"
#include "engine/log/locked_event.h"
#include "engine/scene/routine.h"

// What the device kits need of the engine. OrvKitEngine implements both interfaces.
namespace qs::kit {

// May be called from any thread. The handles are for the main thread only.
class IEngineAsyncRunner {
 public:
  virtual ~IEngineAsyncRunner() = default;

  // Runs at once on the main thread. Actions from other threads run in order, one a frame.
  virtual void RunOnMainThread(Action action) = 0;

  // Makes and starts the routine through RunOnMainThread. A routine that is aborted before that still takes its first
  // step. Releasing the handle does not stop the routine.
  virtual std::shared_ptr<IAbortHandle> RunRoutine(std::function<Routine()> makeRoutine) = 0;
  std::shared_ptr<IAbortHandle> RunRoutine(Routine routine) {
    return RunRoutine([made = std::make_shared<Routine>(std::move(routine))] { return std::move(*made); });
  }
};

class IEngineLifecycle {
 public:
  virtual ~IEngineLifecycle() = default;

  // True when the application goes to the background. Raised on the main thread; any thread may subscribe.
  LockedEvent<bool> OnPause;
};

}  // namespace qs::kit
