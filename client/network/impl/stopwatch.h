/*
 * Measures monotonic time from the last Restart, up to now while running and up to Stop
 * afterwards.
 */
#pragma once

#include "base/clock.h"

namespace qs::network {

class Stopwatch {
 public:
  void Restart() {
    _begin = _end = Clock::Current()->Monotonic();
    _isRunning = true;
  }
  void Stop() {
    // Read before _isRunning is cleared, because Now would then return the old _end. A second Stop
    // changes nothing for the same reason.
    _end = Now();
    _isRunning = false;
  }
  TimeSpan Elapsed() const { return Now() - _begin; }

 private:
  TimeSpan Now() const { return _isRunning ? Clock::Current()->Monotonic() : _end; }

  TimeSpan _begin;
  TimeSpan _end;
  bool _isRunning = false;
};

}  // namespace qs::network
