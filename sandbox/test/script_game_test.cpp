/*
 * Plays the sandbox's script game through the connection that the rendering layer offers, and
 * checks the events that come back. Open registers a session with the server, sends createGame and
 * waits for the first event. Send and Click then pass commands and buttons in, while the callback
 * collects event names in _events. EventsOf lets stage time pass and takes that list, so each
 * expectation holds the full sequence since the last one. A separate test covers how script text
 * is split into calls.
 */
#include <gmock/gmock.h>

#include "client/features/script_rendering/bridge/pellacor_connection.h"
#include "client/features/script_rendering/bridge/tessaline_native_factory.h"
#include "client/features/script_rendering/materials/materials_factory.h"
#include "engine/engine.h"
#include "engine/files/folders.h"
#include "engine/files/path.h"
#include "engine/input/virtual_screen.h"
#include "engine/scene/scene.h"
#include "engine/testing/device/fake_platform.h"
#include "engine/testing/net/scripted_backend.h"
#include "engine/testing/net/scripted_push_server.h"
#include "engine/testing/stage.h"
#include "sandbox/backend/games.h"
#include "sandbox/backend/script_game_art.h"
#include "sandbox/backend/script_games.h"
#include "sandbox/games/native_libraries.h"
#include "sandbox/games/reels_pages.h"
#include "sandbox/games/script_calls.h"

namespace qs::sandbox {
namespace {

using namespace script_rendering;
using testing::ElementsAre;

TEST(ScriptCallsTest, ReadsWhatTheClientEvaluates) {
  // Strings hold a bracket, a semicolon and an escaped quote, none of which may end a call, and
  // the double semicolon must not yield an empty one.
  const auto calls = ReadScriptCalls(
      "pellacor.Game.gameClient.legacy.spin();window.frontendTimerActive = false;;"
      "a.onMouseClick({buttonState:0,position:{x:12,y:-3.5}});"
      "a.f('it\\'s ('); g(\"x;y\", undefined, [1,2],[])");
  std::vector<std::string> texts;
  // Only the last name of a path is kept. An assignment reads as a call with the new value as its
  // argument: window.frontendTimerActive = false becomes frontendTimerActive[false].
  for (const ScriptCall& each : calls) texts.push_back(each.Function + Json(each.Arguments).ToString());
  EXPECT_THAT(texts, ElementsAre("spin[]", "frontendTimerActive[false]",
                                 R"(onMouseClick[{"buttonState":0,"position":{"x":12,"y":-3.5}}])", R"(f["it's ("])",
                                 R"(g["x;y",null,[1,2],[]])"));
  // A path that neither calls nor assigns anything is an error.
  EXPECT_THROW(ReadScriptCalls("pellacor.Game"), JsonException);
}

// The sandbox's script game with its backend and the real rendering layer, but without the client around them.
class ScriptGameTest : public testing::Test {
 protected:
  ScriptGameTest() {
    _stage.Platform().Folders->InstalledData = "sandbox/content";
    UseNativeLibraries();
    // Moves the backend on by one frame's time at the start of each frame, so that its time runs
    // with the stage's.
    _stage.Engine().At(Moment::Begin) += [this] { _backend.Step(Stage::kFrameSeconds); };
    // The settings are not tied to an object, so those of an earlier test would otherwise still
    // apply.
    TessalineNativeFactory::Settings() = {};
    _connection = &TessalineNativeFactory::Setup(MaterialsFactory::Platform::Android, false);
    _connection->SetExternalTouchEvents(true);
    _connection->SetCallbackHandler([this](const std::string& name, const std::string& payload) {
      // Left out of the list so that Open does not stop waiting at it. Its payload still replaces
      // _lastPayload.
      if (name != "loading") _events.push_back(name);
      _lastPayload = payload;
    });
  }

  void Open(JsonObject changes = {}) {
    // The session has to be opened first, because the server's answer holds the addresses for the
    // configuration.
    const JsonObject provider = Server().Open(*FindGameBySetId(107), "s1");
    const JsonObject configuration{{"pellacor-url", provider.at("pellacor_url")},
                                   {"service-url", provider.at("server_host")},
                                   {"game-session-id", "s1"},
                                   {"game-cache-path", JoinPath(_stage.Platform().Folders->Persistent, "game_cache")},
                                   {"balance", 350},
                                   {"betIndex", 0},
                                   {"minBetLevel", -1},
                                   {"maxBetLevel", -1},
                                   {"bets", JsonArray{5, 10}},
                                   {"scale_factors", JsonArray{20, 20}},
                                   {"gameWidth", _stage.Screen().Width()},
                                   {"gameHeight", _stage.Screen().Height()}};
    // Entries in changes win over the defaults, which is how a test asks for a session that the
    // server does not know.
    Send("createGame", Merged(configuration, changes).ToString());
    // The event stays in _events, so the first EventsOf of a test begins with it.
    _stage.WaitUntil([this] { return !_events.empty(); });
  }
  ScriptGames& Server() { return _backend.Get<ScriptGames>(); }
  void Send(const std::string& command, const std::string& payload = "") {
    _connection->MessageFromLobby(command, payload);
  }
  void Click(const std::string& button) { _connection->SendButtonEvent(button, "Short"); }
  std::vector<std::string> EventsOf(float seconds) {
    _stage.Wait(seconds);
    return std::exchange(_events, {});
  }

  // The events of one whole round, in order. As the match is exact, a second round or a missing
  // step fails it.
  static auto IsRound() {
    return ElementsAre("playStarted", "roundStarted", "serverResponse", "roundEnded", "roundPresented", "playEnded");
  }

  Stage _stage;
  // Built from parts of _stage, which must therefore be declared before it.
  Backend _backend{_stage.Backend(), _stage.PushServer(), {"https://sandbox.test", "wss://push.test"}};
  // Installed with the members and so before the constructor's body sets up the connection.
  const std::shared_ptr<ReelsPages> _pages = ReelsPages::Install();
  Handle<IPellacorConnection> _connection;
  std::vector<std::string> _events;
  std::string _lastPayload;
};

TEST_F(ScriptGameTest, PlaysRoundsThatItsServerDecides) {
  Open();
  EXPECT_THAT(EventsOf(1), ElementsAre("stakeChanged", "loaded"));
  Click("ButtonDeckScene.SpinButton");
  Click("ButtonDeckScene.SpinButton");  // ignored during the round
  EXPECT_THAT(EventsOf(5), IsRound());

  Click("ButtonDeckScene.IncrementBetButton");
  Click("ButtonDeckScene.IncrementBetButton");  // there are only two bets
  EXPECT_THAT(EventsOf(1), ElementsAre("stakeChanged"));
  Click("ButtonDeckScene.SpinButton");
  _stage.Wait(0.2f);
  Click("ButtonDeckScene.StopButton");
  // The stop button must end the round within a second. This wait takes no events, so the next
  // line still sees the round from its start.
  _stage.WaitUntil([this] { return _events.back() == "roundEnded"; }, 1);
  EXPECT_THAT(EventsOf(3), IsRound());
  EXPECT_EQ(Server().Rounds().at(0).Win, 300);
  // The second bet of 10 times its scale factor of 20.
  EXPECT_EQ(Server().Rounds().at(1).Wager, 200);

  // One less than the wager of 200, so the round must not start.
  Send("updateBalance", "[199]");
  Click("ButtonDeckScene.SpinButton");
  EXPECT_THAT(EventsOf(1), ElementsAre("balanceInsufficient"));
  Click("UPIScene.GameRulesButton");
  Click("ButtonDeckScene.SpinButton");  // ignored while the rules are shown
  EXPECT_THAT(EventsOf(1), ElementsAre("notifyGameRulesActive"));
}

TEST_F(ScriptGameTest, PlaysByItselfUntilItIsStopped) {
  Open();
  Send("triggerAutoPlay", "[true]");
  _stage.WaitUntil([this] { return Server().Rounds().size() == 3; });
  Send("triggerAutoPlay", "[false]");
  const auto events = EventsOf(5);
  // The whole series is one play: it starts once, presents three rounds and ends once. The third
  // round is already with the server when the series is stopped, and is still finished.
  EXPECT_EQ(std::ranges::count(events, "playStarted"), 1);
  EXPECT_EQ(std::ranges::count(events, "roundPresented"), 3);
  EXPECT_EQ(events.back(), "playEnded");
}

TEST_F(ScriptGameTest, FinishesARoundAfterALostConnection) {
  Open();
  // Drops the events of the opening, so that the next list starts with the click.
  EventsOf(1);
  Server().IsReachable = false;
  Click("ButtonDeckScene.SpinButton");
  EXPECT_THAT(EventsOf(2), ElementsAre("playStarted", "roundStarted", "connectionDropped"));
  Send("reconnectSocket");
  // A failed attempt reports the lost connection again, but does not end the round.
  EXPECT_THAT(EventsOf(2), ElementsAre("connectionDropped"));
  Server().IsReachable = true;
  Send("reconnectSocket");
  EXPECT_THAT(EventsOf(5),
              ElementsAre("connectionRecovered", "serverResponse", "roundEnded", "roundPresented", "playEnded"));
  // The round goes on where it stopped and is not played a second time.
  EXPECT_EQ(Server().Rounds().size(), 1u);
}

TEST_F(ScriptGameTest, ReportsWhatItsServerRefuses) {
  Open({{"game-session-id", "unknown"}});
  // A refused game is also reported as loaded. Only the payload tells the failure, and
  // stakeChanged is missing.
  EXPECT_THAT(EventsOf(1), ElementsAre("loaded"));
  EXPECT_EQ(_lastPayload, R"({"success":false})");
}

// The client has this switched off for its own games.
TEST_F(ScriptGameTest, IsReplacedAfterACrashOfItsPage) {
  Open({{"watchdog-timer", true}, {"webkit-autorecovery", true}});
  EXPECT_THAT(EventsOf(20), ElementsAre("stakeChanged", "loaded"));
  _pages->Crash();
  // The replacement announces its stake but not a second "loaded", so whoever listens must not
  // wait for that after a crash.
  EXPECT_THAT(EventsOf(20), ElementsAre("stakeChanged"));
  Click("ButtonDeckScene.SpinButton");
  EXPECT_THAT(EventsOf(5), IsRound());
  // The replacement must also have brought the background's texture back.
  EXPECT_TRUE(MaterialsFactory::Instance()->GetTextureMaterial(kBackground));
}

TEST_F(ScriptGameTest, EndsWithACrashOfItsPage) {
  Open({{"watchdog-timer", true}});
  _pages->Crash();
  // Without webkit-autorecovery the same crash ends in an error. The events of the opening come
  // first because nothing has taken them yet.
  EXPECT_THAT(EventsOf(20), ElementsAre("stakeChanged", "loaded", "error"));
}

}  // namespace
}  // namespace qs::sandbox
