/*
 * Drives QA's overlay in the running client through taps, typed text and drags, and checks what
 * the screen then shows. Most tests open it with StartWithOverlay and pick a tool by its path
 * below "AppHealthCanary/Tools"; the console's test switches it through the debug console instead.
 * Counted values travel from a panel's button to the scripted backend, where the request's body is
 * read back.
 */
#include "client/features/qa/overlay/app_health_canary.h"
#include "engine/input/input_system.h"
#include "engine/testing/device/fake_device.h"
#include "engine/testing/device/fake_platform.h"
#include "engine/testing/net/scripted_backend.h"
#include "sandbox/test/journeys/journey.h"

namespace qs::sandbox {
namespace {

// QA's overlay, over the running client.
class OverlayJourney : public Journey {
 protected:
  // ShowAppHealthCanary returns true only when it changes something, so this also proves that the
  // overlay was not up before.
  void StartWithOverlay() {
    StartToLobby();
    ASSERT_TRUE(qa::ShowAppHealthCanary());
  }
};

TEST_F(OverlayJourney, ShowsLiveFiguresOverTheGame) {
  StartWithOverlay();
  EXPECT_FALSE(qa::ShowAppHealthCanary());
  // The list's type is spelled out because nested braces alone give the loop nothing to deduce the
  // pairs from.
  for (const auto& [tool, words] : std::initializer_list<std::pair<const char*, const char*>>{
           {"Files", "Clear"},
           {"Server", "Test Connection"},
           {"Counters", "Add Counter"},
           {"Timestamps", "Add Timestamp"},
           {"Stopwatches", "TimeSinceAppStart"},
           {"Memory", "Used heap:"},
           {"Frames", "Average fps:"},
           {"Battery", "80"},
           {"GarbageCollection", "Collections per minute:"},
           {"RuntimeTests", "Ready to Start"},
           {"Device", "Test Phone"},
           {"Scene", " AppHealthCanary"},
       }) {
    Tap("AppHealthCanary/Tools/" + std::string(tool));
    WaitForWords(words);
  }
  // The overlay outlives a soft restart. Hiding then answers true once, and false when nothing is
  // left to hide.
  SoftRestart();
  EXPECT_TRUE(qa::IsAppHealthCanaryShown());
  EXPECT_TRUE(qa::HideAppHealthCanary());
  EXPECT_FALSE(qa::HideAppHealthCanary());
}

TEST_F(OverlayJourney, TheConsoleSwitchesIt) {
  StartToLobby();
  // One step runs with the key down and one after its release, so the client meets both changes
  // separately.
  const auto pressBackQuote = [&] {
    auto& input = _stage.Engine().Get<InputSystem>();
    input.PressKey(Key::BackQuote);
    _stage.Step();
    input.ReleaseKey(Key::BackQuote);
    _stage.Step();
  };
  // The value is the state expected after the toggle. The first pass turns the overlay on and
  // restarts, so the second begins with it shown and turns it off.
  for (const bool isShown : {true, false}) {
    pressBackQuote();
    if (isShown) Tap("Console/Commands");  // stays open
    _stage.Type("CommandList/Filter", "AppHealthCanary");
    Tap("DebugToggle[0]");
    EXPECT_EQ(qa::IsAppHealthCanaryShown(), isShown);
    pressBackQuote();
    EXPECT_EQ(CanTap("AppHealthCanary/Tools/Memory"), isShown);
    if (isShown) SoftRestart();
  }
}

TEST_F(OverlayJourney, WarnsThatAProductionBuildIsMeasured) {
  StartWithOverlay();
  for (const bool isDebugBuild : {true, false}) {
    _stage.Platform().Device->Facts.IsDebugBuild = isDebugBuild;
    Tap(std::string("AppHealthCanary/Tools/") + (isDebugBuild ? "Memory" : "RuntimeTests"));
    // Shows looks once and does not wait, so the panel gets time to appear, above all for the pass
    // in which the words must be absent.
    _stage.Wait(0.5f);
    EXPECT_EQ(_stage.Shows("Production build"), !isDebugBuild);
  }
}

TEST_F(OverlayJourney, ItsPanelsFollowTheFinger) {
  StartWithOverlay();
  Tap("AppHealthCanary/Tools/Memory");
  // The reference follows the panel as it moves, while `before` keeps the place it had at first.
  const RectTransform& panel = FindPart(_stage.Engine().GetScene(), "MemoryServiceView").Rect();
  const Vector3 before = panel.Position();
  _stage.Drag("MemoryServiceView/Bar", {300, -200});
  EXPECT_NEAR(panel.Position().X, before.X + 300, 0.1);
  EXPECT_NEAR(panel.Position().Y, before.Y - 200, 0.1);
  // Without a stop the panel would end at X - 600 and Y + 700 from its first place (300 - 900,
  // -200 + 900). It is held at 0 and 1080 instead.
  _stage.Drag("MemoryServiceView/Bar", {-900, 900});  // stops at the corner
  EXPECT_NEAR(panel.Position().X, 0, 0.1);
  EXPECT_NEAR(panel.Position().Y, 1080, 0.1);
}

TEST_F(OverlayJourney, SendsWhatWasCountedToTheLoggingServer) {
  StartWithOverlay();
  Tap("AppHealthCanary/Tools/Server");
  _stage.Type("ServerOutputServiceView/Url", app::ClientStage::kHost + std::string("/logger/logger.php"));
  Tap("ServerOutputServiceView/Test");
  Tap("AppHealthCanary/Tools/Counters");
  Tap("CounterServiceView/Add");
  Tap("CounterServiceView/Server");
  // The Test button sends the first request and the counters' Server button the second, hence
  // index 1 below. The new counter is sent with its value, 0.
  _stage.WaitUntil([&] { return CountRequests("POST {host}/logger/logger.php") == 2; });
  EXPECT_EQ(_stage.Backend().Sent("POST " + (app::ClientStage::kHost + std::string("/logger/logger.php"))).at(1).Body,
            "Counter\tValue\nCustomCounter-1\t0\n");
}

}  // namespace
}  // namespace qs::sandbox
