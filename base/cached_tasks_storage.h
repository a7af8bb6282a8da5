#pragma once

#include <memory>
#include <type_traits>
#include <unordered_map>
#include <utility>

#include "base/cached_task.h"

namespace qs {

// Running operations by key. A caller that asks for a running operation joins it; results are not cached. Main thread
// only.
template <class TKey, class TResult = void>
class CachedTasksStorage : public Object {
 public:
  Task<TResult> GetOrCreateTask(const TKey& key, ProgressSink progress, CancellationToken cancellationToken,
                                const AsyncOperationFactory<TResult>& createOperation) {
    const auto found = _activeLoadings.find(key);
    const auto task = found != _activeLoadings.end() ? found->second : Create(key, createOperation);
    return task->Link(std::move(progress), std::move(cancellationToken));
  }

  // An operation without a result is cancelled. An operation with a result keeps running for its callers but reports no
  // more progress. The next caller starts a new one.
  void Cancel(const TKey& key) {
    const auto found = _activeLoadings.find(key);
    if (found != _activeLoadings.end()) End(*std::shared_ptr(found->second));
  }
  void CancelAll() {
    for (const auto& [key, task] : std::exchange(_activeLoadings, {})) End(*task);
  }

 private:
  using Running = std::shared_ptr<CachedTask<TResult>>;

  Running Create(const TKey& key, const AsyncOperationFactory<TResult>& createOperation) {
    const Action forget(this, [this, key] { _activeLoadings.erase(key); });
    auto task = Make<CachedTask<TResult>>(createOperation, forget);
    _activeLoadings.emplace(key, task);
    return task;
  }

  static void End(CachedTask<TResult>& task) {
    if constexpr (std::is_void_v<TResult>) {
      task.CancelAndDispose();
    } else {
      task.Dispose();
    }
  }

  std::unordered_map<TKey, Running> _activeLoadings;
};

}  // namespace qs
