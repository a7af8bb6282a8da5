#pragma once

#include "client/features/rewards/reward.h"
#include "engine/assets/data_asset.h"
#include "engine/scene/fields.h"

namespace qs::zarnel {

// The templates that show what a new tier brings, for the second form of the tier ladder.
class TierRewardProviderV2 final : public DataAsset {
 public:
  TemplateRef<GameObject> BonusReady{"_bonusReady"};
  TemplateRef<GameObject> BonusUpgrade{"_bonusUpgrade"};
  TemplateRef<GameObject> ZarnelSpinToWin{"_zarnelSpinToWin"};
  TemplateRef<GameObject> MissionsUpgrade{"_missionsUpgrade"};
  TemplateRef<GameObject> TierFiveJackpotUpgrade{"_tierFiveJackpotUpgrade"};
  TemplateRef<GameObject> DailySpinUpgrade{"_dailySpinUpgrade"};
  TemplateRef<GameObject> ShopPerks{"_shopPerks"};

  // Returns null for a reward that the ladder does not show.
  const TemplateRef<GameObject>* GetRewardTemplate(const rewards::Reward& reward) const;
};

}  // namespace qs::zarnel
