#pragma once

#include <optional>

#include "base/bindings/bindable_property.h"
#include "base/cancellation.h"
#include "base/progress/progress_sink.h"
#include "base/task.h"

namespace qs {

class TaskReferenceBase : public Object {
 public:
  // As last reported; changes on the main thread.
  bindings::BindableProperty<float> Progress;

  // Cancels the operation. Set by the code that starts it.
  std::optional<CancellationSource> CancellationTokenSource;

  // Thread-safe. Values from other threads arrive in the next frame.
  void Report(float value);

  // The sink to pass to the operation. It doesn't keep this object alive.
  ProgressSink Sink();

 private:
  Task<> SetProgress(float value);
};

// A running operation, for a screen that shows its progress, awaits its end and may cancel it:
//
//   auto loading = Make<TaskReference<>>();
//   loading->CancellationTokenSource.emplace();
//   loading->Task = _towers.Load(loading->Sink(), loading->CancellationTokenSource->Token());
template <class T = void>
class TaskReference : public TaskReferenceBase {
 public:
  std::optional<qs::Task<T>> Task;
};

}  // namespace qs
