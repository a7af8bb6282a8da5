/*
 * Finds the template that explains a reward, by its tooltip type.
 */
#include "client/features/zarnel/tiers/tier_upgrade_bonus.h"

#include "client/features/rewards/reward_extensions.h"

template class qs::KnownComponent<qs::zarnel::TierUpgradeBonus>;
template class qs::KnownData<qs::zarnel::TierUpgradeBonusProvider>;

namespace qs::zarnel {

const TemplateRef<TierUpgradeBonus>* TierUpgradeBonusProvider::GetBonusByReward(const rewards::Reward& reward) const {
  const auto type = rewards::RewardExtensions::GetTooltipType(reward);
  for (const auto& each : BonusUpgrades) {
    // Empty references are skipped before their original is read. If two templates have the same
    // type, the first in the list wins.
    if (each && *each.Original().AllocatedItemType == type) return &each;
  }
  return nullptr;
}

}  // namespace qs::zarnel
