/*
 * Tests two commands against a fake backend whose answers the test gives by hand. The first part
 * runs the collect command over freshly built rewards and checks the requests, the flights and the
 * payloads handed to a fake reveal. The second part checks that the refresh touches the orb
 * counter after the rewards have arrived, and not if the fetch fails.
 */
#include "client/features/rewards/reveal/show_reward_pack_reveal_command.h"
#include "client/features/rewards/uncollected/collect_uncollected_rewards_command.h"
#include "client/features/rewards/uncollected/refresh_uncollected_rewards_and_orb_balance_command.h"
#include "client/features/rewards/uncollected/testing/collection_fixture.h"
#include "client/features/wallet/wallet_model.h"

namespace qs::rewards {
namespace {

using testing::ElementsAre;
using testing::IsEmpty;

// Keeps the payloads, so they stay alive for the checks, and reports success.
class FakeReveal final : public Object, public IShowRewardPackRevealCommand {
 public:
  bool Execute(std::shared_ptr<const RewardPacksPayload> payload, RewardPackRevealOptions) override {
    Revealed.push_back(std::move(payload));
    return true;
  }

  std::vector<std::shared_ptr<const RewardPacksPayload>> Revealed;
};

class CollectCommandTest : public CollectionFixture {
 protected:
  // Binds the fake before the command can be resolved and injects it.
  CollectCommandTest() {
    _stage.Container().Instance(_reveal).As<IShowRewardPackRevealCommand>();
    app::BindSlot(_stage.Container(), "CollectUncollectedRewardsCommand");
  }

  // The ids count from 1. The command is destroyed at once, as can happen when a screen closes.
  Task<bool> Collect(const std::vector<std::shared_ptr<IReward>>& items, bool areCollected) {
    std::vector<std::shared_ptr<IUncollectedReward>> rewards;
    for (const auto& each : items) {
      // The size is read before the push, so the first reward gets id 1.
      rewards.push_back(std::make_shared<api::shared::UncollectedReward>(api::shared::UncollectedReward{
          .UncollectedRewardId = std::ssize(rewards) + 1, .Item = each, .Collected = areCollected}));
    }
    Load(rewards);
    return _stage.Container().Resolve<ICollectUncollectedRewardsCommand>()->Execute(rewards, {});
  }

  const std::shared_ptr<FakeReveal> _reveal = Make<FakeReveal>();
};

TEST_F(CollectCommandTest, CollectsAllocatedItemsLastAndRevealsPacks) {
  const auto task = Collect({samples::Item({}), samples::Coins(), samples::Gems(), samples::Pack("gold")}, false);
  AnswerCollect();
  // The allocated item has id 1 but goes to the end of the first request; the pack, id 4, waits
  // for a request of its own.
  EXPECT_THAT(_api->Sent, ElementsAre(ElementsAre(2, 3, 1), ElementsAre(4)));
  EXPECT_FALSE(task.IsDone());

  // Answers the request for the pack, which the task still waits for.
  AnswerCollect();
  ASSERT_TRUE(task.IsDone());
  EXPECT_TRUE(task.Result());
  ASSERT_EQ(_reveal->Revealed.size(), 1u);
  EXPECT_EQ(_reveal->Revealed[0]->Collections().at(0).Key, "gold");
}

TEST_F(CollectCommandTest, FailsAsTheCollectionDoes) {
  const auto task = Collect({samples::Pack("gold")}, false);
  // The pack is alone, so its request is the first and only one.
  _api->Collects.back().TrySetException(std::make_exception_ptr(Exception("no connection")));
  EXPECT_EQ(MessageOf(task.Failure()), "no connection");
  EXPECT_THROW(task.Result(), Exception);
  EXPECT_THAT(_reveal->Revealed, IsEmpty());
}

TEST_F(CollectCommandTest, OnlyShowsWhatWasCollectedAlready) {
  // Both packs share one payload, so there is a single reveal with two collections.
  EXPECT_TRUE(Collect({samples::Pack("reward_pack_gold"), samples::Pack("reward_pack_bronze")}, true).IsDone());
  EXPECT_THAT(_flights, IsEmpty());
  ASSERT_EQ(_reveal->Revealed.size(), 1u);
  EXPECT_EQ(_reveal->Revealed[0]->Collections().size(), 2u);

  EXPECT_TRUE(Collect({samples::Coins()}, true).IsDone());
  EXPECT_THAT(Flown(), ElementsAre(ItemType::Coins));
  EXPECT_TRUE(Collect({}, false).IsDone());
  // Neither the coins nor the empty list led to another reveal.
  EXPECT_EQ(_reveal->Revealed.size(), 1u);
  EXPECT_THAT(_api->Sent, IsEmpty());
}

class RefreshRewardsTest : public CollectionFixture {};

TEST_F(RefreshRewardsTest, CountsOrbsOnceTheRewardsAreThere) {
  const auto refresh = [&] {
    return _stage.Container().Resolve<IRefreshUncollectedRewardsAndOrbBalanceCommand>()->Execute();
  };
  auto& orbs = Get<wallet::IUncollectedOrbWalletModel>();
  // Locks the counter, so that the failing refresh can be seen to leave the lock in place.
  orbs.SetCanSynchronizeDisplayBalance(false);

  const auto failing = refresh();
  _api->Lists.back().TrySetException(std::make_exception_ptr(Exception("no connection")));
  EXPECT_EQ(failing->State(), PromiseState::Failed);
  EXPECT_FALSE(orbs.CanSynchronizeDisplayBalance());

  const auto refreshed = refresh();
  AnswerList({Entry(1, samples::Pack("reward_pack_gold"), Source::SpinToWin)});
  EXPECT_EQ(refreshed->State(), PromiseState::Fulfilled);
  EXPECT_EQ(orbs.DisplayBalance().Value(), 1);
}

}  // namespace
}  // namespace qs::rewards
