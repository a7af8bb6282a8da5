#pragma once

#include <functional>
#include <memory>

#include "base/event.h"
#include "base/time.h"

// What the device kits share: the services that wrap what the device and its stores offer.
namespace qs::kit {

// The time on the player's own clock, by which reminders are placed. What the backend compares has another clock,
// utils::ITime.
class ITime {
 public:
  virtual ~ITime() = default;
  virtual DateTime LocalTime() const = 0;
  virtual DateTime LocalToday() const = 0;  // midnight, when the day began
};

class Time final : public ITime {
 public:
  using DeviceClock = std::function<DateTime()>;

  explicit Time(DeviceClock deviceClock = &DateTime::UtcNow) : Time(deviceClock(), deviceClock) {}
  Time(DateTime referenceTime, DeviceClock deviceClock);

  // Notes how far the device is from another clock. The local time stays the device's.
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
