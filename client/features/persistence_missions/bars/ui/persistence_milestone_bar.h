#pragma once

#include <memory>

#include "client/features/missions/objective.h"
#include "client/features/rewards/item_views/rewards_list_view.h"
#include "client/gui/views/legacy_view.h"
#include "engine/ui/canvas_group.h"
#include "engine/ui/image.h"

namespace qs::persistence_missions {

// One milestone in a bar's row.
class PersistenceInGameListItemProperties final : public views::TemplateBehaviour {
 public:
  Ref<Image> MilestoneRewardIcon{"MilestoneRewardIcon", Presence::Optional};
  // Flies to the player when the milestone is reached. The bar takes it once and clears the reference.
  Ref<RectTransform> MilestoneRewardIconTransform{"MilestoneRewardIconTransform"};
  Ref<Image> LiveOpsIcon{"LiveOpsIcon", Presence::Optional};
  Ref<rewards::RewardsListView> RewardsView{"RewardsView"};
  Ref<GameObject> MoreRewardsIndicator{"MoreRewardsIndicator"};
  Ref<GameObject> ObjectiveInProgressPanel{"ObjectiveInProgressPanel"};
  Ref<GameObject> ObjectiveLockedPanel{"ObjectiveLockedPanel"};
  Ref<GameObject> ObjectiveCompletedPanel{"ObjectiveCompletedPanel"};
  Ref<GameObject> MilestoneReward{"MilestoneReward"};
  Ref<CanvasGroup> ContentCanvasGroup{"ContentCanvasGroup", Presence::Optional};
  Setting<float> DisabledAlpha{"DisabledAlpha", 0.5f};
  Ref<CanvasGroup> RewardContainer{"RewardContainer", Presence::Optional};
  Ref<CanvasGroup> LockedRewardContainer{"LockedRewardContainer", Presence::Optional};
  Ref<RectTransform> MilestoneRect{"MilestoneRect"};
  Ref<RectTransform> LockedMilestoneRect{"LockedMilestoneRect"};

  // Shows the panel of the status, if it has one, and hides the reward.
  void SetPersistentValues(missions::MissionObjectiveStatusType status);
};

// An item of the row, and the objective that it shows.
struct PersistenceMilestoneBar {
  std::shared_ptr<missions::Objective> Milestone;
  Handle<PersistenceInGameListItemProperties> MilestoneProperties;
};

}  // namespace qs::persistence_missions
