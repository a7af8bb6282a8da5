/*
 * Turns each delayed callback into a routine with a single wait and passes it to the virtual
 * StartRoutine, so the implementing class decides what hosts it. If that returns null, the
 * callback never runs.
 */
#include "client/core/utils/scheduling/routine_runner.h"

#include <utility>

namespace qs::utils {
namespace {

Routine CallAfter(Wait wait, Action callback) {
  co_yield std::move(wait);
  callback();
}

}  // namespace

RoutineHandle IRoutineRunner::AfterFrame(Action callback) {
  return StartRoutine(CallAfter(Wait::EndOfFrame(), std::move(callback)));
}

RoutineHandle IRoutineRunner::NextFrame(Action callback) {
  return StartRoutine(CallAfter(Wait::NextFrame(), std::move(callback)));
}

RoutineHandle IRoutineRunner::AfterSeconds(float delay, Action callback) {
  return StartRoutine(CallAfter(Wait::ForSeconds(delay), std::move(callback)));
}

}  // namespace qs::utils
