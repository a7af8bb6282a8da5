#pragma once

#include "base/clock.h"

namespace qs {

// A clock that advances only when the test says so.
class TestClock final : public Clock {
 public:
  DateTime UtcNow() const override { return _now; }
  TimeSpan Monotonic() const override { return _running; }

  // Simulates the user or the network changing the device's time.
  void Set(DateTime now) { _now = now.ToUtc(); }
  void Advance(TimeSpan span) {
    _now = _now + span;
    _running += span;
  }

 private:
  DateTime _now{2026, 3, 2, 12, 0, 0, DateTimeKind::Utc};  // a Monday
  TimeSpan _running = TimeSpan::FromHours(1);
};

}  // namespace qs
