/*
 * Checks how a payload groups, orders and walks packs, how the descending sort treats ties, and
 * which orbs have names. The numbers given by NumberedPacks tell equal packs apart, so the
 * expectations also fix the order within a kind, which the sort changes in a definite way.
 */
#include "client/features/rewards/packs/reward_packs_payload.h"

#include <gmock/gmock.h>

#include "client/features/rewards/packs/reward_pack_id.h"
#include "client/features/rewards/packs/reward_packs_sorter_util.h"
#include "client/features/rewards/testing/make_rewards.h"

namespace qs::rewards {
namespace {

// Numbered from 1. Each holds one reward with the same number.
std::vector<std::shared_ptr<IReward>> NumberedPacks(const std::vector<std::string>& kinds, int special = 0) {
  std::vector<std::shared_ptr<IReward>> packs;
  for (int id = 0; const auto& each : kinds) {
    ++id;
    // Ids start at 1, so the default special of 0 marks no pack.
    const auto pack = std::make_shared<api::shared::RewardPack>(api::shared::RewardPack{
        .AssetId = "reward_pack_" + each, .SpecialAnimation = id == special, .Rewards = {samples::Coins(1, id)}});
    packs.push_back(samples::MakeReward<api::shared::RewardPackReward>(RewardType::RewardPack, pack, id));
  }
  return packs;
}

std::vector<int> NumbersOf(const RewardSeq& rewards) { return rewards.Select(&api::shared::Reward::Id).ToVector(); }

TEST(RewardPacksPayloadTest, GroupsPacksFromCommonToRare) {
  // In the second case the sort swaps gold 1 with bronze 2, then gold 1 with bronze 4, which gives
  // 2 4 3 1; gold 3 therefore comes before gold 1. In the last case the jackpot tower's orb and
  // the unknown one both have priority 0, so they precede bronze.
  const std::pair<std::vector<std::string>, std::string> cases[] = {
      {{}, ""},
      {{"gold", "bronze", "gold", "bronze"}, "bronze: 2 4; gold: 3 1; "},
      {{"silver", "silver", "bronze"}, "bronze: 3; silver: 2 1; "},
      {{"mythic", "bronze", "supernova", "purple", "silver"},
       "bronze: 2; silver: 5; purple: 4; mythic: 1; supernova: 3; "},
      {{"bronze", "jackpot_tower", "new"}, "jackpot_tower: 2; new: 3; bronze: 1; "},
  };
  for (const auto& [kinds, expected] : cases) {
    std::string text;
    const RewardPacksPayload payload(NumberedPacks(kinds));
    for (const auto& each : payload.Collections()) {
      text += each.Key.substr(std::string("reward_pack_").size()) + ":";
      for (const auto& pack : each.Packs) text += " " + std::to_string(pack->Id);
      text += "; ";
    }
    EXPECT_EQ(text, expected);
  }
  // Coins are no pack, and the second reward is a pack reward without a Value; both are skipped.
  const RewardSeq others{samples::Coins(), std::make_shared<api::shared::RewardPackReward>()};
  EXPECT_THAT(RewardPacksPayload(others).Collections(), testing::IsEmpty());
}

TEST(RewardPacksPayloadTest, IsWalkedPackByPack) {
  // Pack 3 is the special one; it is the first gold pack, at index {1, 0}.
  const RewardPacksPayload payload(NumberedPacks({"bronze", "bronze", "gold", "gold", "gold"}, 3));
  std::vector<int> visited, remaining;
  for (std::optional index = RewardPacksPayloadIndex(); index; index = payload.TryGetNextIndex(*index)) {
    visited.push_back(payload[*index]->Id);
    // The count is nullopt at the last pack, recorded as -1.
    remaining.push_back(payload.TryGetRemainingRewardPacksCount(*index).value_or(-1));
  }
  EXPECT_THAT(visited, testing::ElementsAre(1, 2, 3, 4, 5));
  EXPECT_THAT(remaining, testing::ElementsAre(4, 3, 2, 1, -1));
  EXPECT_THAT(NumbersOf(payload.GetAllRewardsFromRewardPacks({0, 1})), testing::ElementsAre(2, 3, 4, 5));
  EXPECT_TRUE(payload.ShouldActivateSuperAnimation());
  EXPECT_TRUE(payload.ShouldActivateSuperAnimation({1, 0}));
  // The start is past pack 3, and earlier packs are not looked at.
  EXPECT_FALSE(payload.ShouldActivateSuperAnimation({1, 1}));
}

TEST(RewardPacksSorterTest, ReversesEqualPacksWhenDescending) {
  const auto descending = [](const std::vector<std::string>& kinds) {
    return NumbersOf(RewardPacksSorterUtil::SortDescendingByPriority(NumberedPacks(kinds)));
  };
  // Equal packs are swapped at each comparison: 1 2 3 becomes 2 1 3, then 3 1 2, then 3 2 1.
  EXPECT_THAT(descending({"bronze", "bronze", "bronze"}), testing::ElementsAre(3, 2, 1));
  EXPECT_THAT(descending({"gold", "bronze", "gold", "bronze"}), testing::ElementsAre(3, 1, 4, 2));

  // Packs are sorted here as records, through the GetPriority overload that reads AssetId
  // directly.
  const auto bronze = samples::Pack("reward_pack_bronze")->Value, gold = samples::Pack("reward_pack_gold")->Value;
  EXPECT_THAT(RewardPacksSorterUtil::SortDescendingByPriority(std::vector{bronze, gold}),
              testing::ElementsAre(gold, bronze));
}

TEST(RewardPackNames, ExistOnlyForKnownOrbs) {
  EXPECT_EQ(RewardPacksExtensions::GetRewardPackAssetIdBasedName({.AssetId = "reward_pack_purple"}), "Epic Orb");
  EXPECT_THROW(RewardPacksExtensions::GetRewardPackAssetIdBasedName({.AssetId = "new"}), ArgumentOutOfRangeException);
}

}  // namespace
}  // namespace qs::rewards
