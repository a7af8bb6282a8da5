#include <gmock/gmock.h>

#include "base/format.h"
#include "client/features/qa/overlay/app_health_canary.h"
#include "client/features/qa/overlay/ui/runtime_test_panels.h"
#include "engine/files/files.h"
#include "engine/files/folders.h"
#include "engine/input/input_system.h"
#include "engine/platform.h"
#include "engine/scene/scene.h"
#include "engine/testing/device/fake_device.h"
#include "engine/testing/device/fake_platform.h"
#include "engine/testing/device/scripted_files.h"
#include "engine/testing/stage.h"
#include "engine/testing/test_clock.h"

namespace qs::qa {
namespace {

class RuntimeTestsTest : public testing::Test, protected Stage {
 protected:
  std::size_t SavedFiles(const std::string& name) {
    return qs::Platform::Get<IFiles>().ListFiles(Platform().Folders->Persistent, name + "-*.txt").size();
  }
  void SetBattery(float level) {
    Platform().Device->Battery = level;
    Clock().Advance(TimeSpan::FromSeconds(1));  // the files are named after the second
    Step(2);
  }

  RuntimeTests& _tests = Engine().Get<RuntimeTests>();
};

TEST_F(RuntimeTestsTest, TheHeartbeatTestEndsAfterFiveMinutes) {
  AppHeartbeatTestView& panel = Open<AppHeartbeatTestView>();
  EXPECT_TRUE(Shows("Ready to Start"));
  Tap(panel.StartButton);
  EXPECT_FALSE(panel.StartButton->IsInteractable());
  Wait(1.1f);
  EXPECT_TRUE(Shows("299s"));
  Clock().Advance(TimeSpan::FromSeconds(299));
  Step(2);
  EXPECT_TRUE(Shows("Complete!"));
  EXPECT_FALSE(Shows("-"));
  EXPECT_EQ(_tests.Performance.State, TestState::CompletedAndLogged);
  Tap(panel.ResetButton);
  EXPECT_TRUE(Shows("Ready to Start"));
}

TEST_F(RuntimeTestsTest, TheDischargeTestWritesAFileAtEachLevel) {
  BatteryDischargeTestView& panel = Open<BatteryDischargeTestView>();
  Tap(panel.StartButton);
  Step(2);
  EXPECT_EQ(SavedFiles("Battery"), 1u);
  EXPECT_EQ(Platform().Device->SleepTimeout(), IDevice::kNeverSleep);
  EXPECT_TRUE(Shows("Never Sleep"));
  SetBattery(0.79f);
  EXPECT_EQ(SavedFiles("Battery"), 2u);
  SetBattery(0.79f);
  EXPECT_EQ(SavedFiles("Battery"), 2u);

  const DateTime next = DateTime::UtcNow() + TimeSpan::FromSeconds(1 + kFrameSeconds);
  const std::string unwritten = Format("Battery-{0:yyyy-MM-dd-HH-mm-ss}.txt", next);
  Platform().Files->Fail(ScriptedFiles::Action::Write, unwritten);
  ExpectError(unwritten);
  SetBattery(0.78f);
  EXPECT_EQ(SavedFiles("Battery"), 2u);
  SetBattery(0.77f);
  EXPECT_EQ(SavedFiles("Battery"), 3u);

  Tap(panel.ResetButton);
  SetBattery(0.7f);
  EXPECT_EQ(SavedFiles("Battery"), 3u);
}

TEST_F(RuntimeTestsTest, TheLongTermTestSavesTheChosenLogs) {
  LongTermTestView& panel = Open<LongTermTestView>();
  for (const auto* each : {&panel.MemorySnapshotToggle, &panel.MemoryFullLogToggle, &panel.BatteryToggle,
                           &panel.GarbageCollectionToggle}) {
    (*each)->SetOn(false);
  }
  Tap(panel.StartButton);
  EXPECT_FALSE(panel.FpsToggle->IsInteractable());
  Wait(299);
  EXPECT_EQ(SavedFiles("FPS"), 0u);
  Wait(2);
  EXPECT_EQ(SavedFiles("FPS"), 1u);
  EXPECT_EQ(SavedFiles("Battery"), 0u);

  panel.TimedToggle->SetOn(false);
  panel.OnBatteryLevelToggle->SetOn(true);
  for (const bool followsBattery : {false, true}) {
    panel.ResetButton->Click();
    panel.BatteryToggle->SetOn(followsBattery);
    panel.StartButton->Click();
    SetBattery(followsBattery ? 0.5f : 0.6f);
    EXPECT_EQ(SavedFiles("FPS"), followsBattery ? 2u : 1u);
  }
}

TEST_F(RuntimeTestsTest, DisposingTheOverlayEndsAllMeasuring) {
  _tests.Performance.StartTests();
  Profiling().Battery.EnableOrDisableService();
  Profiling().Counters.Increment("Spins");
  Wait(1);
  DisposeAppHealthCanary();  // although no overlay is shown
  EXPECT_EQ(_tests.Performance.State, TestState::NotStarted);
  EXPECT_FALSE(Profiling().Fps.ServiceRunning || Profiling().Memory.ServiceRunning ||
               Profiling().GarbageCollections.ServiceRunning || Profiling().Battery.ServiceRunning);
  EXPECT_TRUE(Profiling().Counters.Counters().empty());
}

TEST_F(RuntimeTestsTest, TheDemosPrintWhatTheyMeasure) {
  GameObject& demos = Engine().GetScene().Create("Demos");
  for (const char* each :
       {"Battery", "Counter", "FileOutput", "Fps", "GarbageCollection", "Memory", "Stopwatch", "Timestamp"}) {
    demos.Add(*ComponentType::Find(std::string(each) + "ServiceDemo"));
  }
  Engine().Get<InputSystem>().PressKey(static_cast<Key>('a'));
  Wait(61);
  for (const char* each : {"Battery", "Counters", "FileOutput", "FrameTimes", "FPS", "GarbageCollection",
                           "MemorySnapshot", "Stopwatches", "Timestamps"}) {
    EXPECT_EQ(SavedFiles(each), 1u) << each;
  }
}

}  // namespace
}  // namespace qs::qa
