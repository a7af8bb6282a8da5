/*
 * Drives delayed and repeated callbacks with a coroutine that the host runs. The factories build
 * the timer first, then give its Tick routine to the host and keep the resulting handle weakly.
 * Destroy goes back through that handle, so it does nothing once the running routine has been
 * released.
 */
#include "client/core/utils/timing/timer.h"

#include <algorithm>
#include <limits>
#include <utility>

namespace qs::utils {
namespace {

// The engine's tolerance for zero.
bool IsZero(float seconds) { return seconds < 8 * std::numeric_limits<float>::denorm_min(); }

}  // namespace

RoutineHandle Timer::Host::StartRoutine(Routine routine) const {
  // A host that is already gone yields a null handle: the timer is still returned but never ticks.
  return std::visit([&](const auto& runner) { return runner ? runner->StartRoutine(std::move(routine)) : nullptr; },
                    _runner);
}

void Timer::Host::StopRoutine(const RoutineHandle& routine) const {
  std::visit(
      [&](const auto& runner) {
        if (runner) runner->StopRoutine(routine);
      },
      _runner);
}

std::shared_ptr<Timer> Timer::CreateRepeatingTimer(Host host, Action callback, float intervalInSeconds,
                                                   int repeatCount) {
  const auto timer = Make<Timer>(host, callback, intervalInSeconds, repeatCount, TimerBehaviour::Repeating);
  // Tests the raw count, since the constructor has raised the stored one to 1: a count of 0 with
  // an interval of 0.5 still waits once and calls back once.
  if (repeatCount == 0 && IsZero(timer->_interval)) {
    callback();
  } else {
    timer->_routine = host.StartRoutine(timer->Tick());
  }
  return timer;
}

std::shared_ptr<Timer> Timer::CreateInfiniteTimer(Host host, Action callback, float intervalInSeconds) {
  const auto timer = Make<Timer>(host, std::move(callback), intervalInSeconds, 0, TimerBehaviour::Infinite);
  timer->_routine = host.StartRoutine(timer->Tick());
  return timer;
}

Timer::Timer(Host host, Action callback, float intervalInSeconds, int repeatCount, TimerBehaviour behaviour)
    : _host(std::move(host)),
      _callback(std::move(callback)),
      _interval(std::max(intervalInSeconds, 0.0f)),
      _timerBehaviour(behaviour),
      _repeatCount(std::max(repeatCount, 1)) {}

void Timer::Destroy() {
  if (const auto routine = _routine.lock()) _host.StopRoutine(routine);
}

Routine Timer::Tick() {
  while (_repeatCount > 0) {
    co_yield Wait::ForSeconds(_interval);
    // A count of 3 gives three waits and three calls; an infinite timer keeps its initial 1 and
    // stays in the loop.
    if (_timerBehaviour == TimerBehaviour::Repeating) --_repeatCount;
    _callback();
  }
}

std::shared_ptr<ITimer> SetTimeout(Timer::Host host, Action callback, float delayInSeconds) {
  return Timer::CreateRepeatingTimer(std::move(host), std::move(callback), delayInSeconds, 1);
}

std::shared_ptr<ITimer> SetInterval(Timer::Host host, Action callback, float intervalInSeconds, int repeatCount) {
  // Must be caught here, because CreateRepeatingTimer would run a count of 0 once.
  if (repeatCount == 0) return Timer::CreateInfiniteTimer(std::move(host), std::move(callback), intervalInSeconds);
  return Timer::CreateRepeatingTimer(std::move(host), std::move(callback), intervalInSeconds, repeatCount);
}

}  // namespace qs::utils
