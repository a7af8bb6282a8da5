#pragma once

#include "base/completion_source.h"

namespace qs::preloader {

// Returns the step's outcome, unless the token was cancelled meanwhile. Then the awaiting coroutine is destroyed
// without resuming and any failure is ignored, so nothing from before a soft restart continues in the new run.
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
