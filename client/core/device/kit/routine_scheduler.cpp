#include "client/core/device/kit/routine_scheduler.h"

#include <utility>

#include "client/core/device/kit/orvkit_engine.h"

namespace qs::kit {
namespace {

Routine CallAfter(std::optional<TimeSpan> delay, Action callback) {
  if (delay) co_yield Wait::ForSeconds(static_cast<float>(delay->TotalSeconds()));
  callback();
}

}  // namespace

RoutineScheduler& RoutineScheduler::Instance() {
  static const auto instance = Make<RoutineScheduler>();
  return *instance;
}

std::shared_ptr<IAbortHandle> RoutineScheduler::Execute(Action callback, std::optional<TimeSpan> delay) {
  IEngineAsyncRunner& runner = _asyncRunner ? *_asyncRunner : OrvKitEngine::Instance();
  return runner.RunRoutine(CallAfter(delay, std::move(callback)));
}

}  // namespace qs::kit
