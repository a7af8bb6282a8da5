/*
 * Shows the state of the milestones and passes on the player's wish to collect. For a milestone
 * with rewards, SetupView stores the objective's id and status, SetRewards fills the views, and
 * SetHasUncollectedRewards derives the checkmark, the indicator and the tooltip's state from them.
 * A click on the collect button raises an event with the id; the claim's outcome comes back
 * through MarkAsComplete or AllowClaim.
 */
#include "client/features/persistence_missions/space_map/ui/milestone_views.h"

#include "client/features/missions/objective.h"
#include "engine/scene/game_object.h"

namespace qs::persistence_missions {

void PersistenceSpaceMapMilestoneView::SetWigglerTimeOffset(float seconds) {
  if (Wiggle) Wiggle->TimeOffset = seconds;
}

void PersistenceSpaceMapGenericMilestoneView::SetupView(const missions::Objective&, bool showHighlight) {
  if (HighlightImage) HighlightImage->SetActive(showHighlight);
}

void PersistenceSpaceMapGenericMilestoneView::SetMinimumBet() {
  // The minimum bet mark replaces the highlight.
  if (HighlightImage) HighlightImage->SetActive(false);
  MinimumBetImage->SetActive(true);
}

void PersistenceMilestoneWithRewardsView::OnCreated() {
  CollectRewardsButton->Clicked += {this, [this] {
                                      // Blocks a second claim until AllowClaim. It is set before
                                      // the event, so a listener that calls AllowClaim at once is
                                      // not overruled.
                                      CollectRewardsButton->Interactable = false;
                                      RewardCollectionInitiated(_objectiveId);
                                    }};
}

void PersistenceMilestoneWithRewardsView::SetupView(const missions::Objective& objective, bool /*showHighlight*/) {
  _objectiveId = objective.InstanceId;
  _isObjectiveComplete = objective.Status == missions::MissionObjectiveStatusType::Completed;
}

void PersistenceMilestoneWithRewardsView::SetRewards(const rewards::RewardList& rewards) {
  RewardsList->SetRewards(rewards);
  // Leaves the milestone's own look to the derived class: small icons, or fireworks that start
  // hidden.
  ShowRewards(rewards);
}

void PersistenceMilestoneWithRewardsView::SetHasUncollectedRewards(bool hasUncollectedRewards) {
  _hasUncollectedRewards = hasUncollectedRewards;
  _isObjectiveComplete |= hasUncollectedRewards;  // it may have been completed since the map opened
  // Completed with rewards waiting shows the indicator and no checkmark; completed with none
  // waiting shows the reverse. The field must be set before this call, because ShowAsComplete
  // reads it.
  ShowAsComplete(_isObjectiveComplete && !_hasUncollectedRewards);
  RewardTooltip->SetState(_hasUncollectedRewards, _isObjectiveComplete);
}

void PersistenceMilestoneWithRewardsView::MarkAsComplete() {
  _hasUncollectedRewards = false;
  ShowAsComplete(true);
  RewardTooltip->SetState(false, _isObjectiveComplete);
  // Hides the tooltip without its closing animation and stops its timer.
  RewardTooltip->DeactivateTooltip();
}

void PersistenceMilestoneWithRewardsView::AllowClaim() {
  CollectRewardsButton->Interactable = true;
  // Opens the tooltip again, with the collect button if rewards still wait.
  RewardTooltip->ShowTooltip();
}

void PersistenceMilestoneWithRewardsView::ShowAsComplete(bool isComplete) {
  RewardCollectedCheckmark->SetActive(isComplete);
  RewardsAvailableIndicator->SetActive(_hasUncollectedRewards);
}

void PersistenceSpaceMapRewardedMilestoneView::SetupView(const missions::Objective& objective, bool showHighlight) {
  PersistenceMilestoneWithRewardsView::SetupView(objective, showHighlight);
  HighlightImage->SetActive(showHighlight);
}

void PersistenceSpaceMapRewardedMilestoneView::ShowAsComplete(bool isComplete) {
  PersistenceMilestoneWithRewardsView::ShowAsComplete(isComplete);
  // The icons give way to the checkmark once the rewards are collected.
  if (RewardsContainer) RewardsContainer->SetActive(!isComplete);
}

void PersistenceSpaceMapFinalMilestoneView::SetHasUncollectedRewards(bool hasUncollectedRewards) {
  RewardTooltipContainer->SetActive(hasUncollectedRewards);
  PersistenceMilestoneWithRewardsView::SetHasUncollectedRewards(hasUncollectedRewards);
}

}  // namespace qs::persistence_missions
