#pragma once

#include <memory>
#include <variant>

#include "base/callback.h"
#include "client/core/utils/scheduling/routine_runner.h"

namespace qs::utils {

class ITimer {
 public:
  virtual ~ITimer() = default;
  // Ends the calls. Harmless at any time.
  virtual void Destroy() = 0;
};

// Calls back every so many seconds of game time, the first time after one interval, until it has done so often enough,
// is destroyed or loses its host. It needs nobody to hold it.
class Timer final : public Object, public ITimer {
 public:
  enum class TimerBehaviour { Repeating, Infinite };

  // Whose routine it is: a component's, or a runner's.
  class Host {
   public:
    Host(Component& component) : _runner(Handle(&component)) {}
    Host(IRoutineRunner& runner) : _runner(Handle(&runner)) {}

    RoutineHandle StartRoutine(Routine routine) const;
    void StopRoutine(const RoutineHandle& routine) const;

   private:
    std::variant<Handle<Component>, Handle<IRoutineRunner>> _runner;
  };

  // Counts below 1 count as 1. Without count and interval it calls back at once, and only then inside the call.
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

// For ever when the count is 0.
std::shared_ptr<ITimer> SetInterval(Timer::Host host, Action callback, float intervalInSeconds, int repeatCount = 0);

}  // namespace qs::utils
