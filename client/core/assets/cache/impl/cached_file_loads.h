#pragma once

#include <map>
#include <memory>
#include <string>
#include <unordered_set>

#include "base/object.h"
#include "base/scope_guard.h"
#include "base/task.h"
#include "client/core/assets/cache/discard_file.h"
#include "engine/files/files.h"
#include "engine/platform.h"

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

  // Until the result is destroyed, a file beside the cached one tells that it is being loaded. If that is there
  // already, the program has ended during the load, perhaps for lack of memory. The cached file is deleted then, so
  // that it does not end every later start too.
  std::shared_ptr<void> Mark(const std::string& path) {
    std::weak_ptr<void>& known = _marks[path];
    if (auto running = known.lock()) return running;
    IFiles& files = Platform::Get<IFiles>();
    const std::string mark = path + ".loading";
    if (files.IsFile(mark)) DiscardFile(path);
    try {
      files.Write(mark, "");
    } catch (const IoException&) {  // a full disk keeps nobody from loading
    }
    const std::shared_ptr<void> made(nullptr, [mark](void*) { DiscardFile(mark); });
    known = made;
    return made;
  }

 private:
  std::unordered_multiset<std::string> _running;
  std::map<std::string, std::weak_ptr<void>> _marks;
};

}  // namespace qs::assets
