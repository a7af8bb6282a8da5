#pragma once

#include <memory>

#include "base/callback.h"
#include "base/time.h"

namespace qs::app {

class IAlarm {
 public:
  virtual ~IAlarm() = default;
  // Safe to call twice. Releasing the alarm object does not cancel it.
  virtual void Cancel() = 0;
};

// Calls back after some game time, which follows the time scale.
class IAlarmScheduler {
 public:
  virtual ~IAlarmScheduler() = default;

  virtual std::shared_ptr<IAlarm> ScheduleAlarm(TimeSpan delay, Action callback) = 0;
  virtual std::shared_ptr<IAlarm> ScheduleRepeatAlarm(TimeSpan interval, Action callback) = 0;
  virtual std::shared_ptr<IAlarm> ScheduleLimitedRepeatAlarm(TimeSpan interval, Action callback, int repeatCount) = 0;
};

}  // namespace qs::app
