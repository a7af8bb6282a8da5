/*
 * Runs the missions model inside a whole client against a scripted backend. Start() brings the
 * client to the lobby and subscribes to the model's events, which end up as short strings in one
 * log. A test then scripts answers, triggers a fetch or publishes a push, lets the test clock run,
 * and compares the log, the mission lists and the number of requests. Because the log keeps the
 * order, many checks are about what is raised before what. Settings and start data have to be in
 * place before Start(). The last test needs no client and checks the loading step with a fake
 * model.
 */
#include "client/features/missions/impl/missions_model.h"

#include <gmock/gmock.h>

#include "api/runtime/reader.h"
#include "client/boot/testing/client_stage.h"
#include "client/core/app/application_model.h"
#include "client/core/errors/testing/recording_error_reporter.h"
#include "client/core/network/data_router.h"
#include "client/core/network/missed_responses.h"
#include "client/core/wiring/loading_order.h"
#include "client/features/missions/mission.h"
#include "client/features/missions/testing/fake_missions_model.h"
#include "engine/testing/net/scripted_backend.h"
#include "engine/testing/test_clock.h"

namespace qs::missions {
namespace {

using testing::ElementsAre;
using testing::IsEmpty;
using testing::Pair;
using Names = std::vector<std::string>;

constexpr const char* kFetch = "POST /api/missions";

// The status is not derived from the value: a finished objective needs both 10, the target value,
// and "completed". The rewards are empty, which matters for persistent missions, as
// ListsTheRunningDailyMissionsAndDropsInvalidOnes shows.
JsonObject SentObjective(const char* id, int value, const char* status = "in_progress") {
  return {{"instance_id", id},
          {"status", status},
          {"targets", JsonArray{JsonObject{{"value", value}, {"target_value", 10}}}},
          {"limits", JsonArray{}},
          {"rewards", JsonArray{}},
          {"conditions", JsonArray{}}};
}

Names InstanceIds(const MissionList& missions) {
  Names ids;
  for (const auto& each : missions) ids.push_back(each->InstanceId);
  return ids;
}

// The whole client in the lobby. The backend's clock is three hours ahead of the device's.
class MissionsModelTest : public testing::Test {
 protected:
  // Called by each test rather than from SetUp, so that a test can first change _stage.Settings or
  // _stage.InitData. The listeners are added after the lobby is reached, so the log holds nothing
  // from the startup.
  void Start() {
    _stage.StartToLobby();
    _stage.Wait(2);
    // Throws away the requests of the startup, so that Fetches() counts from zero.
    _stage.Backend().TakeSent();
    _model = &_stage.Get<MissionsModel>();
    _model->MissionsUpdatedPreprocess += [this] { _events.push_back("pre"); };
    _model->MissionsUpdatedPostprocess += [this] { _events.push_back("post"); };
    _model->GetMissionsFailed += [this] { _events.push_back("failed"); };
    _model->MissionRewarded += [this](const auto& all) { _events.push_back("rewards " + std::to_string(all.size())); };
    _model->ObjectivesCompleted += [this](const ObjectiveList& objectives) {
      for (const auto& each : objectives) _events.push_back("completed " + each->InstanceId);
    };
    // An entry such as "o 1>2" gives the first target's value before and after the change. Each
    // objective that a test reports this way therefore needs at least one target.
    _model->ObjectivesUpdated += [this](const std::vector<UpdatedObjectiveEventPayload>& changes) {
      for (const auto& [cached, updated] : changes) {
        _events.push_back(
            Format("{0} {1}>{2}", updated->InstanceId, cached->Targets[0]->Value, updated->Targets[0]->Value));
      }
    };
  }

  // Mission windows are built on the server's time. On the device's clock they would be three
  // hours off, and a mission due to end in a minute would be long over.
  DateTime Now() { return _stage.Get<app::IApplicationModel>().ServerTime(); }

  // The times are in seconds from now.
  JsonObject SentMission(const char* id, const char* type, JsonArray objectives = {}, double start = -60,
                         double end = 86'400) {
    // With the default times a mission began a minute ago and ends in a day, so it counts as
    // running. The empty completion_time gives it no completion end.
    return {{"instance_id", id},
            {"display_type", type},
            {"start_time", (Now() + TimeSpan::FromSeconds(start)).ToIso()},
            {"end_time", (Now() + TimeSpan::FromSeconds(end)).ToIso()},
            {"completion_time", JsonObject{}},
            {"game_ids", JsonArray{}},
            {"objectives", std::move(objectives)},
            {"rewards", JsonArray{}},
            {"objective_count_rewards", JsonArray{}}};
  }

  // The seconds are the delay before the answer arrives, which lets a test act while a request is
  // under way.
  static ScriptedAnswer Response(JsonArray missions, double seconds = 0) {
    return {.Body = Json(JsonObject{{"missions", std::move(missions)}}).ToString(), .Seconds = seconds};
  }
  // Waits without judging the outcome, so it also serves tasks that are meant to fail. The caller
  // looks at IsFailed() or Result() afterwards.
  void Finish(const Task<>& task) {
    _stage.WaitUntil([&] { return task.IsDone(); });
    task.Ignore();
  }
  // Returns the events that the fetch raised.
  Names Fetch(JsonArray missions) {
    // This answer stays in force for later requests too, such as those the model sends by itself.
    // Answers given with AnswerOnce are used up before it.
    _stage.Backend().Answer(kFetch, Response(std::move(missions)));
    const Task<> fetch = _model->GetMissions();
    Finish(fetch);
    // Brings out a failure that Finish() passed over, so a broken fetch does not look like one
    // without events.
    fetch.Result();
    return TakeEvents();
  }
  // Writes the push out as text and reads it back, so the test covers the parsing as well. The
  // events are taken right after publishing, which relies on the model handling a push before
  // Publish returns.
  Names Push(JsonObject push) {
    Router().Publish<api::missions::IMissionProgressPush>(
        api::Read<api::missions::MissionProgressPush>(Json(std::move(push)).ToString()));
    return TakeEvents();
  }
  // Leaves the log empty, so the next check sees just what was raised after this call.
  Names TakeEvents() { return std::exchange(_events, {}); }

  // Moves the clock in one jump and then runs two steps, in which timers that have come due can
  // act.
  void Skip(double seconds) {
    _stage.Clock().Advance(TimeSpan::FromSeconds(seconds));
    _stage.Step(2);
  }
  network::IDataRouterService& Router() { return _stage.Get<network::IDataRouterService>(); }
  std::size_t Fetches() { return _stage.Backend().Sent(kFetch).size(); }
  bool ShowsLoader() { return _model->ShouldShowLoader().Value(); }

  // Declared before _stage and so destroyed after it: listeners that still run while the client is
  // torn down find a live log.
  Names _events;
  app::ClientStage _stage;
  // Owned by the stage and null until Start() has run.
  MissionsModel* _model = nullptr;
};

TEST_F(MissionsModelTest, OnlyShowsTheLoaderWithoutATimeFrame) {
  _stage.Settings.erase("missions");
  Start();
  // Without the settings section the call gives back a finished task at once and sends nothing.
  EXPECT_TRUE(_model->GetMissions().IsDone());
  _stage.Wait(2);
  EXPECT_EQ(Fetches(), 0u);
  EXPECT_TRUE(ShowsLoader());
  EXPECT_FALSE(_model->MissionsReceived().Value());
}

TEST_F(MissionsModelTest, ListsTheRunningDailyMissionsAndDropsInvalidOnes) {
  Start();
  // The reference is taken before the fetch on purpose: the model has to refill this same list,
  // not put another in its place.
  const MissionList& daily = _model->DailyMissions();
  Fetch({SentMission("over", "daily_mission", {}, -60, -1), SentMission("premium", "premium_missions"),
         SentMission("no rewards", "persistent", {SentObjective("o", 0)}), SentMission("today", "daily_mission"),
         SentMission("later", "daily_mission", {}, 60)});
  // Just "no rewards" is dropped altogether, as a persistent mission whose objective has no
  // rewards. The ended and the future mission stay in the full list and are missing from the daily
  // one, as is the premium mission outside its experiment.
  EXPECT_THAT(InstanceIds(_model->AllMissions()), ElementsAre("over", "premium", "today", "later"));
  EXPECT_THAT(InstanceIds(daily), ElementsAre("today"));
  EXPECT_THAT(_stage.Backend().Sent(kFetch).at(0).Query,
              ElementsAre(Pair("client", "Android"), Pair("version", testing::Ne("")), Pair("api_token", "token")));
}

TEST_F(MissionsModelTest, PutsOnePremiumMissionFirstInItsExperiment) {
  _stage.InitData["ab_testing"] = Json::Parse(R"([{"experiment_name": "premium_missions", "value": "on"}])");
  Start();
  // The ended premium mission is passed over, "first" moves ahead of the daily mission although it
  // was sent later, and "second" is left out.
  Fetch({SentMission("daily", "daily_mission"), SentMission("over", "premium_missions", {}, -60, -1),
         SentMission("first", "premium_missions"), SentMission("second", "premium_missions")});
  EXPECT_THAT(InstanceIds(_model->DailyMissions()), ElementsAre("first", "daily"));
}

TEST_F(MissionsModelTest, ExpiresWithTheFirstDailyMissionOrWithAChasesList) {
  Start();
  const Json pack = SentMission("pack", "mission_pack", {}, -60, 500);
  const Json chase = SentMission("chase", "mission_chase", {}, -60, 700);
  const Json daily = SentMission("daily", "daily_mission", {}, -60, 900);
  // A daily mission decides even if others end sooner: 900, not 500. Without one, a list with a
  // chase expires at its earliest end, the pack's 500. A pack alone gives about the current time.
  const std::pair<JsonArray, double> cases[] = {{{pack, chase, daily}, 900}, {{pack, chase}, 500}, {{pack}, 0}};
  for (const auto& [missions, seconds] : cases) {
    Fetch(missions);
    EXPECT_NEAR((_model->MissionsExpirationTime().Value() - Now()).TotalSeconds(), seconds, 1);
  }
}

TEST_F(MissionsModelTest, ResumesJoinedCallersBeforeItRaisesTheUpdate) {
  Start();
  const Task<> first = _model->GetMissions();
  // Joins the request that is already running, so the count of requests below stays at one. The
  // entry "joined" must come before "pre": whoever awaits the promise goes on before the listeners
  // hear of the update.
  _model->GetMissionsPromise()->Then([this] { _events.push_back("joined"); });
  Finish(first);
  EXPECT_THAT(_events, ElementsAre("joined", "pre", "post"));
  EXPECT_EQ(Fetches(), 1u);
}

TEST_F(MissionsModelTest, IsOutdatedByATradeUntilALaterFetchSucceeds) {
  Start();
  const CompletionSource<> trade;
  _model->OutdateBy(trade.GetTask());
  Fetch({SentMission("during", "daily_mission")});
  // The fetch succeeded, but the trade is still open and may yet change the missions, so the model
  // stays outdated.
  EXPECT_TRUE(_model->AreOutdated());

  // The trade ends during these two seconds. The answer "before" may thus describe the time before
  // the trade, and the client has to ask again and use "after".
  _stage.Backend().AnswerOnce(kFetch, Response({SentMission("before", "daily_mission")}, 2));
  _stage.Backend().Answer(kFetch, Response({SentMission("after", "daily_mission")}));
  const Task<> fetch = _model->GetMissions();
  trade.TrySetResult();
  _stage.Get<network::IMissedResponses>().Outdate("/missions");  // as the trade's request would do
  Finish(fetch);
  EXPECT_THAT(InstanceIds(_model->AllMissions()), ElementsAre("after"));
  EXPECT_FALSE(_model->AreOutdated());
  // One request for "during", one for "before" and one for "after".
  EXPECT_EQ(Fetches(), 3u);

  // A task that is already finished outdates the missions at once. The failed fetch does not clear
  // the mark; the model then fetches again by itself within five seconds and gets the standing
  // answer "after".
  _model->OutdateBy(Task<>::FromResult());
  _stage.Backend().AnswerOnce(kFetch, {.Status = 400});
  Finish(_model->GetMissions());
  EXPECT_TRUE(_model->AreOutdated());
  _stage.WaitUntil([&] { return !_model->AreOutdated(); }, 5);
}

TEST_F(MissionsModelTest, FailsEveryCallerAndKeepsItsMissionsWhenARequestFails) {
  Start();
  Fetch({SentMission("daily", "daily_mission")});
  // Three ways to fail: an error status, a body without missions, and a mission without any of its
  // fields.
  const ScriptedAnswer failures[] = {{.Status = 400}, {.Body = "{}"}, Response({JsonObject{}})};
  for (const ScriptedAnswer& each : failures) {
    _stage.Backend().AnswerOnce(kFetch, each);
    const Task<> first = _model->GetMissions();
    const Task<> joined = _model->GetMissions();
    Finish(first);
    Finish(joined);
    EXPECT_TRUE(first.IsFailed() && joined.IsFailed()) << each.Body;
    // Gives the loader the second for which it stays visible at least.
    _stage.Wait(1);
    EXPECT_FALSE(ShowsLoader());
  }
  // One successful fetch and three failed ones: the joined calls sent nothing, and no failure was
  // followed by another try.
  EXPECT_EQ(Fetches(), 4u);
  // A failed request does not raise GetMissionsFailed, unlike a listener that throws during the
  // update.
  EXPECT_THAT(_events, IsEmpty());
  EXPECT_THAT(InstanceIds(_model->DailyMissions()), ElementsAre("daily"));
  EXPECT_TRUE(_model->MissionsReceived().Value());
}

TEST_F(MissionsModelTest, EmptiesItsListsAndFailsOnlyJoinedCallersWhenAListenerThrows) {
  Start();
  Fetch({SentMission("daily", "daily_mission", {SentObjective("o", 1)})});
  _stage.Backend().Answer(kFetch, Response({SentMission("daily", "daily_mission", {SentObjective("o", 2)})}));
  // Added after the listener from Start(), so "o 1>2" is logged before the exception ends the
  // update. That is why "pre" and "post" are missing below.
  _model->ObjectivesUpdated += [](const auto&) { throw Exception("a broken listener"); };
  const Task<> first = _model->GetMissions();
  const Task<> joined = _model->GetMissions();
  Finish(first);
  Finish(joined);
  // The caller that started the fetch finishes normally. The listener's exception reaches the
  // joined caller, and everyone else learns of it from the "failed" event.
  EXPECT_FALSE(first.IsFailed());
  EXPECT_TRUE(joined.IsFailed());
  EXPECT_THAT(_events, ElementsAre("o 1>2", "failed"));
  EXPECT_TRUE(_model->AllMissions().empty() && _model->DailyMissions().empty());
  EXPECT_FALSE(_model->MissionsReceived().Value());
}

TEST_F(MissionsModelTest, ShowsTheLoaderForAtLeastASecond) {
  Start();
  _stage.Backend().AnswerOnce(kFetch, Response({}, 0.3));
  Spawn(_model->GetMissions());
  // The answer came after 0.3 seconds and its events are out, but the loader stays until a full
  // second has passed: visible at 0.9, gone at 1.1.
  _stage.Wait(0.9f);
  EXPECT_THAT(_events, ElementsAre("pre", "post"));
  EXPECT_TRUE(ShowsLoader());
  _stage.Wait(0.2f);
  EXPECT_FALSE(ShowsLoader());

  // This answer takes longer than the second, so the loader goes away with it and adds no wait.
  _stage.Backend().AnswerOnce(kFetch, Response({}, 1.5));
  Finish(_model->GetMissions());
  EXPECT_FALSE(ShowsLoader());
}

// The pair holds the time frame from the settings and the minutes until the next fetch, which are
// not the same number.
class MissionsTimeFrameTest : public MissionsModelTest, public testing::WithParamInterface<std::pair<int, int>> {};

TEST_P(MissionsTimeFrameTest, FetchesAgainAMinuteBeforeItEnds) {
  const auto [timeFrame, minutes] = GetParam();
  _stage.Settings["missions"] = JsonObject{{"get_missions_timeframe", timeFrame}};
  Start();
  Fetch({});
  // For a time frame of 30 this stops at 1739 seconds, one short of 29 minutes. The 1.5 seconds
  // that follow cross the mark.
  Skip(minutes * 60 - 1);
  EXPECT_EQ(Fetches(), 1u);
  _stage.Wait(1.5f);
  EXPECT_EQ(Fetches(), 2u);
}
// A time frame of one minute would leave no time at all after taking a minute off, so the wait is
// still one minute.
INSTANTIATE_TEST_SUITE_P(, MissionsTimeFrameTest, testing::Values(std::pair(30, 29), std::pair(1, 1)));

TEST_F(MissionsModelTest, WakesUpWithoutARequestWhenAMissionEndsOrStarts) {
  Start();
  Fetch({SentMission("long", "daily_mission", {}, -60, 250), SentMission("short", "daily_mission", {}, -60, 100.4),
         SentMission("next", "daily_mission", {}, 200.4)});
  // At 100.6 the short mission has been over for 0.2 seconds, but the alarm has not gone off yet.
  // By 101.1 it has, so an alarm can come up to a second late, but not before the mission's end.
  Skip(100.6);
  EXPECT_THAT(_events, IsEmpty());
  Skip(0.5);
  EXPECT_THAT(TakeEvents(), ElementsAre("pre", "post"));
  EXPECT_THAT(InstanceIds(_model->DailyMissions()), ElementsAre("long"));
  // The loader shows after a mission has ended. After the start of "next" further down it does
  // not.
  EXPECT_TRUE(ShowsLoader());
  Skip(1);
  EXPECT_FALSE(ShowsLoader());

  Skip(100);
  EXPECT_THAT(TakeEvents(), ElementsAre("pre", "post"));
  EXPECT_THAT(InstanceIds(_model->DailyMissions()), ElementsAre("long", "next"));
  EXPECT_FALSE(ShowsLoader());
  // Both updates came from the missions already held, without asking the backend.
  EXPECT_EQ(Fetches(), 1u);
}

TEST_F(MissionsModelTest, SetsNoAlarmWhenTheNearestEndIsLessThanASecondAway) {
  Start();
  // The end 0.6 seconds away is the nearest one and is too close for an alarm. The model does not
  // turn to the end at 20 seconds instead, so both pass without an event.
  Fetch({SentMission("ending", "daily_mission", {}, -60, 0.6), SentMission("long", "daily_mission", {}, -60, 20)});
  Skip(30);
  EXPECT_THAT(_events, IsEmpty());
}

TEST_F(MissionsModelTest, ReportsProgressInOppositeOrdersForAFetchAndAPush) {
  Start();
  // Builds one mission with the same id each time, so that two fetches in a row can be compared.
  const auto daily = [&](JsonArray objectives) { return JsonArray{SentMission("m", "daily_mission", objectives)}; };
  Fetch(daily({SentObjective("a", 1), SentObjective("b", 1)}));
  EXPECT_THAT(Fetch(daily({SentObjective("a", 10, "completed"), SentObjective("b", 1)})),
              ElementsAre("a 1>10", "completed a", "pre", "post"));

  // No cached objective has the id "unknown", so it leaves no trace in the events.
  const JsonObject push{{"objectives", JsonArray{SentObjective("b", 10, "completed"), SentObjective("unknown", 1)}}};
  EXPECT_THAT(Push(push), ElementsAre("completed b", "b 1>10", "pre", "post"));
  // One was completed by the fetch and the other by the push.
  EXPECT_EQ(_model->DailyMissions().at(0)->CompletedObjectiveCount(), 2);
  // A repeated push still reports an update, even from 10 to 10, but an objective that was already
  // completed is not announced as completed again.
  EXPECT_THAT(Push(push), ElementsAre("b 10>10", "pre", "post"));

  // Objectives are compared by position, which means nothing if their number has changed.
  EXPECT_THAT(Fetch(daily({SentObjective("a", 3)})), ElementsAre("pre", "post"));
}

TEST_F(MissionsModelTest, ComparesAFetchWithWhatAPushChangedMeanwhile) {
  Start();
  Fetch({SentMission("m", "daily_mission", {SentObjective("o", 1)})});
  _stage.Backend().Answer(kFetch, Response({SentMission("m", "daily_mission", {SentObjective("o", 5)})}));
  const Task<> fetch = _model->GetMissions();
  // Arrives while the fetch is under way and lifts the value from 1 to 4. Its own events are taken
  // out of the log here, so what remains comes from the fetch, which must compare 5 with 4 and not
  // with 1.
  Push({{"objectives", JsonArray{SentObjective("o", 4)}}});
  Finish(fetch);
  EXPECT_THAT(_events, ElementsAre("o 4>5", "pre", "post"));
}

TEST_F(MissionsModelTest, TakesOnlyValuesAndTheWindowFromAPushedObjective) {
  Start();
  JsonObject sent = SentObjective("o", 1);
  sent["targets"] = Json::Parse(R"([{"value": 1, "target_value": 10}, {"value": 2}])");
  sent["limits"] = Json::Parse(R"([{"value": 1, "limit_value": 5}])");
  sent["completion_time"] = JsonObject{{"enabled", true}, {"duration", 60}};
  Fetch({SentMission("m", "daily_mission", {sent})});
  const ObjectiveList& objectives = _model->AllMissions().at(0)->Objectives;
  // Keeps hold of the objective as it was before the push, to compare with what the list holds
  // afterwards.
  const auto cached = objectives.at(0);

  // The null entry is skipped. The target takes the 7 but not the 99, the limit takes the 3 but
  // not "reached", and the second limit has no cached counterpart.
  Push(Json::Parse(R"({"objectives": [null, {"instance_id": "o", "targets": [{"value": 7, "target_value": 99}],
      "limits": [{"value": 3, "reached": true}, {"value": 4}], "completion_time": {"end_ts": 1800000000}}]})")
           .Members());
  const auto updated = objectives.at(0);
  EXPECT_EQ(updated->Targets.at(0)->Value, 7);
  EXPECT_EQ(updated->Targets.at(0)->TargetValue, 10);
  // The push has one target and the mission two, so the second keeps its value.
  EXPECT_EQ(updated->Targets.at(1)->Value, 2);
  EXPECT_EQ(updated->Limits.at(0)->Value, 3);
  EXPECT_FALSE(updated->Limits.at(0)->Reached);
  // The new end has to be visible through the objective held from before the push, while the
  // duration, which was not pushed, stays.
  EXPECT_EQ(cached->MissionCompletionTime->EndTs, DateTime::FromUnixSeconds(1'800'000'000));
  EXPECT_EQ(cached->MissionCompletionTime->Duration, 60);

  // An objective pushed with nothing but its id keeps its values and is still reported as updated.
  EXPECT_THAT(Push({{"objectives", JsonArray{JsonObject{{"instance_id", "o"}}}}}), ElementsAre("o 7>7", "pre", "post"));
}

TEST_F(MissionsModelTest, TakesAPushedCompletionEndOnlyForTheFirstChaseAndPack) {
  Start();
  Fetch({SentMission("daily", "daily_mission"), SentMission("pack", "mission_pack"),
         SentMission("chase", "mission_chase"), SentMission("second chase", "mission_chase")});
  JsonArray pushed;
  // Sends an end for each of the four missions, so the two that did not take it were passed over
  // by the model.
  for (const std::string& id : InstanceIds(_model->AllMissions())) {
    pushed.push_back(JsonObject{{"instance_id", id}, {"completion_time", JsonObject{{"end_ts", 1'800'000'000}}}});
  }
  Push({{"missions", pushed}});
  // A push without an end must not erase the one that the chase has just received.
  Push({{"missions", JsonArray{SentMission("chase", "mission_chase")}}});  // has no end

  MissionList changed = _model->AllMissions();
  // Works on a copy of the list, so the model's own missions are untouched.
  std::erase_if(changed, [](const auto& mission) { return !mission->CompletionEndTime; });
  EXPECT_THAT(InstanceIds(changed), ElementsAre("pack", "chase"));
}

TEST_F(MissionsModelTest, PublishesThePlayerFirstAndAnnouncesRewardsOnlyWithAChaseReward) {
  Start();
  Router().Subscribe<api::shared::IPlayer>([this](const auto&) { _events.push_back("player"); });
  const auto rewardsFrom = [](const char* source) {
    return JsonObject{{"rewarded", JsonArray{JsonObject{{"source", "objective"}}, JsonObject{{"source", source}}}}};
  };
  // The reward for a chase's objective is not enough. Once a reward for the whole chase is among
  // them, the event carries the entire list, hence "rewards 2" below.
  EXPECT_THAT(Push({{"rewards", rewardsFrom("mission_chase_objective")}}), ElementsAre("pre", "post"));
  EXPECT_THAT(Push({{"rewards", rewardsFrom("mission_chase_mission")}, {"user", JsonObject{}}}),
              ElementsAre("player", "rewards 2", "pre", "post"));
}

TEST_F(MissionsModelTest, ForgetsItsMissionsAndAlarmsOnReset) {
  Start();
  Fetch({SentMission("ending", "daily_mission", {}, -60, 20), SentMission("next", "daily_mission", {}, 30)});
  // Added just before the reset and expected to stay silent: MissionsReceived() goes back to false
  // without raising OnChange.
  _model->MissionsReceived().OnChange += [this](bool) { _events.push_back("received"); };
  _model->Reset();
  EXPECT_TRUE(_model->AllMissions().empty() && _model->DailyMissions().empty());
  EXPECT_EQ(_model->MissionsExpirationTime().Value(), DateTime::kMin);
  EXPECT_FALSE(_model->MissionsReceived().Value());
  // Goes far past the end at 20 seconds and the start at 30, whose alarms would have shown up as
  // "pre" and "post".
  Skip(3600);
  EXPECT_THAT(_events, IsEmpty());
  EXPECT_FALSE(ShowsLoader());
}

TEST_F(MissionsModelTest, DropsAFetchFromBeforeARestart) {
  Start();
  _stage.Backend().AnswerOnce(kFetch, Response({SentMission("old", "daily_mission")}, 5));
  // Three seconds slower than the old answer, so the list is checked while this one is still on
  // its way. Empty then means that the old missions were dropped, not overwritten.
  _stage.Backend().AnswerOnce(kFetch, Response({SentMission("new", "daily_mission")}, 8));
  const Task<> old = _model->GetMissions();
  _stage.Restart();
  Finish(old);
  EXPECT_THAT(InstanceIds(_model->DailyMissions()), IsEmpty());

  _stage.WaitForLobby();
  Finish(_model->GetMissions());
  EXPECT_THAT(InstanceIds(_model->DailyMissions()), ElementsAre("new"));
  EXPECT_EQ(Fetches(), 2u);
}

TEST(MissionsLoadingStep, ReportsAFailedFetchSilentlyAndDoesNotWait) {
  // Its task stays open until the test settles it, which shows whether the loading step waits for
  // the fetch.
  struct SlowMissions final : FakeMissionsModel {
    Task<> GetMissions() override { return Response.GetTask(); }
    CompletionSource<> Response;
  };
  const auto container = Make<Container>();
  container->Bind<SlowMissions>().As<IMissionsModel>();
  container->Bind<errors::RecordingErrorReporter>().As<errors::IErrorReporter>();
  const auto& step = preloader::LoadingOrder::OfAllFeatures().StartupModels.Find("MissionsModel")->Value;
  EXPECT_TRUE(step(*container, {}).IsDone());

  const auto failure = std::make_exception_ptr(Exception("offline"));
  // Fails the fetch long after the step has returned; the report must still be made, with this
  // same exception inside.
  container->Get<SlowMissions>().Response.TrySetException(failure);
  const auto& reports = container->Get<errors::RecordingErrorReporter>().Reports;
  ASSERT_EQ(reports.size(), 1u);
  EXPECT_EQ(reports[0].Reported.Description, "ERROR_GET_MISSIONS_FAILED");
  EXPECT_EQ(reports[0].Reported.Exception(), failure);
  EXPECT_EQ(reports[0].Severity, errors::ErrorSeverity::Silent);
}

}  // namespace
}  // namespace qs::missions
