#pragma once

#include <cstdint>
#include <memory>
#include <vector>

#include "base/callback.h"

namespace qs {

class Engine;

// A handle to a scheduled call. Cancelling a finished timer does nothing.
class Timer {
 public:
  Timer() = default;

  void Cancel() const;
  bool IsRunning() const;

 private:
  friend class Timers;
  struct State;
  explicit Timer(std::shared_ptr<State> state) : _state(std::move(state)) {}

  std::shared_ptr<State> _state;
};

// Which time a timer counts: the game's, which follows the time scale, or the real one.
enum class TimerClock { Game, Real };

// Schedules callbacks. They run with the frame's routines: never before the next frame, and at most once a frame.
//
//   _hide = Engine::Current().Get<Timers>().After(3, {this, &Tooltip::Hide});
//
// A timer is cancelled when the object that its callback is bound to is destroyed.
class Timers : public Object {
 public:
  static constexpr int kEndless = 0;

  explicit Timers(Engine& engine);
  ~Timers() override;

  Timer After(float seconds, Action call, TimerClock clock = TimerClock::Game);
  // The first call comes after one interval.
  Timer Every(float seconds, Action call, int times = kEndless, TimerClock clock = TimerClock::Game);

  // Cancels all timers whose callback is bound to `owner`, or equals `call`.
  void CancelAllOf(const Object& owner);
  void Cancel(const Action& call);

 private:
  void Run();
  double Now(TimerClock clock) const;

  Engine& _engine;
  std::vector<std::shared_ptr<Timer::State>> _running;
};

}  // namespace qs
