/*
 * Runs a callback every frame through an endless coroutine on the host, which Stop has to end.
 */
#include "client/core/utils/timing/update_timer.h"

#include <utility>

namespace qs::utils {
namespace {

Routine CallEachFrame(Action callback) {
  while (true) {
    co_yield Wait::NextFrame();
    callback();
  }
}

}  // namespace

UpdateTimer::UpdateTimer(Component& host, Action callback) : _host(&host), _callback(std::move(callback)) { Start(); }

void UpdateTimer::Start() {
  // The handle stays set until Stop, so a repeated Start adds no second routine.
  if (!_routine && _host) _routine = _host->StartRoutine(CallEachFrame(_callback));
}

void UpdateTimer::Stop() {
  const RoutineHandle routine = std::exchange(_routine, nullptr);
  if (routine && _host) _host->StopRoutine(routine);
}

}  // namespace qs::utils
