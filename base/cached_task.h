#pragma once

#include <exception>
#include <string>
#include <utility>
#include <vector>

#include "base/async_operation.h"
#include "base/progress/linked_progress.h"

namespace qs {

// The part of CachedTask that does not depend on the result type.
class AbstractCachedTask : public Object {
 public:
  // Stops progress reports, refuses new callers and runs the finally callback. The operation keeps running, and
  // existing callers still get its outcome. Safe to call twice.
  void Dispose();

  void CancelAndDispose();

 protected:
  explicit AbstractCachedTask(Action finallyCallback) : _finallyCallback(std::move(finallyCallback)) {}

  // Disposes the task when the operation ends or is abandoned.
  class Ending {
   public:
    explicit Ending(AbstractCachedTask& task) : _task(task) {}
    ~Ending() { _task.Dispose(); }

   private:
    AbstractCachedTask& _task;
  };

  ProgressSink Progress() const { return _linkedProgresses; }
  CancellationToken Token() const { return _cancellationTokenSource.Token(); }

  void Join(ProgressSink progress, const CancellationToken& cancellationToken);

 private:
  virtual Task<> Execute() = 0;
  void OnCallerCancelled();

  Action _finallyCallback;
  const LinkedProgress _linkedProgresses;
  CancellationSource _cancellationTokenSource;
  std::vector<CancellationRegistration> _allCancelTokenRegistrations;
  int _activeTaskCount = 0;
  bool _isExecuted = false;
  bool _isDisposed = false;
};

// One run of an operation, shared by callers that each have their own progress sink and token. It starts in the
// constructor and is cancelled once all callers have cancelled. Main thread only, except for cancelling tokens.
template <class TResult = void>
class CachedTask final : public AbstractCachedTask {
 public:
  explicit CachedTask(const AsyncOperationFactory<TResult>& createOperation, Action finallyCallback = nullptr)
      : AbstractCachedTask(std::move(finallyCallback)), _operation(createOperation(Progress(), Token())) {}

  // If a caller cancels while others have not, its task still waits for the operation to end.
  Task<TResult> Link(ProgressSink progress = nullptr, CancellationToken cancellationToken = {}) {
    Join(std::move(progress), cancellationToken);
    co_await _operation.Ended();
    if (!_operation.IsFailed()) cancellationToken.ThrowIfCancelled();
    co_return co_await _operation;
  }

 private:
  // Awaits the operation before any caller does, so a caller that restarts it on completion gets a new run.
  Task<> Execute() override {
    const Ending ending(*this);
    co_await _operation.Ended();
  }

  const Task<TResult> _operation;
};

}  // namespace qs
