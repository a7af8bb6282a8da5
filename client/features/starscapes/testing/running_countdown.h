#pragma once

#include "client/gui/widgets/timer_view_model.h"

namespace qs::starscapes {

// A countdown that expires when the test raises TimerExpired.
struct RunningCountdown final : Object, widgets::ITimerViewModel {
  TimeSpan TotalDuration() const override { return TimeSpan::FromMinutes(2); }
  TimeSpan RemainingTime() const override { return TimeSpan::FromMinutes(1); }
  bool TimerRunning() const override { return true; }
  void SetTimerRunning(bool) override {}
  void Dispose() override {}
};

}  // namespace qs::starscapes
