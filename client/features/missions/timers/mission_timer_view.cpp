/*
 * Turns the ticks of a countdown into a state and a time on screen. The view is subscribed while
 * it is enabled; each tick derives the state from the time, tells the subclass about the state
 * only if it changed, and then passes on the time.
 */
#include "client/features/missions/timers/mission_timer_view.h"

#include <utility>

#include "client/features/missions/timers/mission_timer_view_models.h"

template class qs::KnownComponent<qs::missions::MissionTimerView>;
template class qs::KnownComponent<qs::missions::MissionTimerProgressTextView>;

namespace qs::missions {

void BaseMissionTimerView::Initialize(std::shared_ptr<IMissionTimerViewModel> timer) {
  // Leaves the previous countdown before its pointer is replaced. It also clears the state, so the
  // first time of the new countdown leads to ShowState even if both are in the same state.
  OnDisabled();
  _timer = std::move(timer);
  // A view that is not live subscribes later, in OnEnabled. The next line fills it in either case
  // and needs a timer that is not null.
  if (IsLive()) OnEnabled();
  OnTimeChanged(_timer->RemainingTime());
}

void BaseMissionTimerView::OnEnabled() {
  if (_timer) _timer->TimeChanged += {this, &BaseMissionTimerView::OnTimeChanged};
}

void BaseMissionTimerView::OnDisabled() {
  _state = MissionTimerState::None;
  if (_timer) _timer->TimeChanged -= {this, &BaseMissionTimerView::OnTimeChanged};
}

void BaseMissionTimerView::OnTimeChanged(TimeSpan time) {
  const MissionTimerState state = StateAt(time);
  // The state must come before the time, because MissionTimerView chooses in ShowState the text
  // that ShowTime writes to.
  if (std::exchange(_state, state) != state) ShowState(state);
  ShowTime(time);
}

MissionTimerState BaseMissionTimerView::StateAt(TimeSpan time) const {
  if (!_timer->TimerRunning()) return MissionTimerState::NotStarted;
  // With a duration of 600 seconds and a setting of 10 the threshold is 60: at 61 seconds the
  // timer is running, at 60 it is running out.
  const double threshold = _timer->TotalDuration().TotalSeconds() * *TimerRunningOutThresholdPercentage / 100;
  return time.TotalSeconds() <= threshold ? MissionTimerState::RunningOutOfTime : MissionTimerState::Running;
}

void MissionTimerView::ShowState(MissionTimerState state) {
  if (state == MissionTimerState::Running) _current = MissionRunningTimer;
  if (state == MissionTimerState::NotStarted) _current = MissionNotStartedTimer;
  if (state == MissionTimerState::RunningOutOfTime) _current = MissionRunningOutTimer;
  for (widgets::VerboseTimer* each :
       {MissionRunningTimer.Get(), MissionNotStartedTimer.Get(), MissionRunningOutTimer.Get()}) {
    each->Owner().SetActive(each == _current);
  }
  if (MissionTimerStatusText) MissionTimerStatusText->Owner().SetActive(state == MissionTimerState::NotStarted);
}

void MissionTimerProgressTextView::ShowState(MissionTimerState state) {
  NotStartedText->Owner().SetActive(state == MissionTimerState::NotStarted);
  RunningText->Owner().SetActive(state != MissionTimerState::NotStarted);
}

}  // namespace qs::missions
