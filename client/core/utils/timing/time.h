#pragma once

#include <atomic>
#include <functional>

#include "base/object.h"
#include "base/time.h"

namespace qs::utils {

// The game clock: the backend's time, which everything that starts or ends at a given moment is compared with.
class ITime {
 public:
  virtual ~ITime() = default;

  // UTC.
  virtual DateTime Now() const = 0;

  // How far the device's time zone is from UTC at this moment, daylight saving included.
  virtual TimeSpan GetUtcOffset() const = 0;

  // From now on the clock continues from this moment, which counts as UTC whatever its kind.
  virtual void Resync(DateTime serverTime) = 0;

  // Cancels what the user changed on the device's clock since the start. Takes the time since then, as measured by a
  // clock that no user can set.
  virtual void SyncDeviceElapsedTime(TimeSpan elapsed) = 0;
};

// Follows the device's clock at the distance that the backend's answer showed. May be read from any thread.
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
