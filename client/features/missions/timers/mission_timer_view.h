#pragma once

#include <memory>

#include "base/time.h"
#include "client/gui/widgets/localizable.h"
#include "client/gui/widgets/verbose_timer.h"

namespace qs::missions {

class IMissionTimerViewModel;

enum class MissionTimerState { None, Running, NotStarted, RunningOutOfTime };

// Follows a countdown while it is visible. Whoever created the countdown disposes it.
class BaseMissionTimerView : public Component {
 public:
  // The share of the whole duration that counts as running out of time.
  Setting<float> TimerRunningOutThresholdPercentage{"_timerRunningOutThresholdPercentage", 10};

  void Initialize(std::shared_ptr<IMissionTimerViewModel> timer);

 private:
  void OnEnabled() override;
  void OnDisabled() override;
  void OnTimeChanged(TimeSpan time);
  MissionTimerState StateAt(TimeSpan time) const;

  virtual void ShowState(MissionTimerState state) = 0;
  virtual void ShowTime(TimeSpan) {}

  std::shared_ptr<IMissionTimerViewModel> _timer;
  MissionTimerState _state = MissionTimerState::None;
};

// Shows the time in one of three texts, each with its own format.
class MissionTimerView final : public BaseMissionTimerView {
 public:
  Ref<widgets::VerboseTimer> MissionRunningTimer{"_missionRunningTimer"};
  Ref<widgets::VerboseTimer> MissionNotStartedTimer{"_missionNotStartedTimer"};
  Ref<widgets::VerboseTimer> MissionRunningOutTimer{"_missionRunningOutTimer"};
  Ref<widgets::Localizable> MissionTimerStatusText{"_missionTimerStatusText", Presence::Optional};  // until it starts

 private:
  void ShowState(MissionTimerState state) override;
  void ShowTime(TimeSpan time) override { _current->SetTime(time); }

  Handle<widgets::VerboseTimer> _current;
};

// Only tells whether the countdown has started.
class MissionTimerProgressTextView final : public BaseMissionTimerView {
 public:
  Ref<Text> NotStartedText{"_notStartedText"};
  Ref<Text> RunningText{"_runningText"};

 private:
  void ShowState(MissionTimerState state) override;
};

}  // namespace qs::missions
