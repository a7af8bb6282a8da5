/*
 * Drives the tier model through its interface, with one Sources object in the place of the
 * service, the wallet and the uncollected rewards. A test raises events in a chosen order, then
 * checks the model's answers or the notifications that it recorded. Deliver gives tier 1 from 0
 * with milestones at 250, 500 and 999, and tier 2 from 1000 with milestones at 2000 and 4999. A
 * reward's id equals its milestone's points there, so Waiting(500, "B") is the reward of the
 * milestone at 500.
 */
#include "client/features/rewards/tiers/tier_rewards_model.h"

#include <gmock/gmock.h>

#include "client/core/app/persistent_store_model.h"
#include "client/core/device/testing/java_classes.h"
#include "client/core/wiring/testing/composition_slot.h"
#include "client/features/rewards/reward.h"
#include "client/features/rewards/testing/make_rewards.h"
#include "client/features/rewards/uncollected/testing/fake_uncollected_rewards_model.h"
#include "client/features/wallet/testing/fake_wallet_model.h"
#include "client/features/zarnel/milestone_rewards_data.h"
#include "client/features/zarnel/tier_rewards_service.h"
#include "engine/testing/device/fake_platform.h"

namespace qs::rewards {
namespace {

using testing::ElementsAre;

// Each milestone grants one reward whose id equals its points: gems at a multiple of 1000, otherwise coins.
std::shared_ptr<RewardTier> MakeTier(int id, int from, std::vector<int> milestones, int index = 0) {
  auto tier = std::make_shared<RewardTier>(RewardTier{.Id = id, .From = from, .TierIndex = index});
  for (const int points : milestones) {
    const auto reward = std::make_shared<Reward>(points, points % 1000 ? RewardType::Coins : RewardType::Gems, false);
    tier->Milestones.push_back(std::make_shared<RewardMilestone>(RewardMilestone{points, {reward}}));
  }
  return tier;
}

class TierRewardsTest : public testing::Test {
 protected:
  // A single object behind three interfaces, so a test decides in which order the responses
  // arrive.
  struct Sources final : FakeUncollectedRewardsModel,
                         zarnel::ITierRewardsService,
                         wallet::FakeWalletModel<wallet::IZarnelWalletModel> {};

  TierRewardsTest() {
    device::AddDeviceFacts(*_platform.Java);
    _container->Instance(_sources)
        .As<IUncollectedRewardsModel, zarnel::ITierRewardsService, wallet::IZarnelWalletModel>();
    for (const char* slot : {"PersistentStoreManager", "PersistentStoreModel", "TierRewardsModel"}) {
      app::BindSlot(*_container, slot);
    }
    Track();  // it listens from its construction
  }

  ITierRewardsModel& Track() { return _container->Get<ITierRewardsModel>(); }
  // Tier 1 is delivered out of order, so the lookups pass only if the model sorts its milestones.
  void Deliver() { _sources->RewardsReceived({MakeTier(1, 0, {999, 250, 500}), MakeTier(2, 1000, {2000, 4999})}); }
  void SetUncollected(FakeUncollectedRewardsModel::List rewards) {
    _sources->SetUncollectedRewards(std::move(rewards));
    Fetch();
  }
  // The model needs this order: Fetched records the balance that the list covers, and Updated then
  // marks and counts with it. Raising Updated alone is an update without a new fetch.
  void Fetch() {
    _sources->Fetched();
    _sources->Updated();
  }
  // Linked ids such as "A" are not numbers: they group rewards into milestones but do not extend
  // the points that the list covers.
  static std::shared_ptr<IUncollectedReward> Waiting(int rewardId, const char* linkedId,
                                                     RewardSourceType source = RewardSourceType::ZarnelMilestone) {
    return samples::Uncollected(samples::Coins(1, rewardId), linkedId, source);
  }
  static int IdOf(const std::shared_ptr<RewardTier>& tier) { return tier ? tier->Id : 0; }
  // The points of the milestones for which `holds` is true.
  std::vector<std::int64_t> MilestonesWhere(const std::function<bool(const RewardMilestone&)>& holds) {
    std::vector<std::int64_t> points;
    for (const auto& tier : *Track().RewardTiers().Value()) {
      for (const auto& each : tier->Milestones) {
        if (holds(*each)) points.push_back(each->RequiredQSPoints);
      }
    }
    return points;
  }

  // Destroyed in reverse order, so the fixture lets go of the container before the sources and the
  // platform.
  const FakePlatform _platform;
  const std::shared_ptr<Sources> _sources = Make<Sources>();
  const std::shared_ptr<Container> _container = Make<Container>();
};

TEST_F(TierRewardsTest, AnswersNothingBeforeTheTiersArrive) {
  // The id, the balance and the boost all come before the tiers, and none of them may fail or
  // leave a count behind.
  _sources->TierIdReceived(1);
  _sources->Server.Set(600);
  Track().SetExtraRewards(std::make_shared<zarnel::MilestoneRewardsData>(zarnel::MilestoneRewardsData{
      .BoostedRewardData = {std::make_shared<zarnel::BoostedRewardData>(999, zarnel::BoostedRewardData::Rewards())}}));
  Track().ResetExtraRewards();
  EXPECT_EQ(Track().GetTierByAmount(600), nullptr);
  EXPECT_EQ(Track().GetMilestoneByAmount(600), nullptr);
  EXPECT_EQ(Track().CurrentServerTier().Value(), nullptr);
  EXPECT_EQ(Track().UncollectedRewardsCount().Value(), 0);
  EXPECT_FALSE(Track().IsTierFiveUnlocked() || Track().HasAdditionalTiers());
}

TEST_F(TierRewardsTest, SortsTheTiersButTakesTheTopTierAsDelivered) {
  // Tier 2 comes last and so is the top tier, although tier 3 starts higher. Without milestones no
  // tier covers 1500, so the lookup falls to tier 2 and then to tier 1, which has no milestone to
  // give.
  _sources->RewardsReceived({MakeTier(3, 5000, {}), MakeTier(1, 0, {}), MakeTier(2, 1000, {})});
  std::vector<int> ids;
  for (const auto& each : *Track().RewardTiers().Value()) ids.push_back(each->Id);
  EXPECT_THAT(ids, ElementsAre(1, 2, 3));
  EXPECT_EQ(IdOf(Track().TopTier().Value()), 2);
  EXPECT_EQ(Track().GetMilestoneByAmount(1500), nullptr);
}

TEST_F(TierRewardsTest, FindsTheTierAndTheMilestoneOfABalance) {
  Deliver();
  // Points, tier id and milestone, with 0 for no milestone. -5 lies below the first tier, 1500 has
  // entered tier 2 but not reached 2000, and 9000 is past the end.
  const std::tuple<int, int, int> cases[] = {{-5, 1, 0},     {249, 1, 0},     {250, 1, 250},  {999, 1, 999},
                                             {1500, 2, 999}, {2500, 2, 2000}, {9000, 2, 4999}};
  for (const auto& [points, tier, milestone] : cases) {
    const auto found = Track().GetMilestoneByAmount(points);
    EXPECT_EQ(IdOf(Track().GetTierByAmount(points)), tier) << points;
    EXPECT_EQ(found ? found->RequiredQSPoints : 0, milestone) << points;
  }
}

TEST_F(TierRewardsTest, FollowsTheServerTierAndShowsItOnRequest) {
  std::vector<int> heard;
  Track().CurrentServerTier().OnChange += [&](const auto& tier) { heard.push_back(IdOf(tier)); };
  _sources->TierIdReceived(1);
  Deliver();
  Track().SynchroniseCurrentTier();
  // The known 1 and the empty id change nothing. The first 77 matches no tier and is heard as 0,
  // the second is silent, and 2 is heard again.
  for (const std::optional<int> id : {std::optional(1), {}, {77}, {77}, {2}}) _sources->TierIdReceived(id);
  EXPECT_THAT(heard, ElementsAre(1, 0, 2));
  EXPECT_EQ(IdOf(Track().CurrentTier().Value()), 1);

  // A cast to a reference throws if the model is not resettable, so the test cannot pass without
  // the reset.
  dynamic_cast<IResettable&>(Track()).Reset();
  EXPECT_FALSE(Track().RewardTiers().Value() || Track().CurrentTier().Value() || Track().TopTier().Value());
  Deliver();
  EXPECT_THAT(heard, ElementsAre(1, 0, 2)) << "the tier of the next account is not known yet";
  _sources->TierIdReceived(1);
  EXPECT_THAT(heard, ElementsAre(1, 0, 2, 1));
}

TEST_F(TierRewardsTest, KnowsTheFifthTierAndThoseBeyond) {
  // Indices start at 0, so 4 is the fifth tier and 5 the sixth. The index also serves as the id,
  // which makes the model look up a new tier in each round.
  for (const int index : {3, 4, 5}) {
    _sources->RewardsReceived({MakeTier(index, 0, {}, index)});
    _sources->TierIdReceived(index);
    EXPECT_EQ(Track().IsTierFiveUnlocked(), index != 3);
    EXPECT_EQ(Track().HasAdditionalTiers(), index == 5);
  }
}

TEST_F(TierRewardsTest, CountsUncollectedMilestonesAheadOfTheBackend) {
  // Without tiers the balance handler ignores this, so the count is still 0 when the list arrives.
  _sources->Server.Set(1200);
  Deliver();
  std::vector<int> counts;
  Track().UncollectedRewardsCount().OnChange += [&](int count) { counts.push_back(count); };
  auto collected = std::make_shared<api::shared::UncollectedReward>(*Waiting(0, "C"));
  collected->Collected = true;
  SetUncollected(
      {Waiting(1, "A"), Waiting(2, "A"), Waiting(3, "B"), Waiting(4, "D", RewardSourceType::Ads), collected});
  // The rewards of "A" are one milestone and "B" is another; the ad reward and the collected one
  // do not count. The first 2 comes from Set, the second from SetIsChanged.
  EXPECT_THAT(counts, ElementsAre(2, 2));

  counts.clear();
  for (const int balance : {2100, 2200, 5000}) _sources->Server.Set(balance);
  Fetch();
  Fetch();
  // 2100 passes the milestone at 2000 and gives 3, 2200 passes none and is silent, and 5000 passes
  // 4999 and gives 4. The first fetch covers both, so the count falls back to the 2 listed: heard
  // twice, then once more from the second fetch, where Set changes nothing.
  EXPECT_THAT(counts, ElementsAre(3, 4, 2, 2, 2));
}

TEST_F(TierRewardsTest, CountsNoMilestoneWhoseRewardsAreThePlayersAtOnce) {
  const auto tier = MakeTier(1, 0, {250, 500});
  // The balance of 600 reaches this milestone too, but its one reward is autocollected, so just
  // the one at 250 counts.
  tier->Milestones.back()->Rewards = {std::make_shared<Reward>(1, RewardType::AllocatedItem, true)};
  _sources->RewardsReceived({tier});
  _sources->Server.Set(600);
  EXPECT_EQ(Track().UncollectedRewardsCount().Value(), 1);
}

TEST_F(TierRewardsTest, CountsAMilestoneOnceWhicheverResponseArrivesFirst) {
  Deliver();
  for (const bool isBalanceFirst : {true, false}) {
    SCOPED_TRACE(isBalanceFirst ? "balance first" : "rewards first");
    _sources->Server.Set(300);
    SetUncollected({Waiting(250, "A")});

    // With the balance first, 500 is counted as newly passed until the list takes it over. With
    // the rewards first, it is already in the saved count, and its reward id keeps the later
    // balance from adding it again.
    if (isBalanceFirst) _sources->Server.Set(600);
    SetUncollected({Waiting(250, "A"), Waiting(500, "B"), Waiting(999, "C", RewardSourceType::Ads)});
    if (!isBalanceFirst) _sources->Server.Set(600);
    EXPECT_EQ(Track().UncollectedRewardsCount().Value(), 2);

    // Reward 999 is in the list, but from ads, so its id is not among the counted ones and the
    // milestone adds 1 to the saved 2.
    _sources->Server.Set(999);  // the backend has not reported this milestone yet
    EXPECT_EQ(Track().UncollectedRewardsCount().Value(), 3);
  }
}

TEST_F(TierRewardsTest, MarksTheReachedRewardsThatNoLongerWait) {
  Deliver();
  _sources->Server.Set(1200);
  std::vector<std::int64_t> marked;
  // Reads the flags inside the notification, which shows that they are set before it goes out.
  Track().RewardTiers().OnChange += [&](const auto&) {
    marked = MilestonesWhere([](const auto& milestone) { return milestone.Rewards[0]->IsCollected(); });
  };
  // An ad reward with the id 500 still counts as waiting, so that milestone stays unmarked while
  // 250 and 999 are marked.
  SetUncollected({Waiting(500, "A", RewardSourceType::Ads)});
  EXPECT_THAT(marked, ElementsAre(250, 999));
  SetUncollected({Waiting(250, "A")});
  EXPECT_THAT(marked, ElementsAre(500, 999));
  _sources->Server.Set(2000);  // with the points of a reward that was collected
  // No fetch came with the new balance, so the list still covers 1200 points and the reward at
  // 2000 is not taken as collected.
  _sources->Updated();
  EXPECT_THAT(marked, ElementsAre(500, 999)) << "the list cannot have the new milestone's reward yet";
  Fetch();
  EXPECT_THAT(marked, ElementsAre(500, 999, 2000));
}

TEST_F(TierRewardsTest, ChangesTheExtraRewardsOnlyOfMilestonesAhead) {
  Deliver();
  const auto coins = std::make_shared<api::shared::RewardMultiplierItemReward>();
  coins->Type = RewardType::Coins;
  const auto boostAt = [](int points) {
    return std::make_shared<zarnel::BoostedRewardData>(points, zarnel::BoostedRewardData::Rewards());
  };
  // At a balance of 500 the coin milestones ahead are 999 and 4999; 2000 grants gems. The boost at
  // 10 finds no milestone, the one at 500 finds a milestone already reached, and the one at 6000
  // replaces the multiplier at 4999.
  const auto data = std::make_shared<zarnel::MilestoneRewardsData>(zarnel::MilestoneRewardsData{
      std::make_shared<zarnel::MultiplierRewardData>(zarnel::MultiplierRewardData::Types{coins}, 1.5f),
      {boostAt(10), boostAt(500), boostAt(6000)}});
  const auto carrying = [&](std::shared_ptr<zarnel::IMilestoneExtraReward> extra) {
    return MilestonesWhere([&](const auto& milestone) { return milestone.MilestoneExtraReward == extra; });
  };

  _sources->Server.Set(500);
  Track().SetExtraRewards(nullptr);
  Track().SetExtraRewards(data);
  EXPECT_THAT(carrying(data->MultiplierRewardData), ElementsAre(999));
  EXPECT_THAT(carrying(data->BoostedRewardData[2]), ElementsAre(4999));
  EXPECT_THAT(carrying(nullptr), ElementsAre(250, 500, 2000));

  // The milestone at 999 is now reached, so it keeps its multiplier while 4999 loses its boost.
  _sources->Server.Set(999);
  Track().ResetExtraRewards();
  EXPECT_THAT(carrying(nullptr), ElementsAre(250, 500, 2000, 4999));
}

TEST_F(TierRewardsTest, StoresTheSeenTierAsText) {
  Track().SetUpgradedTierSeen(42);
  std::string stored;
  // The key is written out, so a changed key in the model fails this test.
  _container->Get<app::IPersistentStoreModel>().GetValueWithKey("lastSeenUpgradeTierId", stored);
  EXPECT_EQ(stored, "42");
}

}  // namespace
}  // namespace qs::rewards
