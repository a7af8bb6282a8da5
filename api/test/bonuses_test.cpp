/*
 * Reads bonus JSON and checks which record the type text selects and how absent, empty, null and
 * unknown values come out. Read returns a pointer to the base record, so the tests find the record
 * behind it through the printed class name or a dynamic cast.
 */
#include <gmock/gmock.h>

#include "api/bonuses/records.h"
#include "api/runtime/reader.h"
#include "api/shared/records.h"

namespace qs::api::bonuses {
namespace {

TEST(BonusRecords, AreChosenByTheirType) {
  // Only an exact type text selects a record: daily_bonus gives DailyReturnBonus, while the
  // similar daily_return_bonus falls back to the base, as unknown and empty texts do.
  const std::pair<std::string, std::string> cases[] = {
      {"daily_bonus", "DailyReturnBonus"},
      {"daily_return_bonus", "Bonus"},
      {"zarnel_headstart_bonus", "ZarnelHeadStartBonus"},
      {"TieredBonus", "TieredBonus"},
      {"reward_bonus", "Bonus"},
      {"unknown_bonus", "Bonus"},
      {"", "Bonus"},
  };
  for (const auto& [type, record] : cases) {
    EXPECT_THAT(Read<Bonus>(R"({"type": ")" + type + "\"}")->ToString(), testing::StartsWith("class " + record + " {"));
  }

  const auto bonus = std::dynamic_pointer_cast<IRewardBonus>(Read<Bonus>(
      R"({"type": "turbo_reward_bonus", "prizes": [{"type": "vault", "value": {"id": 4}}, {"type": "gems"}]})"));
  // The cast to a reference and at() both throw on a mismatch, so a wrong record fails the test
  // instead of reading through a null pointer.
  EXPECT_EQ(dynamic_cast<IVaultRewardPrizeValue&>(*bonus->Prizes.at(0)).Value->Id, 4);
  // A prize of an unknown type keeps its place in the list.
  EXPECT_EQ(bonus->Prizes.at(1)->Type, RewardPrizeType::Unknown);
}

TEST(BonusRecords, ReadAReelRewardWithOrWithoutItsList) {
  const auto reels = Read<ZarnelBonusResultData>(R"({"center_reel_rewards": [
    {"id": 1, "type": "coins", "value": 500}, {"id": 2, "triggers_side_reels": true, "rewards": []}, null]})")
                         ->CenterReelRewards.value();
  // The null item is dropped, so three items give two. The assertion stops the test here because
  // the next lines index the list.
  ASSERT_EQ(reels.size(), 2u);
  // The first item has no rewards list, so its own type and value are read as its single reward,
  // 500 coins.
  EXPECT_EQ(dynamic_cast<shared::IValueReward&>(*reels[0]->Rewards.at(0)).Value, 500);
  EXPECT_TRUE(reels[1]->Id == 2 && reels[1]->TriggersSideReels && reels[1]->Rewards.empty());
}

TEST(BonusRecords, TellAnAbsentListFromAnEmptyOne) {
  const auto result = Read<ZarnelBonusResultData>(R"({"spins": []})");
  EXPECT_TRUE(result->Spins.has_value());
  EXPECT_FALSE(result->CenterReelRewards.has_value());
  EXPECT_FALSE(Read<ZarnelBonusResultData>("{}")->Spins.has_value());
  EXPECT_FALSE(Read<PremiumWheel>("{}")->Multipliers.has_value());
}

TEST(BonusRecords, TolerateUnknownSources) {
  const auto source = Read<ItemUnlockBonusSource>(R"({"type": "new", "id": "7"})");
  // The same unknown text gives nullopt in this member and the value Unknown in the source type
  // below.
  EXPECT_EQ(source->Type, std::nullopt);
  EXPECT_EQ(source->Id, "7");
  EXPECT_EQ(Read<RangeRewardBonusSource>(R"({"source_type": "new"})")->SourceType, BonusSourceType::Unknown);
}

}  // namespace
}  // namespace qs::api::bonuses
