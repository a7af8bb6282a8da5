#pragma once

#include <atomic>
#include <cstdint>

#include "base/clock.h"

namespace qs {

// A clock that advances only when the test says so. Native games read it on a thread of their own.
class TestClock final : public Clock {
 public:
  DateTime UtcNow() const override { return DateTime(_now, DateTimeKind::Utc); }
  TimeSpan Monotonic() const override { return TimeSpan(_running); }

  // Simulates the user or the network changing the device's time.
  void Set(DateTime now) { _now = now.ToUtc().Ticks(); }
  void Advance(TimeSpan span) {
    _now += span.Ticks();
    _running += span.Ticks();
  }

 private:
  std::atomic<std::int64_t> _now = DateTime(2026, 3, 2, 12, 0, 0, DateTimeKind::Utc).Ticks();  // a Monday
  std::atomic<std::int64_t> _running = TimeSpan::FromHours(1).Ticks();
};

}  // namespace qs
