#pragma once

#include <memory>
#include <variant>

#include "base/callback.h"
#include "client/core/utils/scheduling/routine_runner.h"

namespace qs::utils {

class ITimer {
 public:
  virtual ~ITimer() = default;
  // Stops the timer. Safe to call at any time.
  virtual void Destroy() = 0;
};

// Calls back at an interval of game time, first after one interval. It stops when the repeat count is reached, on
// Destroy, or when its host is destroyed. It keeps itself alive while it runs.
class Timer final : public Object, public ITimer {
 public:
  enum class TimerBehaviour { Repeating, Infinite };

  // The owner of the timer's routine: a component or a routine runner.
  class Host {
   public:
    Host(Component& component) : _runner(Handle(&component)) {}
    Host(IRoutineRunner& runner) : _runner(Handle(&runner)) {}

    RoutineHandle StartRoutine(Routine routine) const;
    void StopRoutine(const RoutineHandle& routine) const;

   private:
    std::variant<Handle<Component>, Handle<IRoutineRunner>> _runner;
  };

  // A count below 1 is treated as 1. The callback runs synchronously only if both the count and the interval are 0.
  static std::shared_ptr<Timer> CreateRepeatingTimer(Host host, Action callback, float intervalInSeconds,
                                                     int repeatCount);
  static std::shared_ptr<Timer> CreateInfiniteTimer(Host host, Action callback, float intervalInSeconds);

  Timer(Host host, Action callback, float intervalInSeconds, int repeatCount, TimerBehaviour behaviour);
  void Destroy() override;

 private:
  Routine Tick();

  const Host _host;
  const Action _callback;
  const float _interval;
  const TimerBehaviour _timerBehaviour;
  int _repeatCount;
  std::weak_ptr<RunningRoutine> _routine;
};

//   _hint = utils::SetTimeout(*this, {this, &WheelView::ShowHint}, 5);
std::shared_ptr<ITimer> SetTimeout(Timer::Host host, Action callback, float delayInSeconds);

// Repeats forever if the count is 0.
std::shared_ptr<ITimer> SetInterval(Timer::Host host, Action callback, float intervalInSeconds, int repeatCount = 0);

}  // namespace qs::utils
