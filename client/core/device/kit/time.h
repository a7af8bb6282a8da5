#pragma once

#include <functional>
#include <memory>

#include "base/event.h"
#include "base/time.h"

// Shared code of the device kits, which wrap the services of the device and its app stores.
namespace qs::kit {

// The device's local time, used to schedule reminders. For times that come from the backend, use utils::ITime.
class ITime {
 public:
  virtual ~ITime() = default;
  virtual DateTime LocalTime() const = 0;
  virtual DateTime LocalToday() const = 0;  // midnight at the start of today
};

class Time final : public ITime {
 public:
  using DeviceClock = std::function<DateTime()>;

  explicit Time(DeviceClock deviceClock = &DateTime::UtcNow) : Time(deviceClock(), deviceClock) {}
  Time(DateTime referenceTime, DeviceClock deviceClock);

  // Records the offset from a reference clock. The local time still follows the device.
  void Resync(DateTime referenceTime);
  DateTime ReferenceTime() const { return _referenceTime; }
  TimeSpan Offset() const { return _referenceTime - _lastUpdate; }
  DateTime LastUpdate() const { return _lastUpdate; }
  Event<> ReferenceTimeUpdated;

  DateTime LocalTime() const override { return _deviceClock().ToLocal(); }
  DateTime LocalToday() const override { return LocalTime().Date(); }

 private:
  const DeviceClock _deviceClock;
  DateTime _referenceTime;
  DateTime _lastUpdate;
};

struct TimeFactory {
  static std::shared_ptr<ITime> Create() { return std::make_shared<Time>(); }
};

}  // namespace qs::kit
