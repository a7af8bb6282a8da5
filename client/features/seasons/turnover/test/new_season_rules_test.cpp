/*
 * Checks the rules of the new-season screen that need no scene: which badge goes into which slot,
 * how long the ladder scrolls, and which rewards a head start brings.
 */
#include "client/features/seasons/turnover/ui/new_season_rules.h"

#include <gmock/gmock.h>

#include "api/shared/records.h"
#include "client/features/rewards/reward.h"

namespace qs::seasons {
namespace {

using testing::ElementsAre;
using testing::IsNull;

TEST(NewSeasonRules, FillTheBadgeSlotsFromTheLastOne) {
  BadgeList badges;
  for (int i = 0; i < 3; ++i) badges.push_back(std::make_shared<api::shared::Badge>());
  // Three badges in five slots leave the two front slots null. In two slots it is the first badge
  // that drops out.
  EXPECT_THAT(BadgesForSlots(badges, 5), ElementsAre(IsNull(), IsNull(), badges[0], badges[1], badges[2]));
  EXPECT_THAT(BadgesForSlots(badges, 2), ElementsAre(badges[1], badges[2]));
  EXPECT_THAT(BadgesForSlots({}, 1), ElementsAre(IsNull()));
  EXPECT_THAT(BadgesForSlots(badges, 0), testing::IsEmpty());
}

TEST(NewSeasonRules, ScrollLongerToHigherTiers) {
  const LadderScroll scroll{5, 1, 2, 0.25f};
  // Below index 5 there is no scroll. From there each index adds 0.25 seconds, so 5 gives 1.25 and
  // 7 gives 1.75, until the time stops growing at 8. Quarters are exact in binary, so the floats
  // can be compared for equality.
  const std::pair<int, float> cases[] = {{0, 0.0f}, {4, 0.0f}, {5, 1.25f}, {7, 1.75f}, {8, 2.0f}, {20, 2.0f}};
  for (const auto& [index, seconds] : cases) EXPECT_EQ(scroll.SecondsTo(index), seconds) << index;
}

TEST(NewSeasonRules, TakeTheFirstRewardOfEachMilestoneReached) {
  const auto reward = [] { return std::make_shared<rewards::Reward>(); };
  const auto milestone = [](std::int64_t points, std::vector<std::shared_ptr<rewards::Reward>> rewards) {
    return std::make_shared<rewards::RewardMilestone>(
        rewards::RewardMilestone{.RequiredQSPoints = points, .Rewards = std::move(rewards)});
  };
  const auto first = reward(), second = reward();
  rewards::RewardTierList tiers;
  for (int i = 0; i < 3; ++i) {
    tiers.push_back(std::make_shared<rewards::RewardTier>());
    tiers.back()->TierIndex = i;
  }
  tiers[0]->Milestones = {milestone(100, {first, reward()}), milestone(200, {})};
  tiers[1]->Milestones = {milestone(300, {second}), milestone(400, {reward()})};
  tiers[2]->Milestones = {milestone(300, {reward()})};
  // At 300 points the milestone at 200 is reached but has no reward, and the one at 400 is not
  // reached. The last tier also has a milestone at 300, but lies above the given tier.
  EXPECT_THAT(HeadStartRewards(tiers, *tiers[1], 300), ElementsAre(first, second));
  // One point short of the first milestone.
  EXPECT_THAT(HeadStartRewards(tiers, *tiers[0], 99), testing::IsEmpty());
}

}  // namespace
}  // namespace qs::seasons
