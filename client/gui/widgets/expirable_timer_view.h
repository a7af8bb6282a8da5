#pragma once

#include <memory>

#include "client/gui/widgets/timer_view_model.h"
#include "client/gui/widgets/verbose_timer.h"

namespace qs::widgets {

enum class TimerState { None, Running, NotStarted, RunningOutOfTime };

// Shows a countdown with a different timer for each state, or with one timer if the template has only one.
class ExpirableTimerView final : public Component {
 public:
  Ref<VerboseTimer> RunningTimer{"_runningTimer"};
  Ref<VerboseTimer> NotStartedTimer{"_notStartedTimer", Presence::Optional};
  Ref<VerboseTimer> RunningOutTimer{"_runningOutTimer", Presence::Optional};
  Setting<float> RunningOutThresholdPercentage{"_runningOutThresholdPercentage", 10};  // of the whole duration

  // Switches the view to this countdown.
  void Initialize(std::shared_ptr<ITimerViewModel> timer);

 private:
  void OnEnabled() override { Subscribe(); }
  void OnDisabled() override;

  void Subscribe();
  void Unsubscribe();
  void ShowTime(TimeSpan remaining);
  TimerState StateAt(TimeSpan remaining) const;
  const Ref<VerboseTimer>& TimerFor(TimerState state) const;
  void ChangeState(TimerState state);

  std::shared_ptr<ITimerViewModel> _timer;
  TimerState _state = TimerState::None;
  Handle<VerboseTimer> _currentTimer;
  double _runningOutThreshold = 0;  // in seconds
  bool _isSubscribed = false;
  bool _isOnlyOneTimerRequired = false;
};

}  // namespace qs::widgets
