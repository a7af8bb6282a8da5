#pragma once

#include <exception>
#include <memory>
#include <utility>

#include "base/cancellation.h"
#include "base/task.h"

namespace qs {

// A task that is completed by hand. The first outcome wins. Copies are the same source; when the last one goes
// without an outcome, those who wait will never resume, and their frames are destroyed.
template <class T = void>
class CompletionSource {
 public:
  CompletionSource() : _completer(std::make_shared<Completer>()) {}

  Task<T> GetTask() const { return Task<T>(_completer->State); }

  template <class... Args>
  bool TrySetResult(Args&&... args) const {
    const auto alive = _completer;  // a resumed waiter may drop this source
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
    // Counts as a holder, or the first who awaits would take the result away from those who ask later.
    Completer() { State->AddHolder(); }
    ~Completer() {
      State->Abandon();
      State->DropHolder();
    }
  };

  std::shared_ptr<Completer> _completer;
};

}  // namespace qs
