#pragma once

#include <exception>
#include <type_traits>
#include <utility>

#include "base/completion_source.h"
#include "base/progress/linked_progress.h"
#include "base/task.h"

namespace qs::assets {

// A running load that later callers join.
template <class T>
struct SharedLoad {
  LinkedProgress Progress;
  Task<T> Outcome;
};

// The sink immediately receives the progress so far. Takes a copy of the load, since the sink may end it.
template <class T>
Task<T> JoinLoad(SharedLoad<T> load, ProgressSink progress) {
  load.Progress.Link(std::move(progress));
  return load.Outcome;
}

// Passes the outcome of a load to its callers. They resume inside this call and may ask for the same thing again, so
// the load must leave its table before it ends.
template <class T>
Task<> DeliverLoad(Task<T> load, CompletionSource<T> callers) {
  try {
    if constexpr (std::is_void_v<T>) {
      co_await std::move(load);
      callers.TrySetResult();
    } else {
      callers.TrySetResult(co_await std::move(load));
    }
  } catch (...) {
    callers.TrySetException(std::current_exception());
  }
}

}  // namespace qs::assets
