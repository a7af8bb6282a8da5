/*
 * Tests the tower's model against a backend that the test plays, and below that the small helpers
 * for errors, floors and rewards. A request is started, the state is checked while it waits, then
 * it is answered or failed and the state is checked again. The status follows from the event's
 * times, the player's run and the replay limit together, so many tests change one of these and
 * leave the others alone.
 */
#include "client/core/network/api_exception.h"
#include "client/features/jackpot_tower/impl/jackpot_tower_errors.h"
#include "client/features/jackpot_tower/impl/jackpot_tower_floor_extensions.h"
#include "client/features/jackpot_tower/impl/jackpot_tower_reward_extensions.h"
#include "client/features/jackpot_tower/jackpot_tower_extensions.h"
#include "client/features/jackpot_tower/testing/tower_fixture.h"
#include "client/features/rewards/testing/make_rewards.h"

namespace qs::jackpot_tower {
namespace {

using testing::ElementsAre;
using testing::IsEmpty;
using enum JackpotTowerStatus;

class JackpotTowerModelTest : public TowerFixture {
 protected:
  JackpotTowerStatus Status() { return Tower().Status().Value(); }
};

TEST_F(JackpotTowerModelTest, KnowsHowThePlayerCanEnter) {
  const auto limit = [](bool isEnabled, int runs) {
    return JsonObject{{"replay_limit", JsonObject{{"enabled", isEnabled}, {"limit", runs}}}};
  };
  // Each row gives a run, the event's members that differ from the usual ones, and what follows
  // from them. A limit counts when it is enabled: five runs played are below a limit of 6 but
  // reach one of 5. A run in progress outweighs the limit. The event includes its first moment and
  // excludes its last, so at noon a start at 12:00:00 is open and an end at 12:00:00 is over.
  const struct {
    Json Run;
    JsonObject Set;
    JackpotTowerStatus Status;
    bool HasIndicator;
  } cases[] = {
      {Run(0, 0), {}, FreeAccessAvailable, true},
      {Run(0, 0), limit(true, 0), FreeAccessAvailable, false},
      {Run(0, 5), {}, PaidAccessAvailable, true},
      {Run(0, 5), limit(false, 0), PaidAccessAvailable, true},
      {Run(0, 5), limit(true, 6), PaidAccessAvailable, true},
      {Run(0, 5), limit(true, 5), ReplayLimitReached, false},
      {Run(1, 5), limit(true, 5), InProgress, false},
      {Run(1, 5), {}, InProgress, true},
      {Run(2, 5), {}, InProgress, false},
      {Run(0, 0), {{"start_timestamp", "2026-03-02T12:00:00Z"}}, FreeAccessAvailable, true},
      {Run(0, 0), {{"start_timestamp", "2026-03-02T12:00:01Z"}}, Expired, true},
      {Run(3), {{"end_timestamp", "2026-03-02T12:00:00Z"}}, Expired, false},
  };
  for (const auto& each : cases) {
    SCOPED_TRACE(each.Run.ToString() + Json(each.Set).ToString());
    // One model serves all rows, so the state of the row before has to go first.
    Tower().Reset();
    Start(TowerWith(each.Run, each.Set));
    EXPECT_EQ(Status(), each.Status);
    EXPECT_EQ(Tower().ShouldDisplayIndicator(), each.HasIndicator);
  }
}

TEST_F(JackpotTowerModelTest, FollowsARun) {
  Start(TowerWith(Run(0, 0)));
  // From noon to the event's end at midnight.
  EXPECT_EQ(Tower().TimeRemaining(), TimeSpan::FromHours(12));
  EXPECT_EQ(Tower().PaidEntryCost(), 100);
  // Floor 0 means that there is no run, so there is no floor to point to.
  EXPECT_EQ(Tower().CurrentFloor(), nullptr);

  // The request waits until the next line answers it. The api can answer just the latest one, so
  // each step is finished before the next begins.
  Spawn(Tower().UnlockTower());
  _api->Answer(TowerWith(Run(1)));
  EXPECT_EQ(Status(), InProgress);
  EXPECT_EQ(Tower().CurrentFloor()->Number, 1);

  // The result is all there when the request ends, and the player's new balance too.
  const auto pick = Tower().SelectDoor();
  // One answer carries four things: the reward behind the door, the failed run, a new price for
  // another try and the player's balance.
  _api->Answer(JsonObject{{"selected_door_burnable", JsonArray{Coins(50)}},
                          {"user_info", Run(1, 1, "fail")},
                          {"retry_cost", Diamonds(30)},
                          {"user", JsonObject{{"currencies", JsonArray{JsonObject{{"type", kKeys}, {"value", 2}}}}}}});
  EXPECT_EQ(pick.Result()->SelectedDoorBurnable.size(), 1u);
  EXPECT_EQ(Tower().UserInfo()->FloorStatus, api::reward_tower::FloorStatus::Fail);
  // The event asks 20 diamonds for another try; the price in the door's answer replaces it.
  EXPECT_EQ(Tower().FloorRetryCost(), 30);
  EXPECT_EQ(Tower().SpecialKeyCount(), 2);
  // The player's game id followed by the tower's currency.
  EXPECT_EQ(Tower().SpecialKeyShuffleSeed(), "2001jackpot_tower_currency_7");

  Spawn(Tower().RetryFloor());
  _api->Answer(JsonObject{{"user_info", Run(2)}});
  EXPECT_EQ(Tower().CurrentFloor()->Number, 2);
  // The answer to the retry names no price, so the last known one stays.
  EXPECT_EQ(Tower().FloorRetryCost(), 30);

  Spawn(Tower().GiveUp());
  _api->Answer(JsonObject{{"user_info", Run(0)}});
  // The run is gone but one has been counted, so the next entry has to be paid.
  EXPECT_EQ(Status(), PaidAccessAvailable);

  Json collected = TowerWith(Run(0, 2));
  Spawn(Tower().CollectRewards());
  _api->Answer(collected);
  EXPECT_EQ(Tower().UserInfo()->ReplayCount, 2);
  EXPECT_THAT(_api->Asked, ElementsAre("get", "unlock", "select_door", "retry", "give_up", "collect"));
}

TEST_F(JackpotTowerModelTest, StaysAsItWasAfterAFailure) {
  Start(TowerWith(Run(2)));
  // The requests return different records. The last entry drops its result so that all fit one
  // type.
  const std::function<Task<>()> actions[] = {
      [&] { return Tower().Refresh(); },
      [&] { return Tower().CollectRewards(); },
      [&] { return Tower().GiveUp(); },
      [&] { return Tower().RetryFloor(); },
      [&]() -> Task<> { co_await Tower().SelectDoor(); },
  };
  // Ten failures follow one another on the same model without a new start, so whatever one of them
  // spoilt would show in the next.
  for (const auto& act : actions) {
    // A response without a body is read as an empty record.
    for (const bool isEmpty : {false, true}) {
      const Task<> action = act();
      // Refresh, the one that asks for "get", shows that it is loading. The others leave the run's
      // status alone while they wait.
      EXPECT_EQ(Status(), _api->Asked.back() == "get" ? InitializationInProgress : InProgress);
      // Both ways have to throw: an empty record must not overwrite the run.
      isEmpty ? _api->Answer(JsonObject()) : _api->Fail();
      SCOPED_TRACE(_api->Asked.back());
      EXPECT_THROW(action.Result(), Exception);
      EXPECT_EQ(Status(), InProgress);
      EXPECT_EQ(Tower().CurrentFloorIndex(), 2);
    }
  }
  EXPECT_THAT(Reported(), IsEmpty());  // the screen reports it
}

TEST_F(JackpotTowerModelTest, StaysOpenWhileItCatchesUp) {
  Start(TowerWith(Run(1)));
  // Asks for the tower as Refresh does, but without the loading status, so that an open screen
  // keeps its state until the answer comes.
  Spawn(Tower().CatchUp());
  EXPECT_EQ(Status(), InProgress);
  _api->Answer(TowerWith(Run(3)));
  EXPECT_EQ(Tower().CurrentFloorIndex(), 3);
}

TEST_F(JackpotTowerModelTest, HidesATowerThatItCannotLoadAtTheStart) {
  // The second tower is complete but for its end, without which the event cannot be timed.
  for (const Json& answer : {Json(JsonObject()), TowerWith(Run(1), {{"end_timestamp", nullptr}})}) {
    Start(answer);
    EXPECT_EQ(Status(), InitializedWithError);
    // Reading the reports clears them, so the second answer is seen to bring exactly one report of
    // its own.
    EXPECT_THAT(Reported(), ElementsAre("JACKPOT_TOWER_ERROR:REWARD_TOWER_GET_API_ERROR"));
  }
  // A cancelled start is no error: the task ends normally and nothing is reported.
  const Task<> start = Tower().Startup();
  _api->Fail(std::make_exception_ptr(OperationCancelledException()));
  EXPECT_FALSE(start.IsFailed());
  EXPECT_THAT(Reported(), IsEmpty());
}

TEST_F(JackpotTowerModelTest, EndsOnce) {
  int ends = 0;
  const Action count([&] { ++ends; });
  Tower().JackpotTowerExpired += count;
  // The end lies an hour before the fixture's noon.
  const JsonObject ended{{"end_timestamp", "2026-03-02T11:00:00Z"}};

  Start(TowerWith(Run(1)));
  Spawn(Tower().Refresh());
  _api->Answer(TowerWith(Run(1), ended));
  // Further steps after the end must not raise the event again.
  _stage.Step(3);
  EXPECT_EQ(Status(), Expired);
  EXPECT_EQ(ends, 1);
  Spawn(Tower().Refresh());
  // An ended tower stays ended while it is fetched again, and the same end in the answer is not
  // counted twice.
  EXPECT_EQ(Status(), Expired);
  _api->Answer(TowerWith(Run(1), ended));
  EXPECT_EQ(ends, 1);

  // A tower that stands again arms the event anew, so its later end is the second one counted.
  Spawn(Tower().Refresh());
  _api->Answer(TowerWith(Run(1)));
  EXPECT_EQ(Status(), InProgress);
  SetTime("2026-03-03T00:00:00Z");
  _stage.Step(3);
  EXPECT_EQ(Status(), Expired);
  EXPECT_EQ(Tower().TimeRemaining(), TimeSpan());
  EXPECT_EQ(ends, 2);

  // A run that is given up after the event's end is judged by the event that the client knows.
  Spawn(Tower().GiveUp());
  _api->Answer(JsonObject{{"user_info", Run(0)}});
  EXPECT_EQ(Status(), Expired);
}

TEST_F(JackpotTowerModelTest, EndsIfTheBackendHasNoTower) {
  // Code 17000 is how the backend says that there is no tower. The model takes it for an ended
  // event and not for a failure.
  const auto refuse = [&] { _api->Fail(std::make_exception_ptr(network::ApiException(17000, "no tower"))); };
  Spawn(Tower().Startup());
  refuse();
  EXPECT_EQ(Status(), Expired);
  EXPECT_THAT(Reported(), IsEmpty());

  const std::function<Task<>()> fetches[] = {[&] { return Tower().Refresh(); }, [&] { return Tower().CatchUp(); }};
  for (const auto& fetch : fetches) {
    Start(TowerWith(Run(2)));
    const Task<> fetching = fetch();
    refuse();
    // Other failures of a refresh are thrown to the caller; this one is swallowed and shows in the
    // status alone.
    EXPECT_NO_THROW(fetching.Result());
    EXPECT_EQ(Status(), Expired);
  }
}

TEST_F(JackpotTowerModelTest, ForgetsTheFormerPlayer) {
  Start(TowerWith(Run(3)));
  Tower().Reset();
  EXPECT_EQ(Status(), InitializationInProgress);
  EXPECT_EQ(Tower().CurrentFloorIndex(), 0);
  EXPECT_THAT(Tower().GetFloors(), IsEmpty());
  EXPECT_EQ(Tower().FloorRetryCost(), 0);
  // Steps after the reset must not bring back a status worked out from the former player's event.
  _stage.Step(2);
  EXPECT_EQ(Status(), InitializationInProgress);
}

TEST_F(JackpotTowerModelTest, KnowsWhenTheNextRunIsFree) {
  const auto resetAt = [](const char* time) {
    return JsonObject{{"replay_limit", JsonObject{{"enabled", true}, {"limit", 9}, {"reset_timestamp", time}}}};
  };
  Start(TowerWith(Run(0)));
  EXPECT_EQ(Tower().NextFreeEntry(), std::nullopt);
  // One second past the event's end, so that free run could not be played.
  Start(TowerWith(Run(0), resetAt("2026-03-03T00:00:01Z")));  // after the event
  EXPECT_EQ(Tower().NextFreeEntry(), std::nullopt);

  Start(TowerWith(Run(0), resetAt("2026-03-02T13:00:00Z")));
  EXPECT_EQ(Tower().NextFreeEntry(), DateTime::ParseIso("2026-03-02T13:00:00Z"));
  EXPECT_FALSE(Tower().IsFreeEntryDue());
  // The very moment of the reset already counts as due.
  SetTime("2026-03-02T13:00:00Z");
  EXPECT_TRUE(Tower().IsFreeEntryDue());
  Start(TowerWith(Run(0, 0), resetAt("2026-03-02T20:00:00Z")));
  EXPECT_FALSE(Tower().IsFreeEntryDue());

  // The reset at 20:00 has passed by now, so the time alone would make the entry due.
  SetTime("2026-03-03T01:00:00Z");
  _stage.Step(2);
  EXPECT_FALSE(Tower().IsFreeEntryDue()) << "the event has ended";
}

TEST(JackpotTowerErrorsTest, RecognisesAMissingTower) {
  // Wraps a failure of any type the way a failed task hands it over.
  const auto isMissing = [](auto failure) {
    return JackpotTowerServerExceptions::IsTowerNotFoundException(std::make_exception_ptr(failure));
  };
  EXPECT_TRUE(isMissing(network::ApiException(17000, "no tower")));
  EXPECT_FALSE(isMissing(network::ApiException(17001, "no door")));
  // The text alone does not count; the exception must be the api's own and bear the code.
  EXPECT_FALSE(isMissing(Exception("17000")));
  EXPECT_FALSE(JackpotTowerServerExceptions::IsTowerNotFoundException(nullptr));
}

TEST(JackpotTowerExtensionsTest, FindsTheNextJackpot) {
  using Floors = JackpotTowerFloorExtensions;
  const auto floor = [](int number, const char* asset) {
    return std::make_shared<api::reward_tower::Floor>(api::reward_tower::Floor{.Number = number, .AssetId = asset});
  };
  // Floor 3 is spelled with capitals and is passed over, so the search from floor 2 finds floor 4,
  // whose asset has the word within its name. Past the last jackpot the top floor is given, even
  // to a player who stands on it.
  const std::vector<Floors::TowerFloor> floors = {floor(1, ""), floor(2, "jackpot_floor"), floor(3, "Jackpot_Floor"),
                                                  floor(4, "super_jackpot_floor"), floor(5, "")};
  const auto next = [&](int current) { return Floors::NextJackpotFloor(floors, current)->Number; };
  EXPECT_EQ(next(1), 2);
  EXPECT_EQ(next(2), 4);
  EXPECT_EQ(next(4), 5);
  EXPECT_EQ(next(5), 5);
  EXPECT_EQ(Floors::NextJackpotFloor({}, 1), nullptr);
}

TEST(JackpotTowerExtensionsTest, TellsRewardsApart) {
  using namespace rewards::samples;
  using Rewards = JackpotTowerRewardExtensions;
  EXPECT_TRUE(Rewards::CanCombineWith(Coins(1), Coins(2)));
  EXPECT_FALSE(Rewards::CanCombineWith(Coins(), Gems()));
  // Boxes stay apart even when they are alike, while packs combine if they have the same name.
  EXPECT_FALSE(Rewards::CanCombineWith(Box(1), Box(1)));
  EXPECT_TRUE(Rewards::CanCombineWith(Pack("a"), Pack("a")));
  EXPECT_FALSE(Rewards::CanCombineWith(Pack("a"), Pack("b")));
  EXPECT_FALSE(Rewards::CanCombineWith(Pack("a"), Coins()));

  const auto orb = Pack("reward_pack_jackpot_tower");
  EXPECT_EQ(Rewards::GetJackpotTowerOrb({Coins(), Pack("a"), orb}), orb);
  // An orb wrapped as uncollected is found too, and comes back without its wrapper.
  EXPECT_EQ(Rewards::GetJackpotTowerOrb({Uncollected(Coins()), Uncollected(orb)}), orb);
  EXPECT_EQ(Rewards::GetJackpotTowerOrb({Coins(), Pack("a")}), nullptr);

  api::reward_tower::SelectDoorResponse pick;
  pick.SelectedDoorAdditional = {Coins(), Currency("starscapes_currency"), Currency("jackpot_tower_currency_7", 2)};
  EXPECT_EQ(JackpotTowerExtensions::GetAdditionalJackpotTowerCurrencyReward(pick)->Value, 2);
  // Takes away the tower's keys, which stand last. The currency of the other feature must not be
  // mistaken for them.
  pick.SelectedDoorAdditional.pop_back();
  EXPECT_EQ(JackpotTowerExtensions::GetAdditionalJackpotTowerCurrencyReward(pick), nullptr);
}

}  // namespace
}  // namespace qs::jackpot_tower
