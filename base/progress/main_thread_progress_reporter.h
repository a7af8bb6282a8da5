#pragma once

#include <memory>

#include "base/progress/progress_sink.h"

namespace qs {

// Delivers values to a sink on the main thread: immediately if reported there, otherwise in the next frame. Exceptions
// from the sink go to UnobservedTaskFailures. Copies share the same state.
class MainThreadProgressReporter {
 public:
  explicit MainThreadProgressReporter(ProgressSink callback);

  void Report(float value) const;
  // Stops delivery, including values that are already queued. Main thread only.
  void Dispose() const;

  operator ProgressSink() const {
    return [self = *this](float value) { self.Report(value); };
  }

 private:
  std::shared_ptr<ProgressSink> _callback;
};

}  // namespace qs
