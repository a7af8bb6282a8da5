/*
 * Starts actions as coroutines that nobody waits for: the public calls hand one to Spawn and
 * return. The plain periodic overload wraps its action in one that returns a finished task, so
 * both periodic forms share one loop.
 */
#include "client/core/utils/task_actions.h"

#include <utility>

#include "engine/waits.h"

namespace qs::utils {

void TaskActions::Delayed(Action action, TimeSpan delay, CancellationToken token) {
  Spawn(RunAfter(RealDelay(delay, std::move(token)), std::move(action)));
}

// Both parameters are taken by value, so the coroutine still owns them after Delayed has returned.
Task<> TaskActions::RunAfter(Task<> wait, Action action) {
  co_await std::move(wait);
  action();
}

void TaskActions::Periodic(Action action, TimeSpan interval, bool delay, CancellationToken token) {
  const auto call = [action = std::move(action)](const CancellationToken&) {
    action();
    return Task<>::FromResult();
  };
  Periodic(call, interval, delay, std::move(token));
}

void TaskActions::Periodic(std::function<Task<>(CancellationToken)> action, TimeSpan interval, bool delay,
                           CancellationToken token) {
  Spawn(RunEach(interval, std::move(action), delay, std::move(token)));
}

Task<> TaskActions::RunEach(TimeSpan interval, std::function<Task<>(CancellationToken)> action, bool delay,
                            CancellationToken token) {
  if (delay) co_await RealDelay(interval, token);
  // Checked before each call, so a token cancelled during the action or a wait lets no further
  // call start.
  while (!token.IsCancelled()) {
    co_await action(token);
    co_await Delay(interval, token);
  }
}

}  // namespace qs::utils
