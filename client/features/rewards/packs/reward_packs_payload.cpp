/*
 * Sorts packs by rarity, groups them by asset id into collections, and walks them with an index
 * pair of collection and pack. AddReward creates a collection only when it has a pack to put in,
 * so no collection is empty. TryGetNextIndex is the one step that moves an index; PacksFrom
 * repeats it, and the remaining count, the contents and the animation check are built on
 * PacksFrom.
 */
#include "client/features/rewards/packs/reward_packs_payload.h"

#include <algorithm>

#include "api/shared/records.h"
#include "base/format.h"
#include "base/log/log.h"
#include "client/features/rewards/packs/reward_packs_sorter_util.h"
#include "client/features/rewards/uncollected/uncollected_rewards_utilities.h"

namespace qs::rewards {

using api::shared::IRewardPackReward;

std::string RewardPacksPayloadIndex::ToString() const {
  return Format("[Rarity Index: {0}, Reward Pack Index: {1}]", RarityIndex, RewardPackIndex);
}

RewardPacksPayload::RewardPacksPayload(const RewardSeq& rewards, bool rewardsOnOrientationChange)
    : RewardsOnOrientationChange(rewardsOnOrientationChange) {
  // Sorting first is what orders the collections, since AddReward appends a new kind at the end.
  for (const auto& each : RewardPacksSorterUtil::SortAscendingByPriority(rewards.ToVector())) {
    // A pack reward without a Value is skipped too, because AddReward reads the asset id from it.
    if (auto pack = std::dynamic_pointer_cast<IRewardPackReward>(each); pack && pack->Value) {
      AddReward(std::move(pack));
    } else {
      Log::Warn(nullptr, "RewardPacksPayload only support IReward of type IReward<RewardPack>");
    }
  }
}

RewardPacksPayload::RewardPacksPayload(const UncollectedRewardSeq& rewards)
    : RewardPacksPayload(UncollectedRewardsUtilities::GetRewardsOfType(rewards, RewardType::RewardPack)) {}

void RewardPacksPayload::AddReward(std::shared_ptr<IRewardPackReward> pack) {
  const std::string& key = pack->Value->AssetId;
  auto found = std::ranges::find(_collections, key, &RewardPackCollection::Key);
  if (found == _collections.end()) found = _collections.insert(found, {key, {}});
  found->Packs.push_back(std::move(pack));
}

const std::shared_ptr<IRewardPackReward>& RewardPacksPayload::operator[](Index index) const {
  return _collections.at(index.RarityIndex).Packs.at(index.RewardPackIndex);
}

std::optional<RewardPacksPayloadIndex> RewardPacksPayload::TryGetNextIndex(Index current) const {
  const auto [rarity, pack] = current;
  // With collections of 2 and 3 packs, {0, 0} goes to {0, 1}, then to {1, 0}, and {1, 2} has no
  // next.
  if (pack + 1 < std::ssize(_collections.at(rarity).Packs)) return Index{rarity, pack + 1};
  if (rarity + 1 < std::ssize(_collections)) return Index{rarity + 1, 0};
  return std::nullopt;
}

std::optional<int> RewardPacksPayload::TryGetRemainingRewardPacksCount(Index current) const {
  // PacksFrom includes the current pack, hence the 1 taken off: from {0, 1} of 2 and 3 packs it
  // finds 4, so 3 remain.
  const int count = static_cast<int>(PacksFrom(current).size()) - 1;
  return count > 0 ? std::optional(count) : std::nullopt;
}

std::vector<std::shared_ptr<IReward>> RewardPacksPayload::GetAllRewardsFromRewardPacks(Index start) const {
  std::vector<std::shared_ptr<IReward>> rewards;
  for (const auto& each : PacksFrom(start)) rewards.insert(rewards.end(), each->Rewards.begin(), each->Rewards.end());
  return rewards;
}

bool RewardPacksPayload::ShouldActivateSuperAnimation(Index start) const {
  return std::ranges::any_of(PacksFrom(start), [](const auto& each) { return each->SpecialAnimation; });
}

std::vector<std::shared_ptr<api::shared::IRewardPack>> RewardPacksPayload::PacksFrom(Index start) const {
  std::vector<std::shared_ptr<api::shared::IRewardPack>> packs;
  // The start is read before any step, so on an empty payload even the default index makes at()
  // throw std::out_of_range.
  for (std::optional index = start; index; index = TryGetNextIndex(*index)) packs.push_back((*this)[*index]->Value);
  return packs;
}

}  // namespace qs::rewards
