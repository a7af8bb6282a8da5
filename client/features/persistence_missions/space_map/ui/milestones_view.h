#pragma once

#include <map>
#include <string>

#include "client/features/persistence_missions/space_map/ui/milestones_list_view.h"
#include "client/features/rewards/reward_types.h"

namespace qs::persistence_missions {

// Where the milestones are between which the ship travels.
struct ShipRoute {
  Vector3 From;  // the milestone before the last completed one
  Vector3 To;    // the last completed one
  Vector3 Next;  // the current one
};

// The milestones of the space map, of which one shows its tooltip.
class PersistenceSpaceMapMilestonesView final : public Component {
 public:
  using MissionPtr = PersistenceSpaceMapMilestonesListView::MissionPtr;

  Event<std::string> CollectObjectiveReward;  // with the objective's id

  Ref<PersistenceSpaceMapMilestonesListView> List{"milestonesListView"};

  // Call it once.
  void SetupView(MissionPtr mission, const rewards::UncollectedRewardSeq& uncollectedRewards);
  bool IsSetUp() const { return !_milestones.empty(); }
  // Lets the player collect these.
  void ShowUncollectedRewards(const rewards::UncollectedRewardSeq& uncollectedRewards);
  // Marks the milestone before the objective, at which the player stands.
  void SetMinimumBet(const std::string& objectiveId);
  ShipRoute GetShipRoute() const;

  void MarkMilestoneAsComplete(const std::string& objectiveId);
  void AllowClaim(const std::string& objectiveId);
  // Shows the tooltip of the last milestone whose rewards wait.
  void EnableRewardCollection();
  void CloseTooltips();

 private:
  void SetUpRewards(PersistenceMilestoneWithRewardsView& milestone, const std::string& objectiveId);
  // The initial milestone if there is no objective.
  Vector3 DockAt(const std::shared_ptr<missions::Objective>& objective) const;
  PersistenceMilestoneWithRewardsView* FindWithRewards(const std::string& objectiveId) const;

  MissionPtr _mission;
  Handle<PersistenceSpaceMapMilestoneView> _initialMilestone;
  std::map<std::string, Handle<PersistenceSpaceMapMilestoneView>> _milestones;  // by the objective's id
};

}  // namespace qs::persistence_missions
