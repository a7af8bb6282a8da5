#pragma once

#include <functional>

#include "base/callback.h"
#include "base/cancellation.h"
#include "base/task.h"
#include "base/time.h"

namespace qs::utils {

// Actions that run later, until the token is cancelled. What they throw ends them and reaches UnobservedTaskFailures.
class TaskActions {
 public:
  // Once, after that much real time.
  static void Delayed(Action action, TimeSpan delay, CancellationToken token);

  // Again and again, with an interval of game time between the end of one call and the next. The first call happens
  // inside this one or, with a delay, after an interval of real time.
  static void Periodic(Action action, TimeSpan interval, bool delay, CancellationToken token);
  static void Periodic(std::function<Task<>(CancellationToken)> action, TimeSpan interval, bool delay,
                       CancellationToken token);

 private:
  static Task<> RunAfter(Task<> wait, Action action);
  static Task<> RunEach(TimeSpan interval, std::function<Task<>(CancellationToken)> action, bool delay,
                        CancellationToken token);
};

}  // namespace qs::utils
