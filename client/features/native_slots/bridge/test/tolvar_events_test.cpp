/*
 * Checks how the slot engine's events, sent as a name and a JSON text, reach typed listeners, and
 * how ClearJsonFloats rewrites the numbers in such a text. A typical test subscribes to an event,
 * sends it through the fake engine and compares what the listener kept or what the log holds. An
 * event sent on the main thread is delivered inside the call, while one from another thread waits
 * until the stage steps. Delivery goes to the events object made last, so the order of making,
 * replacing and disposing them matters.
 */
#include "client/features/native_slots/bridge/tolvar_events.h"

#include <gmock/gmock.h>

#include <thread>

#include "base/json.h"
#include "base/main_thread.h"
#include "client/core/utils/scheduling/main_thread_scheduler.h"
#include "client/features/native_slots/bridge/impl/clear_json_floats.h"
#include "client/features/native_slots/bridge/impl/tolvar_events.h"
#include "client/features/native_slots/bridge/testing/fake_tolvar_platform.h"
#include "engine/testing/device/fake_platform.h"
#include "engine/testing/device/recording_log.h"
#include "engine/testing/stage.h"

namespace qs::native_slots {
namespace {

using testing::ElementsAre;
using testing::HasSubstr;
using testing::StartsWith;

// Members are built in the order of their declaration: the stage must exist before the scheduler
// is added to its canvas, and MakeEvents uses the engine, the logger and the scheduler, so _events
// has to stay last.
class TolvarEventsTest : public testing::Test {
 protected:
  std::shared_ptr<ITolvarEvents> MakeEvents() { return MakeTolvarEvents(_engine, _logger, _scheduler); }
  std::vector<std::string> Log() { return _stage.Platform().Log->Texts(LogKind::Log); }

  Stage _stage;
  FakeTolvarPlatform _engine;
  const std::shared_ptr<slots::SlotGameLogger> _logger = Make<slots::SlotGameLogger>();
  const std::shared_ptr<utils::MainThreadScheduler> _scheduler =
      Self(&_stage.Canvas().Add<utils::MainThreadScheduler>());
  std::shared_ptr<ITolvarEvents> _events = MakeEvents();
};

TEST_F(TolvarEventsTest, ReadsSignedPayloadsAndKeepsTheirText) {
  std::optional<RoundStartedPayload> started;
  std::optional<RoundEndedPayload> ended;
  // Copies the payload, so that the checks below don't depend on the pointer after the listener
  // has returned.
  _events->RoundStarted += [&](const RoundStartedPayload* each) { started = *each; };
  _events->RoundEnded += [&](const RoundEndedPayload* each) { ended = *each; };
  // The token is 2^53 + 1, the first whole number that a double cannot hold. Reading it through a
  // double would give 9007199254740992.
  _engine.Send("roundStarted", R"({"wager_per_level":[50.0,50.0],"wager":100.0,"token":9007199254740993,
                                   "tolvar_session_id":"s","signature":"abc","Unknown":{"x":1.0}})");
  ASSERT_TRUE(started);
  EXPECT_EQ(started->Wager, 100);
  EXPECT_THAT(started->WagerPerLevel, ElementsAre(50, 50));
  EXPECT_EQ(started->Token, 9007199254740993);
  EXPECT_EQ(started->SessionId, "s");
  EXPECT_EQ(started->Signature, "abc");
  // The kept text still has the member that no field reads. Its 1.0 stays as it is because it sits
  // in a nested object, while the wagers at the top level and in a top-level array lose their
  // fraction.
  EXPECT_EQ(Json::Parse(started->OriginalJson).ToString(),
            R"({"wager_per_level":[50,50],"wager":100,"token":9007199254740993,)"
            R"("tolvar_session_id":"s","signature":"abc","Unknown":{"x":1.0}})");

  // WIN in capitals still fills Win, so the case of a member's name doesn't matter here. The
  // global data is absent and must stay empty instead of becoming a default payload.
  _engine.Send("roundEnded", R"({"WIN":50,"persistent_game_data":{"persistent_data":"d","updated":true}})");
  ASSERT_TRUE(ended && ended->PersistentGameData);
  EXPECT_EQ(ended->Win, 50);
  EXPECT_EQ(ended->PersistentGameData->PayloadData, "d");
  EXPECT_TRUE(ended->PersistentGameData->Updated);
  EXPECT_FALSE(ended->PersistentGlobalData);
}

TEST_F(TolvarEventsTest, ReadsTheOtherPayloads) {
  std::vector<std::string> heard;
  // Joins the texts of its arguments without a separator: 17, "x" and true become "17xTrue".
  const auto note = [&](const auto&... values) { heard.push_back((Format("{0}", values) + ... + "")); };
  // The second value tells an absent flag from one that is false: {} gives "FalseFalse", and a
  // sent true gives "TrueTrue".
  _events->AutoPlayToggled += [&](const auto* each) { note(each->Enabled.value_or(false), each->Enabled.has_value()); };
  _events->BalanceInsufficient += [&](const auto* each) { note(each->Balance, ",", each->Stake); };
  _events->CollectJackpotWin += [&](const auto* each) { note(each->WinId); };
  _events->Error += [&](const auto* each) { note(each->Code, each->Message, each->Fatal); };
  _events->LoadingProgress += [&](const auto* each) { note(each->Progress); };
  // A status may arrive as a number or as a name: -3 is noted as "-3d", and "Completed" as "2"
  // with no data after it.
  _events->RecoveryStatusChanged += [&](const auto* each) { note(static_cast<int>(each->Status), each->Data); };
  _events->FeatureTotalWinChanged +=
      [&](const auto* each) { note(each->AccumulatedWin.value_or(-1), each->FeatureName); };
  _events->FeatureStarted += [&] { note("feature"); };

  // The win id 4294967295 is the largest 32-bit unsigned number and would not fit a signed int.
  // Events without a payload type accept an empty text as well as an object. Twelve events go out
  // and eleven are heard, since the names of events, unlike that of the WIN member above, are
  // matched with their case.
  const std::pair<const char*, const char*> sent[] = {
      {"autoPlayToggled", "{}"},
      {"autoPlayToggled", R"({"enabled":true})"},
      {"balanceInsufficient", R"({"balance":12.5,"stake":100.0})"},
      {"collectJackpotWin", R"({"winID":4294967295})"},
      {"error", R"({"code":17,"message":"x","fatal":true})"},
      {"loading", R"({"percentage":33.5})"},
      {"recoveryStatus", R"({"status":-3,"data":"d"})"},
      {"recoveryStatus", R"({"status":"Completed"})"},
      {"featureTotalWinChanged", R"({"accumulated_win":null,"feature_name":"f"})"},
      {"featureStarted", ""},
      {"featureStarted", R"({"any":"thing"})"},
      {"featurestarted", ""},  // no such event
  };
  for (const auto& [name, payload] : sent) _engine.Send(name, payload);
  EXPECT_THAT(heard, ElementsAre("FalseFalse", "TrueTrue", "12.5,100", "4294967295", "17xTrue", "33.5", "-3d", "2",
                                 "-1f", "feature", "feature"));
}

TEST_F(TolvarEventsTest, LogsABadPayloadOrListenerAndGoesOn) {
  std::vector<std::int64_t> heard;
  _events->StakeChanged += [&](const StakeChangedPayload* each) {
    // Required throws on the null payload of an empty text, which yields the "no payload" reason.
    // The value 1 makes the listener itself throw, so both kinds of failure are covered.
    if (Required(each).Value == 1) throw TimeoutException("too late");
    heard.push_back(each->Value);
  };
  const std::pair<const char*, const char*> failures[] = {{"", "no payload"},
                                                          {"[1]", "Expected an object"},
                                                          {"{", ""},
                                                          {R"({"value":{}})", ""},
                                                          {R"({"value":1})", "too late"}};
  for (const auto& [payload, reason] : failures) {
    // Cleared for each payload, so that the last line of the log can only come from the current
    // one.
    _stage.Platform().Log->Clear();
    _engine.Send("stakeChanged", payload);
    EXPECT_THAT(Log().back(), StartsWith("[Error]TolvarEvents:Unhandled Exception occured on callback stakeChanged: "));
    EXPECT_THAT(Log().back(), HasSubstr(reason));
  }
  // The listener is still subscribed after five failures. The value 1 is missing from the list
  // because the exception came before push_back.
  _engine.Send("stakeChanged", R"({"value":2})");
  EXPECT_THAT(heard, ElementsAre(2));
}

TEST_F(TolvarEventsTest, LogsEachEventWithoutItsSecrets) {
  _stage.Platform().Log->Clear();
  _engine.Send("roundStarted", R"({"wager":1.0,"tolvar_session_id":"s","signature":"abc"})");
  // The logged text is the cleaned one, with 1.0 already turned into 1. The masks replace only the
  // logged values: the first test shows that listeners still get the session id and the signature.
  EXPECT_THAT(Log(), ElementsAre("[Debug]TolvarEvents:Cleaning JSON floats from roundStarted TOLVAR payload",
                                 "[Debug]TolvarEvents:TriggerCallback: roundStarted, {\n  \"wager\": 1,\n"
                                 "  \"tolvar_session_id\": \"***\",\n  \"signature\": \"***\"\n}"));
}

TEST_F(TolvarEventsTest, DeliversEventsOfOtherThreadsInOrderOnTheMainThread) {
  std::vector<int> codes;
  // The thread is joined before the listener is added, so both events are already waiting by then.
  // They reach it all the same, because listeners are looked up at delivery and not when the event
  // is sent.
  std::thread([&] {
    for (const char* payload : {R"({"code":1})", R"({"code":2})"}) _engine.Send("error", payload);
  }).join();
  _events->Error += [&](const ErrorPayload* each) {
    EXPECT_TRUE(MainThread::IsCurrent());
    codes.push_back(each->Code);
  };
  EXPECT_THAT(codes, ElementsAre());
  // A single step delivers both waiting events, in the order they were sent.
  _stage.Step();
  EXPECT_THAT(codes, ElementsAre(1, 2));
}

TEST_F(TolvarEventsTest, DropsEventsOnceDisposed) {
  int calls = 0;
  const auto count = [&] { ++calls; };
  // Keeps the first object alive and reachable after _events is replaced below.
  const auto old = _events;
  old->FeatureStarted += count;
  // This event is queued before Dispose and the one below is sent after it. Neither may be
  // counted.
  std::thread([&] { _engine.Send("featureStarted"); }).join();
  old->Dispose();
  _stage.Step();
  _engine.Send("featureStarted");
  EXPECT_EQ(calls, 0);

  // Disposing the events of an earlier game leaves those of the next one alone.
  _events = MakeEvents();
  // Made after _events, so this object is the current receiver when _events is disposed.
  const auto next = MakeEvents();
  next->FeatureStarted += count;
  _events->Dispose();
  TolvarEventSender().EventCallbackHandler("featureStarted", "");
  // The disposed first object shares this counter, so 1 also proves that its listener stayed
  // silent.
  EXPECT_EQ(calls, 1);
}

// The library's threads go on sending while games open and close.
TEST_F(TolvarEventsTest, MayBeReplacedWhileEventsArrive) {
  _logger->LoggingEnabled = false;
  // A jthread passes its own stop token to the function. Its destructor requests the stop and
  // joins, so the sending ends with the test at the latest.
  const auto send = [](const std::stop_token& stop) {
    while (!stop.stop_requested()) EventCallbackHandler("stakeChanged", R"({"value":1.0})");
  };
  std::vector<std::jthread> threads;
  for (int i = 0; i < 4; ++i) threads.emplace_back(send);

  // A plain integer is enough, because the listeners add to it on the main thread while the
  // senders only queue their events.
  std::int64_t sum = 0;
  for (int game = 0; game < 100; ++game) {
    _events = MakeEvents();
    _events->StakeChanged += [&](const StakeChangedPayload* each) { sum += each->Value; };
    _stage.Step();
    // Even games are disposed and odd ones merely replaced, so both ways of closing a game are
    // tried. The last game, 99, is odd and stays live, which lets the loop below end when one of
    // its events arrives.
    if (game % 2 == 0) _events->Dispose();
  }
  while (sum == 0) _stage.Step();
}

TEST(ClearJsonFloats, TurnsWholeNumbersIntoIntegers) {
  // A number counts as whole if it lies barely beyond its integer part: 7.00005 becomes 7 and
  // -2.00003 becomes -2, but 6.99995 is nearly one away from 6 and stays. Arrays are cleaned one
  // level deep, so [2.0] inside c is kept. 9223372036854775808 is 2^63, one more than a signed
  // 64-bit integer holds, and stays as well.
  const std::pair<const char*, const char*> cases[] = {
      {R"({"b":100.0,"a":0.0,"c":[50.0,1.5,[2.0]]})", R"({"b":100,"a":0,"c":[50,1.5,[2.0]]})"},
      {R"({"a":12.50,"b":7.00005,"c":6.99995,"d":-2.00003})", R"({"a":12.50,"b":7,"c":6.99995,"d":-2})"},
      {R"({"a":{"b":1.0},"c":"1.0","d":null,"e":true})", R"({"a":{"b":1.0},"c":"1.0","d":null,"e":true})"},
      {R"({"a":1e300,"b":-1e300,"c":1e3,"d":9223372036854775808.0})",
       R"({"a":1e300,"b":-1e300,"c":1000,"d":9223372036854775808.0})"},
      {"{}", "{}"},
  };
  // Parsing and printing again removes the indentation, so these cases compare only the values and
  // the texts of the numbers. The last check below covers the layout.
  for (const auto& [json, expected] : cases) EXPECT_EQ(Json::Parse(ClearJsonFloats(json)).ToString(), expected);
  EXPECT_EQ(ClearJsonFloats(""), "");
  EXPECT_EQ(ClearJsonFloats(R"({"a":[],"b":[1.0,{}]})"), "{\n  \"a\": [],\n  \"b\": [\n    1,\n    {}\n  ]\n}");
}

}  // namespace
}  // namespace qs::native_slots
