/*
 * Calls callbacks after a delay or at intervals, counted on the game or the real clock. The
 * constructor hooks Run to the engine's Routines moment, and Run walks the shared states, calling
 * those that are due. A null Call marks a timer as finished, whether by cancelling or by using up
 * its calls; Run drops such entries only at its end.
 */
#include "engine/motion/timers.h"

#include <algorithm>
#include <cmath>
#include <utility>

#include "engine/engine.h"
#include "engine/motion/take_out.h"

namespace qs {

struct Timer::State {
  Action Call;
  TimerClock By;
  double Interval;
  double Due;
  int CallsLeft;
  std::int64_t FirstFrame;
};

void Timer::Cancel() const {
  if (const auto state = _state) state->Call = nullptr;
}

bool Timer::IsRunning() const { return _state && _state->Call; }

Timers::Timers(Engine& engine) : _engine(engine) { engine.At(Moment::Routines) += {this, &Timers::Run}; }

Timers::~Timers() = default;

double Timers::Now(TimerClock clock) const {
  return clock == TimerClock::Game ? _engine.Time().SinceStart : _engine.Time().RealSinceStart;
}

Timer Timers::After(float seconds, Action call, TimerClock clock) { return Every(seconds, std::move(call), 1, clock); }

Timer Timers::Every(float seconds, Action call, int times, TimerClock clock) {
  const double interval = std::max(seconds, 0.0f);
  _running.push_back(std::make_shared<Timer::State>(
      Timer::State{std::move(call), clock, interval, Now(clock) + interval, times, _engine.Time().Frame}));
  return Timer(_running.back());
}

void Timers::CancelAllOf(const Object& owner) {
  // Walks a copy, because releasing a callback can run destructors that add or cancel timers.
  for (const auto& each : std::vector(_running)) {
    if (each->Call.IsBoundTo(owner)) each->Call = nullptr;
  }
}

void Timers::Cancel(const Action& call) {
  for (const auto& each : std::vector(_running)) {
    if (each->Call == call) each->Call = nullptr;
  }
}

void Timers::Run() {
  for (const auto& each : std::vector(_running)) {
    // This copy keeps the callback alive when its state is cleared below or cancelled from inside
    // the call.
    const Action call = each->Call;
    const double now = Now(each->By);
    if (!call || each->FirstFrame == _engine.Time().Frame || now < each->Due) continue;
    // Calls missed during a long frame are skipped, and later calls stay on schedule.
    const double missed = each->Interval > 0 ? std::floor((now - each->Due) / each->Interval) : 0;
    // With interval 1, due 5 and now 7.5, two calls are missed and the next is due at 8.
    each->Due += (missed + 1) * each->Interval;
    // A count that starts at zero is never decremented, so it stays endless.
    if (each->CallsLeft > 0 && --each->CallsLeft == 0) each->Call = nullptr;
    try {
      call();
    } catch (...) {
      _engine.Failed()(std::current_exception());
    }
  }
  detail::TakeOut(_running, [](const auto& each) { return !each->Call || each->Call.IsDead(); });
}

}  // namespace qs
