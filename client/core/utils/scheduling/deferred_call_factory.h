#pragma once

#include <memory>

#include "client/core/utils/scheduling/deferred_call.h"

namespace qs::utils {

// A deferred call that keeps itself alive until it has run. It cannot be aborted.
class GenericDeferredCall final : public IDeferredCall {
 public:
  // Uses the game clock or the system clock. Returns null if the delay is out of range, if there is no scheduler yet,
  // or if the action runs synchronously and throws.
  static std::shared_ptr<IDeferredCall> Execute(TimeSpan timeout, Action action, bool useIngameTimer,
                                                bool executeOnMainThread);

 private:
  std::shared_ptr<BaseDeferredCall> _timer;
};

class IDeferredCallFactory {
 public:
  virtual ~IDeferredCallFactory() = default;
  // Returns null if the call cannot be scheduled.
  virtual std::shared_ptr<IDeferredCall> Execute(TimeSpan timeout, Action action, bool useIngameTimer,
                                                 bool executeOnMainThread) = 0;
};

class DeferredCallFactory final : public Object, public IDeferredCallFactory {
 public:
  std::shared_ptr<IDeferredCall> Execute(TimeSpan timeout, Action action, bool useIngameTimer,
                                         bool executeOnMainThread) override {
    return GenericDeferredCall::Execute(timeout, std::move(action), useIngameTimer, executeOnMainThread);
  }
};

}  // namespace qs::utils
