/*
 * Tracks the state of a period with clock reads and two delayed callbacks. Init cancels the old
 * waits, sets the state from the clock and schedules a callback for each boundary still ahead.
 * Each callback stores its state through RefreshState, which raises the events. A scheduled delay
 * keeps its length when the getters return new times, so Init must then run again.
 */
#include "client/core/utils/lifecycle/lifecycle.h"

#include <algorithm>
#include <string>
#include <utility>

#include "base/exception.h"
#include "client/core/utils/timing/time.h"
#include "engine/waits.h"

namespace qs::utils {
namespace {

// A free function, so that a wait of several days does not keep the lifecycle alive.
Task<> CallAfter(Task<> wait, Action callback) {
  co_await std::move(wait);
  callback();
}

template <class T>
T Require(T argument, const char* name) {
  if (!argument) throw ArgumentException(std::string("Value cannot be null. (Parameter '") + name + "')");
  return argument;
}

}  // namespace

float ILifecycle::PercentRunningTime() const {
  // Divided as doubles, because whole ticks would give 0 until the end: 6 hours into a 24-hour
  // period is 0.25.
  return static_cast<float>(static_cast<double>(CurrentRunningTime().Ticks()) /
                            static_cast<double>(TotalRunningTime().Ticks()));
}

Lifecycle::Lifecycle(std::shared_ptr<ITime> time, TimeGetter getStartTime, TimeGetter getEndTime)
    : _time(Require(std::move(time), "time")),
      _getStartTime(Require(std::move(getStartTime), "getStartTime")),
      _getEndTime(Require(std::move(getEndTime), "getEndTime")) {
  // Calls both getters, so they must work by now. No listener can be subscribed yet, so the first
  // state is seen only through State.
  Init();
}

TimeSpan Lifecycle::UntilStart() const { return StartTime() - _time->Now(); }
TimeSpan Lifecycle::UntilEnd() const { return EndTime() - _time->Now(); }
// Five minutes before the start, the negated span is -5 minutes and becomes zero.
TimeSpan Lifecycle::CurrentRunningTime() const { return std::max(-UntilStart(), TimeSpan()); }

void Lifecycle::Dispose() {
  TeardownStateEvents();
  StateChanged.Clear();
  Completed.Clear();
}

void Lifecycle::Init() {
  TeardownStateEvents();
  RefreshState();
  ScheduleStateChangeEvents();
}

void Lifecycle::RefreshState() {
  // Tested first, so a start still ahead wins even if the end has passed.
  if (IsPending()) return RefreshState(LifecycleState::Pending);
  RefreshState(IsEnded() ? LifecycleState::Ended : LifecycleState::Running);
}

void Lifecycle::RefreshState(LifecycleState state) {
  // Stores the state before raising events, so listeners read the new one; an unchanged state
  // raises nothing.
  if (std::exchange(_state, state) == state) return;
  const auto alive = Self(this);  // a listener may release this object
  StateChanged(state);
  if (state == LifecycleState::Ended) Completed();
}

void Lifecycle::ScheduleStateChangeEvents() {
  const auto schedule = [this](TimeSpan span, TokenSourceUtils::Source& source, LifecycleState state) {
    // A boundary already reached needs no callback, as Init has just refreshed the state.
    if (span <= TimeSpan()) return;
    const auto token = TokenSourceUtils::Renew(source);
    Spawn(CallAfter(Delay(span, token), {this, [this, state] { RefreshState(state); }}));
  };
  schedule(UntilStart(), _waitForStart, LifecycleState::Running);
  schedule(UntilEnd(), _waitForEnd, LifecycleState::Ended);
}

void Lifecycle::TeardownStateEvents() {
  TokenSourceUtils::Destroy(_waitForStart);
  TokenSourceUtils::Destroy(_waitForEnd);
}

}  // namespace qs::utils
