/*
 * Decides which rewards the tower's screen may merge into one item and finds the orb in a list of
 * rewards. Both rely on casting the general reward to a reward pack, where another kind of reward
 * gives null rather than an error.
 */
#include "client/features/jackpot_tower/impl/jackpot_tower_reward_extensions.h"

#include "api/shared/records.h"
#include "client/features/rewards/packs/reward_pack_id.h"
#include "client/features/rewards/reward_extensions.h"

namespace qs::jackpot_tower {
namespace {

using api::shared::IRewardPackReward;

// Null for a null reward, for a reward that is no pack, for a pack without a value and for a pack
// other than the orb.
std::shared_ptr<IRewardPackReward> AsTowerOrb(const std::shared_ptr<rewards::IReward>& reward) {
  const auto pack = std::dynamic_pointer_cast<IRewardPackReward>(reward);
  return pack && pack->Value && rewards::RewardPacksExtensions::IsJackpotTowerOrb(*pack->Value) ? pack : nullptr;
}

}  // namespace

bool JackpotTowerRewardExtensions::CanCombineWith(const Reward& reward, const Reward& other) {
  using enum rewards::RewardType;
  const auto type = rewards::TypeOf(reward);
  // Boxes do not merge even with each other. Packs merge only with the same pack, and the
  // remaining types with their own type, whatever the amounts.
  if (type == CollectablesBox) return false;
  if (type != RewardPack) return type == rewards::TypeOf(other);
  return rewards::RewardExtensions::IsSameRewardPack(std::dynamic_pointer_cast<IRewardPackReward>(reward),
                                                     std::dynamic_pointer_cast<IRewardPackReward>(other));
}

JackpotTowerRewardExtensions::RewardPackReward JackpotTowerRewardExtensions::GetJackpotTowerOrb(
    const std::vector<Reward>& rewards) {
  for (const auto& each : rewards) {
    if (auto orb = AsTowerOrb(each)) return orb;
  }
  return nullptr;
}

JackpotTowerRewardExtensions::RewardPackReward JackpotTowerRewardExtensions::GetJackpotTowerOrb(
    const std::vector<UncollectedReward>& uncollectedRewards) {
  for (const auto& each : uncollectedRewards) {
    // The reward sits in the entry's Item, which may be null; the entry itself must not be.
    if (auto orb = AsTowerOrb(each->Item)) return orb;
  }
  return nullptr;
}

}  // namespace qs::jackpot_tower
