/*
 * Keeps the milestones of a mission by objective id and routes rewards, bets and the ship to the
 * right one. SetupView builds the map of milestones first, and the other methods look up in it, so
 * they need it to have run. Clicks on a milestone leave as CollectObjectiveReward; the answer
 * comes back through MarkMilestoneAsComplete or AllowClaim. Milestones without rewards are skipped
 * wherever rewards are concerned.
 */
#include "client/features/persistence_missions/space_map/ui/milestones_view.h"

#include <ranges>
#include <utility>

#include "client/features/missions/persistence_extensions.h"

namespace qs::persistence_missions {

using missions::PersistenceExtensions;

void PersistenceSpaceMapMilestonesView::SetupView(MissionPtr mission,
                                                  const rewards::UncollectedRewardSeq& uncollectedRewards) {
  _mission = std::move(mission);
  _initialMilestone = &List->CreateInitialMilestone(_mission);
  const auto milestones = List->CreateMilestones(_mission);
  // The list view returns the milestones in the order of the objectives, so the same index pairs
  // them. The initial milestone belongs to no objective and stays out of the map.
  for (std::size_t i = 0; i < milestones.size(); ++i) {
    const std::string& id = _mission->Objectives[i]->InstanceId;
    _milestones[id] = milestones[i];
    if (auto* each = FindWithRewards(id)) SetUpRewards(*each, id);
  }
  ShowUncollectedRewards(uncollectedRewards);
}

void PersistenceSpaceMapMilestonesView::SetUpRewards(PersistenceMilestoneWithRewardsView& milestone,
                                                     const std::string& objectiveId) {
  milestone.SetRewards(*PersistenceExtensions::GetPersistenceMissionObjectiveRewards(_mission, objectiveId));
  milestone.RewardCollectionInitiated += {this, [this](const std::string& id) { CollectObjectiveReward(id); }};
  // Closing all tooltips whenever one opens is what keeps at most one visible.
  milestone.RewardTooltip->Opening += {this, &PersistenceSpaceMapMilestonesView::CloseTooltips};
}

void PersistenceSpaceMapMilestonesView::ShowUncollectedRewards(
    const rewards::UncollectedRewardSeq& uncollectedRewards) {
  // Writes the flag of each milestone with rewards, also to false, so one whose reward is gone
  // from the sequence stops waiting.
  for (const auto& each : _mission->Objectives) {
    auto* milestone = FindWithRewards(each->InstanceId);
    if (!milestone) continue;
    const auto rewards = PersistenceExtensions::GetPersistenceMissionObjectiveRewards(_mission, each->InstanceId);
    const auto waiting =
        missions::MissionExtensions::GetAssociatedUncollectedRewards(rewards::RewardSeq(*rewards), uncollectedRewards);
    milestone->SetHasUncollectedRewards(!waiting->ToVector().empty());
  }
  EnableRewardCollection();
}

void PersistenceSpaceMapMilestonesView::SetMinimumBet(const std::string& objectiveId) {
  int index = 0;
  PersistenceExtensions::TryGetMissionObjectiveIndex(_mission, objectiveId, index);
  // The player stands one milestone before the objective. For index 0 that is the initial
  // milestone; for index 2 it is the milestone of Objectives[1].
  if (index == 0) return _initialMilestone->SetMinimumBet();
  _milestones.at(_mission->Objectives.at(static_cast<std::size_t>(index) - 1)->InstanceId)->SetMinimumBet();
}

ShipRoute PersistenceSpaceMapMilestonesView::GetShipRoute() const {
  // An objective that is null docks at the initial milestone, so before the first completion From
  // and To are the same place and the ship has no way to travel.
  return {DockAt(PersistenceExtensions::GetSecondToLastCompletedObjectiveFromMission(_mission)),
          DockAt(PersistenceExtensions::GetLastCompletedObjectiveFromMission(_mission)),
          DockAt(PersistenceExtensions::GetCurrentObjectiveFromMission(_mission))};
}

void PersistenceSpaceMapMilestonesView::MarkMilestoneAsComplete(const std::string& objectiveId) {
  if (auto* milestone = FindWithRewards(objectiveId)) milestone->MarkAsComplete();
}

void PersistenceSpaceMapMilestonesView::AllowClaim(const std::string& objectiveId) {
  if (auto* milestone = FindWithRewards(objectiveId)) milestone->AllowClaim();
}

void PersistenceSpaceMapMilestonesView::EnableRewardCollection() {
  // Goes from the last objective to the first and returns at the first hit: if the milestones 1
  // and 3 wait, only 3 shows its tooltip.
  for (const auto& each : _mission->Objectives | std::views::reverse) {
    auto* milestone = FindWithRewards(each->InstanceId);
    if (milestone && milestone->HasUncollectedRewards()) return milestone->RewardTooltip->ShowTooltip();
  }
}

void PersistenceSpaceMapMilestonesView::CloseTooltips() {
  for (const auto& each : _mission->Objectives) {
    if (auto* milestone = FindWithRewards(each->InstanceId)) milestone->RewardTooltip->DeactivateTooltip();
  }
}

Vector3 PersistenceSpaceMapMilestonesView::DockAt(const std::shared_ptr<missions::Objective>& objective) const {
  return (objective ? _milestones.at(objective->InstanceId) : _initialMilestone)->ShipDockingPosition();
}

PersistenceMilestoneWithRewardsView* PersistenceSpaceMapMilestonesView::FindWithRewards(
    const std::string& objectiveId) const {
  const auto found = _milestones.find(objectiveId);
  // Null means either an unknown id or a milestone of a kind without rewards. Callers treat both
  // alike and do nothing.
  return found == _milestones.end() ? nullptr : dynamic_cast<PersistenceMilestoneWithRewardsView*>(found->second.Get());
}

}  // namespace qs::persistence_missions
