#pragma once

#include <memory>

#include "base/callback.h"
#include "base/time.h"

namespace qs::kit {

class IAbortHandle {
 public:
  virtual ~IAbortHandle() = default;
  // What has not run yet will not run.
  virtual void Abort() = 0;
};

// Calls back later, as the device kits want it.
class IScheduler {
 public:
  virtual ~IScheduler() = default;
  // Once, after the delay. Letting go of the handle aborts nothing.
  virtual std::shared_ptr<IAbortHandle> Execute(Action callback, TimeSpan delay = {}) = 0;
};

}  // namespace qs::kit
