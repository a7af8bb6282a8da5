/*
 * Listens to a timer view model while enabled and passes each remaining time to one of up to three
 * timers. ShowTime first derives the state, which selects the timer and hides the others, and then
 * sets the time on it.
 */
#include "client/gui/widgets/expirable_timer_view.h"

#include <utility>

#include "engine/scene/game_object.h"

template class qs::KnownComponent<qs::widgets::ExpirableTimerView>;

namespace qs::widgets {

void ExpirableTimerView::Initialize(std::shared_ptr<ITimerViewModel> timer) {
  // Must come before _timer is replaced, or the handler would stay on the old timer.
  Unsubscribe();
  _timer = std::move(timer);
  // Both optional timers are needed for switching; if either is missing, RunningTimer shows every
  // state.
  _isOnlyOneTimerRequired = !NotStartedTimer || !RunningOutTimer;
  _currentTimer = _isOnlyOneTimerRequired ? RunningTimer : NotStartedTimer;
  _state = TimerState::None;
  // With 200 seconds in total and 10 percent, the last 20 seconds count as running out.
  _runningOutThreshold = _timer->TotalDuration().TotalSeconds() * (RunningOutThresholdPercentage / 100);
  if (!Owner().IsActiveInHierarchy()) return;
  Subscribe();
  ShowTime(_timer->RemainingTime());
}

void ExpirableTimerView::OnDisabled() {
  // None matches no real state, so the next ShowTime sets the timers' visibility afresh.
  _state = TimerState::None;
  Unsubscribe();
}

void ExpirableTimerView::Subscribe() {
  if (!_timer || std::exchange(_isSubscribed, true)) return;
  _timer->TimeChanged += {this, &ExpirableTimerView::ShowTime};
}

void ExpirableTimerView::Unsubscribe() {
  if (std::exchange(_isSubscribed, false)) _timer->TimeChanged -= {this, &ExpirableTimerView::ShowTime};
}

void ExpirableTimerView::ShowTime(TimeSpan remaining) {
  if (!_isOnlyOneTimerRequired) ChangeState(StateAt(remaining));
  _currentTimer->SetTime(remaining);
}

TimerState ExpirableTimerView::StateAt(TimeSpan remaining) const {
  if (!_timer->TimerRunning()) return TimerState::NotStarted;
  return remaining.TotalSeconds() <= _runningOutThreshold ? TimerState::RunningOutOfTime : TimerState::Running;
}

const Ref<VerboseTimer>& ExpirableTimerView::TimerFor(TimerState state) const {
  if (state == TimerState::NotStarted) return NotStartedTimer;
  return state == TimerState::RunningOutOfTime ? RunningOutTimer : RunningTimer;
}

void ExpirableTimerView::ChangeState(TimerState state) {
  if (std::exchange(_state, state) == state) return;
  _currentTimer = TimerFor(state);
  for (const auto* each : {&RunningTimer, &NotStartedTimer, &RunningOutTimer}) {
    (*each)->Owner().SetActive(*each == _currentTimer);
  }
}

}  // namespace qs::widgets
