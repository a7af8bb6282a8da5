/*
 * Tests the commands that collect waiting rewards, reveal reward packs and refresh the orb
 * balance, along with the grouping of packs and the fake rewards model. The commands are resolved
 * from a container that holds fakes in place of their collaborators. Those fakes record what they
 * are given and return promises that the test settles by hand. This lets a test look at the state
 * before an answer arrives, and then at what success or failure leads to.
 */
#include <gtest/gtest.h>

#include "base/container.h"
#include "client/core/wiring/testing/composition_slot.h"
#include "client/features/rewards/collect_uncollected_rewards_command.h"
#include "client/features/rewards/fake_uncollected_rewards_model.h"
#include "client/features/rewards/refresh_uncollected_rewards_and_orb_balance_command.h"
#include "client/features/rewards/show_reward_pack_reveal_command.h"
#include "client/features/rewards/testing/make_rewards.h"
#include "client/features/rewards/uncollected_rewards_collection_helper.h"
#include "client/features/wallet/testing/fake_wallet_model.h"

namespace qs::rewards {
namespace {

using Items = std::vector<std::shared_ptr<IReward>>;
using Result = UncollectedRewardsCollectionResult;

// Records the two ways a command can hand over rewards: Collect for those still to be collected,
// and SynchroniseRewards for those that already were. Each call replaces the list recorded before
// it.
class FakeCollection final : public Object, public IUncollectedRewardsCollectionHelper {
 public:
  std::shared_ptr<IPromise<Result>> Collect(UncollectedRewardSeq rewards, Vector3, bool) override {
    Collected = rewards.Select([](const auto& each) { return each->Item; }).ToVector();
    return Outcome;
  }
  void SynchroniseRewards(RewardSeq rewards, Vector3, bool, bool) override { Synchronised = rewards.ToVector(); }

  // Every Collect call returns this same promise. It stays pending until a test settles it, so a
  // command that waits for it cannot finish by itself.
  const std::shared_ptr<Promise<Result>> Outcome = Make<Promise<Result>>();
  Items Collected;
  Items Synchronised;
};

class FakeReveal final : public Object, public IShowRewardPackRevealCommand {
 public:
  void Execute(std::shared_ptr<IRewardPacksPayload> payload, bool) override { Revealed.push_back(std::move(payload)); }

  std::vector<std::shared_ptr<IRewardPacksPayload>> Revealed;
};

// Wraps an item as an uncollected reward; the flag decides which path the command takes.
std::shared_ptr<IUncollectedReward> Waiting(std::shared_ptr<IReward> item, bool isCollected) {
  auto reward = std::make_shared<api::shared::UncollectedReward>();
  reward->Item = std::move(item);
  reward->Collected = isCollected;
  return reward;
}

class CollectCommandTest : public ::testing::Test {
 protected:
  CollectCommandTest() {
    _container->Instance(_collection).As<IUncollectedRewardsCollectionHelper>();
    _container->Instance(_reveal).As<IShowRewardPackRevealCommand>();
    app::BindSlot(*_container, "CollectUncollectedRewardsCommand");
  }

  // The command is destroyed at once, as can happen when a screen closes.
  Task<> Collect(const Items& items, bool areCollected) {
    // All items share one collected flag, so the tests cover lists that are wholly collected or
    // wholly uncollected, not mixed ones.
    std::vector<std::shared_ptr<IUncollectedReward>> rewards;
    for (const auto& each : items) rewards.push_back(Waiting(each, areCollected));
    return _container->Resolve<ICollectUncollectedRewardsCommand>()->Execute(rewards, {});
  }

  const std::shared_ptr<Container> _container = Make<Container>();
  const std::shared_ptr<FakeCollection> _collection = Make<FakeCollection>();
  const std::shared_ptr<FakeReveal> _reveal = Make<FakeReveal>();
};

TEST_F(CollectCommandTest, CollectsAllocatedItemsLastAndRevealsPacks) {
  const auto item = samples::Item({}), coins = samples::Coins(), gems = samples::Gems();
  const auto task = Collect({item, coins, gems}, false);
  // The allocated item went in first and comes out last, while coins and gems keep their order.
  // The command hands the list over at once, but its task stays open until the outcome arrives.
  EXPECT_EQ(_collection->Collected, (Items{coins, gems, item}));
  EXPECT_FALSE(task.IsDone());

  const auto packs = std::make_shared<RewardPacksPayload>(RewardSeq());
  // Settling the promise resumes the command within this call, so the checks below need no
  // waiting. The payload from the result is passed on to the reveal as the same object.
  _collection->Outcome->Dispatch({packs});
  EXPECT_TRUE(task.IsDone());
  EXPECT_EQ(_reveal->Revealed, (std::vector<std::shared_ptr<IRewardPacksPayload>>{packs}));
}

TEST_F(CollectCommandTest, FailsAsTheCollectionDoes) {
  const auto task = Collect({samples::Coins()}, false);
  // A failed collection ends the task with the same error, and nothing is revealed.
  _collection->Outcome->ReportFail(std::make_exception_ptr(Exception("no connection")));
  EXPECT_EQ(MessageOf(task.Failure()), "no connection");
  EXPECT_TRUE(_reveal->Revealed.empty());
}

TEST_F(CollectCommandTest, OnlyShowsWhatWasCollectedAlready) {
  // Packs collected earlier go straight to the reveal in one payload, with one collection per
  // kind. They are not synchronised, and the task is done although the outcome is still pending.
  EXPECT_TRUE(Collect({samples::Pack("reward_pack_gold"), samples::Pack("reward_pack_bronze")}, true).IsDone());
  EXPECT_TRUE(_collection->Synchronised.empty());
  ASSERT_EQ(_reveal->Revealed.size(), 1u);
  EXPECT_EQ(_reveal->Revealed[0]->Collections().size(), 2u);

  const auto coins = samples::Coins();
  // Collected rewards other than packs take the other path: they are synchronised and no second
  // reveal follows.
  EXPECT_TRUE(Collect({coins}, true).IsDone());
  EXPECT_EQ(_collection->Synchronised, Items{coins});
  // An empty list finishes at once. If it were passed to Collect, the task would hang on the
  // pending outcome.
  EXPECT_TRUE(Collect({}, false).IsDone());
  EXPECT_EQ(_reveal->Revealed.size(), 1u);
  EXPECT_TRUE(_collection->Collected.empty());
}

TEST(RewardPacksPayloadTest, GroupsPacksFromCommonToRare) {
  // Numbers the packs 1, 2, 3 in input order and prints each collection as its kind followed by
  // the numbers of its packs, so one string shows both the order of groups and the order inside
  // them.
  const auto kinds = [](const std::vector<std::string>& assets) {
    Items packs;
    for (int i = 0; const auto& each : assets) {
      // The sample is copied because its Id has to be set before it joins the list.
      auto pack = std::make_shared<api::shared::RewardPackReward>(*samples::Pack(each));
      pack->Id = ++i;
      packs.push_back(pack);
    }
    std::string text;
    const RewardPacksPayload payload(packs);
    for (const auto& each : payload.Collections()) {
      // Cuts off the 12 characters of the shared prefix. A key shorter than that would make substr
      // throw.
      text += each.Key.substr(std::string("reward_pack_").size()) + ":";
      for (const auto& pack : each.Packs) text += " " + std::to_string(pack->Id);
      text += "; ";
    }
    return text;
  };
  // Bronze comes before gold although gold was given first. Bronze keeps input order, 2 then 4,
  // while the last group, gold, is listed backwards, 3 then 1.
  EXPECT_EQ(kinds({"reward_pack_gold", "reward_pack_bronze", "reward_pack_gold", "reward_pack_bronze"}),
            "bronze: 2 4; gold: 3 1; ");
  EXPECT_EQ(kinds({"reward_pack_silver", "reward_pack_silver", "reward_pack_bronze"}), "bronze: 3; silver: 2 1; ");
  // The jackpot tower pack sorts ahead of bronze.
  EXPECT_EQ(kinds({"reward_pack_bronze", "reward_pack_jackpot_tower"}), "jackpot_tower: 2; bronze: 1; ");
}

// Serves as rewards model and orb wallet at once, and writes the wallet calls into one string so
// that their order can be compared.
class FakeOrbs final : public FakeUncollectedRewardsModel,
                       public wallet::FakeWalletModel<wallet::IUncollectedOrbWalletModel> {
 public:
  void SynchronizeDisplayBalance() override { Steps += "synchronise "; }
  void SetCanSynchronizeDisplayBalance(bool can) override { Steps += can ? "allow " : "hold "; }
  // Makes a new promise per call and keeps it for the test to settle. Rewards is null until a
  // refresh has run.
  std::shared_ptr<IPromise<>> GetUncollectedRewards() override { return Rewards = Make<Promise<>>(); }

  std::string Steps;
  std::shared_ptr<Promise<>> Rewards;
};

TEST(FakeUncollectedRewardsTest, AreCollectedWithoutABackend) {
  FakeUncollectedRewardsModel model;
  EXPECT_TRUE(model.UncollectedRewards().empty());
  // The fake reports rewards as received even before Startup fills its list.
  EXPECT_TRUE(model.AnyUncollectedRewardsReceived());
  model.Startup();
  ASSERT_EQ(model.UncollectedRewards().size(), 2u);
  EXPECT_EQ(model.UncollectedRewards()[0]->LinkedId, "xxx");
  const auto pack = std::dynamic_pointer_cast<api::shared::IRewardPackReward>(model.UncollectedRewards()[1]->Item);
  EXPECT_EQ(pack->Value->AssetId, "reward_pack_purple");

  // An unknown id is ignored, both alone and next to a known one: {502, 999} removes just 502 and
  // leaves 501.
  model.CollectRewards({999});
  EXPECT_EQ(model.UncollectedRewards().size(), 2u);
  model.CollectRewards({502, 999});
  ASSERT_EQ(model.UncollectedRewards().size(), 1u);
  EXPECT_EQ(model.UncollectedRewards()[0]->UncollectedRewardId, 501);
  model.CollectReward(model.UncollectedRewards()[0]);
  EXPECT_TRUE(model.UncollectedRewards().empty());
}

TEST(RefreshRewardsTest, CountsOrbsOnceTheRewardsAreThere) {
  const auto container = Make<Container>();
  const auto orbs = Make<FakeOrbs>();
  container->Instance(orbs).As<wallet::IUncollectedOrbWalletModel, IUncollectedRewardsModel>();
  app::BindSlot(*container, "RefreshUncollectedRewardsAndOrbBalanceCommand");
  const auto refresh = [&] { return container->Resolve<IRefreshUncollectedRewardsAndOrbBalanceCommand>()->Execute(); };

  const auto failing = refresh();
  // If fetching fails, the refresh fails too and the wallet is left untouched.
  orbs->Rewards->ReportFail(nullptr);
  EXPECT_EQ(failing->State(), PromiseState::Failed);
  EXPECT_EQ(orbs->Steps, "");

  const auto refreshed = refresh();
  orbs->Rewards->Dispatch();
  EXPECT_EQ(refreshed->State(), PromiseState::Fulfilled);
  // Synchronising has to be allowed before it is requested, and both happen after the rewards have
  // arrived.
  EXPECT_EQ(orbs->Steps, "allow synchronise ");
}

}  // namespace
}  // namespace qs::rewards
