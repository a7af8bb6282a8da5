/*
 * Checks how the names and JSON texts of a game become typed events. FakePellacorPlatform stands
 * in for the game: its Send reaches the handler that MakePellacorEvents has installed. Listeners
 * write what they receive to _heard, and the tests compare that list and the recorded log with
 * what they expect. A dropped event shows up as a warning and as nothing heard.
 */
#include "client/features/script_slots/bridge/pellacor_events.h"

#include <gmock/gmock.h>

#include "base/exception.h"
#include "base/format.h"
#include "client/features/script_slots/testing/fake_pellacor_platform.h"
#include "engine/testing/device/fake_platform.h"
#include "engine/testing/device/recording_log.h"

namespace qs::script_slots {
namespace {

using testing::ElementsAre;
using testing::IsEmpty;

class PellacorEventsTest : public testing::Test {
 protected:
  // Empties the list as well, so each check sees only what was heard since the last one.
  std::vector<std::string> TakeHeard() { return std::exchange(_heard, {}); }
  // Writes down what the next event carries.
  template <class... Args>
  void Hear(Event<Args...>& event, auto describe) {
    // An event without a payload calls describe with no arguments, so one helper serves both kinds
    // of event.
    event += [this, describe](const auto&... payload) { _heard.push_back(describe(payload...)); };
  }
  std::vector<std::string> Warnings() {
    std::vector<std::string> warnings;
    // The log also holds a debug line for each known event, so the warnings are picked out by
    // their prefix.
    for (const std::string& each : _platform.Log->Texts(LogKind::Log)) {
      if (each.starts_with("[Warning]")) warnings.push_back(each);
    }
    return warnings;
  }

  // Declared first, so that it exists before the logger and the events are made and outlives them.
  FakePlatform _platform;
  FakePellacorPlatform _game;
  const std::shared_ptr<IPellacorEvents> _events = MakePellacorEvents(_game, Make<slots::SlotGameLogger>());
  std::vector<std::string> _heard;
};

TEST_F(PellacorEventsTest, ReadsEachEvent) {
  IPellacorEvents& e = *_events;
  // The events that carry no payload. Their listeners stay attached through the loop, so a name
  // that also raised one of the earlier events would add a second entry and fail the check.
  const std::pair<const char*, Event<>*> plain[] = {
      {"autoPlayToggled", &e.AutoPlayToggled},     {"playEnded", &e.PlayEnded},
      {"featureStarted", &e.PlayFeatureStarted},   {"featureEnded", &e.PlayFeatureEnded},
      {"roundPresented", &e.RoundPresented},       {"requestExitGame", &e.RequestExitGame},
      {"connectionDropped", &e.ConnectionDropped}, {"connectionRecovered", &e.ConnectionRecovered},
      {"recoveryStarted", &e.RecoveryStarted}};
  for (const auto& [name, event] : plain) {
    // Captures the name by value, since the listener outlives this pass of the loop.
    Hear(*event, [name] { return std::string(name); });
    _game.Send(name);
    EXPECT_THAT(TakeHeard(), ElementsAre(name));
  }

  Hear(e.BalanceInsufficient, [](auto& each) { return Format("{0} {1}", each.Balance, each.Stake); });
  Hear(e.Error, [](auto& each) { return Format("{0} {1} {2}", each.Code, each.Message, each.IsFatal); });
  Hear(e.Loaded, [](auto& each) { return Format("{0}", each.Success); });
  Hear(e.LoadingProgress, [](auto& each) { return Format("{0}", each.Progress); });
  Hear(e.NotifyGameRulesActive, [](auto& each) { return Format("{0}", each.IsActive); });
  Hear(e.PlayStarted, [](auto& each) { return Format("{0}", each.IsAutoPlaying); });
  Hear(e.RecoveryEnded, [](auto& each) { return Format("{0}", each.Success); });
  Hear(e.RoundStarted, [](auto& each) { return Format("{0}", each.Wager); });
  Hear(e.StakeChanged, [](auto& each) { return Format("{0}", each.TotalBet); });
  Hear(e.ServerResponse, [](auto& each) { return each.Api + " " + each.Data; });
  Hear(e.OpenKeyboard, [](auto& each) {
    const OpenKeyboardConfig& config = each.InputConfig;
    // The keyboard type is written as its number, which ties the table of names to the enum:
    // "NumberPad" must give 4 and "OneTimeCode" 12.
    return Format("{0} {1} {2} ", each.TokenName, config.MinInputLength, config.MaxInputLength) +
           std::to_string(static_cast<int>(config.KeyboardType));
  });
  Hear(e.KeyboardCancelled, [](auto& each) { return each.TokenName; });
  // Each case gives an event's name, its JSON and the text that the listener above makes of it.
  // The wager 9007199254740993 is 2^53 + 1, which a double cannot hold, so the case fails if the
  // number is ever read as one. The members of "error" come in another order than the fields,
  // since they are found by name.
  const struct {
    const char* Name;
    const char* Parameters;
    const char* Payload;
  } cases[] = {
      {"balanceInsufficient", R"({"balance":50,"stake":100.5})", "50 100.5"},
      {"error", R"({"fatal":true, "code":0, "message":"stuck"})", "0 stuck True"},
      {"loaded", R"({"success": true})", "True"},
      {"loading", R"({"percentage":62.5})", "62.5"},
      {"notifyGameRulesActive", R"({"activeState":true})", "True"},
      {"playStarted", R"({"autoplayActive":false})", "False"},
      {"recoveryEnded", R"({"success":false})", "False"},
      {"roundStarted", R"({"wager":9007199254740993})", "9007199254740993"},
      {"stakeChanged", R"({"value":500})", "500"},
      {"serverResponse", R"({"api":"settle_bet","data":{"body": {}, "a": 1}})", R"(settle_bet {"body":{},"a":1})"},
      {"serverResponse", R"({"api":"settle_bet", "data":{}})",
       R"(settle_bet (malformed) {"api":"settle_bet","data":{}})"},
      {"serverResponse", R"({"data":{"body":null}})", R"(missing {"body":null})"},
      {"openKeyboard",
       R"({"tokenName":"pet","inputConfig":[{"minInputLength":2,"maxInputLength":12,"keyboardType":"NumberPad"}]})",
       "pet 2 12 4"},
      {"openKeyboard",
       R"({"tokenName":"","inputConfig":[{"minInputLength":0,"maxInputLength":0,"keyboardType":"OneTimeCode"}]})",
       " 0 0 12"},
      {"keyboardCanceled", R"({"tokenName":"pet"})", "pet"},
      {"keyboardCanceled", "{}", ""},
  };
  for (const auto& each : cases) {
    _game.Send(each.Name, each.Parameters);
    EXPECT_THAT(TakeHeard(), ElementsAre(each.Payload)) << each.Name;
  }
  // Checked once for the whole test: no readable event may leave a warning, not even a malformed
  // server response or a cancellation without a token.
  EXPECT_THAT(Warnings(), IsEmpty());
}

TEST_F(PellacorEventsTest, DropsAnEventThatItCannotRead) {
  _game.Send("roundStarted", "{}");  // nobody listens, so it is not read
  EXPECT_THAT(Warnings(), IsEmpty());
  // With a listener attached, the same "{}" that passed silently above has to be read, and fails.
  _events->RoundStarted += [this](const RoundStartedPayload&) { _heard.emplace_back("round"); };
  _events->OpenKeyboard += [this](const OpenKeyboardPayload&) { _heard.emplace_back("keyboard"); };
  // In turn: no text, an array in place of an object, a missing member, a string in place of a
  // number, and a number far above the 64-bit limit of about 9.2e18.
  for (const char* bad : {"", "[100]", "{}", R"({"wager":"100"})", R"({"wager":1e30})"}) {
    // Cleared in each pass, so that the single warning belongs to this input.
    _platform.Log->Clear();
    _game.Send("roundStarted", bad);
    EXPECT_THAT(Warnings(), testing::SizeIs(1)) << bad;
  }
  _platform.Log->Clear();
  // All other members are valid, so the lower-case keyboard name is the only cause of the warning.
  _game.Send("openKeyboard",
             R"({"tokenName":"a","inputConfig":[{"minInputLength":2,"maxInputLength":9,"keyboardType":"numberpad"}]})");
  EXPECT_THAT(Warnings(), ElementsAre("[Warning]PellacorEvents:EventCallbackHandler Exception: "
                                      "Cannot parse numberpad to type: KeyboardType"));
  // Neither listener ran, since a payload is read in full before the event is raised.
  EXPECT_THAT(_heard, IsEmpty());
}

TEST_F(PellacorEventsTest, AFailingListenerDoesNotReachTheGame) {
  // The exception comes from the listener and not from reading. Send has to return normally, and
  // only the message is left, in the log.
  _events->PlayEnded += [] { throw InvalidOperationException("no lobby"); };
  _game.Send("playEnded");
  EXPECT_THAT(Warnings(), ElementsAre("[Warning]PellacorEvents:EventCallbackHandler Exception: no lobby"));
}

TEST_F(PellacorEventsTest, LogsNoSecretsAndNoUnknownEvents) {
  // Nobody listens, yet the event is logged, because logging comes before the check for listeners.
  // The list has exactly one line, so the unknown event leaves no trace.
  _game.Send("roundStarted", R"({"wager":1,"signature":"sig"})");
  _game.Send("unknown");
  EXPECT_THAT(
      _platform.Log->Texts(LogKind::Log),
      ElementsAre(R"([Debug]PellacorEvents:EventCallbackHandler: roundStarted, {"wager":1,"signature":"***"})"));
}

TEST_F(PellacorEventsTest, RaisesNothingOnceDisposed) {
  // Disposes from inside the listener, while the handler is still running. The first event must
  // finish cleanly and the second must not be heard, which leaves a single entry.
  _events->PlayEnded += [this] {
    _heard.emplace_back("ended");
    _events->Dispose();
  };
  _game.Send("playEnded");
  _game.Send("playEnded");
  EXPECT_THAT(_heard, ElementsAre("ended"));
}

}  // namespace
}  // namespace qs::script_slots
