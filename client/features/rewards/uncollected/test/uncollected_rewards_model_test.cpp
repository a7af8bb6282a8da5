/*
 * Exercises the rewards model against a backend whose replies the test gives by hand. A request
 * stays open until AnswerList, AnswerCollect or an exception settles it, so the tests choose the
 * order of replies and check what the model sent, what it lists and whether its promises are
 * settled. _heard gathers the model's updates and, in one test, other events too, which makes
 * their order visible.
 */
#include "api/init/records.h"
#include "base/format.h"
#include "client/core/network/api_exception.h"
#include "client/features/rewards/uncollected/testing/collection_fixture.h"

namespace qs::rewards {
namespace {

using testing::ElementsAre;
using testing::IsEmpty;

class UncollectedRewardsModelTest : public CollectionFixture {
 protected:
  UncollectedRewardsModelTest() {
    Model().Updated += [this] { _heard.push_back("updated"); };
  }

  std::vector<std::int64_t> Listed() { return Ids(Model().UncollectedRewards()); }

  std::vector<std::string> _heard;
};

TEST_F(UncollectedRewardsModelTest, ReplacesItsListWithEachResponseUntilARestart) {
  Get<network::IDataRouterService>().Publish<api::init::IInitData>(
      api::Read<api::init::InitData>(R"({"settings": {"rewards": {"max_reward_packs_per_collect": 7}}})"));
  // The flag tells "no response yet" from "nothing to collect": even the empty list below turns it
  // on.
  EXPECT_FALSE(Model().AnyUncollectedRewardsReceived());
  Load({});
  EXPECT_TRUE(Model().AnyUncollectedRewardsReceived());
  Load({Entry(1, samples::Coins()), Entry(2, samples::Coins())});
  Load({Entry(3, samples::Coins()), Entry(2, samples::Coins())});
  // The third list replaces the second and keeps the backend's order. Merging them would have
  // given 1, 2 and 3.
  EXPECT_THAT(Listed(), ElementsAre(3, 2));

  Composition::Reset(_stage.Container());
  EXPECT_THAT(Listed(), IsEmpty());
  EXPECT_FALSE(Model().AnyUncollectedRewardsReceived());
  // The limit survives the reset although the list and the flag do not.
  EXPECT_EQ(Model().MaxRewardPacksPerCollect(), 7);
  // One update for each of the three loads; the reset adds none.
  EXPECT_EQ(_heard.size(), 3u);
}

TEST_F(UncollectedRewardsModelTest, CollectsEachRewardOnceAndRemovesThoseItAskedFor) {
  Load({Entry(1, samples::Coins()), Entry(2, samples::Coins()), Entry(3, samples::Coins()), Entry({}, nullptr)});
  // This entry has no id to send, so its promise is fulfilled at once without a request.
  EXPECT_EQ(Model().CollectReward(Model().UncollectedRewards()[3])->State(), PromiseState::Fulfilled);
  EXPECT_THAT(_api->Sent, IsEmpty());

  // Drops the update from the load, so that only the effects of collecting are compared below.
  _heard.clear();
  Get<network::IDataRouterService>().Subscribe<api::shared::IPlayer>(
      [this](const std::shared_ptr<api::shared::IPlayer>&) { _heard.push_back("player"); });
  Model().CollectRewards({3, 1})->Then([this] { _heard.push_back("done"); });
  // The reply names only reward 2, but the model removes 3 and 1, the ids it asked for, and keeps
  // 2.
  AnswerCollect(R"({"collected_rewards": [{"id": 2}], "user": {}})");
  // Reward 1 is already collected, so a second try succeeds without a request and Sent still holds
  // one entry.
  EXPECT_EQ(Model().CollectRewards({1})->State(), PromiseState::Fulfilled);
  EXPECT_THAT(_api->Sent, ElementsAre(ElementsAre(3, 1)));
  // The new player data goes out first, then the list changes, and only then does the caller's
  // promise run its continuation.
  EXPECT_THAT(_heard, ElementsAre("player", "updated", "done"));
  // The 0 stands for the entry without an id.
  EXPECT_THAT(Listed(), ElementsAre(2, 0));

  const auto withoutUser = Model().CollectReward(Model().UncollectedRewards()[0]);
  AnswerCollect("{}");
  EXPECT_EQ(withoutUser->State(), PromiseState::Fulfilled);
  EXPECT_THAT(Listed(), ElementsAre(0));
}

TEST_F(UncollectedRewardsModelTest, NoLongerOffersWhatTheBackendRefusesTwice) {
  const auto load = [this] { Load({Entry(1, samples::Coins()), Entry(2, samples::Coins())}); };
  const auto refuse = [this] {
    // Settles the newest request only. A retry must therefore have been sent before the next call.
    _api->Collects.back().TrySetException(std::make_exception_ptr(network::ApiException(999, "gone")));
  };
  const auto signIn = [this](const char* account) {
    Get<network::IDataRouterService>().Publish<api::init::IInitData>(
        api::Read<api::init::InitData>(Format(R"({{"user": {{"game_account_id": "{0}"}}}})", account)));
  };
  signIn("A");
  load();
  // The refused batch is split: 1 and 2 together, then 1 alone, which succeeds, then 2 alone,
  // which is refused. The promise fails although reward 1 was collected.
  const auto collect = Model().CollectRewards({1, 2});
  refuse();
  AnswerCollect("{}");
  refuse();
  EXPECT_THAT(_api->Sent, ElementsAre(ElementsAre(1, 2), ElementsAre(1), ElementsAre(2)));
  EXPECT_EQ(collect->State(), PromiseState::Failed);
  EXPECT_THAT(Listed(), ElementsAre(2));

  const auto restart = [&] {
    Composition::Reset(_stage.Container());
    signIn("A");
    load();
  };
  restart();
  EXPECT_THAT(Listed(), ElementsAre(1, 2)) << "the backend may only have been busy";
  // Reward 2 is now refused alone in a second session, so it stays hidden after the next restart.
  Model().CollectRewards({2});
  refuse();
  restart();
  EXPECT_THAT(Listed(), ElementsAre(1));
  // The refusals count for account A only, so B is offered both rewards.
  signIn("B");
  load();
  EXPECT_THAT(Listed(), ElementsAre(1, 2));
}

TEST_F(UncollectedRewardsModelTest, LeavesOutWhatWasCollectedAfterTheListWasRequested) {
  Load({Entry(1, samples::Coins()), Entry(2, samples::Coins())});
  // This request stays open while reward 1 is collected. Its answer still contains 1, which the
  // model must filter out.
  Model().GetUncollectedRewards();
  Model().CollectRewards({1});
  AnswerCollect("{}");
  AnswerList({Entry(1, samples::Coins()), Entry(2, samples::Coins()), Entry(3, samples::Coins())});
  EXPECT_THAT(Listed(), ElementsAre(2, 3));

  Load({Entry(1, samples::Coins())});
  EXPECT_THAT(Listed(), ElementsAre(1)) << "the backend has made this list later, so it is right";
}

TEST_F(UncollectedRewardsModelTest, KeepsItsListWhenARequestFails) {
  Load({Entry(1, samples::Coins())});
  // Both requests are open before either fails, so each failure meets a list that is still loaded.
  const auto fetch = Model().GetUncollectedRewards(), collect = Model().CollectRewards({1});
  _api->Lists.back().TrySetException(std::make_exception_ptr(Exception("no connection")));
  _api->Collects.back().TrySetException(std::make_exception_ptr(Exception("no connection")));
  EXPECT_EQ(fetch->State(), PromiseState::Failed);
  EXPECT_EQ(collect->State(), PromiseState::Failed);
  EXPECT_THAT(Listed(), ElementsAre(1));
  // The one update comes from the load; neither failure raises another.
  EXPECT_EQ(_heard.size(), 1u);
}

}  // namespace
}  // namespace qs::rewards
