#pragma once

#include <memory>
#include <optional>

#include "base/callback.h"
#include "base/time.h"

namespace qs::kit {

class IAbortHandle {
 public:
  virtual ~IAbortHandle() = default;
  // Cancels the callback if it has not run yet.
  virtual void Abort() = 0;
};

// Schedules delayed callbacks for the device kits.
class IScheduler {
 public:
  virtual ~IScheduler() = default;
  // Runs the callback once, after the delay. Releasing the handle does not cancel it.
  virtual std::shared_ptr<IAbortHandle> Execute(Action callback, std::optional<TimeSpan> delay = {}) = 0;
};

}  // namespace qs::kit
