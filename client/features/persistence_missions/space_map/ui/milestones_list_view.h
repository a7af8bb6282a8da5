#pragma once

#include <memory>
#include <vector>

#include "client/features/persistence_missions/persistence_template_provider.h"
#include "client/features/persistence_missions/space_map/ui/milestone_views.h"
#include "client/features/persistence_missions/space_map/ui/milestones_trail_effect_view.h"
#include "client/features/persistence_missions/space_map/ui/persistence_bezier_spline_data.h"

namespace qs::persistence_missions {

struct PersistenceSpaceMapMilestoneTemplates {
  TemplateRef<PersistenceSpaceMapGenericMilestoneView> Initial{"initialMilestoneView"};
  TemplateRef<PersistenceSpaceMapGenericMilestoneView> NonRewarded{"nonRewardedMilestoneView"};
  TemplateRef<PersistenceSpaceMapRewardedMilestoneView> Rewarded{"rewardedMilestoneView"};
  TemplateRef<PersistenceSpaceMapFinalMilestoneView> Final{"finalMilestoneView"};
};

class PersistenceSpaceMapMilestoneViewProvider final
    : public PersistenceTemplateProvider<PersistenceSpaceMapMilestoneTemplates> {};

// Places the milestones along the way. A milestone with a reward ends a section and has a fixed place; those before it
// spread along the section's curve.
class PersistenceSpaceMapMilestonesListView final : public Component {
 public:
  using MissionPtr = std::shared_ptr<const missions::Mission>;

  Asset<PersistenceSpaceMapMilestoneViewProvider> Templates{"_viewProvider"};
  Asset<PersistenceBezierSplineData> Way{"_bezierSplineData"};
  RefList<PersistenceSpaceMapMilestonesTrailEffectView> Trails{"_trailEffectViews"};  // one for each section
  Ref<GameObject> RewardedMilestonesContainer{"_rewardedMilestonesContainer"};
  Ref<GameObject> InitialMilestoneParent{"_initialMilestoneParent"};

  PersistenceSpaceMapMilestoneView& CreateInitialMilestone(const MissionPtr& mission) const;
  // Creates one for each objective, in their order. Those beyond the last section are not placed.
  std::vector<PersistenceSpaceMapMilestoneView*> CreateMilestones(const MissionPtr& mission);

 private:
  using Milestones = std::vector<PersistenceSpaceMapMilestoneView*>;

  PersistenceSpaceMapMilestoneView& CreateMilestone(const MissionPtr& mission, bool hasRewards, bool isFinal);
  void LayOutSection(std::size_t section, const Milestones& withoutRewards);
};

}  // namespace qs::persistence_missions
