/*
 * Ranks an asset id by its place in a list that runs from common to rare, and reads the asset id
 * from a reward if it is a pack.
 */
#include "client/features/rewards/packs/reward_packs_sorter_util.h"

#include "api/shared/records.h"
#include "client/features/rewards/packs/reward_pack_id.h"

namespace qs::rewards {

int RewardPacksSorterUtil::GetPriority(std::string_view assetId) {
  static constexpr std::string_view kByRarity[] = {RewardPackId::Bronze, RewardPackId::Silver, RewardPackId::Gold,
                                                   RewardPackId::Purple, RewardPackId::Mythic, RewardPackId::Supernova};
  const int index = IndexOf(kByRarity, assetId);
  // One is added so that Bronze, at index 0, gets 1 and stays above DefaultRewardPriority; Gold
  // gets 3.
  return index < 0 ? DefaultRewardPriority : index + 1;
}

std::string RewardPacksSorterUtil::GetRewardPackAssetId(const std::shared_ptr<IReward>& reward) {
  // A null reward fails the cast as well and is treated as not a pack.
  const auto* pack = dynamic_cast<api::shared::IRewardPackReward*>(reward.get());
  return pack && pack->Value ? pack->Value->AssetId : "";
}

}  // namespace qs::rewards
