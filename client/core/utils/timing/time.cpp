/*
 * Computes the current time as the device clock plus two independent corrections, one from the
 * server's time and one for changes to the device's clock.
 */
#include "client/core/utils/timing/time.h"

#include <utility>

namespace qs::utils {

DateTime Time::StartTime() {
  static const DateTime start = DateTime::UtcNow();
  return start;
}

// Calling StartTime fixes the start no later than the first construction, so that elapsed time can
// be measured from it.
Time::Time(DeviceClock deviceClock) : _deviceClock(std::move(deviceClock)) { StartTime(); }

Time::Time(DateTime serverTime, DeviceClock deviceClock) : Time(std::move(deviceClock)) { Resync(serverTime); }

DateTime Time::Now() const { return _deviceClock() + _offset.load() + _deviceOffset.load(); }

TimeSpan Time::GetUtcOffset() const { return ZoneMoment::At(_deviceClock()).UtcOffset; }

void Time::Resync(DateTime serverTime) { _offset = serverTime - _deviceClock(); }

void Time::SyncDeviceElapsedTime(TimeSpan elapsed) { _deviceOffset = elapsed - (_deviceClock() - StartTime()); }

}  // namespace qs::utils
