#pragma once

#include "client/core/device/kit/scheduler.h"

namespace qs::kit {

class IEngineAsyncRunner;

// Runs each callback in a routine, so its delay is game time. Without a delay, a call on the main thread runs the
// callback before it returns.
class RoutineScheduler final : public Object, public IScheduler {
 public:
  static RoutineScheduler& Instance();

  RoutineScheduler() = default;  // runs on OrvKitEngine
  explicit RoutineScheduler(IEngineAsyncRunner& runner) : _asyncRunner(&runner) {}

  std::shared_ptr<IAbortHandle> Execute(Action callback, std::optional<TimeSpan> delay = {}) override;

 private:
  IEngineAsyncRunner* const _asyncRunner = nullptr;
};

}  // namespace qs::kit
