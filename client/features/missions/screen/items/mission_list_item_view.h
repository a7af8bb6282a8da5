#pragma once

#include "client/features/missions/screen/items/base_mission_list_item_view.h"
#include "client/features/rewards/strips/rewards_infinite_scroll_view.h"
#include "client/gui/widgets/progress_bar.h"

namespace qs::missions {

// A daily mission's objective for a single game.
class MissionListItemView : public BaseMissionListItemView, public virtual IDailyMissionListItemView {
 public:
  Ref<widgets::ProgressBar> ObjectiveProgress{"ObjectiveProgress"};
  Ref<rewards::RewardsInfiniteScrollView> RewardsScrollView{"RewardsScrollView"};

  void Initialize(const std::shared_ptr<ActiveObjective>& objective,
                  const std::shared_ptr<const MissionRewardMultiplier>& multiplier,
                  const TemplateRef<GameObject>& iconTemplate, bool useQuantityForCollectableCards) override;

 protected:
  // Makes the button play the current game or, if that is not among the objective's games, a random unlocked one. The
  // locked button shows what unlocks a game.
  void SetCallToActionButton(const ActiveObjective& objective, Button& button);
};

}  // namespace qs::missions
