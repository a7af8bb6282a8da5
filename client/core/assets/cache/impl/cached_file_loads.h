#pragma once

#include <string>
#include <unordered_set>

#include "base/object.h"
#include "base/scope_guard.h"
#include "base/task.h"
#include "client/core/assets/cache/discard_file.h"

namespace qs::assets {

// Deletes a cached file whose load fails or is cancelled, so that the next request downloads it again.
class CachedFileLoads final : public Object {
 public:
  template <class T>
  Task<T> Watch(std::string path, Task<T> load) {
    _running.insert(path);
    const ScopeGuard leave([&] { _running.erase(_running.find(path)); });
    co_await load.Ended();
    // One caller's cancellation must not take the file away from the others.
    const bool isStillNeeded = load.IsCancelled() && _running.count(path) > 1;
    if (load.IsFailed() && !isStillNeeded) DiscardFile(path);
    co_return co_await std::move(load);
  }

 private:
  std::unordered_multiset<std::string> _running;
};

}  // namespace qs::assets
