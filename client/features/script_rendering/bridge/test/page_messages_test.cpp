#include <gmock/gmock.h>

#include "client/features/script_rendering/bridge/callback_interface.h"
#include "client/features/script_rendering/bridge/tessaline_native_factory.h"
#include "client/features/script_rendering/bridge/testing/game_page.h"
#include "client/features/script_rendering/button_deck/game_status_manager.h"
#include "client/features/script_rendering/media/tessaline_sound_manager.h"
#include "engine/net/url.h"
#include "engine/testing/device/fake_device.h"
#include "engine/testing/device/fake_platform.h"
#include "engine/testing/log_lines.h"

namespace qs::script_rendering {
namespace {

using testing::ElementsAre;
using testing::HasSubstr;
using testing::IsEmpty;
using testing::Pair;
using testing::SizeIs;

const std::string kLegacy = "pellacor.Game.gameClient.legacy.";

class PageMessagesTest : public testing::Test {
 protected:
  // The game has loaded, so that the client sends it commands.
  void OpenAndLoad() {
    Page.Open();
    Page.SendEvent("loaded", JsonObject{{"success", true}});
    Stage.Step();
    Page.TakeScripts();
    Page.TakeEvents();
  }

  std::string Command(const std::string& name, const std::string& parameters = {}) {
    return Page.Connection().MessageFromLobby(name, parameters);
  }

  qs::Stage Stage;
  GamePage Page{Stage};
};

TEST_F(PageMessagesTest, PutsTheGameIntoAnEmptyPage) {
  Page.Configuration["game-session-id"] = "s\"1";
  Page.Open();
  EXPECT_EQ(Page.View()->Url, "about:blank");
  EXPECT_FALSE(Page.View()->IsVisible);
  const auto scripts = Page.TakeScripts();
  ASSERT_THAT(scripts, SizeIs(2));  // a phone's page has a channel of its own
  EXPECT_THAT(scripts[0], HasSubstr(R"(decodeURI("https://games.test/demo/frontend.js?)"));
  EXPECT_THAT(scripts[0], HasSubstr(R"(game_session_id=s\"1&)"));
  EXPECT_THAT(scripts[1], HasSubstr(R"(script.src = "https://games.test/demo/frontend.js";)"));

  Stage.Platform().Device->Facts.Platform = RuntimePlatform::Linux;
  TessalineNativeFactory::Settings().JSLogToEngine = true;
  Page.FinishPage();
  EXPECT_THAT(Page.TakeScripts(),
              ElementsAre(HasSubstr("engineControl"), HasSubstr("window.console"), scripts[0], scripts[1]));
}

TEST_F(PageMessagesTest, TellsTheClientWhatTheGameReports) {
  Page.Open();
  Page.TakeEvents();
  const struct {
    std::string Message;
    std::string Event;
    std::string Payload;
  } cases[] = {
      {R"({"command":"loading","payload":{"percentage":25}})", "loading", R"({"percentage":62.5})"},
      {R"({"command":"loading"})", "loading", R"({"percentage":50})"},
      {R"({"command":"stakeChanged","payload":{"stake":250}})", "stakeChanged", R"({"value":250})"},
      {R"({"command":"roundPresented"})", "roundPresented", "{}"},
      {R"({"command":"openKeyboard","payload":{"tokenName":"pet"}})", "openKeyboard", R"({"tokenName":"pet"})"},
  };
  for (const auto& each : cases) {
    Page.Send("sendMessage,0,0," + each.Message);
    Page.Send("JsendMessage,0,0," + each.Message);
    Page.Send("engine:" + EscapeUrl("sendMessage,0,0," + each.Message));
    EXPECT_THAT(Page.TakeEvents(), ElementsAre(Pair(each.Event, each.Payload), Pair(each.Event, each.Payload),
                                               Pair(each.Event, each.Payload)));
  }
}

TEST_F(PageMessagesTest, SendsWhatWaitedOnceTheGameIsLoaded) {
  Page.Configuration["muted"] = true;
  Page.Configuration["skinId"] = "gold\"";
  Page.Open();
  Page.TakeScripts();
  EXPECT_TRUE(TessalineSoundManager::Instance()->EffectiveMute());
  Page.Connection().ExternalHandleTouches(100, 100, TouchPhase::Began);
  Stage.Engine().Focus(false);
  Stage.Step();
  EXPECT_THAT(Page.TakeScripts(), IsEmpty());

  Page.SendEvent("loaded", JsonObject{{"success", true}});
  Stage.Step();
  EXPECT_THAT(Page.TakeScripts(), ElementsAre(kLegacy + "setMuted(1)",
                                              R"(window.pellacor.Game.gameClient.legacy.requestSkinChange("gold\""))"
                                              ";window.tessaline.fullRendering=false"));
  EXPECT_THAT(Page.TakeEvents(), IsEmpty());  // the player still sees nothing
  Command("setMuted", "[false]");
  EXPECT_FALSE(TessalineSoundManager::Instance()->EffectiveMute());

  CallbackInterface::Instance()->InformFirstFrameRendered();
  EXPECT_THAT(Page.TakeEvents(), ElementsAre(Pair("loaded", R"({"success": true})")));
}

TEST_F(PageMessagesTest, AGameThatFailedToLoadIsNotReportedAsLoaded) {
  Page.Open();
  Page.TakeEvents();
  Page.SendEvent("loaded", JsonObject{{"success", false}});
  CallbackInterface::Instance()->InformFirstFrameRendered();
  EXPECT_THAT(Page.TakeEvents(), ElementsAre(Pair("loaded", R"({"success":false})")));
}

TEST_F(PageMessagesTest, EvaluatesTheCommandsOfAFrameTogether) {
  EXPECT_EQ(TessalineNativeFactory::Setup(MaterialsFactory::Platform::Android, false).MessageFromLobby("spin", ""),
            R"({"r":"false"})");
  OpenAndLoad();
  EXPECT_EQ(Command("tolvarVersion"), R"({"r":"1.0.679.0"})");
  EXPECT_EQ(Command("setBalance", "[250000]"), R"({"r":"true"})");
  EXPECT_EQ(Command("startTouch", "{}"), R"({"r":"true"})");  // games of this kind take clicks instead
  EXPECT_EQ(Command("setVolume", "[-1]"), R"({"r":"false"})");
  EXPECT_EQ(Command("spin"), R"({"r":"true"})");
  Page.Connection().SendButtonEvent("ButtonDeckScene.SpinButton", "Short");
  Page.Connection().SendAutoplayRequest(true);
  const auto bridge = CallbackInterface::Instance();
  bridge->SendCommandToTessaline("audio", R"({"op":0})");
  bridge->SendExternalVideoEvent("playEnded", "{}");
  EXPECT_THAT(Page.TakeScripts(), IsEmpty());
  Stage.Step();
  EXPECT_THAT(
      Page.TakeScripts(),
      ElementsAre(kLegacy + "updateBalance(250000);" + kLegacy + "spin();" +
                  "pellacor.Game.gameClient.brackfen.processExternalButtonEvent('ButtonDeckScene.SpinButton','Short');"
                  "pellacor.Game.gameClient.brackfen.requestAutoplayEnabled(true);"
                  R"(tessaline.Native.receiveMessage("audio", {"op":0});)"
                  R"(pellacor.Game.gameClient.externalVideoClient.informVideoStatusChange("playEnded", {});)"));
  Stage.Step();
  EXPECT_THAT(Page.TakeScripts(), IsEmpty());
}

TEST_F(PageMessagesTest, LetsTheApplicationDrawTheGamesButtons) {
  OpenAndLoad();
  auto* deck = GameStatusManager::Instance();
  std::vector<std::string> buttons;
  deck->SubscribeToButtonUpdates([&](const ButtonEvent& event) { buttons.push_back(event.ToString()); });
  Page.SendEvent("externalButtonDeckEvent", Json::Parse(R"({"type":"ButtonEvent",
                                 "data":{"buttonName":"ButtonDeckScene.MaxBetButton","buttonState":"active"}})"));
  Stage.Step();
  EXPECT_THAT(buttons, ElementsAre(HasSubstr("enabled:True")));
  EXPECT_THAT(Page.TakeEvents(), IsEmpty());
  deck->HandleButtonClick(ButtonId::MaxBet, ClickType::Quick);
  Stage.Step();
  EXPECT_THAT(Page.TakeScripts(),
              ElementsAre("pellacor.Game.gameClient.brackfen.processExternalButtonEvent('ButtonDeckScene.MaxBetButton',"
                          "'Short')"));
}

TEST_F(PageMessagesTest, PassesTouchesInsideTheGame) {
  Page.Configuration["gameX"] = 0;
  Page.Configuration["gameY"] = 0;
  Page.Configuration["gameWidth"] = 960;
  OpenAndLoad();
  // From the bottom left of the screen to the top left of the game's surface.
  Page.Connection().ExternalHandleTouches(480, 540, TouchPhase::Began);
  Page.Connection().ExternalHandleTouches(480, 540, TouchPhase::Moved);
  Page.Connection().ExternalHandleTouches(0, 1079, TouchPhase::Ended);
  Page.Connection().ExternalHandleTouches(1000, 540, TouchPhase::Began);
  Stage.Step();
  const std::string input = "pellacor.Game.gameClient.userInput.";
  EXPECT_THAT(Page.TakeScripts(), ElementsAre(input + "onMouseClick({buttonState:0,position:{x:840,y:525}});" + input +
                                              "onMouseMove({buttonState:1,position:{x:840,y:525}});" + input +
                                              "onMouseClick({buttonState:1,position:{x:0,y:0}})"));
  Stage.TapAt({480, 540});
  EXPECT_THAT(Page.TakeScripts(), IsEmpty());
  Page.Connection().SetExternalTouchEvents(false);
  Page.Connection().ExternalHandleTouches(480, 540, TouchPhase::Began);
  Stage.TapAt({480, 540});
  EXPECT_THAT(Page.TakeScripts(), ElementsAre(input + "onMouseClick({buttonState:0,position:{x:840,y:525}})",
                                              input + "onMouseClick({buttonState:1,position:{x:840,y:525}})"));
}

TEST_F(PageMessagesTest, FindsNodesOfAScene) {
  OpenAndLoad();
  std::vector<std::string> found;
  const auto find = [&](const std::string& path) {
    CallbackInterface::Instance()->FindElementIdForPathInSceneGraph(
        "main.tessaline", path, [&found, path](const std::string& answer) { found.push_back(path + answer); });
  };
  find("Root/\"Sign\"");
  EXPECT_THAT(Page.TakeScripts(), ElementsAre(R"(findPath("main.tessaline","Root/\"Sign\""))"));
  find("a");
  find("b");
  for (const char* answer : {R"({"foundId":7})", "?", R"({"foundId":9})", R"({"foundId":1})"}) {
    Page.Send(std::string("findPath,0,0,") + answer);
  }
  EXPECT_THAT(found, ElementsAre(R"(Root/"Sign"{"foundId":7})", R"(b{"foundId":9})"));

  // A new page answers only what it is asked itself.
  found.clear();
  find("old");
  Page.FinishPage();
  find("new");
  Page.Send(R"(findPath,0,0,{"foundId":3})");
  EXPECT_THAT(found, ElementsAre(R"(new{"foundId":3})"));
}

TEST_F(PageMessagesTest, ReplacesAssetsAtOnce) {
  TessalineNativeFactory::ResetScene("main");  // without a game
  OpenAndLoad();
  TessalineNativeFactory::RegisterDynamicTexture("a/b.png", 4294967295, "main");
  TessalineNativeFactory::ResetScene("ma\"in");
  EXPECT_THAT(Page.TakeScripts(), ElementsAre(R"(window.tessalineIF.replace("a/b.png",4294967295,"main"))",
                                              R"(window.tessalineIF.resetScene("ma\"in"))"));
}

TEST_F(PageMessagesTest, FatalErrorsSilenceThePage) {
  const struct {
    std::function<void()> Fail;
    std::string Message;
  } cases[] = {
      {[&] { Page.View()->Failed(-6, "no connection"); }, "no connection"},
      {[&] { Page.View()->Failed(-6, R"(no "connection")"); }, "Unknown network error"},
      {[&] { Page.Send("unhandled_promise_rejection,0,0,"); }, "Initialization error"},
      {[&] {
         Page.Send(R"(logToEngine,0,0,%7B%22level%22:%22error%22,%22message%22:%22Invalid pellacor object: 1%22%7D)");
       },
       "Invalid pellacor object"},
      {[&] { CallbackInterface::Instance()->FireErrorEvent(R"(a "quote")", true); }, R"(a \"quote\")"},
  };
  Page.Open();
  for (const auto& each : cases) {
    Page.FinishPage();
    Page.TakeEvents();
    each.Fail();
    EXPECT_THAT(Page.TakeEvents(),
                ElementsAre(Pair("error", R"({"fatal":true, "code":0, "message":")" + each.Message + R"("})")));
    Page.SendEvent("loading");
    EXPECT_THAT(Page.TakeEvents(), IsEmpty());
  }
}

TEST_F(PageMessagesTest, ReportsAGameThatCompilesButNeverLoads) {
  Page.Open();
  Page.TakeEvents();
  for (int i = 0; i < 600; ++i) Page.Send("frontend_jit_complete,0,0,");
  EXPECT_THAT(Page.TakeEvents(), IsEmpty());
  Page.Send("frontend_jit_complete,0,0,");
  EXPECT_THAT(Page.TakeEvents(), ElementsAre(Pair("error", HasSubstr("Initialization error"))));
}

TEST_F(PageMessagesTest, StopsThePollingOfAGameThatLoads) {
  Page.Open();
  Page.SendEvent("loading");
  Page.TakeScripts();
  Page.Send("frontend_jit_complete,0,0,");
  EXPECT_THAT(Page.TakeScripts(), ElementsAre("window.frontendTimerActive = false;"));
}

TEST_F(PageMessagesTest, DropsMalformedMessages) {
  OpenAndLoad();
  const LogLines log;
  const std::string cases[] = {
      "",
      "J",
      "render",
      "render,1",
      "render,1,",
      "render,x,0,",
      "load,2147483647,0,1",
      "load,0,99999999999,1",
      "sendMessage,0,0,",
      "sendMessage,0,0,{",
      "findPath,0,0,?",
      "logToEngine,0,0,%",
      "fly,0,0,",
      "sendMessage,0,0," + std::string(100'000, '['),
  };
  std::size_t logged = 0;
  for (const std::string& each : cases) {
    Page.Send(each);
    EXPECT_GT(log().size(), logged) << each.substr(0, 50);
    logged = log().size();
  }
  Stage.Step(10);
  EXPECT_THAT(Page.TakeEvents(), IsEmpty());
  // Messages of the right form but with other contents than expected.
  for (const char* payload : {"null", "1", "[]", R"("loaded")", R"({"command":[],"payload":1})", R"({"payload":{}})"}) {
    Page.Send("sendMessage,0,0," + std::string(payload));
  }
  Page.SendEvent("roundPresented");
  EXPECT_THAT(Page.TakeEvents().back(), Pair("roundPresented", "{}"));
}

}  // namespace
}  // namespace qs::script_rendering
