/*
 * Awaits forgotten tasks, swallowing a failure only if its own type is listed, and tells whether
 * an action left failures unobserved.
 */
#include "base/task_utils.h"

#include <algorithm>

#include "base/task_threading.h"

namespace qs {

Task<> TaskUtils::Forget(Task<> task, std::vector<TypeKey> ignored) {
  try {
    co_await TaskThreading::ToMainThread(std::move(task));
  } catch (const Exception& failure) {
    if (std::ranges::find(ignored, failure.Types().front()) == ignored.end()) throw;
  }
}

bool TaskUtils::RunAndCheckForUnobservedTaskException(const std::function<void()>& action) {
  struct Watch {
    bool Heard = false;
    // Kept as a member because removal needs an equal callback. The destructor removes it even if
    // the action throws.
    const Callback<std::exception_ptr> Listener = [this](std::exception_ptr) { Heard = true; };

    Watch() { UnobservedTaskFailures() += Listener; }
    ~Watch() { UnobservedTaskFailures() -= Listener; }
  } watch;
  action();
  return watch.Heard;
}

}  // namespace qs
