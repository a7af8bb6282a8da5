/*
 * Fills the item from one view model: the rewards come from the mission, while progress,
 * description and button come from its active objective. SetObjective is not called, so no artwork
 * is loaded and the locked panel is left alone.
 */
#include "client/features/missions/screen/items/frenzy_mission_list_item_view.h"

#include "client/features/missions/screen/mission_view_models.h"

namespace qs::missions {

void FrenzyMissionListItemView::Initialize(const FrenzyMissionViewModel& mission) {
  const ActiveObjective& objective = *mission.ActiveObjective;
  RewardsScrollView->SetRewards(mission.Rewards);
  ObjectiveProgress->SetProgress(objective.Progress);
  ObjectiveNameText->SetText(objective.Objective->Description);
  ObjectiveDetailPanel->SetActive(objective.Objective->Status != MissionObjectiveStatusType::Completed);
  SetCallToActionButton(objective, *CallToActionButton);
}

}  // namespace qs::missions
