#pragma once

#include "base/event.h"
#include "base/object.h"
#include "base/time.h"

namespace qs::app {
class IServerTimeProvider;
class ITimeManager;
}  // namespace qs::app

namespace qs::widgets {

// A countdown on the game clock.
class ITimerViewModel {
 public:
  virtual ~ITimerViewModel() = default;

  Event<TimeSpan> TimeChanged;  // every frame while time remains
  Event<> TimerExpired;         // once

  virtual TimeSpan TotalDuration() const = 0;
  virtual TimeSpan RemainingTime() const = 0;  // zero or less once it has expired

  // A flag that the countdown's owner sets. The remaining time decreases whether or not it is set.
  virtual bool TimerRunning() const = 0;
  virtual void SetTimerRunning(bool running) = 0;

  // Stops the countdown permanently.
  virtual void Dispose() = 0;
};

// Make<TimerViewModel>(_timeManager, _serverTimeProvider, event->EndTime, event->EndTime - event->StartTime)
// Only an ExpirableTimerView needs the total duration.
class TimerViewModel final : public Object, public ITimerViewModel {
 public:
  TimerViewModel(app::ITimeManager& timeManager, app::IServerTimeProvider& serverTimeProvider, DateTime endTime,
                 TimeSpan totalDuration = {});

  TimeSpan TotalDuration() const override { return _totalDuration; }
  TimeSpan RemainingTime() const override { return _remainingTime; }
  bool TimerRunning() const override { return _isRunning; }
  void SetTimerRunning(bool running) override { _isRunning = running; }
  void Dispose() override { Retire(); }

 private:
  void OnTick(float seconds);
  TimeSpan MeasureRemainingTime() const;

  app::IServerTimeProvider& _serverTimeProvider;
  const DateTime _endTime;
  const TimeSpan _totalDuration;
  TimeSpan _remainingTime;
  bool _isRunning = false;
};

}  // namespace qs::widgets
