/*
 * Feeds reward sets and player records, written as JSON, to the service behind ITierRewardsService
 * and checks what its two events deliver. The fixture's constructor subscribes before a test
 * publishes anything, so every delivery lands in one of two lists in order of arrival. The tests
 * then read these lists, where an empty list means that no event came.
 */
#include "client/features/zarnel/tier_rewards_service.h"

#include <gmock/gmock.h>

#include "api/runtime/reader.h"
#include "client/core/network/testing/init_data_fixture.h"
#include "client/core/wiring/testing/composition_slot.h"
#include "client/features/rewards/reward.h"
#include "client/features/zarnel/boosted_reward_data.h"

namespace qs::zarnel {
namespace {

using testing::ElementsAre;

class TierRewardsServiceTest : public network::InitDataFixture {
 protected:
  TierRewardsServiceTest() {
    app::BindSlot(*container, "TierRewardsService");
    auto& service = container->Get<ITierRewardsService>();
    service.RewardsReceived += [this](const rewards::RewardTierList& tiers) { _tracks.push_back(tiers); };
    // A missing id is kept as 0, so the tests can tell "no tier" from "no event".
    service.TierIdReceived += [this](std::optional<int> id) { _tierIds.push_back(id.value_or(0)); };
  }
  static std::shared_ptr<api::shared::IZarnelRewardSet> ReadSet(const char* text) {
    return api::Read<api::shared::ZarnelRewardSet>(text);
  }

  std::vector<rewards::RewardTierList> _tracks;
  std::vector<int> _tierIds;
};

// Tier 5 ends with the milestone at 20, which lists rewards 2 and 3. Only reward 3 is kept, and it
// becomes the single reward of tier 6. Tooltips move on by one tier in the same way, and the first
// tier has nothing before it to take from.
TEST_F(TierRewardsServiceTest, GivesEachTierWhatThePreviousOneEndsWith) {
  Publish({.ZarnelRewardSet = ReadSet(R"({"zarnel_tiers": [
    {"id": 5, "tooltips": [{"description": "first"}], "milestones": [
      {"amount": 10, "rewards": [{"id": 1, "type": "gems"}]},
      {"amount": 20, "rewards": [{"id": 2, "type": "energy"}, {"id": 3, "type": "coins"}]}]},
    {"id": 6, "name": "Silver", "from": 20, "tooltips": [{"description": "second"}]},
    {"id": 7, "from": 50}]})")});
  const rewards::RewardTierList& tiers = _tracks.at(0);
  ASSERT_EQ(tiers.size(), 3u);
  EXPECT_TRUE(tiers[0]->Rewards.empty() && tiers[0]->Tooltips.empty());

  EXPECT_EQ(std::tuple(tiers[1]->Id, tiers[1]->Name, tiers[1]->From, tiers[1]->TierIndex),
            std::tuple(6, std::string("Silver"), 20, 1));
  ASSERT_EQ(tiers[1]->Rewards.size(), 1u);
  EXPECT_EQ(tiers[1]->Rewards[0]->RawReward->Id, 3);
  EXPECT_EQ(tiers[1]->Rewards, tiers[0]->Milestones.at(1)->Rewards);
  EXPECT_EQ(tiers[1]->Tooltips.at(0)->Description, "first");

  // Tier 6 has no milestones, so tier 7 gets no rewards, but it still gets the tooltip.
  EXPECT_TRUE(tiers[2]->Rewards.empty());
  EXPECT_EQ(tiers[2]->Tooltips.at(0)->Description, "second");
}

// Two boosts and two milestones share the amount 20. Only the milestone in the first tier gets a
// boost. Its one reward shows that it is the third boost, since the first one lists none.
TEST_F(TierRewardsServiceTest, AttachesTheLastBoostToTheFirstMatchingMilestone) {
  Router().Publish<api::shared::IZarnelRewardSet>(ReadSet(R"({
    "zarnel_tiers": [{"milestones": [{"amount": 10}, {"amount": 20}]}, {"milestones": [{"amount": 20}]}],
    "boost_rewards": [{"amount": 20}, {"amount": 15}, {"amount": 20, "rewards": [{"id": 9, "type": "coins"}]}]})"));
  const rewards::RewardTierList& tiers = _tracks.at(0);
  EXPECT_EQ(tiers[0]->Milestones[0]->MilestoneExtraReward, nullptr);
  EXPECT_EQ(tiers[1]->Milestones[0]->MilestoneExtraReward, nullptr);
  const auto boost = std::dynamic_pointer_cast<BoostedRewardData>(tiers[0]->Milestones[1]->MilestoneExtraReward);
  ASSERT_NE(boost, nullptr);
  EXPECT_EQ(boost->BoostedRewards.size(), 1u);
}

TEST_F(TierRewardsServiceTest, IgnoresDataWithoutTiers) {
  Publish({});
  Publish({.ZarnelRewardSet = ReadSet(R"({"boost_rewards": [{"amount": 20}]})")});
  EXPECT_TRUE(_tracks.empty());

  Publish({.ZarnelRewardSet = ReadSet(R"({"zarnel_tiers": []})")});  // an empty list is not a missing one
  ASSERT_EQ(_tracks.size(), 1u);
  EXPECT_TRUE(_tracks[0].empty());
}

// The records give 1 and 2, then 3, because a record without a version is accepted. Version 6 is
// dropped, as 7 came before it. Version 9 has no zarnel part, so it raises no event and does not
// make the following 7 too old. That 7 equals the newest accepted version and has no tier id,
// which gives 0.
TEST_F(TierRewardsServiceTest, IgnoresAnOlderPlayerRecord) {
  for (const char* each : {
           R"({"update_version": 5, "zarnel": {"tier_id": 1}})",
           R"({"update_version": 7, "zarnel": {"tier_id": 2}})",
           R"({"zarnel": {"tier_id": 3}})",
           R"({"update_version": 6, "zarnel": {"tier_id": 4}})",
           R"({"update_version": 9})",
           R"({"update_version": 7, "zarnel": {}})",
       }) {
    Router().Publish<api::shared::IPlayer>(api::Read<api::shared::Player>(each));
  }
  EXPECT_THAT(_tierIds, ElementsAre(1, 2, 3, 0));
}

}  // namespace
}  // namespace qs::zarnel
