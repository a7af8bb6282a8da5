/*
 * Tests the pack's model through the fixture's fakes: which mission counts as the current pack,
 * when it is valid, how its time runs, and how tokens are traded for rewards. The tests feed
 * missions and held tokens in, then answer the recorded requests by hand, which lets them check
 * the state between a request and its answer. Token 99 stands for the payment; the small numbers
 * are tokens of objectives.
 */
#include "client/features/missions/progress_pack/mission_progress_pack_model.h"

#include "client/features/missions/progress_pack/test/progress_pack_fixture.h"

namespace qs::missions {
namespace {

using testing::ElementsAre;
using testing::IsEmpty;
using testing::SizeIs;
using enum MissionObjectiveStatusType;

using MissionProgressPack = ProgressPackFixture;

TEST_F(MissionProgressPack, TheFirstRunningPackIsShownOnceItsTradesAreKnown) {
  const auto over = MakePack({InProgress});
  // An end equal to the present moment already counts as over.
  over->EndTime = Now();
  const auto first = MakePack({InProgress, InProgress});
  // Passes over a mission that is no pack and one that has ended, and prefers the first of the two
  // that remain.
  UpdateMissions({std::make_shared<Mission>(), over, first, MakePack({InProgress})});
  // The pack is current at once, but neither valid nor announced until the list of trades arrives.
  EXPECT_EQ(Pack().CurrentProgressPack(), first);
  EXPECT_FALSE(Pack().HasValidProgressPack());
  EXPECT_EQ(_updates, 0);

  _api->AnswerList(ActionsFor(*first));
  EXPECT_THAT(_api->Asked, ElementsAre(ElementsAre("mission_pack")));
  EXPECT_TRUE(Pack().HasValidProgressPack() && Pack().ShouldShowProgressPack());
  EXPECT_EQ(_updates, 1);
  // Two objectives at 100 coins each.
  EXPECT_EQ(Pack().TotalCoinRewardsAmount(), 200);
  EXPECT_THAT(Pack().GetRewardsForTradedMissionObjectives(), SizeIs(2));

  // Switching the feature off hides even a pack that is fully loaded.
  _flags->Enabled.clear();
  EXPECT_FALSE(Pack().HasValidProgressPack());
}

TEST_F(MissionProgressPack, IsNotShownWhenItsTradesDoNotFitItsObjectives) {
  // Offers a fresh pack and answers its request for trades, so one case does not lean on the
  // previous one.
  const auto isValid = [this](std::shared_ptr<Mission> pack, const std::string& actions) {
    UpdateMissions({std::move(pack)});
    _api->AnswerList(actions);
    return Pack().HasValidProgressPack();
  };
  const std::string both = Action(1, 1) + "," + Action(2, 2);
  // A surplus trade for token 3, which no objective gives, does no harm.
  EXPECT_TRUE(isValid(MakePack({Completed, InProgress}), both + "," + Action(3, 3)));
  EXPECT_FALSE(isValid(MakePack({Completed, InProgress}), ""));
  // Token 2 has no trade, so the second objective could not be claimed.
  EXPECT_FALSE(isValid(MakePack({Completed, InProgress}), Action(1, 1)));
  EXPECT_FALSE(isValid(MakePack({Completed, InProgress}), Action(1, 1) + "," + Action(2, 2, "")));

  auto pack = MakePack({Completed, InProgress});
  // Both objectives now carry the same rewards, so the trades no longer match them one to one.
  pack->Objectives[1]->Rewards = pack->Objectives[0]->Rewards;
  EXPECT_FALSE(isValid(pack, both));
  pack = MakePack({Completed, InProgress});
  // A target without a value invalidates the pack, and so does an objective without targets.
  pack->Objectives[1]->Targets[0]->TargetValue.reset();
  EXPECT_FALSE(isValid(pack, both));
  pack->Objectives[1]->Targets.clear();
  EXPECT_FALSE(isValid(pack, both));

  // Has to be announced before the call that logs it. Trades 2 and 3 both cost token 2, so the
  // choice would be ambiguous.
  _stage.ExpectError("Several trade actions cost the token 2");
  EXPECT_FALSE(isValid(MakePack({Completed, InProgress}), both + "," + Action(3, 2)));
}

TEST_F(MissionProgressPack, IsHiddenUntilItsTradesAreLoaded) {
  // Fails the latest request for trades and tells whether the pack is valid afterwards.
  const auto fail = [this] {
    _api->Lists.back().TrySetException(std::make_exception_ptr(Exception("no connection")));
    return Pack().HasValidProgressPack();
  };
  UpdateMissions({MakePack({Completed})});
  EXPECT_FALSE(fail());
  Run({Completed});
  // The same missions again cause a second request. Its failure leaves the trades of the first in
  // place.
  UpdateMissions(_missions->All);
  EXPECT_TRUE(fail()) << "it keeps those that it knows";
  EXPECT_EQ(Pack().TotalCoinRewardsAmount(), 100);
  // Only the successful load was announced; the two failures were not.
  EXPECT_EQ(_updates, 1);
  UpdateMissions({MakePack({Completed, Completed})});
  EXPECT_FALSE(fail()) << "they belong to another pack";
}

TEST_F(MissionProgressPack, AnswersWithoutAPack) {
  Run({Completed});
  UpdateMissions({});
  // Losing the pack is announced as well, as the second update, and sends no request for trades.
  EXPECT_EQ(_updates, 2);
  EXPECT_THAT(_api->Asked, SizeIs(1));
  EXPECT_FALSE(Pack().HasValidProgressPack() || Pack().HasReminderTime() || Pack().ShouldShowReminder());
  EXPECT_FALSE(Pack().IsProgressPackCompleted() || Pack().IsLastRemainingObjectiveRewardToCollect(1));
  EXPECT_EQ(Pack().GetTimeLeft(), TimeSpan());
  EXPECT_THAT(Pack().GetRewardsForTradedMissionObjectives(), IsEmpty());
}

TEST_F(MissionProgressPack, ItsTimeStandsStillUntilTheBackendSetsItsEnd) {
  const auto pack = MakePack({InProgress});
  pack->CompletionTimeEnabled = true;
  // A window of 20 minutes whose end is not set yet. The time left is the smaller of this window
  // and the time to the mission's end.
  pack->CompletionDuration = TimeSpan::FromMinutes(20);
  Run(pack);
  // Longer than the window, and without another update.
  _stage.Clock().Advance(TimeSpan::FromMinutes(40));
  EXPECT_FALSE(Pack().CanUpdateTimer());
  EXPECT_TRUE(Pack().HasValidProgressPack());
  // Still the whole window, although 40 minutes have passed.
  EXPECT_EQ(Pack().GetTimeLeft(), TimeSpan::FromMinutes(20));

  _stage.Clock().Advance(TimeSpan::FromMinutes(5));
  EXPECT_TRUE(Pack().CanUpdateTimer());
  // After 45 minutes 15 are left, which puts the mission's end at 60. That is less than the
  // window, so the timer runs now.
  EXPECT_EQ(Pack().GetTimeLeft(), TimeSpan::FromMinutes(15));

  // The end is now at 45 + 19 = 64 minutes. The end of the completion window takes precedence over
  // the mission's own end at 60.
  pack->CompletionEndTime = Now() + TimeSpan::FromMinutes(19);  // after the mission's end
  EXPECT_EQ(Pack().GetTimeLeft(), TimeSpan::FromMinutes(19));
  _stage.Clock().Advance(TimeSpan::FromMinutes(18));
  EXPECT_TRUE(Pack().HasValidProgressPack());
  // Reaches minute 64 exactly, which is already too late.
  _stage.Clock().Advance(TimeSpan::FromMinutes(1));
  EXPECT_FALSE(Pack().HasValidProgressPack());
}

TEST_F(MissionProgressPack, RemindsFromTheGivenTimeOn) {
  const auto pack = MakePack({InProgress});
  pack->ReminderTimestampBeforeMissionEnd = DateTime::kMin;  // left out by the backend
  Run(pack);
  EXPECT_FALSE(Pack().HasReminderTime() || Pack().ShouldShowReminder());
  pack->ReminderTimestampBeforeMissionEnd = Now() + TimeSpan::FromMinutes(1);
  EXPECT_TRUE(Pack().HasReminderTime());
  EXPECT_FALSE(Pack().ShouldShowReminder());
  // The reminder is due at the given moment itself, not just after it.
  _stage.Clock().Advance(TimeSpan::FromMinutes(1));
  EXPECT_TRUE(Pack().ShouldShowReminder());
}

TEST_F(MissionProgressPack, KnowsWhatThePlayerHoldsAndCanClaim) {
  Run({Completed, Completed});
  // Objectives completed and no tokens held: nothing is left to claim.
  EXPECT_TRUE(Pack().IsProgressPackCompleted());
  // Token 5 belongs to no objective. It is found when asked for, but the count of uncollected
  // rewards stays at 2.
  HoldTokens({2, 1, 5});
  EXPECT_EQ(Pack().UncollectedRewardsCount(), 2);
  EXPECT_FALSE(Pack().HasPaidForProgressPack() || Pack().IsProgressPackCompleted());
  EXPECT_TRUE(Pack().HasMissionObjectiveAllocatedItem(5));
  EXPECT_FALSE(Pack().IsLastRemainingObjectiveRewardToCollect(2));

  // With 99 the pack is paid for. Only token 2 is left to claim, which makes it the last one.
  HoldTokens({99, 2});
  EXPECT_TRUE(Pack().HasPaidForProgressPack() && Pack().ShouldShowProgressPack());
  EXPECT_EQ(Pack().UncollectedRewardsCount(), 1);
  EXPECT_TRUE(Pack().IsLastRemainingObjectiveRewardToCollect(2));
  EXPECT_FALSE(Pack().IsLastRemainingObjectiveRewardToCollect(1));

  // Paid and nothing left to claim, so the pack is complete and no longer shown.
  HoldTokens({99});
  EXPECT_TRUE(Pack().IsProgressPackCompleted() && !Pack().ShouldShowProgressPack());
}

TEST_F(MissionProgressPack, FetchesTheTokenOfACompletedObjective) {
  Strings completed;
  Pack().ObjectiveCompleted += [&](const auto& objective) { completed.push_back(objective->InstanceId); };
  const auto pack = Run({InProgress, InProgress, InProgress});
  const auto other = std::make_shared<Objective>();
  other->InstanceId = "daily";
  // An objective of another mission causes no fetch.
  _missions->ObjectivesCompleted({other});
  EXPECT_THAT(_items->ItemFetches, IsEmpty());
  // Two of the pack's objectives in one call lead to one fetch and one event, for the one that
  // comes first in the call.
  _missions->ObjectivesCompleted({other, pack->Objectives[1], pack->Objectives[0]});
  EXPECT_THAT(_items->ItemFetches, SizeIs(1));
  EXPECT_THAT(completed, ElementsAre("2"));

  Run({Completed});
  _missions->ObjectivesCompleted({_missions->All[0]->Objectives[0]});
  // The count stays at 1: completing this pack's only objective fetches nothing more.
  EXPECT_THAT(_items->ItemFetches, SizeIs(1));
}

TEST_F(MissionProgressPack, TradesTokensForRewards) {
  Run({Completed, Completed, Completed});
  // With no token to trade, both calls finish at once and sell nothing.
  EXPECT_TRUE(Pack().TradeObjectiveAllocatedItemForRewards({8}, {}).IsDone());
  EXPECT_TRUE(Pack().ClaimAllCompletedObjectiveRewards({}).IsDone());
  EXPECT_THAT(_api->Sold, IsEmpty());

  HoldTokens({99, 1, 3});
  const auto claim = Pack().ClaimAllCompletedObjectiveRewards({});
  // Trades 11 and 13 cost the tokens 1 and 3. The payment token is not sold, and token 2 is not
  // held.
  EXPECT_THAT(_api->Sold, ElementsAre(11, 13));
  Strings players;
  Get<network::IDataRouterService>().Subscribe<api::shared::IPlayer>([&](const auto&) { players.push_back("player"); });
  _api->AnswerTrade(R"({"user": {}, "rewards": [{"id": 5}, {"id": 6}]})");
  // The player data in the answer is passed on to its subscribers.
  EXPECT_THAT(players, SizeIs(1));
  // The rewards are known by now, but the claim waits for the player's items, so that the spent
  // tokens are gone when it ends.
  EXPECT_FALSE(claim.IsDone());
  HoldTokens({99});
  _items->ItemFetches.back()->Dispatch();
  ASSERT_TRUE(claim.IsDone());
  EXPECT_THAT(claim.Result(), SizeIs(2));
  EXPECT_EQ(Pack().UncollectedRewardsCount(), 0);
}

TEST_F(MissionProgressPack, TradesATokenOnce) {
  Run({Completed, Completed});
  HoldTokens({99, 1, 2});
  const auto first = Pack().TradeObjectiveAllocatedItemForRewards({1}, {});
  // Token 1 is still being traded, so claiming the rest sends only the trade for token 2.
  Pack().ClaimAllCompletedObjectiveRewards({}).Ignore();
  EXPECT_THAT(_api->Sold, ElementsAre(11, 12));
  _api->Trades[1].TrySetException(std::make_exception_ptr(Exception("no connection")));
  EXPECT_TRUE(Pack().HasMissionObjectiveAllocatedItem(2)) << "the player can try again";

  // The rewards are granted, although the player's items cannot be fetched.
  _api->Trades[0].TrySetResult(api::Read<api::trade::TradeActionPerformResponse>(R"({"rewards": [{"id": 5}]})"));
  _items->ItemFetches.back()->ReportFail(std::make_exception_ptr(Exception("no connection")));
  ASSERT_TRUE(first.IsDone());
  // A failed fetch does not take the rewards away, and token 1 counts as spent although the held
  // items still list it.
  EXPECT_THAT(first.Result(), SizeIs(1));
  EXPECT_FALSE(Pack().HasMissionObjectiveAllocatedItem(1));
  Pack().ClaimAllCompletedObjectiveRewards({}).Ignore();
  // The last claim repeats trade 12, which failed, and not 11.
  EXPECT_THAT(_api->Sold, ElementsAre(11, 12, 12));
}

TEST_F(MissionProgressPack, CatchesUpIfNobodyShowsTheRewards) {
  Run({Completed});
  HoldTokens({99, 1});
  CancellationSource screen;
  const auto claim = Pack().ClaimAllCompletedObjectiveRewards(screen.Token());
  // Leaving the screen ends the wait but not the trade, whose answer still arrives below.
  screen.Cancel();
  EXPECT_TRUE(claim.IsCancelled());
  _api->AnswerTrade(R"({"rewards": [{"id": 5}]})");
  // The catch-up waits for the fetch of the items too.
  EXPECT_EQ(_player->CatchUps, 0);
  _items->ItemFetches.back()->Dispatch();
  EXPECT_EQ(_player->CatchUps, 1);
}

TEST_F(MissionProgressPack, BelongsToOneGameAccount) {
  Run({Completed});
  HoldTokens({99, 1});
  ASSERT_TRUE(Pack().HasPaidForProgressPack() && Pack().ShouldShowProgressPack());
  // Stands for a change of the account: the pack, the tokens and the trades must all be forgotten.
  Composition::Reset(_stage.Container());
  EXPECT_FALSE(Pack().CurrentProgressPack() || Pack().HasPaidForProgressPack());
  EXPECT_EQ(Pack().UncollectedRewardsCount(), 0);
  EXPECT_EQ(Pack().TotalCoinRewardsAmount(), 0);
}

TEST_F(MissionProgressPack, RecognisesVipPlayers) {
  EXPECT_FALSE(Pack().IsVipPlayer());
  // The answer follows the player's category as it changes.
  _player->Category.Set("Elite");
  EXPECT_TRUE(Pack().IsVipPlayer());
}

}  // namespace
}  // namespace qs::missions
