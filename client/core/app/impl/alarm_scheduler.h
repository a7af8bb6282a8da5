/*
 * Declares the scheduler, which keeps no list of its alarms: the handle returned by each method is
 * the caller's way to cancel that alarm.
 */
#pragma once

#include "base/object.h"
#include "client/core/app/alarm_scheduler.h"

namespace qs::app {

class AlarmScheduler final : public Object, public IAlarmScheduler {
 public:
  std::shared_ptr<IAlarm> ScheduleAlarm(TimeSpan delay, Action callback) override;
  std::shared_ptr<IAlarm> ScheduleRepeatAlarm(TimeSpan interval, Action callback) override;
  std::shared_ptr<IAlarm> ScheduleLimitedRepeatAlarm(TimeSpan interval, Action callback, int repeatCount) override;
};

}  // namespace qs::app
