#pragma once

#include <memory>

#include "base/time.h"

namespace qs {

// The device's two clocks: the wall clock, which the user can change, and a monotonic one. Thread-safe.
class Clock {
 public:
  virtual ~Clock() = default;
  virtual DateTime UtcNow() const = 0;
  virtual TimeSpan Monotonic() const = 0;

  static std::shared_ptr<const Clock> Current();

  // Replaces the clock for the whole process. Null restores the device's clock.
  static void Use(std::shared_ptr<const Clock> clock);
};

}  // namespace qs
