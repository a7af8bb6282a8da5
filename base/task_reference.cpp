/*
 * Stores reported progress through a coroutine that first awaits the switch to the main thread;
 * the sink drops values once its object is gone.
 */
#include "base/task_reference.h"

#include "base/task_threading.h"

namespace qs {

void TaskReferenceBase::Report(float value) { Spawn(SetProgress(value)); }

ProgressSink TaskReferenceBase::Sink() {
  return [weak = std::weak_ptr(Self(this))](float value) {
    if (const auto self = weak.lock()) self->Report(value);
  };
}

Task<> TaskReferenceBase::SetProgress(float value) {
  co_await TaskThreading::SwitchToMainThread();
  Progress.Set(value);
}

}  // namespace qs
