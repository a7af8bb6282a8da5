/*
 * Picks the template for a reward, first by the reward's type and then by the label of its
 * allocated item. The result points to a field of this asset, so it must not be used after the
 * asset is gone.
 */
#include "client/features/zarnel/tiers/tier_reward_provider_v2.h"

#include "client/features/rewards/reward_extensions.h"

template class qs::KnownData<qs::zarnel::TierRewardProviderV2>;

namespace qs::zarnel {

const TemplateRef<GameObject>* TierRewardProviderV2::GetRewardTemplate(const rewards::Reward& reward) const {
  // Decided by type alone, before a label is read.
  if (reward.Type == rewards::RewardType::ExtraZarnelBonus) return &BonusReady;
  const auto label = rewards::RewardExtensions::GetAllocatedItemLabel(reward);
  if (label == "zarnel_tiers_mission_upgrade") return &MissionsUpgrade;
  if (label == "zarnel_tiers_zarnel_spin_to_win") return &ZarnelSpinToWin;
  if (label == "zarnel_tiers_bonus_upgrade") return &BonusUpgrade;
  if (label == "zarnel_tiers_tier5_jackpot") return &TierFiveJackpotUpgrade;
  if (label == "zarnel_tiers_daily_spin_upgrade") return &DailySpinUpgrade;
  if (label == "zarnel_tiers_shop_perks") return &ShopPerks;
  return nullptr;
}

}  // namespace qs::zarnel
