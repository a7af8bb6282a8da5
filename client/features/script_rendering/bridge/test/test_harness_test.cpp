#include <gmock/gmock.h>

#include "client/features/script_rendering/bridge/impl/pellacor_test_harness.h"
#include "client/features/script_rendering/bridge/tessaline_native_factory.h"
#include "client/features/script_rendering/bridge/testing/game_page.h"
#include "engine/scene/scene.h"
#include "engine/testing/device/fake_platform.h"
#include "engine/testing/device/fake_preferences.h"

namespace qs::script_rendering {
namespace {

using testing::ElementsAre;
using testing::EndsWith;
using testing::HasSubstr;
using testing::IsEmpty;
using testing::StartsWith;

class TestHarnessTest : public testing::Test {
 protected:
  TestHarnessTest() {
    Stage.Platform().Preferences->SetText("TestHarnessIP", "10.0.0.7:4000");
    TessalineNativeFactory::Setup(MaterialsFactory::Platform::Android, true);
    Stage.Step();
  }

  PellacorConnectionTest& Connection() { return *Stage.Engine().GetScene().FindFirst<PellacorConnectionTest>(); }

  qs::Stage Stage;
  GamePage Page{Stage};
};

TEST_F(TestHarnessTest, OpensThePageOfADeveloper) {
  Stage.Tap("test");
  EXPECT_THAT(Page.View()->Url, StartsWith("http://10.0.0.7:4000/env-local/tools/test-harness/index.html?envName=local"
                                           "&agentName=Test%20Phone-"));
  EXPECT_THAT(Page.View()->Url, HasSubstr("&os=Android&osVersion=13.0&type=Phone&client_type=android&device_type=phone"
                                          "&gameWidth=0&gameHeight=0&gameX=0&gameY=0&runtime_device=chromium"
                                          "&deviceModel=Test%20Phone&deviceHost=10.0.0.7"));
  Connection().ReloadUrl("10.0.0.8");
  Connection().ReloadUrl("10.0.0.9");
  EXPECT_THAT(Page.View()->Url, EndsWith("&deviceHost=10.0.0.7&buildAgentHost=10.0.0.9"));

  // Its game runs in a frame of the page.
  Page.FinishPage();
  Page.SendEvent("loaded", JsonObject{{"success", true}});
  Stage.Step();
  Page.TakeScripts();
  Connection().MessageFromLobby("spin", "");
  Connection().MessageFromLobby("maxBet", "");
  Stage.Step();
  const std::string legacy =
      R"(document.children[0].getElementsByTagName("iframe")[0].contentWindow.pellacor.Game.gameClient.legacy.)";
  EXPECT_THAT(Page.TakeScripts(), ElementsAre(legacy + "spin()", legacy + "maxBet()"));
}

TEST_F(TestHarnessTest, OpensASilentPageAgainAndEndsAtOnce) {
  Connection().MessageFromLobby("createGame", "{}");
  Connection().WatchdogStart();
  Stage.Wait(11);
  EXPECT_EQ(Stage.Platform().WebViews->CreatedCount, 2);
  Connection().MessageFromLobby("destroyGame", "");
  EXPECT_TRUE(Page.View());
  TessalineNativeFactory::StartDestroy();
  Connection().MessageFromLobby("destroyGame", "");
  Stage.Step();
  EXPECT_FALSE(Page.View());
  EXPECT_THAT(Stage.Engine().GetScene().Roots(), IsEmpty());
}

}  // namespace
}  // namespace qs::script_rendering
