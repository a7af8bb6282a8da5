#pragma once

#include <exception>
#include <string>
#include <utility>
#include <vector>

#include "base/async_operation.h"
#include "base/progress/linked_progress.h"

namespace qs {

// What cached tasks have in common, whatever their result.
class AbstractCachedTask : public Object {
 public:
  // Callers get no further progress and none can join, but the operation runs on and they get its outcome. Runs the
  // finally callback. Harmless a second time.
  void Dispose();

  void CancelAndDispose();

 protected:
  explicit AbstractCachedTask(Action finallyCallback) : _finallyCallback(std::move(finallyCallback)) {}

  // Disposes the task when the operation ends, or will never end.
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

// One execution of an operation for several callers, each with his own progress and cancellation. It starts when this
// is made, and is cancelled once every caller has cancelled. Main thread only, but tokens may be cancelled on any.
template <class TResult = void>
class CachedTask final : public AbstractCachedTask {
 public:
  explicit CachedTask(const AsyncOperationFactory<TResult>& createOperation, Action finallyCallback = nullptr)
      : AbstractCachedTask(std::move(finallyCallback)), _operation(createOperation(Progress(), Token())) {}

  // A caller who cancels while others stay waits for the end all the same.
  Task<TResult> Link(ProgressSink progress = nullptr, CancellationToken cancellationToken = {}) {
    Join(std::move(progress), cancellationToken);
    co_await _operation.Ended();
    if (!_operation.IsFailed()) cancellationToken.ThrowIfCancelled();
    co_return co_await _operation;
  }

 private:
  // The first to wait for the operation, so that a caller who starts it again at its end gets a new one.
  Task<> Execute() override {
    const Ending ending(*this);
    co_await _operation.Ended();
  }

  const Task<TResult> _operation;
};

}  // namespace qs
