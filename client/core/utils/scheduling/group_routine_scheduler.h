#pragma once

#include <unordered_map>
#include <vector>

#include "base/callback.h"
#include "client/core/utils/engine/singleton_behaviour.h"
#include "engine/scene/routine.h"

namespace qs::utils {

enum class RoutineGroupType { InitGroup, DefaultGroup, AppGroup, LobbyGroup, ProtectedGroup, Download };

// Hosts routines that can be stopped together. A stopped one doesn't reach its end callback.
class RoutineGroup : public Component {
 public:
  RoutineHandle RunRoutine(Routine routine, Action onStartCallback = nullptr, Action onEndCallback = nullptr);

  // Calls back at once or, with a safe wait, a frame after the end of this one.
  void StopRoutines(bool safeWait, Action callback = nullptr);
};

// Hosts routines that outlive whoever starts them:
//
//   GroupRoutineScheduler::Instance().StartRoutine(FlyCoins(from, to));
//
// and groups of them, each an object below its own, made when it is first named.
class GroupRoutineScheduler : public SingletonBehaviour<GroupRoutineScheduler> {
 public:
  // None when the group's object was destroyed.
  RoutineHandle RunRoutine(Routine routine, RoutineGroupType groupName, Action onStartCallback = nullptr,
                           Action onEndCallback = nullptr);
  void StopRoutine(const RoutineHandle& routine, RoutineGroupType groupName);
  using Component::StopRoutine;

  // The groups that it depends on stop first. Calls back so many ends of frames after a safe wait.
  void StopAllRoutineGroup(RoutineGroupType groupName, int numberOfFrameToWait, Action callback = nullptr);

  void AddDependency(RoutineGroupType groupName, RoutineGroupType relatedGroup);
  void RemoveDependency(RoutineGroupType groupName, RoutineGroupType relatedGroup);

  // A routine that calls back at the end of the frame in which the time is over.
  static Routine WaitingSeconds(float time, Action callback);

 private:
  Handle<RoutineGroup> GetGroup(RoutineGroupType groupName);
  void KillRoutineGroup(RoutineGroupType groupName, bool safeWait, Action callback = nullptr);

  std::unordered_map<RoutineGroupType, Handle<RoutineGroup>> _groups;
  std::unordered_map<RoutineGroupType, std::vector<RoutineGroupType>> _groupDependencies;
};

}  // namespace qs::utils
