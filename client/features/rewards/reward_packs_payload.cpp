/*
 * Sorts a copy of the rewards by their rank in kByRarity, then passes the packs one by one to
 * AddReward, which appends each to the group of its asset id or opens a new group at the end. The
 * groups therefore stand in the order in which their first packs arrive.
 */
#include "client/features/rewards/reward_packs_payload.h"

#include <algorithm>
#include <array>
#include <string_view>

#include "api/shared/records.h"
#include "base/log/log.h"

namespace qs::rewards {
namespace {

using api::shared::IRewardPackReward;

constexpr std::array<std::string_view, 6> kByRarity{"reward_pack_bronze", "reward_pack_silver",
                                                    "reward_pack_gold",   "reward_pack_purple",
                                                    "reward_pack_mythic", "reward_pack_supernova"};

// Returns 0 for a reward without a priority.
int GetPriority(const std::shared_ptr<IReward>& reward) {
  const auto pack = std::dynamic_pointer_cast<IRewardPackReward>(reward);
  if (!pack) return 0;
  const auto found = std::find(kByRarity.begin(), kByRarity.end(), pack->Value->AssetId);
  // Ranks start at 1, so gold at index 2 gets 3. A pack whose asset id is not in the table gets 0
  // and is sorted before bronze.
  return found == kByRarity.end() ? 0 : static_cast<int>(found - kByRarity.begin()) + 1;
}

// Not a standard sort, which would change the order in which equal packs open; players are used to this order.
void SortAscendingByPriority(std::vector<std::shared_ptr<IReward>>& rewards) {
  // With gold A, gold B, bronze, the first swap gives bronze, gold B, gold A, so B opens before A.
  for (std::size_t i = 0; i < rewards.size(); ++i) {
    for (std::size_t j = i + 1; j < rewards.size(); ++j) {
      if (GetPriority(rewards[j]) < GetPriority(rewards[i])) std::swap(rewards[i], rewards[j]);
    }
  }
}

}  // namespace

RewardPacksPayload::RewardPacksPayload(const RewardSeq& rewards, bool rewardsOnOrientationChange)
    : RewardsOnOrientationChange(rewardsOnOrientationChange) {
  auto sorted = rewards.ToVector();
  SortAscendingByPriority(sorted);
  for (const auto& each : sorted) {
    if (auto pack = std::dynamic_pointer_cast<IRewardPackReward>(each)) {
      AddReward(std::move(pack));
    } else {
      Log::Warn(nullptr, "RewardPacksPayload only support IReward of type IReward<RewardPack>");
    }
  }
}

// Does not sort: a new kind added after construction goes last, whatever its rarity.
void RewardPacksPayload::AddReward(std::shared_ptr<IRewardPackReward> pack) {
  const std::string& key = pack->Value->AssetId;
  auto found = std::ranges::find(_collections, key, &RewardPackCollection::Key);
  // Inserting can move the vector's storage, so found has to take the returned iterator.
  if (found == _collections.end()) found = _collections.insert(found, {key, {}});
  found->Packs.push_back(std::move(pack));
}

}  // namespace qs::rewards
