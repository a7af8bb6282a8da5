/*
 * Keeps an alarm for the earliest end among the current timed objectives of the available
 * missions. Each missions update removes the alarm and searches again, so it follows objectives
 * that were started, finished or replaced. When it fires, the missions are requested anew.
 */
#include "client/features/missions/timers/impl/mission_timed_objectives_model.h"

#include <algorithm>

#include "client/core/app/application_model.h"
#include "client/core/app/time_manager.h"
#include "client/features/missions/mission_extensions.h"
#include "client/features/missions/missions_model.h"

namespace qs::missions {

void MissionTimedObjectivesModel::Initialize() {
  _missions.MissionsUpdatedPreprocess += {this, &MissionTimedObjectivesModel::OnMissionsUpdated};
}

void MissionTimedObjectivesModel::Reset() {
  _timeManager.RemoveAlarm({this, &MissionTimedObjectivesModel::RefreshMissions});
}

void MissionTimedObjectivesModel::OnMissionsUpdated() {
  // Reset does nothing but remove the alarm, which makes it fit for this use too; it has to run
  // before the early returns.
  Reset();
  const auto earliest = FindEarliestEnd();
  if (!earliest || !earliest->Enabled) return;
  const TimeSpan remaining = *earliest->EndTs - _application.ServerTime();
  // An end that has already passed sets no alarm. One that is due right now still does, a second
  // later.
  if (remaining < TimeSpan()) return;
  _timeManager.AddAlarm(std::max(remaining, TimeSpan::FromSeconds(1)),
                        {this, &MissionTimedObjectivesModel::RefreshMissions});
}

std::shared_ptr<const MissionObjectiveCompletionTime> MissionTimedObjectivesModel::FindEarliestEnd() const {
  const DateTime now = _application.ServerTime();
  std::shared_ptr<const MissionObjectiveCompletionTime> earliest;
  for (const auto& mission : _missions.AllMissions()) {
    if (!MissionExtensions::IsMissionAvailable(mission, now)) continue;
    const auto objective = MissionExtensions::GetCurrentObjective(mission);
    if (!objective || !objective->IsTimedObjective) continue;
    const auto& window = objective->MissionCompletionTime;
    // Windows without an end are skipped, which is what allows the caller to dereference EndTs
    // unchecked.
    if (!window || !window->EndTs) continue;
    if (!earliest || *window->EndTs < *earliest->EndTs) earliest = window;
  }
  return earliest;
}

void MissionTimedObjectivesModel::RefreshMissions() { Spawn(_missions.GetMissions()); }

}  // namespace qs::missions
