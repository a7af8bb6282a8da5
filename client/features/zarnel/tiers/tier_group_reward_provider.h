#pragma once

#include "client/features/rewards/item_views/collectable_box_reward_view.h"

namespace qs::zarnel {

// The templates that show what a new tier brings.
class TierGroupRewardProvider : public Component {
 public:
  TemplateRef<GameObject> BonusReadyReward{"BonusReadyReward"};
  TemplateRef<GameObject> BonusUpgradeReward{"BonusUpgradeReward"};
  TemplateRef<GameObject> SpinToWinZarnelReward{"SpinToWinZarnelReward"};
  TemplateRef<GameObject> MissionsUpgradeReward{"MissionsUpgradeReward"};
  TemplateRef<rewards::CollectableBoxRewardView> CollectablesBoxReward{"CollectablesBoxReward"};
  TemplateRef<GameObject> PlusIcon{"PlusIcon"};  // between two of them
};

// The same for the popup that tells of the new tier.
class TierUpgradeRewardProvider final : public TierGroupRewardProvider {
 public:
  TemplateRef<GameObject> TierFiveUpgradeReward{"TierFiveUpgradeReward"};
};

}  // namespace qs::zarnel
