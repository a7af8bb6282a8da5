#include "client/core/device/kit/time.h"

#include <utility>

namespace qs::kit {

Time::Time(DateTime referenceTime, DeviceClock deviceClock) : _deviceClock(std::move(deviceClock)) {
  Resync(referenceTime);
}

void Time::Resync(DateTime referenceTime) {
  _referenceTime = referenceTime;
  _lastUpdate = _deviceClock();
  ReferenceTimeUpdated();
}

}  // namespace qs::kit
