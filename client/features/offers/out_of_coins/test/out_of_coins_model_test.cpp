/*
 * Tests the model without its screens: what it reports as bonuses and free spins come and go, how
 * it requests help, and how it collects the prize. The backend holds each request until the test
 * answers or fails it, so a test can look at the model between two steps of one task. Bonuses can
 * also be published directly, as if the backend had sent its list.
 */
#include "client/features/offers/out_of_coins/test/out_of_coins_stage.h"
#include "client/features/rewards/reward_extensions.h"

namespace qs::offers {
namespace {

using testing::ElementsAre;
using testing::IsEmpty;

class OutOfCoinsModelTest : public testing::Test, protected OutOfCoinsStage {
 protected:
  OutOfCoinsModelTest() {
    // Both handlers are added after the stage has initialised the container, so the counters start
    // with what the test itself causes.
    Model().OnOutOfCoinsBonusUpdated += [this] { ++_bonusUpdates; };
    Model().OnFreeSpinTokenUpdated += [this] { ++_tokenUpdates; };
  }

  int _bonusUpdates = 0;
  int _tokenUpdates = 0;
};

TEST_F(OutOfCoinsModelTest, FollowsTheBonusAndTheFreeSpin) {
  SwitchOn(true);
  EXPECT_TRUE(Model().CanRequestFreeCoins());

  // A bonus can be ready and still not be open for collection: here unclaimed_status is true.
  // Being ready is already enough to rule out a request for free coins.
  Receive(R"([{"type": "out_of_coins_bonus", "ready_to_collect": true, "unclaimed_status": true, "configuration":
              {"attempts": [{"attempt_count": 2, "chance": 100}], "rewards": [{"type": "coins", "value": 5}]}}])");
  EXPECT_TRUE(Model().IsOutOfCoinsBonusReady());
  EXPECT_FALSE(Model().IsOutOfCoinsBonusCollectionEnabled());
  EXPECT_FALSE(Model().CanRequestFreeCoins());
  EXPECT_EQ(Model().WheelAttempts().size(), 1u);
  EXPECT_EQ(Model().Rewards().size(), 1u);

  // This bonus has neither an unclaimed status nor a configuration, so it can be collected and its
  // list of rewards is empty.
  ReceiveReadyBonus();
  EXPECT_TRUE(Model().IsOutOfCoinsBonusCollectionEnabled());
  EXPECT_THAT(Model().Rewards(), IsEmpty());

  // An empty list takes the bonus away and counts as an update too, which makes three for the
  // three lists received.
  Receive("[]");
  EXPECT_FALSE(Model().CanShowFreeSpin());
  EXPECT_EQ(_bonusUpdates, 3);

  GiveFreeSpin();
  EXPECT_EQ(_tokenUpdates, 1);
  EXPECT_TRUE(Model().CanShowFreeSpin());
  EXPECT_FALSE(Model().CanRequestFreeCoins());
}

TEST_F(OutOfCoinsModelTest, AsksForHelpAndThenForTheBonusThatItBrings) {
  Spawn(Model().RequestFreeSpin());
  Spawn(Model().RequestFreeCoins());
  EXPECT_THAT(TakeDone(), ElementsAre("free spin", "free coins"));
  // Each successful request for help is followed by a request for the bonus status, through which
  // the new bonus reaches the model.
  EXPECT_THAT(Backend->Routes, ElementsAre("/bonuses/status", "/bonuses/status"));

  Near->RefusesHelp = true;
  // The refusal reaches the caller unchanged and ends the task before the status request, so the
  // number of routes stays at two.
  EXPECT_THROW(Model().RequestFreeCoins().Result(), TimeoutException);
  EXPECT_EQ(Backend->Routes.size(), 2u);
}

TEST_F(OutOfCoinsModelTest, PaysFreeCoinsEvenIfTheBonusesCannotBeRefreshed) {
  for (const bool isRefreshed : {true, false}) {
    ReceiveReadyBonus();
    const auto coins = Model().CollectFreeCoinsBonus();
    Backend->Answer(R"({"bonuses": [{"type": "out_of_coins_bonus", "ready_to_collect": true, "amount": 700}]})");
    // The first answer brings the amount of 700, but the task still waits for the refresh behind
    // it. Whether that refresh succeeds or fails, the player gets the 700 and the bonus is no
    // longer ready.
    ASSERT_FALSE(coins.IsDone());
    isRefreshed ? Backend->Answer(R"({"bonuses": []})") : Backend->Fail();
    EXPECT_EQ(coins.Result(), 700);
    EXPECT_FALSE(Model().IsOutOfCoinsBonusReady());
  }
  const auto none = Model().CollectFreeCoinsBonus();
  none.Ignore();
  Backend->Answer(R"({"bonuses": []})");
  // Even a collection without a bonus is followed by a refresh, so the failure shows after this
  // second answer.
  Backend->Answer(R"({"bonuses": []})");
  EXPECT_EQ(MessageOf(none.Failure()), "Out Of Coins bonus collection failed. Bonus list is empty.");
}

TEST_F(OutOfCoinsModelTest, CollectsAPrizeAndFetchesTheFreeSpinThatItIs) {
  const auto collect = [&](const std::string& prizes) {
    const auto prize = Model().CollectFreeSpinBonus();
    // One answer is enough here: the prize is there without waiting for another.
    Backend->Answer(R"({"bonuses": [{"type": "out_of_coins_bonus", "collected_prizes": )" + prizes + "}]}");
    return prize;
  };
  // Of two prizes the first one counts, hence 9 coins and not 1 gem.
  const auto coins = collect(R"([{"type": "coins", "value": 9}, {"type": "gems", "value": 1}])").Result();
  EXPECT_EQ(rewards::RewardExtensions::GetAmount(coins), 9);
  Model().CreateFreeSpinToken();
  // Coins are no free spin, so there is no item to fetch. The allocated item at the end of the
  // test leads to exactly one fetch.
  EXPECT_THAT(Near->ItemFetches, IsEmpty());

  const auto none = Model().CollectFreeSpinBonus();
  none.Ignore();
  Backend->Answer(R"({"bonuses": [{"type": "out_of_coins_bonus", "collected_prizes": []}]})");
  EXPECT_EQ(MessageOf(none.Failure()),
            "Out Of Coins bonus collection failed. Collected Rewards list is empty. Reward is null.");
  // A failed collection does not wipe the reward of the one before it.
  EXPECT_EQ(Model().OutOfCoinsReward(), coins);

  collect(R"([{"type": "allocated_item", "value": {"item_type": "free_spins", "game_id": 3}}])").Result();
  Model().CreateFreeSpinToken();
  EXPECT_EQ(Near->ItemFetches.size(), 1u);
}

TEST_F(OutOfCoinsModelTest, KeepsNothingForTheNextPlayer) {
  const auto prize = Model().CollectFreeSpinBonus();
  Backend->Answer(
      R"({"bonuses": [{"type": "out_of_coins_bonus", "collected_prizes": [{"type": "coins", "value": 9}]}]})");
  // Together with the prize above, this fills both fields of the model before the reset, so that
  // the checks below have something to lose.
  ReceiveReadyBonus();
  Composition::Reset(Stage.Container());
  EXPECT_FALSE(Model().IsOutOfCoinsBonusReady());
  EXPECT_EQ(Model().OutOfCoinsReward(), nullptr);
}

}  // namespace
}  // namespace qs::offers
