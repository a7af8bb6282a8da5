/*
 * Declares the scheduler that starts, steps and stops routines, singly or by the host or object
 * they belong to; BeginFrame has to supply the time first, because waits are measured against it.
 */
#pragma once

#include <exception>
#include <vector>

#include "base/event.h"
#include "engine/frame_time.h"
#include "engine/scene/routine.h"

namespace qs {

class GameObject;

// Steps the routines of all components.
class RoutineRunner {
 public:
  explicit RoutineRunner(Event<std::exception_ptr>& failed) : _failed(failed) {}

  RoutineHandle Start(Routine routine, const Object& host, const GameObject& object);
  void Stop(const RoutineHandle& routine);
  void StopAllOf(const Object& host);
  void StopAllOn(const GameObject& object);
  static bool IsRunning(const RoutineHandle& routine);

  // Called at the matching moments of each frame.
  void BeginFrame(const FrameTime& time) { _time = time; }
  void RunFrame();
  void RunMoment(Wait::Until moment);

 private:
  void Step(const RoutineHandle& routine);
  void End(const RoutineHandle& routine);
  bool IsDue(const RunningRoutine& routine) const;
  template <class Choose>
  void StopWhere(Choose choose);

  // Receives what routines and their conditions throw; it must outlive the runner.
  Event<std::exception_ptr>& _failed;
  FrameTime _time;
  std::vector<RoutineHandle> _routines;
};

}  // namespace qs
