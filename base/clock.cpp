/*
 * Serves one process-wide clock from an atomic shared pointer; a clock that is replaced lives on
 * until its last holder releases it.
 */
#include "base/clock.h"

#include <atomic>
#include <chrono>

namespace qs {
namespace {

using Ticks = std::chrono::duration<std::int64_t, std::ratio<1, TimeSpan::kTicksPerSecond>>;

class DeviceClock final : public Clock {
 public:
  DateTime UtcNow() const override {
    const auto sinceEpoch = std::chrono::system_clock::now().time_since_epoch();
    // The system clock counts from 1970, so the tick count of that epoch is added to get a
    // DateTime.
    return DateTime(DateTime::kUnixEpoch.Ticks() + std::chrono::duration_cast<Ticks>(sinceEpoch).count(),
                    DateTimeKind::Utc);
  }
  TimeSpan Monotonic() const override {
    return TimeSpan(std::chrono::duration_cast<Ticks>(std::chrono::steady_clock::now().time_since_epoch()).count());
  }
};

// A function-local static is built on first use, so static initializers elsewhere can already call
// it.
std::atomic<std::shared_ptr<const Clock>>& InUse() {
  static std::atomic<std::shared_ptr<const Clock>> clock(std::make_shared<DeviceClock>());
  return clock;
}

}  // namespace

std::shared_ptr<const Clock> Clock::Current() { return InUse().load(); }
void Clock::Use(std::shared_ptr<const Clock> clock) {
  InUse().store(clock ? std::move(clock) : std::make_shared<DeviceClock>());
}

}  // namespace qs
