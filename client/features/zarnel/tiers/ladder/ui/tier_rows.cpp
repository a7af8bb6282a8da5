/*
 * Filters the milestones and rewards of a tier into what the ladder lists for it. The functions
 * keep no state and leave the tier as it is: they copy shared pointers or member pointers into new
 * vectors, so a caller may reorder or trim a result but still shares the milestones and rewards in
 * it.
 */
#include "client/features/zarnel/tiers/ladder/ui/tier_rows.h"

#include <algorithm>

#include "client/features/rewards/reward.h"
#include "client/features/rewards/reward_extensions.h"
#include "client/features/zarnel/tiers/reward_tier_extensions.h"

namespace qs::zarnel {

using rewards::RewardExtensions;
using rewards::RewardType;

std::vector<std::shared_ptr<rewards::RewardMilestone>> TierRows::MilestonesOf(const rewards::RewardTier& tier) {
  auto rows = tier.Milestones;
  if (rows.empty()) return rows;
  // Read before the erase, which moves the elements. Milestones that share the last one's points
  // go too: 100, 200, 300, 300 leaves 100, 200.
  const std::int64_t lastPoints = rows.back()->RequiredQSPoints;
  std::erase_if(rows, [lastPoints](const auto& each) { return each->RequiredQSPoints == lastPoints; });
  return rows;
}

std::vector<TierRows::PerkTemplate> TierRows::PerksOf(const rewards::RewardTier& tier) {
  const auto has = [&](auto isWanted) { return std::ranges::any_of(tier.Rewards, isWanted); };
  std::vector<PerkTemplate> perks;
  if (has([](const auto& each) { return each->Type == RewardType::ExtraZarnelBonus; })) {
    // This assigns instead of appending, so it has to stay the first case or it would drop perks
    // found earlier.
    perks = {&TierGroupRewardProvider::BonusReadyReward, &TierGroupRewardProvider::BonusUpgradeReward};
  }
  if (has([](const auto& each) { return RewardExtensions::IsMissionUpgradeReward(each->RawReward); })) {
    perks.push_back(&TierGroupRewardProvider::MissionsUpgradeReward);
  }
  if (has([](const auto& each) { return RewardExtensions::IsZarnelSpinToWinUpgradeReward(each->RawReward); })) {
    perks.push_back(&TierGroupRewardProvider::SpinToWinZarnelReward);
  }
  return perks;
}

std::vector<std::shared_ptr<rewards::IReward>> TierRows::BoxesOf(const rewards::RewardTier& tier) {
  std::vector<std::shared_ptr<rewards::IReward>> boxes;
  for (const auto& each : tier.Rewards) {
    if (each->Type == RewardType::CollectablesBox) boxes.push_back(each->RawReward);
  }
  return boxes;
}

bool TierRows::IsOpenAtFirst(const rewards::RewardTier& tier, int currentTierIndex, std::int64_t zarnelBalance) {
  // A reward left behind in an earlier tier opens that tier as well.
  return tier.TierIndex == currentTierIndex || RewardTierExtensions::HasAnyUncollectedRewards(tier, zarnelBalance);
}

}  // namespace qs::zarnel
