#pragma once

#include <exception>

#include "base/event.h"
#include "base/time.h"

namespace qs::app {

// Provides the per-frame tick, and alarms on the device's clock.
class ITimeManager {
 public:
  virtual ~ITimeManager() = default;

  Event<float> TimeChanged;  // the frame's duration in seconds, scaled by the time scale
  Event<std::exception_ptr> OnAlarmExecutionException;

  virtual TimeSpan TimeFromStartup() const = 0;

  // Calls back in the first frame after the time has passed, never inside this call. One callback may have several
  // alarms. Alarms survive a soft restart, so the caller must remove its own.
  virtual void AddAlarm(TimeSpan alarmTime, Action callback) = 0;
  virtual bool HasAlarm(const Action& callback) const = 0;
  virtual void RemoveAlarm(const Action& callback) = 0;
};

}  // namespace qs::app
