/*
 * Runs routines on one child object per group, so that a whole group can be stopped at once.
 * Requests find their group through GetGroup, and RunRoutine wraps the routine with its start and
 * end callbacks. StopAllRoutineGroup stops the direct dependencies, then the group, and then
 * counts frames on the scheduler itself.
 */
#include "client/core/utils/scheduling/group_routine_scheduler.h"

#include <algorithm>
#include <utility>

#include "base/enum_name.h"
#include "engine/log/engine_log.h"

namespace qs::utils {
namespace {

// Steps the routine inline, so that stopping this wrapper also stops the routine.
Routine Run(Routine routine, Action onStartCallback, Action onEndCallback) {
  onStartCallback();
  while (routine.Step()) co_yield routine.Current();
  onEndCallback();
}

Routine WaitAndCall(Wait wait, Action callback) {
  co_yield std::move(wait);
  co_yield Wait::NextFrame();
  callback();
}

Routine WaitForANumberOfFrames(int frameNumber, Action callback) {
  // With zero or a negative number there is no wait, and the callback runs in the routine's first
  // step.
  for (int i = 0; i < frameNumber; ++i) co_yield Wait::EndOfFrame();
  callback();
}

}  // namespace

RoutineHandle RoutineGroup::RunRoutine(Routine routine, Action onStartCallback, Action onEndCallback) {
  return StartRoutine(Run(std::move(routine), std::move(onStartCallback), std::move(onEndCallback)));
}

void RoutineGroup::StopRoutines(bool safeWait, Action callback) {
  WriteToEngineLog(LogKind::Log, "Stopping the routines on " + Name());
  // Must come before StartRoutine below, or it would stop the waiting callback as well. For the
  // same reason, a second stop during the safe wait discards the first one's callback.
  StopAllRoutines();
  if (!safeWait) return callback();
  StartRoutine(WaitAndCall(Wait::EndOfFrame(), std::move(callback)));
}

Handle<RoutineGroup> GroupRoutineScheduler::GetGroup(RoutineGroupType groupName) {
  const auto found = _groups.find(groupName);
  // The entry stays after the group's object is destroyed, so the group is not created again and
  // callers get an empty handle.
  if (found != _groups.end()) return found->second;
  return _groups[groupName] = &Owner().AddChild(EnumName(groupName)).Add<RoutineGroup>();
}

RoutineHandle GroupRoutineScheduler::RunRoutine(Routine routine, RoutineGroupType groupName, Action onStartCallback,
                                                Action onEndCallback) {
  const auto group = GetGroup(groupName);
  if (!group) return nullptr;
  return group->RunRoutine(std::move(routine), std::move(onStartCallback), std::move(onEndCallback));
}

void GroupRoutineScheduler::StopRoutine(const RoutineHandle& routine, RoutineGroupType groupName) {
  // Creates the group if it has not been used yet.
  if (const auto group = GetGroup(groupName)) group->StopRoutine(routine);
}

void GroupRoutineScheduler::KillRoutineGroup(RoutineGroupType groupName, bool safeWait, Action callback) {
  WriteToEngineLog(LogKind::Log, "Stopping the group " + EnumName(groupName));
  const auto group = GetGroup(groupName);
  // Nothing is left to stop, but the caller's next step still has to run.
  if (!group) return callback();
  group->StopRoutines(safeWait, std::move(callback));
}

void GroupRoutineScheduler::StopAllRoutineGroup(RoutineGroupType groupName, int numberOfFrameToWait, Action callback) {
  // Loops over a copy, so changes to the dependencies during the stops cannot invalidate it.
  // Dependencies of dependencies are not followed.
  for (const RoutineGroupType each : std::vector(_groupDependencies[groupName])) KillRoutineGroup(each, false);
  // The frames are counted on the scheduler, so stopping the group again cannot cancel the count.
  // Called in frame 10 with 2 frames to wait, the safe wait ends in frame 11 and the callback runs
  // at the end of frame 12.
  KillRoutineGroup(groupName, true, {this, [this, numberOfFrameToWait, callback = std::move(callback)] {
                                       StartRoutine(WaitForANumberOfFrames(numberOfFrameToWait, callback));
                                     }});
}

void GroupRoutineScheduler::AddDependency(RoutineGroupType groupName, RoutineGroupType relatedGroup) {
  auto& groups = _groupDependencies[groupName];
  // Keeps each related group listed once, so it is stopped once.
  if (std::ranges::find(groups, relatedGroup) == groups.end()) groups.push_back(relatedGroup);
}

void GroupRoutineScheduler::RemoveDependency(RoutineGroupType groupName, RoutineGroupType relatedGroup) {
  std::erase(_groupDependencies[groupName], relatedGroup);
}

Routine GroupRoutineScheduler::WaitingSeconds(float time, Action callback) {
  if (time > 0) co_yield Wait::ForSeconds(time);
  co_yield Wait::EndOfFrame();
  callback();
}

}  // namespace qs::utils
