/*
 * Counts a mission down against the server's clock and reports the change or the end. Both
 * countdowns share Tick, which works out the time left, asks the subclass through IsOver whether
 * that is the end, and raises either TimeChanged or MissionExpired. They differ in what drives
 * Tick, the time manager or a repeating alarm, and Dispose detaches them from it.
 */
#include "client/features/missions/timers/persistence_mission_timer_view_models.h"

#include "client/core/app/alarm_scheduler.h"
#include "client/core/app/server_time_provider.h"
#include "client/core/app/time_manager.h"
#include "client/core/utils/timing/time.h"

namespace qs::missions {

BasePersistenceTimerViewModel::BasePersistenceTimerViewModel(app::IServerTimeProvider& serverTime, DateTime endTime)
    : _serverTime(serverTime), _endTime(endTime), _totalDuration(endTime - serverTime.Time().Now()) {}

void BasePersistenceTimerViewModel::Tick() {
  if (_isEnded) return;
  _remainingTime = _endTime - _serverTime.Time().Now();
  if (!IsOver(_remainingTime)) return TimeChanged(_remainingTime);
  // Set before the event, so that a handler of MissionExpired already finds IsEnded true.
  _isEnded = true;
  MissionExpired();
}

PersistenceMissionTimerViewModel::PersistenceMissionTimerViewModel(app::ITimeManager& timeManager,
                                                                   app::IServerTimeProvider& serverTime,
                                                                   DateTime missionEndTime)
    : BasePersistenceTimerViewModel(serverTime, missionEndTime), _timeManager(timeManager) {
  // The base constructor can't do this, because IsOver is still pure virtual there. It sets the
  // remaining time before anyone reads it.
  Tick();
  _timeManager.TimeChanged += {this, &PersistenceMissionTimerViewModel::OnTimeChanged};
}

void PersistenceMissionTimerViewModel::Dispose() {
  _timeManager.TimeChanged -= {this, &PersistenceMissionTimerViewModel::OnTimeChanged};
}

LabOverdriveMissionTimerViewModel::LabOverdriveMissionTimerViewModel(app::IAlarmScheduler& alarms,
                                                                     app::IServerTimeProvider& serverTime,
                                                                     DateTime eventEndTime)
    : BasePersistenceTimerViewModel(serverTime, eventEndTime),
      _alarm(
          alarms.ScheduleRepeatAlarm(TimeSpan::FromSeconds(1), {this, &LabOverdriveMissionTimerViewModel::OnAlarm})) {
  // _alarm must be set by now: a countdown that is already over cancels it in this call.
  OnAlarm();
}

void LabOverdriveMissionTimerViewModel::Dispose() { _alarm->Cancel(); }

void LabOverdriveMissionTimerViewModel::OnAlarm() {
  Tick();
  if (IsEnded()) _alarm->Cancel();
}

}  // namespace qs::missions
