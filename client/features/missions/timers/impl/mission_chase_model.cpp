/*
 * Tracks the active mission chase and keeps an alarm for the moment its time runs out. Each
 * missions update drops the old alarm, looks the chase up again and sets a new alarm if its end
 * still lies ahead. When the alarm fires, the missions model is asked to update its active
 * missions.
 */
#include "client/features/missions/timers/impl/mission_chase_model.h"

#include <algorithm>

#include "client/core/app/application_model.h"
#include "client/core/app/time_manager.h"
#include "client/features/missions/mission_extensions.h"
#include "client/features/missions/missions_model.h"

namespace qs::missions {

void MissionChaseModel::Initialize() {
  _missions.MissionsUpdatedPreprocess += {this, &MissionChaseModel::OnMissionsUpdated};
}

void MissionChaseModel::Reset() {
  _timeManager.RemoveAlarm({this, &MissionChaseModel::RefreshMissions});
  _current.reset();
}

bool MissionChaseModel::HasMissionChaseExpired() const {
  // A chase without an end time never expires, and one that ends exactly now is not expired yet.
  return _current && _current->CompletionEndTime && *_current->CompletionEndTime < _application.ServerTime();
}

void MissionChaseModel::OnMissionsUpdated() {
  // Removed before the early return below, so that no alarm of an earlier chase survives when
  // there is nothing to wait for.
  _timeManager.RemoveAlarm({this, &MissionChaseModel::RefreshMissions});
  _current = FindActiveMissionChase();
  if (!_current || !_current->CompletionEndTime || HasMissionChaseExpired()) return;
  const TimeSpan remaining = *_current->CompletionEndTime - _application.ServerTime();
  // Waits at least a second: 0.2 seconds left, or exactly none, become 1, while 90 stay 90.
  _timeManager.AddAlarm(std::max(remaining, TimeSpan::FromSeconds(1)), {this, &MissionChaseModel::RefreshMissions});
}

std::shared_ptr<Mission> MissionChaseModel::FindActiveMissionChase() const {
  const DateTime now = _application.ServerTime();
  for (const auto& each : _missions.AllMissions()) {
    const bool isActive = !MissionExtensions::IsComplete(each) && MissionExtensions::IsMissionAvailable(each, now);
    if (isActive && MissionExtensions::IsMissionChase(each)) return each;
  }
  return nullptr;
}

void MissionChaseModel::RefreshMissions() { _missions.UpdateActiveMissions(); }

}  // namespace qs::missions
