#pragma once

#include <memory>

#include "base/time.h"

namespace qs {

// The device's two clocks: the time of day, which its user may set, and one that only ever runs on. From any thread.
class Clock {
 public:
  virtual ~Clock() = default;
  virtual DateTime UtcNow() const = 0;
  virtual TimeSpan Monotonic() const = 0;

  static std::shared_ptr<const Clock> Current();

  // From now on everybody reads that one. None brings the device's own back.
  static void Use(std::shared_ptr<const Clock> clock);
};

}  // namespace qs
