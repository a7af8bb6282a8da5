#pragma once

#include <memory>

#include "base/event.h"
#include "client/features/missions/progress_pack/screen/ui/mission_progress_pack_objective_view_model.h"
#include "client/features/rewards/item_views/reward_view_provider.h"
#include "client/gui/widgets/circular_progress_bar.h"
#include "client/gui/widgets/localizable.h"
#include "engine/motion/animator.h"
#include "engine/ui/button.h"

namespace qs::missions {

// The tile of one objective.
class MissionProgressPackObjectiveListItem final : public Component {
 public:
  using ViewModel = std::shared_ptr<MissionProgressPackObjectiveViewModel>;

  Event<const ViewModel&> ObjectiveRewardClaimed;  // also raised while the pack is not paid for

  Ref<Text> Description{"_descriptionText"};
  Ref<widgets::Localizable> MinimumBet{"_minimumBetText"};
  Ref<Text> Percentage{"_percentageText"};
  Ref<widgets::CircularProgressBarWithCaps> ProgressRing{"_progressBar"};
  Ref<GameObject> BottomRewards{"_bottomRewardsContainer"};  // all rewards but the first
  RefList<RectTransform> RewardPanels{"_rewardPanels"};      // one for each kind of reward
  Asset<rewards::RewardViewProvider> RewardViews{"_rewardViewProvider"};
  Ref<GameObject> InfoButton{"_infoButton"};
  Ref<Animator> TileAnimator{"_animator"};
  Ref<Button> ClaimButton{"_claimButton"};  // the animator's states must block it unless there is something to claim
  Ref<GameObject> LockedTooltip{"_lockedTooltip"};  // hides by itself

  void Configure(ViewModel objective);

 private:
  void ConfigureRewards();
  void SetViewState();
  void OnClaimButtonClicked();

  ViewModel _objective;
};

}  // namespace qs::missions
