/*
 * Sums ended stretches in _before and adds the running one on reading. Stop must therefore take
 * Elapsed before it clears _startedAt, and stopping twice changes nothing.
 */
#include "client/features/qa/profiling/stopwatch.h"

#include "base/clock.h"

namespace qs::qa {

void Stopwatch::Start() {
  if (!_startedAt) _startedAt = Clock::Current()->Monotonic();
}

void Stopwatch::Stop() {
  _before = Elapsed();
  _startedAt.reset();
}

void Stopwatch::Reset() { *this = Stopwatch(); }

void Stopwatch::Restart() {
  Reset();
  Start();
}

TimeSpan Stopwatch::Elapsed() const {
  return _startedAt ? _before + (Clock::Current()->Monotonic() - *_startedAt) : _before;
}

}  // namespace qs::qa
