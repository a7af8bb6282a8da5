/*
 * Checks the arithmetic behind the ladder without opening a view. LadderScroll turns heights in
 * the list into content offsets, and TierRows decides which milestones, perks and boxes a tier
 * shows and whether it starts open. The tests call these rules directly with plain values and
 * small hand-made tiers.
 */
#include <gmock/gmock.h>

#include "client/features/rewards/reward.h"
#include "client/features/rewards/testing/make_rewards.h"
#include "client/features/zarnel/tiers/ladder/ui/ladder_scroll.h"
#include "client/features/zarnel/tiers/ladder/ui/tier_rows.h"

namespace qs::zarnel {
namespace {

using rewards::RewardType;
using testing::ElementsAre;
using testing::ElementsAreArray;

// With a viewport of 500, centring takes 250 off the height, so 1000 gives 750. The largest offset
// is 2000 - 500 = 1500. The space below is taken off only once centring reaches that limit: 1749
// still gives 1499, while 1750 gives 1500 - 80 = 1420. An empty result is not the same as 0: it
// tells the caller to leave the list where it is.
TEST(LadderScrollTest, CentresAHeightAsFarAsTheListAllows) {
  struct {
    float Content, Height, SpaceBelow;
    std::optional<float> Offset;
  } const cases[] = {
      {2000, 250, 0, std::nullopt},  // in the upper half of the first page
      {2000, 251, 0, 1},
      {2000, 1000, 80, 750},
      {2000, 1749, 80, 1499},
      {2000, 1750, 80, 1420},  // near the end, the space below the last item stays out of sight
      {2000, 1750, 0, 1500},
      {400, 300, 0, 0},  // everything fits
  };
  for (const auto& each : cases) {
    const LadderScroll scroll{.ViewportHeight = 500, .ContentHeight = each.Content};
    EXPECT_EQ(scroll.OffsetToMiddle(each.Height, each.SpaceBelow), each.Offset) << each.Height;
  }
}

TEST(LadderScrollTest, BringsAHeightToTheTopAsFarAsTheListAllows) {
  // Offsets are held between 0 and 2000 - 500 = 1500; a list shorter than the viewport leaves only
  // 0.
  const LadderScroll scroll{.ViewportHeight = 500, .ContentHeight = 2000};
  EXPECT_EQ(scroll.OffsetToTop(-10), 0);
  EXPECT_EQ(scroll.OffsetToTop(700), 700);
  EXPECT_EQ(scroll.OffsetToTop(1900), 1500);
  EXPECT_EQ((LadderScroll{.ViewportHeight = 500, .ContentHeight = 400}.OffsetToTop(300)), 0);
}

std::shared_ptr<rewards::RewardMilestone> MilestoneAt(std::int64_t points) {
  const auto milestone = std::make_shared<rewards::RewardMilestone>();
  milestone->RequiredQSPoints = points;
  milestone->Rewards = {std::make_shared<rewards::Reward>(1, RewardType::Coins, false)};
  return milestone;
}

TEST(TierRowsTest, LeavesOutTheStepIntoTheNextTier) {
  // The last milestone's points, here 300, mark the step, and both milestones at 300 are dropped.
  // The matcher compares pointers, so the result must hold the same objects and not copies.
  const auto first = MilestoneAt(100), second = MilestoneAt(200);
  EXPECT_THAT(TierRows::MilestonesOf({.Milestones = {first, second, MilestoneAt(300), MilestoneAt(300)}}),
              ElementsAre(first, second));
  EXPECT_THAT(TierRows::MilestonesOf({}), ElementsAre());
}

TEST(TierRowsTest, OpensTheCurrentTierAndThoseWithRewardsToCollect) {
  const rewards::RewardTier tier{.Milestones = {MilestoneAt(100), MilestoneAt(200)}, .TierIndex = 2};
  // The arguments after the tier are the current tier's index and the balance. With tier 3
  // current, this tier opens at 100 because its first milestone is reached and not yet collected.
  EXPECT_TRUE(TierRows::IsOpenAtFirst(tier, 2, 0));
  EXPECT_FALSE(TierRows::IsOpenAtFirst(tier, 1, 99));
  EXPECT_TRUE(TierRows::IsOpenAtFirst(tier, 3, 100));
  // This changes the milestones used above, so it has to come last.
  for (const auto& each : tier.Milestones) each->Rewards[0]->SetIsCollected(true);
  EXPECT_FALSE(TierRows::IsOpenAtFirst(tier, 3, 300));
}

TEST(TierRowsTest, ListsThePerksInAFixedOrder) {
  const auto label = [](const char* name) {
    api::shared::AllocatedItem item;
    item.InternalName = name;
    item.ItemType = api::shared::AllocatedItemType::Label;
    return std::make_shared<rewards::Reward>(rewards::samples::Item(std::move(item)));
  };
  // One such bonus stands for two perks, ready and upgrade, and a second one adds nothing. The
  // order of the rewards has no effect, other labels are passed over, and boxes are counted apart.
  const auto bonus = std::make_shared<rewards::Reward>(rewards::samples::Value(RewardType::ExtraZarnelBonus, 1));
  const auto spin = label("zarnel_tiers_zarnel_spin_to_win"), mission = label("zarnel_tiers_mission_upgrade");
  const auto box = std::make_shared<rewards::Reward>(rewards::samples::Box(7));
  struct {
    std::vector<std::shared_ptr<rewards::Reward>> Rewards;
    std::vector<TierRows::PerkTemplate> Perks;
    std::size_t Boxes;
  } const cases[] = {
      {{}, {}, 0},
      {{box, label("another"), box}, {}, 2},
      {{spin, box, mission, bonus, bonus},
       {&TierGroupRewardProvider::BonusReadyReward, &TierGroupRewardProvider::BonusUpgradeReward,
        &TierGroupRewardProvider::MissionsUpgradeReward, &TierGroupRewardProvider::SpinToWinZarnelReward},
       1},
  };
  for (const auto& each : cases) {
    const rewards::RewardTier tier{.Rewards = each.Rewards};
    EXPECT_TRUE(TierRows::PerksOf(tier) == each.Perks);
    EXPECT_EQ(TierRows::BoxesOf(tier).size(), each.Boxes);
  }
}

}  // namespace
}  // namespace qs::zarnel
