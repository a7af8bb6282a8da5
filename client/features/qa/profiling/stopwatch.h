#pragma once

#include <optional>

#include "base/time.h"

namespace qs::qa {

// Measures time by the monotonic clock, also in several stretches.
class Stopwatch {
 public:
  void Start();  // does nothing while it runs
  void Stop();
  void Reset();  // also stops
  void Restart();

  bool IsRunning() const { return _startedAt.has_value(); }
  TimeSpan Elapsed() const;

 private:
  std::optional<TimeSpan> _startedAt;
  TimeSpan _before;  // of the stretches that have ended
};

}  // namespace qs::qa
