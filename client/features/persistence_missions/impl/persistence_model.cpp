#include "client/features/persistence_missions/impl/persistence_model.h"

#include <utility>

#include "client/core/app/server_time_provider.h"
#include "client/core/utils/timing/time.h"
#include "client/features/collectables/lab_overdrive_model.h"
#include "client/features/missions/missions_model.h"
#include "client/features/missions/persistence_extensions.h"

namespace qs::persistence_missions {

PersistenceModel::PersistenceModel() { _missions.MissionsUpdatedPreprocess += {this, &PersistenceModel::Refresh}; }

void PersistenceModel::ReportMissionCompleted(MissionPtr mission) { PersistenceMissionCompleted(std::move(mission)); }

void PersistenceModel::SetCurrentGameId(int gameId) {
  Refresh();
  ChooseFor(gameId);
  _gameId = gameId;
}

void PersistenceModel::Reset() {
  _active.clear();
  _current.ResetValue();
}

void PersistenceModel::Refresh() {
  const DateTime now = _serverTime.Time().Now();
  _active.clear();
  // This mission runs as long as the event, whatever its own times are.
  MissionPtr labOverdrive;
  if (_labOverdrive.State() == collectables::LabOverdriveState::Active &&
      missions::LabOverdriveMissionExtensions::TryGetPersistentLabOverdriveMission(_missions.AllMissions(),
                                                                                   labOverdrive)) {
    _active.push_back(std::move(labOverdrive));
  }
  for (const MissionPtr& each : _missions.AllMissions()) {
    if (missions::PersistenceExtensions::IsPersistenceMission(each) &&
        missions::MissionExtensions::IsMissionAvailable(each, now)) {
      _active.push_back(each);
    }
  }
  if (_gameId) ChooseFor(*_gameId);
}

void PersistenceModel::ChooseFor(int gameId) {
  _current.Set(missions::PersistenceExtensions::GetCurrentPersistenceMissionForGame(_active, gameId));
}

}  // namespace qs::persistence_missions
