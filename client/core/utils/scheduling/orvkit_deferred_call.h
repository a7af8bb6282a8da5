#pragma once

#include <atomic>
#include <memory>
#include <utility>

#include "client/core/utils/scheduling/deferred_call_factory.h"

namespace qs::kit {
class IScheduler;
}

namespace qs::utils {

// Uses a device kit's scheduler, and logs to the console when it starts and when its action has run. The action runs
// even if this object is gone, and cannot be aborted.
class OrvkitDeferredCall final : public IDeferredCall {
 public:
  OrvkitDeferredCall(kit::IScheduler& scheduler, TimeSpan time, Action action);

  // True once the action has returned.
  bool IsComplete() const { return *_isComplete; }

 private:
  const std::shared_ptr<std::atomic<bool>> _isComplete = std::make_shared<std::atomic<bool>>(false);
};

// Ignores the clock and thread arguments; the scheduler decides both.
class OrvKitDeferredCallFactory final : public Object, public IDeferredCallFactory {
 public:
  explicit OrvKitDeferredCallFactory(std::shared_ptr<kit::IScheduler> scheduler) : _scheduler(std::move(scheduler)) {}

  std::shared_ptr<IDeferredCall> Execute(TimeSpan timeout, Action action, bool useIngameTimer,
                                         bool executeOnMainThread) override;

 private:
  const std::shared_ptr<kit::IScheduler> _scheduler;
};

}  // namespace qs::utils
