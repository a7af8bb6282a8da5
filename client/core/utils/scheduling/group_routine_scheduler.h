#pragma once

#include <unordered_map>
#include <vector>

#include "base/callback.h"
#include "client/core/utils/engine/singleton_behaviour.h"
#include "engine/scene/routine.h"

namespace qs::utils {

enum class RoutineGroupType { InitGroup, DefaultGroup, AppGroup, LobbyGroup, ProtectedGroup, Download };

// Hosts routines that can be stopped together. A stopped routine does not call its end callback.
class RoutineGroup : public Component {
 public:
  RoutineHandle RunRoutine(Routine routine, Action onStartCallback = nullptr, Action onEndCallback = nullptr);

  // Calls back immediately or, with safeWait, one frame after the end of the current frame.
  void StopRoutines(bool safeWait, Action callback = nullptr);
};

// Hosts routines that outlive their caller:
//
//   GroupRoutineScheduler::Instance().StartRoutine(FlyCoins(from, to));
//
// It also hosts groups of routines. Each group is a child object, created on first use.
class GroupRoutineScheduler : public SingletonBehaviour<GroupRoutineScheduler> {
 public:
  // Returns null if the group's object was destroyed.
  RoutineHandle RunRoutine(Routine routine, RoutineGroupType groupName, Action onStartCallback = nullptr,
                           Action onEndCallback = nullptr);
  void StopRoutine(const RoutineHandle& routine, RoutineGroupType groupName);
  using Component::StopRoutine;

  // Stops the groups that this group depends on first. Calls back after a safe wait plus numberOfFrameToWait frame
  // ends.
  void StopAllRoutineGroup(RoutineGroupType groupName, int numberOfFrameToWait, Action callback = nullptr);

  void AddDependency(RoutineGroupType groupName, RoutineGroupType relatedGroup);
  void RemoveDependency(RoutineGroupType groupName, RoutineGroupType relatedGroup);

  // A routine that calls back at the end of the frame in which the time runs out.
  static Routine WaitingSeconds(float time, Action callback);

 private:
  Handle<RoutineGroup> GetGroup(RoutineGroupType groupName);
  void KillRoutineGroup(RoutineGroupType groupName, bool safeWait, Action callback = nullptr);

  std::unordered_map<RoutineGroupType, Handle<RoutineGroup>> _groups;
  std::unordered_map<RoutineGroupType, std::vector<RoutineGroupType>> _groupDependencies;
};

}  // namespace qs::utils
