#pragma once

#include <memory>

#include "base/progress/progress_sink.h"

namespace qs {

// Tells many sinks of one progress, in the order in which they came. Copies are the same. From any thread.
class LinkedProgress {
 public:
  explicit LinkedProgress(ProgressSink progress = nullptr);

  // The sink hears the last value at once.
  void Link(ProgressSink progress) const;
  void Report(float value) const;
  // Forgets the sinks.
  void Dispose() const;

  operator ProgressSink() const {
    return [self = *this](float value) { self.Report(value); };
  }

 private:
  struct Links;
  std::shared_ptr<Links> _links;
};

}  // namespace qs
