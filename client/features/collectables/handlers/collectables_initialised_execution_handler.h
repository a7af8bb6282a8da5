#pragma once

#include <utility>

#include "base/callback.h"
#include "base/container.h"
#include "client/core/utils/scheduling/routine_runner.h"
#include "client/gui/popups/handler.h"

namespace qs::collectables {

// Calls an action after each try: once the delay is over, in the next frame. A new try or Destroy cancels the former
// call. It never holds back the other handlers of its batch.
class CollectablesInitialisedExecutionHandler final : public Object, public popups::IHandler {
 public:
  explicit CollectablesInitialisedExecutionHandler(Action callback, float delay = 0)
      : _callback(std::move(callback)), _delay(delay) {}

  bool TryExecuteAction() override {
    Destroy();
    _routine = _routines.StartRoutine(CallLater());
    return false;
  }
  void Destroy() override { _routines.StopRoutine(std::exchange(_routine, nullptr)); }

 private:
  Routine CallLater() {
    if (_delay > 0) co_yield Wait::ForRealSeconds(_delay);
    co_yield Wait::NextFrame();
    _routine = nullptr;
    _callback();
  }

  utils::IRoutineRunner& _routines = Inject<utils::IRoutineRunner>();
  const Action _callback;
  const float _delay;
  RoutineHandle _routine;
};

}  // namespace qs::collectables
