/*
 * Keeps the list of running missions and picks the one for the open game. An update of the
 * missions calls Refresh, which rebuilds the list and, while a game is remembered, chooses again.
 * SetCurrentGameId also notes which missions are complete and collected, and ChooseFor passes
 * those over as long as it finds another.
 */
#include "client/features/persistence_missions/impl/persistence_model.h"

#include <algorithm>
#include <utility>

#include "client/core/app/server_time_provider.h"
#include "client/core/utils/timing/time.h"
#include "client/features/collectables/lab_overdrive_model.h"
#include "client/features/missions/missions_model.h"
#include "client/features/missions/persistence_extensions.h"
#include "client/features/rewards/uncollected/uncollected_rewards_model.h"

namespace qs::persistence_missions {

PersistenceModel::PersistenceModel() {
  _missions.MissionsUpdatedPreprocess += {this, &PersistenceModel::Refresh};
  _missions.ObjectivesCompleted +=
      {this, [this](const missions::ObjectiveList& completed) {
         // Only objectives of the current mission count. The flag stays up until the next fetch,
         // because until then the list of uncollected rewards may lack the one just earned.
         _lacksRewards |= std::ranges::any_of(completed, [this](const auto& each) {
           return missions::MissionExtensions::GetObjectiveById(_current.Value(), each->InstanceId) != nullptr;
         });
       }};
  _rewards.Fetched += {this, [this] { _lacksRewards = false; }};
}

void PersistenceModel::ReportMissionCompleted(MissionPtr mission) { PersistenceMissionCompleted(std::move(mission)); }

void PersistenceModel::SetCurrentGameId(int gameId) {
  Refresh();
  // _paid is built from the refreshed list and must be ready before ChooseFor reads it. Refresh
  // leaves it alone, so a mission completed during play is not passed over until the next call.
  _paid.clear();
  for (const MissionPtr& each : _active) {
    if (IsPaid(each)) _paid.insert(each->InstanceId);
  }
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

// A paid mission must not hide the next one, although it is the most advanced of the game.
void PersistenceModel::ChooseFor(int gameId) {
  using missions::PersistenceExtensions;
  std::vector<MissionPtr> open;
  std::ranges::copy_if(_active, std::back_inserter(open), [this](const MissionPtr& each) {
    return !missions::MissionExtensions::IsComplete(each) || !_paid.contains(each->InstanceId);
  });
  // If A is paid and B is under way, only B is open to choose. If A is the only mission, `open` is
  // empty, and the second search over all active missions can still find A.
  const MissionPtr next = PersistenceExtensions::GetCurrentPersistenceMissionForGame(open, gameId);
  _current.Set(next ? next : PersistenceExtensions::GetCurrentPersistenceMissionForGame(_active, gameId));
}

// In doubt a mission counts as unpaid: before rewards have been received, or while _lacksRewards
// is set, an empty list proves nothing.
bool PersistenceModel::IsPaid(const MissionPtr& mission) const {
  return !_lacksRewards && _rewards.AnyUncollectedRewardsReceived() &&
         missions::MissionExtensions::IsComplete(mission) &&
         missions::PersistenceExtensions::FilterByPersistenceMission(_rewards.UncollectedRewards(), mission)
             .ToVector()
             .empty();
}

}  // namespace qs::persistence_missions
