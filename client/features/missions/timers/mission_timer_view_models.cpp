/*
 * Drives the mission countdowns from the ticks of the time manager, measured against the server's
 * clock. Each class subscribes in its constructor and unsubscribes in Dispose, which it also calls
 * itself just before it raises its last event. A timed objective runs to its own end, a chase to
 * its expiration or the reset of all missions, and an expired chase just waits for that reset to
 * come close. The ticks only say when to look: the remaining time is computed afresh from the
 * clock, so irregular ticks add no drift.
 */
#include "client/features/missions/timers/mission_timer_view_models.h"

#include <algorithm>

#include "client/core/app/server_time_provider.h"
#include "client/core/app/time_manager.h"
#include "client/core/utils/timing/time.h"
#include "client/features/missions/active_objective.h"

namespace qs::missions {

std::shared_ptr<TimedMissionObjectiveTimerViewModel>
TimedMissionObjectivesExtensions::GetTimerViewModelForTimedMissionObjective(const Objective& objective,
                                                                            app::IServerTimeProvider& serverTime,
                                                                            app::ITimeManager& timeManager) {
  const auto& window = objective.MissionCompletionTime;
  // Without a time window there is nothing to count down, so callers must be ready for null.
  if (!window) return nullptr;
  // An end that has passed is handed on as no end at all, which makes the new countdown report
  // that it is not running.
  const bool isRunning = window->EndTs && *window->EndTs >= serverTime.Time().Now();
  return Make<TimedMissionObjectiveTimerViewModel>(timeManager, serverTime, isRunning ? window->EndTs : std::nullopt,
                                                   TimeSpan::FromSeconds(window->Duration.value_or(0)));
}

bool TimedMissionObjectivesExtensions::IsTimedObjectivesSupported(const ActiveObjective& objective) {
  // An objective with no game or one game qualifies; from two games on it does not.
  return objective.Games.size() < 2;
}

TimedMissionObjectiveTimerViewModel::TimedMissionObjectiveTimerViewModel(app::ITimeManager& timeManager,
                                                                         app::IServerTimeProvider& serverTime,
                                                                         std::optional<DateTime> endTime,
                                                                         TimeSpan totalDuration)
    : _timeManager(timeManager), _serverTime(serverTime), _endTime(endTime), _totalDuration(totalDuration) {
  _timeManager.TimeChanged += {this, &TimedMissionObjectiveTimerViewModel::OnTick};
}

void TimedMissionObjectiveTimerViewModel::Dispose() {
  _timeManager.TimeChanged -= {this, &TimedMissionObjectiveTimerViewModel::OnTick};
}

TimeSpan TimedMissionObjectiveTimerViewModel::RemainingTime() const {
  return _endTime ? *_endTime - _serverTime.Time().Now() : TimeSpan();
}

void TimedMissionObjectiveTimerViewModel::OnTick(float) {
  // Without an end time it repeats the full duration on each tick and cannot expire. SetEndTime
  // turns it into a real countdown from the next tick on.
  if (!_endTime) return TimeChanged(_totalDuration);
  const TimeSpan remaining = RemainingTime();
  if (remaining > TimeSpan()) return TimeChanged(remaining);
  // Unsubscribes first, so that no later tick raises the expiry a second time.
  Dispose();
  ObjectiveExpired();
}

MissionChaseTimerViewModel::MissionChaseTimerViewModel(app::ITimeManager& timeManager,
                                                       app::IServerTimeProvider& serverTime, DateTime resetTime,
                                                       std::optional<DateTime> expirationTime, TimeSpan totalDuration)
    : _timeManager(timeManager),
      _serverTime(serverTime),
      _resetTime(resetTime),
      _expirationTime(expirationTime),
      _totalDuration(totalDuration) {
  _timeManager.TimeChanged += {this, &MissionChaseTimerViewModel::OnTick};
}

void MissionChaseTimerViewModel::Dispose() { _timeManager.TimeChanged -= {this, &MissionChaseTimerViewModel::OnTick}; }

TimeSpan MissionChaseTimerViewModel::MissionsResetDuration() const { return _resetTime - _serverTime.Time().Now(); }

TimeSpan MissionChaseTimerViewModel::MissionChaseResetDuration() const {
  // A chase without an expiration of its own is measured to the reset, which makes both values in
  // RemainingTime equal.
  return _expirationTime.value_or(_resetTime) - _serverTime.Time().Now();
}

TimeSpan MissionChaseTimerViewModel::RemainingTime() const {
  // Take a chase of 24 hours. With its expiration in 2 hours and the reset in 5, this gives 2.
  // Without an expiration and with the reset in 30 hours, it gives the full 24. With the reset in
  // 20 hours the chase counts as started, since 24 no longer fit, and this gives 20.
  return HasMissionChaseStarted() ? std::min(MissionsResetDuration(), MissionChaseResetDuration()) : _totalDuration;
}

void MissionChaseTimerViewModel::OnTick(float) {
  const TimeSpan remaining = RemainingTime();
  // Expiry ends the tick here, so the final tick sends neither a time nor the event about the
  // duration.
  if (remaining <= TimeSpan()) {
    Dispose();
    return MissionExpired();
  }
  TimeChanged(remaining);
  // Passes once the reset is no further away than the full duration. For 24 hours that is the
  // first tick with 24 hours or less to go, which can be the very first tick. The flag is set
  // before the event, so it is raised once, while the countdown itself goes on.
  if (_isMissionDurationOverResetDuration || _totalDuration < MissionsResetDuration()) return;
  _isMissionDurationOverResetDuration = true;
  MissionDurationOverResetDuration();
}

ExpiredMissionChaseTimerViewModel::ExpiredMissionChaseTimerViewModel(app::ITimeManager& timeManager,
                                                                     app::IServerTimeProvider& serverTime,
                                                                     DateTime resetTime, TimeSpan totalDuration)
    : _timeManager(timeManager), _serverTime(serverTime), _resetTime(resetTime), _totalDuration(totalDuration) {
  _timeManager.TimeChanged += {this, &ExpiredMissionChaseTimerViewModel::OnTick};
}

void ExpiredMissionChaseTimerViewModel::Dispose() {
  _timeManager.TimeChanged -= {this, &ExpiredMissionChaseTimerViewModel::OnTick};
}

TimeSpan ExpiredMissionChaseTimerViewModel::MissionsResetDuration() const {
  return _resetTime - _serverTime.Time().Now();
}

// Stays silent while the full duration is shorter than the time to the reset: 24 hours against 30
// keeps waiting, 24 against 24 raises the event. Unlike the chase countdown, this one has nothing
// left to do then, so it stops listening.
void ExpiredMissionChaseTimerViewModel::OnTick(float) {
  if (_totalDuration < MissionsResetDuration()) return;
  Dispose();
  MissionDurationOverResetDuration();
}

}  // namespace qs::missions
