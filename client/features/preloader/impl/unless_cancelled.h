#pragma once

#include "base/completion_source.h"

namespace qs::preloader {

// The step's outcome, unless the token was cancelled meanwhile. Then whoever waits is destroyed without running another
// line, and a failure is nobody's: nothing of the run before a soft restart goes on in the new one.
inline Task<> UnlessCancelled(CancellationToken token, Task<> step) {
  step.Ignore();
  co_await step.Ended();
  if (token.IsCancelled()) {
    const Task<> never = CompletionSource<>().GetTask();
    co_await never;
  }
  step.Result();
}

}  // namespace qs::preloader
