/*
 * Drives coroutines across frames, resuming each one when the thing it waits for has arrived. Step
 * runs a routine and then either records its new wait or hands it to End, which takes it off the
 * list and steps the routines that wait for it. RunFrame polls the waits for time, conditions and
 * other routines, while RunMoment serves those tied to a point within the frame. A step may start
 * or stop other routines, so the loops that step use a copy of the list and check IsRunning first.
 */
#include "engine/scene/routine_runner.h"

#include <algorithm>
#include <utility>

#include "engine/scene/game_object.h"

namespace qs {

class RunningRoutine {
 public:
  RunningRoutine(Routine routine, const Object& host, const GameObject& object)
      : Code(std::move(routine)), Host(&host), On(&object) {}

  Routine Code;
  // Host and On are only compared by address, never followed.
  const Object* Host;
  const GameObject* On;
  double Due = 0;
  std::int64_t Since = 0;  // the frame in which the present wait began
  bool IsRunning = true;
  // True while the code is on the call stack; its frame must not be resumed or destroyed then.
  bool IsStepping = false;
};

// Runs the code up to its first wait before returning, so the handle may belong to a routine that
// has already ended.
RoutineHandle RoutineRunner::Start(Routine routine, const Object& host, const GameObject& object) {
  const auto running = std::make_shared<RunningRoutine>(std::move(routine), host, object);
  _routines.push_back(running);
  Step(running);
  return running;
}

bool RoutineRunner::IsRunning(const RoutineHandle& routine) { return routine && routine->IsRunning; }

void RoutineRunner::Step(const RoutineHandle& routine) {
  bool goesOn = false;
  routine->IsStepping = true;
  try {
    goesOn = routine->Code.Step();
  } catch (...) {
    _failed(std::current_exception());
  }
  routine->IsStepping = false;
  if (!goesOn || !routine->IsRunning) return End(routine);
  const Wait& wait = routine->Code.Current();
  routine->Since = _time.Frame;
  // With SinceStart at 10 and a wait of 2 seconds, Due is 12, and the first RunFrame at 12 or
  // later steps the routine.
  if (wait.For == Wait::Until::GameTime) routine->Due = _time.SinceStart + wait.Seconds;
  if (wait.For == Wait::Until::RealTime) routine->Due = _time.RealSinceStart + wait.Seconds;
}

// Destroys the frame and immediately resumes the routine's waiters. A routine that stops itself ends after its step.
void RoutineRunner::End(const RoutineHandle& routine) {
  routine->IsRunning = false;
  if (routine->IsStepping) return;
  std::erase(_routines, routine);
  // Moving the frame out leaves Code empty, so Current() must not be called on a routine that has
  // ended.
  const Routine ended = std::exchange(routine->Code, Routine(nullptr));
  for (const auto& each : std::vector(_routines)) {
    if (!each->IsRunning || each->IsStepping) continue;
    const Wait& wait = each->Code.Current();
    if (wait.For == Wait::Until::Routine && wait.Nested == routine) Step(each);
  }
}

void RoutineRunner::Stop(const RoutineHandle& routine) {
  if (IsRunning(routine)) End(routine);
}

template <class Choose>
void RoutineRunner::StopWhere(Choose choose) {
  // Marks all as stopped before ending any; otherwise a routine that waits for another would run one more step.
  std::vector<RoutineHandle> stopped;
  for (const auto& each : _routines) {
    if (choose(*each) && std::exchange(each->IsRunning, false)) stopped.push_back(each);
  }
  for (const auto& each : stopped) End(each);
}

void RoutineRunner::StopAllOf(const Object& host) {
  StopWhere([&](const RunningRoutine& each) { return each.Host == &host; });
}

void RoutineRunner::StopAllOn(const GameObject& object) {
  StopWhere([&](const RunningRoutine& each) { return each.On == &object; });
}

bool RoutineRunner::IsDue(const RunningRoutine& routine) const {
  // A wait that began in this frame is not due before the next one, not even ForSeconds(0).
  if (!routine.IsRunning || routine.IsStepping || routine.Since >= _time.Frame) return false;
  const Wait& wait = routine.Code.Current();
  switch (wait.For) {
    case Wait::Until::NextFrame:
      return true;
    case Wait::Until::GameTime:
      return _time.SinceStart >= routine.Due;
    case Wait::Until::RealTime:
      return _time.RealSinceStart >= routine.Due;
    case Wait::Until::Condition:
      return wait.Condition();
    case Wait::Until::Routine:
      return !IsRunning(wait.Nested);
    // RunMoment steps the other kinds.
    default:
      return false;
  }
}

void RoutineRunner::RunFrame() {
  for (const auto& each : std::vector(_routines)) {
    bool isDue = false;
    try {
      isDue = IsDue(*each);
    } catch (...) {  // from a condition
      _failed(std::current_exception());
      End(each);
    }
    if (isDue) Step(each);
  }
}

void RoutineRunner::RunMoment(Wait::Until moment) {
  for (const auto& each : std::vector(_routines)) {
    // Since is not checked here, so a routine that waits for FixedStep can be stepped several
    // times in one frame.
    if (each->IsRunning && !each->IsStepping && each->Code.Current().For == moment) Step(each);
  }
}

}  // namespace qs
