/*
 * Calls a callback after a delay: once, a limited number of times or practically forever. The
 * three schedule methods differ only in the count they give to Start, which spawns the coroutine
 * of an alarm and returns that alarm as the handle for cancelling.
 */
#include "client/core/app/impl/alarm_scheduler.h"

#include <cstdint>
#include <limits>
#include <optional>
#include <utility>

#include "base/cancellation.h"
#include "engine/waits.h"

namespace qs::app {
namespace {

constexpr std::int64_t kForever = std::numeric_limits<std::int64_t>::max();

class Alarm final : public Object, public IAlarm {
 public:
  void Cancel() override {
    // Emptying the member first makes a repeated Cancel harmless, including the one at the end of
    // Run.
    auto source = std::exchange(_cancellation, std::nullopt);
    if (!source) return;
    source->Cancel();
    source->Dispose();
  }

  // Stops early when the alarm is cancelled or the callback's target is destroyed.
  Task<> Run(TimeSpan interval, Action callback, std::int64_t count) {
    // Taken once before the loop, because a callback may call Cancel, which empties the member.
    const CancellationToken token = _cancellation->Token();
    for (std::int64_t i = 0; i < count && !token.IsCancelled() && !callback.IsDead(); ++i) {
      const Task<> wait = Delay(interval, token);
      co_await wait.Ended();
      // A cancelled wait also ends, and must not lead to a call.
      if (wait.IsCancelled()) break;
      callback();
    }
    Cancel();
  }

 private:
  std::optional<CancellationSource> _cancellation{std::in_place};
};

std::shared_ptr<IAlarm> Start(TimeSpan interval, Action callback, std::int64_t count) {
  const auto alarm = Make<Alarm>();
  Spawn(alarm->Run(interval, std::move(callback), count));
  return alarm;
}

}  // namespace

std::shared_ptr<IAlarm> AlarmScheduler::ScheduleAlarm(TimeSpan delay, Action callback) {
  return Start(delay, std::move(callback), 1);
}

std::shared_ptr<IAlarm> AlarmScheduler::ScheduleRepeatAlarm(TimeSpan interval, Action callback) {
  return Start(interval, std::move(callback), kForever);
}

std::shared_ptr<IAlarm> AlarmScheduler::ScheduleLimitedRepeatAlarm(TimeSpan interval, Action callback,
                                                                   int repeatCount) {
  return Start(interval, std::move(callback), repeatCount);
}

}  // namespace qs::app
