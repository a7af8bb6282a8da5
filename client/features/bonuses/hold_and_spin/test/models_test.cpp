/*
 * Checks the models of the hold-and-spin bonus against a backend played by the test, and the
 * converter on its own. The model tests push a record, move the stage's clock and then compare
 * prices, counts and the log of requests. Reading that log empties it, so the order of the checks
 * matters, and a bare call of Sent() discards what earlier steps have sent. The converter tests
 * need no fixture: they go from JSON straight to spins.
 */
#include "client/core/app/feature_flags.h"
#include "client/features/bonuses/hold_and_spin/impl/zarnel_bonus_result_converter.h"
#include "client/features/bonuses/hold_and_spin/test/hold_and_spin_fixture.h"
#include "client/features/bonuses/timed_bonus_data.h"
#include "client/features/bonuses/timed_bonus_model.h"

namespace qs::bonuses {
namespace {

using testing::ElementsAre;
using testing::IsEmpty;
using Status = ZarnelBonusModelStackLimitStatus;

class HoldAndSpinModels : public HoldAndSpinFixture {
 protected:
  // Runs after the base constructor has made the bindings that it needs.
  HoldAndSpinModels() { Composition::Initialize(_stage.Container()); }

  // The count stands in the model and in its data; both are returned to show that they agree.
  // Needs a current record.
  std::vector<std::int64_t> StackAndLimit() {
    const auto data = Model().BonusData().Value();
    return {Model().StackCount().Value(), data->StackCount, data->MaxBonusStackCount};
  }
};

// With 2000 seconds left just the step at 3600 covers the wait, so the price starts at 30. The
// last step has no cost and must be passed over.
constexpr auto kWaiting = R"([{"type": "zarnel_bonus", "time_left": 2000, "recurrence_interval": 3600,
    "stack_count": 1, "max_bonus_stack_count": 3, "skip_cooldown_costs": [
      {"time_left": 3600, "cost": {"amount": 30}}, {"time_left": 1800, "cost": {"amount": 20}},
      {"time_left": 600, "cost": {"amount": 10}}, {"time_left": 600}]}])";

TEST_F(HoldAndSpinModels, LowerThePriceAsTimePassesAndCountTheBonusWhenItIsReady) {
  // Without this flag the model gives a price of 0, as the end of the test shows.
  _flags->Enabled.emplace(app::FeatureFlags::ShowDiamonds);
  std::vector<std::int64_t> prices;
  Model().DiamondSkipCostUpdate += [&] { prices.push_back(Model().GetUnlockBonusDiamondValue()); };
  Receive(kWaiting);
  EXPECT_EQ(Model().GetUnlockBonusDiamondValue(), 30);
  EXPECT_EQ(Model().TimeToNextReward(), TimeSpan::FromSeconds(2000));
  EXPECT_EQ(Model().BonusData().Value()->RecurrenceInterval, 3600);

  // Leaves 1801 seconds, one more than the step at 1800, so the price must not move yet.
  _stage.Clock().Advance(TimeSpan::FromSeconds(199));
  _stage.Step();
  EXPECT_THAT(prices, IsEmpty());
  // Leaves 1800, 600 and 1 seconds: the first two reach a step and lower the price, the last
  // reaches none.
  for (const int seconds : {1, 1200, 599}) {
    _stage.Clock().Advance(TimeSpan::FromSeconds(seconds));
    _stage.Step();
  }
  EXPECT_THAT(prices, ElementsAre(20, 10));
  EXPECT_THAT(StackAndLimit(), ElementsAre(1, 1, 3));
  EXPECT_THAT(Sent(), IsEmpty());

  _stage.Clock().Advance(TimeSpan::FromSeconds(1));
  _stage.Step(2);
  // The table alone would still give 10 at 0 seconds; a finished wait costs nothing.
  EXPECT_THAT(prices, ElementsAre(20, 10, 0));
  // The bonus is counted before the backend has answered the status request.
  EXPECT_THAT(StackAndLimit(), ElementsAre(2, 2, 3));
  EXPECT_THAT(Sent(), ElementsAre("status"));

  _flags->Enabled.clear();
  AnswerStatus(R"({"bonuses": )" + std::string(kWaiting) + "}");
  // The answer replaces the local count of 2 with the backend's 1.
  EXPECT_THAT(StackAndLimit(), ElementsAre(1, 1, 3));
  // The data keeps the cost from the table; the flag governs what the model offers as price.
  EXPECT_EQ(Model().BonusData().Value()->UnlockCost, 30);
  EXPECT_EQ(Model().GetUnlockBonusDiamondValue(), 0);

  Receive("[]");
  EXPECT_EQ(Model().BonusData().Value(), nullptr);
  EXPECT_EQ(Model().StackCount().Value(), 0);
  EXPECT_EQ(Model().TimeToNextReward(), TimeSpan());
  // Longer than the 2000 seconds of the old record, whose countdown would have asked for the
  // status by now.
  _stage.Clock().Advance(TimeSpan::FromSeconds(3600));
  _stage.Step();
  EXPECT_THAT(Sent(), IsEmpty());
}

TEST_F(HoldAndSpinModels, HaveNoPriceThatTheTableDoesNotName) {
  Receive(R"([{"type": "zarnel_bonus", "time_left": 2000, "skip_cooldown_costs": [
      {"time_left": 600, "cost": {"amount": 10}}]}])");
  // 2000 seconds lie above the single step at 600, so no step covers them. After 1400 seconds 600
  // are left, and the step applies.
  EXPECT_EQ(Model().BonusData().Value()->UnlockCost, 0);
  _stage.Clock().Advance(TimeSpan::FromSeconds(1400));
  _stage.Step();
  EXPECT_EQ(Model().BonusData().Value()->UnlockCost, 10);

  Receive(R"([{"type": "zarnel_bonus", "time_left": 0, "skip_cooldown_costs": [
      {"time_left": 600, "cost": {"amount": 10}}]}])");
  // The step at 600 would cover 0 seconds too, but there is no wait left to pay for.
  EXPECT_EQ(Model().BonusData().Value()->UnlockCost, 0);
}

TEST_F(HoldAndSpinModels, CountGrantedBonusesUpToTheLimit) {
  // Without a record there is nothing to count, and no request is sent.
  Model().IncrementStackCount(1);
  EXPECT_THAT(Sent(), IsEmpty());

  const struct {
    int Stack;
    int Granted;
    int Count;
    Status Limit;
  } cases[] = {
      {1, 1, 2, Status::LimitIsNotReached},
      {2, 5, 3, Status::LimitJustReached},
      {2, 2147483647, 3, Status::LimitJustReached},
      {3, 1, 3, Status::LimitAlreadyReached},
      {2, 0, 2, Status::LimitIsNotReached},
      {3, -1, 3, Status::UserIsInformed},  // a record at its limit keeps the status
  };
  for (const auto& each : cases) {
    SCOPED_TRACE(std::to_string(each.Stack) + " and " + std::to_string(each.Granted));
    // A value that counting never sets itself in these cases, so a status left untouched can be
    // told from one written anew.
    Model().StackLimitStatus().Set(Status::UserIsInformed);
    Receive(R"([{"type": "zarnel_bonus", "max_bonus_stack_count": 3, "stack_count": )" + std::to_string(each.Stack) +
            "}]");
    Model().IncrementStackCount(each.Granted);
    EXPECT_THAT(StackAndLimit(), ElementsAre(each.Count, each.Count, 3));
    EXPECT_EQ(Model().StackLimitStatus().Value(), each.Limit);
    // One request for each case, even when 0 or -1 were granted.
    EXPECT_THAT(Sent(), ElementsAre("status"));
  }
}

TEST_F(HoldAndSpinModels, TakeEachRecordOnce) {
  // One parsed list published twice carries the same record objects, so the model must keep its
  // data object. Parsing the text again makes new records with equal content, and these must give
  // new data. The comparisons are of pointers, not of content.
  const auto list = *api::Read<BonusList>(kWaiting);
  _router->Publish<BonusList>(list);
  const auto data = Model().BonusData().Value();
  _router->Publish<BonusList>(list);
  EXPECT_EQ(Model().BonusData().Value(), data);
  Receive(kWaiting);
  EXPECT_NE(Model().BonusData().Value(), data);
}

// The first three answers fail in the service before the conversion, the fourth in the converter
// for want of a result. The last has an empty list of centre rewards, which is enough for one
// spin.
TEST_F(HoldAndSpinModels, CollectOneGame) {
  const struct {
    const char* Answer;
    const char* Failure;
  } cases[] = {
      {"{}", "No bonuses were collected!"},
      {R"({"bonuses": []})", "No bonuses were collected!"},
      {R"({"bonuses": [{"type": "time_bonus"}]})", "This is no Zarnel bonus: time_bonus"},
      {R"({"bonuses": [{"type": "zarnel_bonus"}]})", "Failed to convert result data"},
      {R"({"bonuses": [{"type": "zarnel_bonus", "result_data": {"center_reel_rewards": []}}]})", nullptr},
  };
  for (const auto& each : cases) {
    SCOPED_TRACE(each.Answer);
    const auto collection = Model().BeginCollection();
    // From the second round on this also shows that the failed answer before it led to no further
    // request.
    EXPECT_THAT(Sent(), ElementsAre("collect zarnel_bonus"));
    AnswerCollect(each.Answer);
    // The answer does not end the collection, whether it failed or not; EndCollection does.
    EXPECT_TRUE(Model().IsCollectionInProgress().Value());
    if (each.Failure) {
      EXPECT_THAT([&] { collection.Result(); }, testing::ThrowsMessage<Exception>(each.Failure));
    } else {
      EXPECT_EQ(collection.Result()->SpinResults.size(), 1u);
    }
    Model().EndCollection();
    EXPECT_FALSE(Model().IsCollectionInProgress().Value());
  }
}

TEST_F(HoldAndSpinModels, FetchTheStatusAfterASkippedWait) {
  Receive(kWaiting);
  const auto skip = Model().SkipBonusCooldownTime();
  // The data is up to date, so the skip goes out without a status request ahead of it.
  EXPECT_THAT(Sent(), ElementsAre("skip zarnel_bonus"));
  _api->Skips.back().TrySetResult(std::make_shared<api::bonuses::SkipCooldownResponse>());
  EXPECT_THAT(Sent(), ElementsAre("status"));
  // The skip stays open until the new status is there, so its caller finds the new count.
  EXPECT_FALSE(skip.IsDone());
  AnswerStatus(R"({"bonuses": [{"type": "zarnel_bonus", "stack_count": 2}]})");
  EXPECT_TRUE(skip.IsDone());
  EXPECT_EQ(Model().StackCount().Value(), 2);

  Receive(kWaiting);
  const auto other = Model().SkipBonusCooldownTime();
  _api->Skips.back().TrySetResult(std::make_shared<api::bonuses::SkipCooldownResponse>());
  _api->Statuses.back().TrySetException(std::make_exception_ptr(TimeoutException()));
  EXPECT_TRUE(other.IsDone() && !other.IsFailed()) << "the wait is over all the same";

  Receive(kWaiting);
  // Leaves 4 of the 2000 seconds, too few for the model to send a skip.
  _stage.Clock().Advance(TimeSpan::FromSeconds(1996));
  // Discards the requests of the second skip, so the last check sees just the third.
  Sent();
  EXPECT_TRUE(Model().SkipBonusCooldownTime().IsDone());
  EXPECT_THAT(Sent(), IsEmpty()) << "the request would skip the next wait";
}

TEST_F(HoldAndSpinModels, PayOnceIfTheResponseToASkipIsLost) {
  for (const bool hasWorked : {false, true}) {
    Receive(kWaiting);
    const auto lost = Model().SkipBonusCooldownTime();
    // The backend may or may not have carried out the skip; the two rounds play both cases.
    _api->Skips.back().TrySetException(std::make_exception_ptr(TimeoutException()));
    EXPECT_THROW(lost.Result(), TimeoutException);
    Sent();

    const auto next = Model().SkipBonusCooldownTime();
    // After the lost response the service asks for the status before it pays again.
    EXPECT_THAT(Sent(), ElementsAre("status"));
    // The count was 1 before. A 2 proves that the first skip worked, so no second is sent; a 1
    // means that the wait goes on, and one skip request follows.
    AnswerStatus(R"({"bonuses": [{"type": "zarnel_bonus", "stack_count": )" + std::to_string(hasWorked ? 2 : 1) +
                 "}]}");
    EXPECT_EQ(next.IsDone(), hasWorked);
    EXPECT_EQ(Sent().size(), hasWorked ? 0u : 1u);
    if (hasWorked) continue;
    // Completes the second skip and its refresh, so the next round begins without open requests.
    _api->Skips.back().TrySetResult(std::make_shared<api::bonuses::SkipCooldownResponse>());
    AnswerStatus("{}");
  }
}

TEST_F(HoldAndSpinModels, ForgetThePlayerAtARestart) {
  Receive(kWaiting);
  // Set to something other than the initial value, so that the reset has to change it.
  Model().StackLimitStatus().Set(Status::LimitJustReached);
  Composition::Reset(_stage.Container());
  EXPECT_EQ(Model().BonusData().Value(), nullptr);
  EXPECT_EQ(Model().StackCount().Value(), 0);
  EXPECT_EQ(Model().StackLimitStatus().Value(), Status::LimitIsNotReached);
  // Beyond the 2000 seconds of the record: a countdown that survived the reset would send a
  // request.
  _stage.Clock().Advance(TimeSpan::FromSeconds(3600));
  _stage.Step();
  EXPECT_THAT(Sent(), IsEmpty());
}

TEST_F(HoldAndSpinModels, CollectTheTimedBonus) {
  int players = 0;
  // Subscribed before any answer, so that no publication is missed.
  _router->Subscribe<api::shared::IPlayer>([&](const auto&) { ++players; });
  auto& timed = _stage.Container().Get<ITimedBonusModel>();
  const auto refresh = timed.RefreshBonus();
  // An answer without bonuses still completes the refresh.
  AnswerStatus("{}");
  EXPECT_TRUE(refresh.IsDone());
  const auto collect = timed.CollectBonus();
  AnswerCollect(R"({"user": {}})");
  EXPECT_TRUE(collect.IsDone());
  EXPECT_THAT(Sent(), ElementsAre("status", "collect time_bonus"));
  EXPECT_EQ(players, 2);  // the store publishes it too
}

TEST(ZarnelBonusResult, BecomesTheSpinsOfTheMachine) {
  const auto convert = [](const std::string& json) {
    return ZarnelBonusResultConverter::GetConvertedSpinResults(api::Read<api::bonuses::ZarnelBonusResultData>(json));
  };
  // The centre prize is the trigger, so the game has one centre spin and then the two spins of the
  // list. The side prizes have the ids 2 and 1 at the positions 3 and 4, to keep ids, positions
  // and order apart.
  const auto game = convert(R"({
      "center_reel_prize_id": 9, "center_reel_rewards": [{"id": 9, "triggers_side_reels": true, "rewards": []}],
      "side_reel_rewards": [{"id": 1, "type": "coins", "value": 10}, {"id": 2, "rewards": [
          {"type": "gems", "value": 3}, {"type": "badge"}]}],
      "spins": [{"spins_left": 3, "side_reel_prizes": [{"prize_id": 2, "position": 3}, {"prize_id": 1, "position": 4}]},
                {"spins_left": 0}],
      "full_reel_set_rewards": [{"type": "coins", "value": 1000}]})");
  ASSERT_EQ(game->SpinResults.size(), 3u);
  const ZarnelSpinResult& centre = game->SpinResults[0];
  // The side reels stand still during the centre spin, and the centre reel during the side spins.
  EXPECT_THAT(centre.BlockedReels, ElementsAre(0, 2));
  EXPECT_EQ(centre.SpinsLeft, 3);
  EXPECT_EQ(centre.ReelRewards.at(0).ReelId, 1);
  EXPECT_EQ(centre.ReelRewards.at(0).RewardId, 1);

  const ZarnelSpinResult& side = game->SpinResults[1];
  EXPECT_THAT(side.BlockedReels, ElementsAre(1));
  EXPECT_EQ(side.SpinsLeft, 3);
  const auto isAt = [](int reel, int position) {
    return testing::AllOf(testing::Field(&ReelRewardData::ReelId, reel),
                          testing::Field(&ReelRewardData::PositionOnReel, position),
                          testing::Field(&ReelRewardData::RewardId, 1));
  };
  // Positions count from 1 through the left reel and then the right. Position 3 is the last of
  // reel 0, hence 0 and 2; position 4 is the first of reel 2, hence 2 and 0. Both show symbol 1,
  // whatever the prize.
  EXPECT_THAT(side.ReelRewards, ElementsAre(isAt(0, 2), isAt(2, 0)));
  ASSERT_EQ(side.ReelRewards[0].ValueRewards.size(), 1u);  // a badge has no value
  EXPECT_EQ(side.ReelRewards[0].ValueRewards[0]->Value, 3);
  EXPECT_FALSE(game->SpinResults[2].HasWin);
  EXPECT_EQ(game->PossibleSideReelRewards.size(), 2u);
  EXPECT_EQ(game->FullReelRewards.ValueRewards.at(0)->Value, 1000);

  // The list of centre rewards is required. In the second case it is there, but prize 5 is not
  // among the side rewards.
  EXPECT_THROW(convert("{}"), ArgumentException);
  EXPECT_THROW(convert(R"({"center_reel_rewards": [], "spins": [{"side_reel_prizes": [{"prize_id": 5}]}]})"),
               KeyNotFoundException);
}

TEST(ZarnelBonusResult, GivesTheCentrePrizesSymbolsInTheOrderOfTheirCoins) {
  // Sorted by coins, prize 2 with 100 gets symbol 2, prize 4 with 250 gets 3 and prize 1 with 500
  // gets 4. The gems follow with 5 although their value is 1, and both triggers share 1. Prize 7
  // is in no list and falls back to the cheapest symbol.
  const std::pair<int, int> symbols[] = {{1, 4}, {2, 2}, {3, 1}, {4, 3}, {5, 5}, {6, 1}, {7, 2}};
  for (const auto& [prize, symbol] : symbols) {
    SCOPED_TRACE(prize);
    const auto game = ZarnelBonusResultConverter::GetConvertedSpinResults(
        api::Read<api::bonuses::ZarnelBonusResultData>(R"({"center_reel_rewards": [
            {"id": 1, "type": "coins", "value": 500}, {"id": 2, "type": "coins", "value": 100},
            {"id": 3, "triggers_side_reels": true, "rewards": []}, {"id": 4, "type": "coins", "value": 250},
            {"id": 5, "type": "gems", "value": 1}, {"id": 6, "triggers_side_reels": true, "rewards": []}],
          "center_reel_prize_id": )" + std::to_string(prize) +
                                                       "}"));
    ASSERT_EQ(game->SpinResults.size(), 1u);
    EXPECT_EQ(game->SpinResults[0].SpinsLeft, 0);
    EXPECT_EQ(game->SpinResults[0].ReelRewards.at(0).RewardId, symbol);
    // The triggers pay nothing themselves, and the unknown prize 7 shows a symbol without a value.
    EXPECT_EQ(game->SpinResults[0].ReelRewards[0].ValueRewards.empty(), symbol == 1 || prize == 7);
  }
}

}  // namespace
}  // namespace qs::bonuses
