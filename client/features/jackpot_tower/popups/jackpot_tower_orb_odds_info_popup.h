#pragma once

#include <vector>

#include "client/features/rewards/item_views/reward_view_provider.h"
#include "engine/ui/button.h"

namespace qs::jackpot_tower {

// The panel of the tower's screen that lists what the tower's orb can contain. The screen activates it.
class JackpotTowerOrbOddsInfoPopup final : public Component {
 public:
  Ref<Button> CloseButton{"_closeButton"};
  Asset<rewards::RewardViewProvider> RewardViews{"_rewardViewProvider"};
  Ref<GameObject> RewardsContainer{"_rewardsContainer"};

  // Replaces the former rewards.
  void InitializeOddsInfo(const rewards::RewardList& rewards);

 private:
  void OnCreated() override;

  std::vector<Handle<rewards::IRewardView>> _items;
};

}  // namespace qs::jackpot_tower
