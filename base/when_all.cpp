/*
 * Joins tasks through one watcher for each and a shared counter; the first failure or the last
 * success settles the common result.
 */
#include "base/when_all.h"

#include <atomic>
#include <memory>

#include "base/completion_source.h"

namespace qs {
namespace {

struct Count {
  std::atomic<std::size_t> Left;
};

Task<> Watch(Task<> task, CompletionSource<> all, std::shared_ptr<Count> count) {
  try {
    co_await std::move(task);
  } catch (...) {
    all.TrySetException(std::current_exception());
    co_return;
  }
  // A failed task never counts down, so zero means that all succeeded.
  if (--count->Left == 0) all.TrySetResult();
}

}  // namespace

Task<> WhenAll(std::vector<Task<>> tasks) {
  if (tasks.empty()) return Task<>::FromResult();
  const CompletionSource<> all;
  const auto count = std::make_shared<Count>(tasks.size());
  for (Task<>& each : tasks) Spawn(Watch(std::move(each), all, count));
  return all.GetTask();
}

Task<> WhenAllOrCancel(std::vector<Task<>> tasks, CancellationSource others) {
  const Task<> all = WhenAll(tasks);
  co_await all.Ended();
  if (all.IsFailed()) {
    others.Cancel();
    for (const Task<>& each : tasks) co_await each.Ended();
  }
  // Throws the first failure to the caller, after the others have ended.
  co_await all;
}

}  // namespace qs
