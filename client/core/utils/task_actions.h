#pragma once

#include <functional>

#include "base/callback.h"
#include "base/cancellation.h"
#include "base/task.h"
#include "base/time.h"

namespace qs::utils {

// Runs actions later, until the token is cancelled. An exception stops the action and goes to UnobservedTaskFailures.
class TaskActions {
 public:
  // Runs the action once, after the delay in real time.
  static void Delayed(Action action, TimeSpan delay, CancellationToken token);

  // Runs the action repeatedly, with an interval of game time between the end of one call and the next. The first call
  // is synchronous or, if `delay` is set, comes after one interval of real time.
  static void Periodic(Action action, TimeSpan interval, bool delay, CancellationToken token);
  static void Periodic(std::function<Task<>(CancellationToken)> action, TimeSpan interval, bool delay,
                       CancellationToken token);

 private:
  static Task<> RunAfter(Task<> wait, Action action);
  static Task<> RunEach(TimeSpan interval, std::function<Task<>(CancellationToken)> action, bool delay,
                        CancellationToken token);
};

}  // namespace qs::utils
