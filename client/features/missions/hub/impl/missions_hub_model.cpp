/*
 * Keeps the hub's flags for uncollected rewards in step with the models that hold the rewards.
 * Initialize subscribes to them, and each notification works its flag out anew instead of
 * adjusting the old value.
 */
#include "client/features/missions/hub/impl/missions_hub_model.h"

#include "client/features/missions/missions_model.h"
#include "client/features/missions/persistence_extensions.h"
#include "client/features/rewards/tiers/tier_rewards_model.h"
#include "client/features/rewards/uncollected/uncollected_rewards_model.h"
#include "client/features/seasons/challenges/seasonal_challenges_model.h"

namespace qs::missions {

void MissionsHubModel::Initialize() {
  // The listener also runs at once, so a count already above 0 sets the flag without waiting for a
  // change.
  _tierRewards.UncollectedRewardsCount().AddListenerAndCallIt({this, &MissionsHubModel::OnUncollectedTiersChanged});
  _missions.MissionsUpdatedPostprocess += {this, &MissionsHubModel::OnMissionsUpdated};
  _uncollectedRewards.Updated += {this, &MissionsHubModel::OnMissionsUpdated};  // they arrive after the missions
}

bindings::IMutableBindableProperty<bool>& MissionsHubModel::HasAnySeasonalUncollectedRewards() {
  return _seasonalChallenges.HasUncollectedRewards();
}

void MissionsHubModel::OnMissionsUpdated() {
  const auto persistent = MissionSeq(_missions.AllMissions()).Where([](const std::shared_ptr<Mission>& mission) {
    return PersistenceExtensions::IsPersistenceMission(mission) ||
           LabOverdriveMissionExtensions::IsPersistentLabOverdrive(mission);
  });
  const auto rewards =
      PersistenceExtensions::FilterByActivePersistenceMissions(_uncollectedRewards.UncollectedRewards(), persistent);
  // One matching reward is enough, and an empty result turns the flag off again after the last is
  // collected.
  _hasPersistence.Set(rewards.begin() != rewards.end());
}

}  // namespace qs::missions
