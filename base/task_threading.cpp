/*
 * Turns a callback run through MainThread into a task to await.
 */
#include "base/task_threading.h"

namespace qs {

Task<> TaskThreading::SwitchToMainThread() {
  const CompletionSource<> source;
  MainThread::Run([source] { source.TrySetResult(); });
  return source.GetTask();
}

}  // namespace qs
