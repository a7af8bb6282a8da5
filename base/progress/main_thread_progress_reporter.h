#pragma once

#include <memory>

#include "base/progress/progress_sink.h"

namespace qs {

// Brings values from any thread to a sink on the main thread: at once from there, otherwise with the next frame. What
// the sink throws ends in UnobservedTaskFailures. Copies are the same.
class MainThreadProgressReporter {
 public:
  explicit MainThreadProgressReporter(ProgressSink callback);

  void Report(float value) const;
  // From now on the sink hears nothing, not even what is on its way. Main thread only.
  void Dispose() const;

  operator ProgressSink() const {
    return [self = *this](float value) { self.Report(value); };
  }

 private:
  std::shared_ptr<ProgressSink> _callback;
};

}  // namespace qs
