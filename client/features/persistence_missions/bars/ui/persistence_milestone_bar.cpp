/*
 * Switches a milestone's three panels so that at most the one matching the objective's status
 * shows; any other status hides all three, and the reward is hidden in every case.
 */
#include "client/features/persistence_missions/bars/ui/persistence_milestone_bar.h"

#include "engine/scene/game_object.h"

template class qs::KnownComponent<qs::persistence_missions::PersistenceInGameListItemProperties>;

namespace qs::persistence_missions {

void PersistenceInGameListItemProperties::SetPersistentValues(missions::MissionObjectiveStatusType status) {
  using enum missions::MissionObjectiveStatusType;
  ObjectiveLockedPanel->SetActive(status == NotStarted);
  ObjectiveInProgressPanel->SetActive(status == InProgress);
  ObjectiveCompletedPanel->SetActive(status == Completed);
  MilestoneReward->SetActive(false);
}

}  // namespace qs::persistence_missions
