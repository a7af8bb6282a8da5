/*
 * Runs the live-ops events in a whole client against a scripted backend and push server, and
 * checks what is listed, when events end, when the list is fetched again and what is paid out. The
 * route's handler returns `_answer` as it stands when a request comes, so a test sets the answer
 * first and then refreshes, pushes or restarts. What the model and the service announce is written
 * to `_heard` as short texts, in order, and TakeHeard returns and clears them.
 */
#include <gmock/gmock.h>

#include <algorithm>
#include <optional>
#include <string>
#include <vector>

#include "base/text.h"
#include "client/boot/testing/client_stage.h"
#include "client/core/app/server_time_provider.h"
#include "client/core/device/application_context.h"
#include "client/core/utils/timing/time.h"
#include "client/features/liveops/live_ops_active_event.h"
#include "client/features/liveops/live_ops_model.h"
#include "client/features/liveops/live_ops_service.h"
#include "client/features/rewards/testing/make_rewards.h"
#include "engine/testing/net/scripted_backend.h"
#include "engine/testing/net/scripted_push_server.h"

namespace qs::liveops {
namespace {

using api::shared::RewardType;
using testing::ElementsAre;
using testing::IsEmpty;
using Validation = EventValidationType;

// The whole client, with a live-ops server beside the backend.
class LiveOpsEventsTest : public testing::Test {
 protected:
  static constexpr const char* kRoute = "GET /events/current";

  LiveOpsEventsTest() {
    _stage.Settings["liveops"] = JsonObject{{"liveops_server_url", "https://events.test"}};
    PlayAs("1001");
    _stage.Backend().Answer(kRoute, [this](const SentRequest&) { return _answer; });
    List({Event("lagoon", 1000), Event("parade", 2000)});
  }

  void PlayAs(const std::string& account) {
    _stage.InitData["user"] = JsonObject{{"game_account_id", account}, {"profile_language", "en"}};
  }
  // The handlers need a running client, so they are attached after the start. Whatever the
  // catch-up then raises is thrown away at the end, and a test begins with an empty record.
  void StartToLobby() {
    _stage.StartToLobby();
    _isStarted = true;
    Model().EventChanged += [this] { _heard.push_back("changed"); };
    Model().ProgressChanged += [this](const auto& event) { _heard.push_back(event->InternalName); };
    Model().RewardCollected += [this](const std::string& event, RewardType type) {
      _heard.push_back(event + ' ' + std::to_string(static_cast<int>(type)));
    };
    Model().PendingAnimatedRewardsProcessed += [this](int kinds) { _heard.push_back(std::to_string(kinds)); };
    Service().OnActiveEventEnded += [this](int id) { _heard.push_back("ended " + std::to_string(id)); };
    _stage.Wait(3);  // until the client has caught up with what it missed before its push channel was open
    TakeHeard();
  }
  std::vector<std::string> TakeHeard() { return std::exchange(_heard, {}); }

  // Before the start there is no client clock to ask, so end dates are counted from a fixed time.
  DateTime Now() { return _isStarted ? Clock().Now() : DateTime::ParseIso("2026-03-02T15:00:00Z"); }
  utils::ITime& Clock() { return _stage.Get<app::IServerTimeProvider>().Time(); }
  ILiveOpsModel& Model() { return _stage.Get<ILiveOpsModel>(); }
  ILiveOpsService& Service() { return _stage.Get<ILiveOpsService>(); }
  LiveOpsActiveEvent& Active(std::size_t index) { return *Model().ActiveEvents()->at(index); }
  std::size_t Fetches() { return _stage.Backend().Sent(kRoute).size(); }

  // The id is the length of the name: "still" gets 5 and "moving" 6, while "lagoon" and "parade"
  // share 6. The members of `more` are set last, so they can replace the others.
  Json Event(const std::string& name, double secondsLeft, const JsonObject& more = {}) {
    JsonObject event{{"id", static_cast<int>(name.size())},
                     {"internal_name", name},
                     {"end_date", (Now() + TimeSpan::FromSeconds(secondsLeft)).ToIso()}};
    for (const auto& [member, value] : more) event[member] = value;
    return event;
  }
  // Has the amount under its member name, so that Event can merge it in. A push takes the inner
  // object out with ["balance"].
  static JsonObject Amount(int amount) {
    return {{"balance", JsonObject{{"enabled", true}, {"amount", amount}, {"max_limit", 150}}}};
  }
  // The plain url must not be used as long as there is a secure one, which is the one that
  // IsChannelOpen looks for.
  void List(JsonArray events, const std::string& pushServer = "wss://events.test") {
    const Json channel = JsonObject{{"url", "ws://never.test"}, {"secureUrl", pushServer}, {"channel", "mine"}};
    _answer = {
        .Body = Json(JsonObject{{"events", JsonObject{{"active_events", std::move(events)}}}, {"ws_channel", channel}})
                    .ToString()};
  }
  void Refresh() {
    const auto done = Model().Refresh();
    _stage.WaitUntil([&] { return done.IsDone(); });
  }
  bool IsChannelOpen() {
    return std::ranges::any_of(_stage.PushServer().Clients(),
                               [](const auto& each) { return each->Url == "wss://events.test"; });
  }
  void DropChannel() {
    for (const auto& each : _stage.PushServer().Clients()) {
      if (each->Url == "wss://events.test") each->End(Parting::Drop);
    }
  }
  // The change is wrapped twice. The inner event is the name that the service has mapped to a
  // message type, and the outer envelope carries the channel, "mine", that List has announced. The
  // steps at the end let the message reach the model.
  void Push(const std::string& event, JsonObject change) {
    const Json message = JsonObject{{"event", event}, {"liveops_event", std::move(change)}};
    _stage.PushServer().Push(
        Json(JsonObject{{"event", "#publish"}, {"data", JsonObject{{"channel", "mine"}, {"data", message}}}})
            .ToString());
    _stage.Step(3);
  }

  app::ClientStage _stage;
  ScriptedAnswer _answer;
  std::vector<std::string> _heard;
  bool _isStarted = false;
};

// Of the four pushes three are heard, because no listed event is called "unknown". The id "x"
// isn't a number and leaves the 12 from the push before it.
TEST_F(LiveOpsEventsTest, KeepAnEventsObjectThroughListsAndPushes) {
  List({Event("lagoon", 1000, Amount(100)), Event("parade", 1000)});
  StartToLobby();
  const auto first = Model().ActiveEvents();
  LiveOpsActiveEvent& lagoon = Active(0);
  EXPECT_EQ(lagoon.Balance.DisplayAmount.Value(), 100);
  ASSERT_TRUE(IsChannelOpen());

  Push("liveops_event_update", {{"id", "12"}, {"internal_name", "lagoon"}, {"balance", Amount(150)["balance"]}});
  Push("liveops_event_progress",
       {{"id", "x"}, {"internal_name", "lagoon"}, {"progress", JsonObject{{"percent", 12.5}}}});
  Push("liveops_event_update", {{"id", "6"}, {"internal_name", "parade"}, {"unseen_collectibles", 3}});
  Push("liveops_event_update", {{"internal_name", "unknown"}});
  EXPECT_THAT(TakeHeard(), ElementsAre("lagoon", "lagoon", "parade"));
  EXPECT_EQ(lagoon.Id, 12);
  EXPECT_EQ(lagoon.Progress.Percent, 12.5f);
  EXPECT_EQ(lagoon.Balance.ServerAmount.Value(), 150);
  // A push changes the server's amount and leaves the displayed one alone until the next list.
  // That one then moves it from 100 to 150, which gives the delta of 50.
  EXPECT_EQ(lagoon.Balance.DisplayAmount.Value(), 100);
  EXPECT_TRUE(lagoon.Balance.HasReachedMaxLimit);
  EXPECT_EQ(Active(1).UnseenCollectibles, 3);

  List({Event("attic", 1000, Amount(5)), Event("lagoon", 1000), Event("parade", 1000)});
  Refresh();
  // Both known events report progress, in the order of the list. The attic is new and doesn't, but
  // it makes three events out of two, so the change is announced at the end.
  EXPECT_THAT(TakeHeard(), ElementsAre("lagoon", "parade", "changed"));
  EXPECT_EQ(&Active(1), &lagoon);
  EXPECT_EQ(lagoon.Balance.DisplayAmount.Value(), 150) << "the list has no balance, but the last one is shown now";
  EXPECT_EQ(lagoon.Balance.DeltaAmount, 50);
  // The refresh has built a new list, so the one taken at the start still has its two events.
  EXPECT_EQ(first->size(), 2u);
}

TEST_F(LiveOpsEventsTest, KeepAChangeThatArrivesBeforeAnOlderList) {
  List({Event("lagoon", 1000, Amount(100))});
  StartToLobby();
  std::vector<std::int64_t> balances;
  Active(0).Balance.ServerAmount.OnChange += [&](std::int64_t balance) { balances.push_back(balance); };
  // Delays the answer by a second, so that the push comes while the refresh is still waiting.
  _answer.Seconds = 1;
  const auto done = Model().Refresh();
  _stage.Step(3);
  List({Event("lagoon", 1000, Amount(110))});
  Push("liveops_event_update", {{"internal_name", "lagoon"}, {"balance", Amount(110)["balance"]}});
  _stage.WaitUntil([&] { return done.IsDone(); });
  // The balance goes from 100 to 110 once, and the list that arrives afterwards must not set it
  // back in between.
  EXPECT_THAT(balances, ElementsAre(110));
}

TEST_F(LiveOpsEventsTest, AreOverSomewhatBeforeTheirEnd) {
  StartToLobby();
  // The last event has no end_date and is therefore still valid. The lagoon is missing from this
  // list, so it is no longer found.
  List({Event("soon", 19), Event("later", 30), {JsonObject{{"internal_name", "endless"}}}});
  Refresh();
  EXPECT_EQ(Model().ValidateEvent("soon"), Validation::Expired);
  EXPECT_EQ(Model().ValidateEvent("later"), Validation::Ok);
  EXPECT_EQ(Model().ValidateEvent("endless"), Validation::Ok);
  EXPECT_EQ(Model().ValidateEvent("lagoon"), Validation::EventNotFound);
  // The event is still listed, but a lookup for valid events passes over it.
  EXPECT_EQ(Model().GetValidEventByInternalName("soon"), nullptr);
}

// After the second list, "still" keeps its wait of 15 seconds, "moving" has a new one of 30, and
// that of "gone" is cancelled. So the first 20 seconds bring id 5 alone, and the next 20 bring id
// 6; id 4 isn't heard.
TEST_F(LiveOpsEventsTest, AnnounceTheirEndOnceAlsoIfItMoves) {
  StartToLobby();
  const Json still = Event("still", 15), gone = Event("gone", 15);
  List({still, gone, Event("moving", 15)});
  Refresh();
  List({still, Event("moving", 30)});
  Refresh();
  TakeHeard();
  _stage.Wait(20);
  EXPECT_THAT(TakeHeard(), ElementsAre("ended 5"));
  _stage.Wait(20);
  EXPECT_THAT(TakeHeard(), ElementsAre("ended 6"));
}

TEST_F(LiveOpsEventsTest, FollowWhatTheServerAnswers) {
  StartToLobby();
  const ScriptedAnswer list = _answer;
  // Each row starts from the state that the row before has left. The answer without a list
  // therefore still shows two events, those of the row above it, and so does the failure at the
  // end. IsRepeated tells whether the client fetches again by itself.
  const struct {
    const char* What;
    ScriptedAnswer Answer;
    std::size_t Listed;
    bool HasChannel;
    bool IsRepeated;
  } table[] = {
      {"no event", {.Status = 422}, 0, false, false},
      {"a list", list, 2, true, false},
      {"an answer without a list", {.Body = R"({"events": {}})"}, 2, true, false},
      {"nothing", {.Body = "{}"}, 0, false, false},
      {"a list again", list, 2, true, false},
      {"a failure", {.Status = 500}, 2, true, true},
  };
  for (const auto& each : table) {
    SCOPED_TRACE(each.What);
    _answer = each.Answer;
    Refresh();
    _stage.Wait(0.5f);
    EXPECT_EQ(Model().ActiveEvents()->size(), each.Listed);
    EXPECT_EQ(IsChannelOpen(), each.HasChannel);
    // Counted after the refresh, so that any further request in the next 4 seconds is the client's
    // own.
    const std::size_t before = Fetches();
    _stage.Wait(4);
    EXPECT_EQ(Fetches() > before, each.IsRepeated);
  }
}

// The test doesn't refresh. The client connects again by itself, and since the attempt that
// followed the last list is long done, OnConnected asks for a new one.
TEST_F(LiveOpsEventsTest, FetchTheListAgainWhenTheirChannelHasBeenClosed) {
  StartToLobby();
  List({Event("lagoon", 1000)});
  DropChannel();
  _stage.WaitUntil([&] { return Model().ActiveEvents()->size() == 1; }, 20);
}

// Starts without events and so without a channel. The first connection is lost before it is of any
// use, and the shorter list must still arrive without another call of Refresh.
TEST_F(LiveOpsEventsTest, FetchTheListAgainWhenTheirChannelOpensLate) {
  const ScriptedAnswer list = std::exchange(_answer, {.Status = 422});
  StartToLobby();
  _answer = list;
  Refresh();
  _stage.WaitUntil([&] { return IsChannelOpen(); });
  DropChannel();  // before it is subscribed
  List({Event("lagoon", 1000)});
  _stage.WaitUntil([&] { return Model().ActiveEvents()->size() == 1; }, 20);
}

// Each answer names another address, events1, events2 and so on. If a connection to a new address
// counted as a reconnection, it would fetch a list with the next address, and this would go on
// without end.
TEST_F(LiveOpsEventsTest, AreNotFetchedAgainBecauseTheirChannelHasMoved) {
  int lists = 0;
  _stage.Backend().Answer(kRoute, [&](const SentRequest&) {
    List({Event("lagoon", 1000)}, "wss://events" + std::to_string(++lists) + ".test");
    return _answer;
  });
  StartToLobby();
  Refresh();
  _stage.Wait(1);
  const std::size_t before = Fetches();
  _stage.Wait(20);
  EXPECT_EQ(Fetches(), before);
}

// StartService returns before it initialises the service, so there is neither a request nor an
// analytics event about the start.
TEST_F(LiveOpsEventsTest, AreNotFetchedWithoutAnAddress) {
  _stage.Settings["liveops"] = JsonObject{{"liveops_server_url", ""}};
  StartToLobby();
  _stage.Wait(10);
  EXPECT_EQ(Fetches(), 0u);
  EXPECT_EQ(_stage.Logged("liveops_init").size(), 0u);
}

// Reset keeps the events for the same player, so it has to be the refusal after the restart that
// empties the list.
TEST_F(LiveOpsEventsTest, AreGoneIfARestartFindsNone) {
  StartToLobby();
  _answer = {.Status = 422};
  _stage.Restart();
  _stage.WaitForLobby();
  EXPECT_EQ(Model().ValidateEvent("lagoon"), Validation::EventNotFound);
}

// The first and the last date that can be written this way. The time left must come out far below
// zero for one and thousands of years long for the other, without overflowing.
TEST_F(LiveOpsEventsTest, MayHaveAnyEndDate) {
  StartToLobby();
  List({Json(JsonObject{{"internal_name", "first"}, {"end_date", "0001-01-01T00:00:00Z"}}),
        Json(JsonObject{{"internal_name", "last"}, {"end_date", "9999-12-31T23:59:59Z"}})});
  Refresh();
  EXPECT_EQ(Model().ValidateEvent("first"), Validation::Expired);
  EXPECT_EQ(Model().ValidateEvent("last"), Validation::Ok);
}

// Logged counts the attempts, including the two that are refused. With 5 seconds between them
// there is still one after 4 seconds and two after 6. The third succeeds, so the last 20 seconds
// add no fourth.
TEST_F(LiveOpsEventsTest, LogAFailedStartAgainAfterSomeSeconds) {
  int failures = 2;
  _stage.Backend().Answer("POST /api/events/log", [&](const SentRequest& request) {
    // Other analytics events are accepted and don't use up the two failures.
    const bool isOurs = request.Body.find("liveops_init_completed") != std::string::npos;
    return ScriptedAnswer{.Status = isOurs && failures-- > 0 ? 400 : 200, .Body = "{}"};
  });
  _stage.Start();
  const auto logged = [&] { return _stage.Logged("liveops_init_completed").size(); };
  _stage.WaitUntil([&] { return logged() == 1; }, 60);
  _stage.Wait(4);
  EXPECT_EQ(logged(), 1u);
  _stage.Wait(2);
  EXPECT_EQ(logged(), 2u);
  _stage.Wait(20);
  EXPECT_EQ(logged(), 3u);
}

// Four rewards hold two kinds of currency, so the count is 2. The item isn't a currency, and is
// fetched by an update of its own.
TEST_F(LiveOpsEventsTest, PayOutWhatTheirPageHasReported) {
  StartToLobby();
  Model().ExecutePendingRewardCallbacks();
  EXPECT_THAT(TakeHeard(), ElementsAre("0"));

  Model().ReportEventLaunched("lagoon");
  for (const auto& each :
       {rewards::samples::Gems(), rewards::samples::Coins(), rewards::samples::Coins(), rewards::samples::Item({})}) {
    Model().AddReward(each);
  }
  const std::size_t updates = _stage.Backend().Sent("POST /api/game_updates").size();
  Model().ExecutePendingRewardCallbacks();
  EXPECT_THAT(TakeHeard(), ElementsAre("2"));
  _stage.Wait(1);
  // Coins come before gems although the gems were added first, because the payout goes through the
  // currencies in a fixed order.
  EXPECT_THAT(TakeHeard(), ElementsAre("lagoon " + std::to_string(static_cast<int>(RewardType::Coins)),
                                       "lagoon " + std::to_string(static_cast<int>(RewardType::Gems))));
  EXPECT_GE(_stage.Backend().Sent("POST /api/game_updates").size(), updates + 2) << "one for the player, one for items";

  Model().AddReward(rewards::samples::Coins());
  // The count is announced before the update is sent, so it is heard all the same. RewardCollected
  // waits for the answer and doesn't come.
  _stage.Backend().AnswerOnce("POST /api/game_updates", {.Status = 500});
  Model().ExecutePendingRewardCallbacks();
  _stage.Wait(5);
  EXPECT_THAT(TakeHeard(), ElementsAre("1"));
}

// Compares two restarts. With the same player, the event objects stay and the pending rewards go;
// with another player, the events, the launched event and the channel go as well.
TEST_F(LiveOpsEventsTest, SurviveARestartOfTheSamePlayerOnly) {
  StartToLobby();
  const auto lagoon = Model().ActiveEvents()->at(0);
  Model().ReportEventLaunched("lagoon");
  Model().AddReward(rewards::samples::Coins());
  _stage.Restart();
  _stage.WaitForLobby();
  EXPECT_EQ(Model().ActiveEvents()->at(0), lagoon);
  // One request for the start and one for the restart: opening the channel has added none.
  EXPECT_EQ(Fetches(), 2u);
  TakeHeard();
  Model().ExecutePendingRewardCallbacks();
  EXPECT_THAT(TakeHeard(), ElementsAre("0")) << "the restart has counted the coins";
  // Left pending on purpose, so that the first payout of the next player shows a 0 and not this
  // reward.
  Model().AddReward(rewards::samples::Coins());

  PlayAs("2002");
  _stage.Get<device::IApplicationContext>().SetApiToken("other");
  _answer = {.Status = 422};
  _stage.Restart();
  _stage.WaitForLobby();
  const SentRequest last = _stage.Backend().Sent(kRoute).back();
  EXPECT_EQ(last.Parameter("token") + ' ' + last.Parameter("game_account_id"), "other 2002");
  // Null and not empty: the list was dropped with the former player, so the refusal had nothing to
  // empty.
  EXPECT_EQ(Model().ActiveEvents(), nullptr);
  EXPECT_FALSE(IsChannelOpen());

  TakeHeard();
  Model().ExecutePendingRewardCallbacks();
  Model().AddReward(rewards::samples::Coins());
  Model().ExecutePendingRewardCallbacks();
  _stage.Wait(1);
  // The space at the start follows an empty event name, as the new player has launched no event
  // yet.
  EXPECT_THAT(TakeHeard(), ElementsAre("0", "1", " " + std::to_string(static_cast<int>(RewardType::Coins))));
}

}  // namespace
}  // namespace qs::liveops
