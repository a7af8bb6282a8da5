#pragma once

#include <optional>

#include "base/event.h"
#include "base/object.h"
#include "base/time.h"

namespace qs::app {
class IServerTimeProvider;
class ITimeManager;
}  // namespace qs::app

namespace qs::missions {

// A countdown of a mission. It ticks until it expires or is disposed.
class IMissionTimerViewModel {
 public:
  virtual ~IMissionTimerViewModel() = default;

  Event<TimeSpan> TimeChanged;  // the time to show

  virtual TimeSpan TotalDuration() const = 0;
  virtual TimeSpan RemainingTime() const = 0;  // negative once it has run out
  virtual bool TimerRunning() const = 0;       // false until the countdown starts
  virtual bool IsEnded() const = 0;
  virtual void Dispose() = 0;
};

// Shows the whole duration until the player starts the objective, which gives it an end time.
class TimedMissionObjectiveTimerViewModel final : public Object, public IMissionTimerViewModel {
 public:
  TimedMissionObjectiveTimerViewModel(app::ITimeManager& timeManager, app::IServerTimeProvider& serverTime,
                                      std::optional<DateTime> endTime, TimeSpan totalDuration);

  Event<> ObjectiveExpired;

  TimeSpan TotalDuration() const override { return _totalDuration; }
  TimeSpan RemainingTime() const override;  // zero without an end time
  bool TimerRunning() const override { return _endTime.has_value(); }
  bool IsEnded() const override { return false; }
  void Dispose() override;
  void SetEndTime(std::optional<DateTime> endTime) { _endTime = endTime; }

 private:
  void OnTick(float seconds);

  app::ITimeManager& _timeManager;
  app::IServerTimeProvider& _serverTime;
  std::optional<DateTime> _endTime;
  const TimeSpan _totalDuration;
};

// Runs to the chase's expiration or to the reset of all missions, whichever comes first. A chase that the player has
// not started shows its whole duration for as long as that fits before the reset.
class MissionChaseTimerViewModel final : public Object, public IMissionTimerViewModel {
 public:
  MissionChaseTimerViewModel(app::ITimeManager& timeManager, app::IServerTimeProvider& serverTime, DateTime resetTime,
                             std::optional<DateTime> expirationTime, TimeSpan totalDuration);

  Event<> MissionDurationOverResetDuration;  // once, when the whole duration no longer fits before the reset
  Event<> MissionExpired;

  TimeSpan MissionsResetDuration() const;
  TimeSpan MissionChaseResetDuration() const;
  bool HasMissionChaseStarted() const { return _expirationTime || _totalDuration > MissionsResetDuration(); }
  bool HasMissionChaseEnded() const { return RemainingTime() <= TimeSpan() && MissionsResetDuration() <= TimeSpan(); }

  TimeSpan TotalDuration() const override { return _totalDuration; }
  TimeSpan RemainingTime() const override;
  bool TimerRunning() const override { return HasMissionChaseStarted(); }
  bool IsEnded() const override { return HasMissionChaseEnded(); }
  void Dispose() override;

 private:
  void OnTick(float seconds);

  app::ITimeManager& _timeManager;
  app::IServerTimeProvider& _serverTime;
  const DateTime _resetTime;
  const std::optional<DateTime> _expirationTime;
  const TimeSpan _totalDuration;
  bool _isMissionDurationOverResetDuration = false;
};

// Watches an expired chase: once less than its whole duration remains before the reset of all missions, it is no longer
// worth reviving.
class ExpiredMissionChaseTimerViewModel final : public Object {
 public:
  ExpiredMissionChaseTimerViewModel(app::ITimeManager& timeManager, app::IServerTimeProvider& serverTime,
                                    DateTime resetTime, TimeSpan totalDuration);

  Event<> MissionDurationOverResetDuration;  // once

  TimeSpan MissionsResetDuration() const;
  void Dispose();

 private:
  void OnTick(float seconds);

  app::ITimeManager& _timeManager;
  app::IServerTimeProvider& _serverTime;
  const DateTime _resetTime;
  const TimeSpan _totalDuration;
};

}  // namespace qs::missions
