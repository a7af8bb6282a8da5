#pragma once

#include <memory>

#include "client/core/utils/scheduling/deferred_call.h"

namespace qs::utils {

// A call that nobody has to hold: it keeps itself until it has run. It can not be aborted.
class GenericDeferredCall final : public IDeferredCall {
 public:
  // On the game's clock or the system's. None when it cannot be made, be it that the time is out of range or that there
  // is no scheduler yet, and when the action runs inside this call and throws.
  static std::shared_ptr<IDeferredCall> Execute(TimeSpan timeout, Action action, bool useIngameTimer,
                                                bool executeOnMainThread);

 private:
  std::shared_ptr<BaseDeferredCall> _timer;
};

class IDeferredCallFactory {
 public:
  virtual ~IDeferredCallFactory() = default;
  // None when the call cannot be made.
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
