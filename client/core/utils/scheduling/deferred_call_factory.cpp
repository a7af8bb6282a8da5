/*
 * Starts a call on the game clock or the system timer and holds it in a global set, so that the
 * caller may drop the returned pointer. The action's wrapper removes the call from the set just
 * before the action runs.
 */
#include "client/core/utils/scheduling/deferred_call_factory.h"

#include <mutex>
#include <unordered_set>
#include <utility>

namespace qs::utils {
namespace {

// Keeps calls alive until they have run.
struct Pending {
  std::mutex Lock;
  std::unordered_set<std::shared_ptr<GenericDeferredCall>> Calls;
};

Pending& AllPending() {
  // Never destroyed, so a timer that fires during shutdown still finds a valid lock.
  static Pending& pending = *new Pending();
  return pending;
}

void Forget(const std::shared_ptr<GenericDeferredCall>& call) {
  const std::lock_guard lock(AllPending().Lock);
  AllPending().Calls.erase(call);
}

}  // namespace

std::shared_ptr<IDeferredCall> GenericDeferredCall::Execute(TimeSpan timeout, Action action, bool useIngameTimer,
                                                            bool executeOnMainThread) {
  const auto call = std::make_shared<GenericDeferredCall>();
  {
    const std::lock_guard lock(AllPending().Lock);
    // Must precede the timer: with a zero delay the action can run during construction, and a
    // later insert would keep the finished call forever.
    AllPending().Calls.insert(call);
  }
  // The action may run, on this or another thread, before its timer is stored.
  const Action last = [weak = std::weak_ptr(call), action = std::move(action)] {
    if (const auto ended = weak.lock()) Forget(ended);
    action();
  };
  try {
    if (useIngameTimer) {
      call->_timer = Make<ActiveAppDeferredCall>(timeout, last, executeOnMainThread);
    } else {
      call->_timer = Make<SystemDeferredCall>(timeout, last, executeOnMainThread);
    }
  } catch (...) {
    // No timer is left to remove the call. Erasing it twice does no harm.
    Forget(call);
    return nullptr;
  }
  return call;
}

}  // namespace qs::utils
