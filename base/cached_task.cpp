/*
 * Counts the callers that share one operation and ends it when the last one cancels. Join starts
 * Execute on the first call only, and every ending goes through Dispose.
 */
#include "base/cached_task.h"

#include "base/main_thread.h"

namespace qs {

void AbstractCachedTask::Join(ProgressSink progress, const CancellationToken& cancellationToken) {
  if (_isDisposed) throw Exception("Task is already disposed");
  _linkedProgresses.Link(std::move(progress));
  ++_activeTaskCount;
  const Action cancelled(this, &AbstractCachedTask::OnCallerCancelled);
  // Tokens may be cancelled on other threads, so the count is changed only on the main thread.
  auto registration = cancellationToken.Register([cancelled] { MainThread::Run(cancelled); });
  // A registration stored after Dispose would miss the clearing there.
  if (!_isDisposed) _allCancelTokenRegistrations.push_back(std::move(registration));
  if (!std::exchange(_isExecuted, true)) Spawn(Execute());
}

void AbstractCachedTask::OnCallerCancelled() {
  if (!_isDisposed && --_activeTaskCount == 0) CancelAndDispose();
}

void AbstractCachedTask::CancelAndDispose() {
  // Must precede Dispose, which also disposes the source.
  if (!_isDisposed) _cancellationTokenSource.Cancel();
  Dispose();
}

void AbstractCachedTask::Dispose() {
  if (std::exchange(_isDisposed, true)) return;
  _allCancelTokenRegistrations.clear();
  _linkedProgresses.Dispose();
  _cancellationTokenSource.Dispose();
  // Taken out before it runs, because the callback may drop the last reference to this task.
  const Action last = std::exchange(_finallyCallback, nullptr);
  last();
}

}  // namespace qs
