#pragma once

#include <atomic>
#include <functional>

#include "base/object.h"
#include "base/time.h"

namespace qs::utils {

// The game clock, which follows the backend's time. Compare the backend's start and end times with it.
class ITime {
 public:
  virtual ~ITime() = default;

  // UTC.
  virtual DateTime Now() const = 0;

  // How far the device's time zone is from UTC at this moment, daylight saving included.
  virtual TimeSpan GetUtcOffset() const = 0;

  // Sets the clock to this time, which is treated as UTC whatever its kind.
  virtual void Resync(DateTime serverTime) = 0;

  // Compensates for changes that the user made to the device's clock since the start. `elapsed` is the time since the
  // start, measured by a clock that the user cannot set.
  virtual void SyncDeviceElapsedTime(TimeSpan elapsed) = 0;
};

// The device's clock plus the offset to the backend's time. May be read from any thread.
class Time : public Object, public ITime {
 public:
  using DeviceClock = std::function<DateTime()>;

  // The device's time when the clock was first used.
  static DateTime StartTime();

  explicit Time(DeviceClock deviceClock = &DateTime::UtcNow);
  explicit Time(DateTime serverTime, DeviceClock deviceClock = &DateTime::UtcNow);

  DateTime Now() const override;
  TimeSpan GetUtcOffset() const override;
  void Resync(DateTime serverTime) override;
  void SyncDeviceElapsedTime(TimeSpan elapsed) override;

 private:
  const DeviceClock _deviceClock;
  std::atomic<TimeSpan> _offset = TimeSpan();
  std::atomic<TimeSpan> _deviceOffset = TimeSpan();
};

}  // namespace qs::utils
