#pragma once

#include <exception>

#include "base/event.h"
#include "base/time.h"

namespace qs::app {

// The tick of every frame, and alarms by the device's clock.
class ITimeManager {
 public:
  virtual ~ITimeManager() = default;

  Event<float> TimeChanged;  // the seconds of the frame, following the time scale
  Event<std::exception_ptr> OnAlarmExecutionException;

  virtual TimeSpan TimeFromStartup() const = 0;

  // Calls back in the first frame in which so much time has passed; the earliest is the next one. The same callback may
  // have several alarms. They outlive a soft restart: whoever sets one takes it back.
  virtual void AddAlarm(TimeSpan alarmTime, Action callback) = 0;
  virtual bool HasAlarm(const Action& callback) const = 0;
  virtual void RemoveAlarm(const Action& callback) = 0;
};

}  // namespace qs::app
