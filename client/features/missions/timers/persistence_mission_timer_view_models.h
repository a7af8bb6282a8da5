#pragma once

#include <memory>

#include "base/event.h"
#include "base/object.h"
#include "base/time.h"
#include "client/features/missions/timers/mission_timer_view_models.h"

namespace qs::app {
class IAlarm;
class IAlarmScheduler;
class IServerTimeProvider;
class ITimeManager;
}  // namespace qs::app

namespace qs::missions {

// Counts down to the end of a mission that goes on for days. It may have ended already when it is created; then it
// raises no event.
class BasePersistenceTimerViewModel : public Object, public IMissionTimerViewModel {
 public:
  Event<> MissionExpired;  // once, during the last second

  TimeSpan TotalDuration() const override { return _totalDuration; }  // from the creation of the countdown
  TimeSpan RemainingTime() const override { return _remainingTime; }  // at the last tick
  bool TimerRunning() const override { return !_isEnded; }
  bool IsEnded() const override { return _isEnded; }

 protected:
  BasePersistenceTimerViewModel(app::IServerTimeProvider& serverTime, DateTime endTime);
  void Tick();

 private:
  virtual bool IsOver(TimeSpan remaining) const = 0;

  app::IServerTimeProvider& _serverTime;
  const DateTime _endTime;
  const TimeSpan _totalDuration;
  TimeSpan _remainingTime;
  bool _isEnded = false;
};

// Ticks every frame.
class PersistenceMissionTimerViewModel final : public BasePersistenceTimerViewModel {
 public:
  PersistenceMissionTimerViewModel(app::ITimeManager& timeManager, app::IServerTimeProvider& serverTime,
                                   DateTime missionEndTime);
  void Dispose() override;

 private:
  void OnTimeChanged(float) { Tick(); }
  bool IsOver(TimeSpan remaining) const override { return remaining <= TimeSpan::FromSeconds(1); }

  app::ITimeManager& _timeManager;
};

// Ticks once a second.
class LabOverdriveMissionTimerViewModel final : public BasePersistenceTimerViewModel {
 public:
  LabOverdriveMissionTimerViewModel(app::IAlarmScheduler& alarms, app::IServerTimeProvider& serverTime,
                                    DateTime eventEndTime);
  void Dispose() override;

 private:
  void OnAlarm();
  bool IsOver(TimeSpan remaining) const override { return remaining < TimeSpan::FromSeconds(1); }

  std::shared_ptr<app::IAlarm> _alarm;
};

}  // namespace qs::missions
