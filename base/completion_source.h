#pragma once

#include <exception>
#include <memory>
#include <utility>

#include "base/cancellation.h"
#include "base/task.h"

namespace qs {

// A task that is completed manually. The first outcome wins. Copies share the same state. If the last copy is destroyed
// without an outcome, the awaiting coroutines never resume and their frames are destroyed.
template <class T = void>
class CompletionSource {
 public:
  CompletionSource() : _completer(std::make_shared<Completer>()) {}

  Task<T> GetTask() const { return Task<T>(_completer->State); }

  template <class... Args>
  bool TrySetResult(Args&&... args) const {
    const auto alive = _completer;  // a resumed coroutine may destroy this source
    return alive->State->TrySetResult(std::forward<Args>(args)...);
  }
  bool TrySetException(std::exception_ptr failure) const {
    const auto alive = _completer;
    return alive->State->TryFail(std::move(failure));
  }
  bool TrySetCancelled() const { return TrySetException(std::make_exception_ptr(OperationCancelledException())); }

  bool IsDone() const { return _completer->State->IsDone(); }

 private:
  struct Completer {
    std::shared_ptr<detail::TaskState<T>> State = std::make_shared<detail::TaskState<T>>();
    // Counts as a holder; otherwise the first awaiter would move the result out and leave nothing for later ones.
    Completer() { State->AddHolder(); }
    ~Completer() {
      State->Abandon();
      State->DropHolder();
    }
  };

  std::shared_ptr<Completer> _completer;
};

}  // namespace qs
