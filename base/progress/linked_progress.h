#pragma once

#include <memory>

#include "base/progress/progress_sink.h"

namespace qs {

// Forwards progress to several sinks, in the order they were linked. Copies share the same state. Thread-safe.
class LinkedProgress {
 public:
  explicit LinkedProgress(ProgressSink progress = nullptr);

  // The sink immediately receives the last value.
  void Link(ProgressSink progress) const;
  void Report(float value) const;
  // Removes all sinks.
  void Dispose() const;

  operator ProgressSink() const {
    return [self = *this](float value) { self.Report(value); };
  }

 private:
  struct Links;
  std::shared_ptr<Links> _links;
};

}  // namespace qs
