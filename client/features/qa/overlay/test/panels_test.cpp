#include <gmock/gmock.h>

#include "client/features/qa/overlay/ui/app_health_canary_view.h"
#include "engine/files/folders.h"
#include "engine/input/virtual_screen.h"
#include "engine/testing/device/fake_device.h"
#include "engine/testing/device/fake_java_bridge.h"
#include "engine/testing/device/fake_platform.h"
#include "engine/testing/net/scripted_backend.h"
#include "engine/testing/stage.h"
#include "engine/testing/test_clock.h"
#include "engine/ui/canvas_scaler.h"

namespace qs::qa {
namespace {

using testing::ElementsAre;
using testing::IsEmpty;

class OverlayTest : public testing::Test, protected Stage {
 protected:
  // What a panel shows beside this label.
  static std::string ValueOf(const Component& panel, const std::string& label) {
    for (const PropertyView* each : panel.Owner().GetAllInChildren<PropertyView>(Search::All)) {
      if (each->HeaderText->GetText() == label + ":") return each->ValueText->GetText();
    }
    throw KeyNotFoundException(label);
  }
  void AnswerServer(int status) {
    Backend().Answer("POST " + std::string(ServerOutputService::kDefaultServerUrl), ScriptedAnswer{.Status = status});
  }
  void TestConnection() {
    AnswerServer(200);
    Profiling().Server->TestConnection();
    WaitUntil([] { return Profiling().Server->IsTested(); });
  }
};

TEST_F(OverlayTest, OpensOnePanelAtATime) {
  AppHealthCanary& canary = Open<AppHealthCanary>();
  canary.Fps->ToggleButton->Click();
  EXPECT_TRUE(canary.Fps->Panel->IsLive());
  canary.Battery->ToggleButton->Click();
  EXPECT_FALSE(canary.Fps->Panel->IsLive());
  EXPECT_TRUE(canary.Battery->Panel->IsLive());
  const auto first = canary.Battery->Panel;
  canary.Battery->ToggleButton->Click();
  EXPECT_FALSE(first->IsLive());
  canary.Battery->ToggleButton->Click();
  EXPECT_TRUE(first->IsLive());

  canary.ShowOrHideButton->Click();
  EXPECT_EQ(canary.ShowOrHideButtonText->GetText(), ">");
  for (const auto& each : canary.ObjectsToDisableWhenHidden) EXPECT_FALSE(each->IsActive());
  canary.ShowOrHideButton->Click();
  EXPECT_EQ(canary.ShowOrHideButtonText->GetText(), "<");
  for (const auto& each : canary.ObjectsToDisableWhenHidden) EXPECT_TRUE(each->IsActive());
}

TEST_F(OverlayTest, ItsButtonsTellTheStateOfTheServices) {
  const AppHealthCanary& canary = Open<AppHealthCanary>();
  const auto colorOf = [](const OverlayTool& tool) { return *tool.ToggleButtonText->Tint; };
  EXPECT_EQ(colorOf(*canary.Memory), kNotRunningColor);
  Profiling().Memory.EnableService();
  Step();
  EXPECT_EQ(colorOf(*canary.Memory), kRunningColor);

  EXPECT_EQ(colorOf(*canary.FileOutput), kRunningColor);
  Profiling().Counters.PrintToFile();
  Step();
  EXPECT_EQ(colorOf(*canary.FileOutput), kReportedColor);
  Wait(5);
  EXPECT_NEAR(colorOf(*canary.FileOutput).R, kOpenColor.R, 0.01);

  EXPECT_NEAR(colorOf(*canary.ServerOutput).G, kIdleColor.G, 0.01);
  TestConnection();
  Wait(5);
  EXPECT_NEAR(colorOf(*canary.ServerOutput).G, kOpenColor.G, 0.01);
  AnswerServer(500);
  ExpectError("500");
  Profiling().Counters.PrintToServer();
  WaitUntil([&] { return colorOf(*canary.ServerOutput) == kFailedColor; });
}

TEST_F(OverlayTest, CountersCanBeAddedAndChanged) {
  CounterServiceView& panel = Open<CounterServiceView>();
  Tap(panel.AddButton);
  Tap(panel.AddButton);
  Step();
  ASSERT_EQ(panel.Rows->Rows.size(), 2u);
  const auto second = panel.Rows->Rows[1];
  second->IncrementButton->Click();
  second->IncrementButton->Click();
  second->DecrementButton->Click();
  Step();
  EXPECT_EQ(second->NameText->GetText(), "CustomCounter-2");
  EXPECT_EQ(second->ValueText->GetText(), "1");
  panel.Rows->Rows[0]->ResetButton->Click();
  Step();
  ASSERT_EQ(panel.Rows->Rows.size(), 1u);
  EXPECT_EQ(panel.Rows->Rows[0]->NameText->GetText(), "CustomCounter-2");
}

TEST_F(OverlayTest, TimestampsTellTheTimeBetweenThem) {
  const TimestampServiceView& panel = Open<TimestampServiceView>();
  for (const auto& [name, seconds] : {std::pair("A", 1.5), {"B", 2.5}, {"A", 0.0}}) {
    Profiling().Timestamps.LogNow(name);
    Clock().Advance(TimeSpan::FromSeconds(seconds));
  }
  Wait(1.1f);
  std::vector<std::string> shown;
  for (const auto& each : panel.Rows->Rows) {
    shown.push_back(each->SinceLastText->GetText() + " " + each->SinceLastIdenticalText->GetText());
  }
  EXPECT_THAT(shown, ElementsAre("+0.000s +0.000s", "+1.500s +0.000s", "+2.500s +4.000s"));
}

TEST_F(OverlayTest, StopwatchesCanBePaused) {
  StopwatchServiceView& panel = Open<StopwatchServiceView>();
  Profiling().Stopwatches.Start("Loading", 12.5);
  Wait(1.1f);
  const auto row = panel.Rows->Rows.at(0);
  EXPECT_EQ(row->PauseButtonText->GetText(), "Pause");
  row->PauseButton->Click();
  EXPECT_EQ(row->PauseButtonText->GetText(), "Resume");
  const std::string paused = row->TimeText->GetText();
  EXPECT_GE(paused, "13.5s");
  Wait(2);
  EXPECT_EQ(row->TimeText->GetText(), paused);
}

TEST_F(OverlayTest, SavesToTheServerOnlyAfterAConnectionTest) {
  Profiling().Battery.ResetBatteryLogs();
  BatteryServiceView& panel = Open<BatteryServiceView>();
  EXPECT_FALSE(panel.SaveToServerButton->IsInteractable());
  TestConnection();
  Wait(1.1f);
  Tap(panel.SaveToServerButton);
  Step(3);
  EXPECT_EQ(Profiling().Server->ServiceCallLogs().at("Battery").Url,
            std::string(ServerOutputService::kDefaultServerUrl) + "?title=Battery");
}

TEST_F(OverlayTest, ShowsMemoryInMegabytes) {
  Platform().Device->UsedMemory = {.Allocated = 150'000'000, .Reserved = 150'000'000};
  MemoryServiceView& panel = Open<MemoryServiceView>();
  EXPECT_EQ(panel.EnableOrDisableButtonText->GetText(), "Enable Service");
  Tap(panel.EnableOrDisableButton);
  EXPECT_EQ(panel.EnableOrDisableButtonText->GetText(), "Disable Service");
  Wait(1.1f);
  EXPECT_EQ(ValueOf(panel, "Used heap"), "143MB");
  EXPECT_EQ(ValueOf(panel, "Managed heap"), "143.05MB");

  Tap(panel.FullLogButton);
  EXPECT_EQ(panel.FullLogButtonText->GetText(), "Disable Printing Full Log to File");
  EXPECT_TRUE(Profiling().Memory.PrintLogToFileEnabled());
}

TEST_F(OverlayTest, LimitsTheFrameRate) {
  FpsServiceView& panel = Open<FpsServiceView>();
  FakeDevice& device = *Platform().Device;
  EXPECT_EQ(panel.TargetFps->GetText(), "60");
  EXPECT_FALSE(panel.FrameLimiter->IsOn());
  EXPECT_EQ(ValueOf(panel, "Dropped frames"), "-");
  panel.FrameLimiter->SetOn(true);
  EXPECT_EQ(device.TargetFrameRate, 60);
  EXPECT_EQ(device.VsyncCount, 0);
  struct Case {
    const char* Typed;
    const char* Shown;
    int Limit;
  };
  for (const Case& each : {Case{"5", "10", 10}, {"500", "120", 120}, {"fast", "fast", 120}, {"30", "30", 30}}) {
    Type(panel.TargetFps, each.Typed);
    EXPECT_EQ(panel.TargetFps->GetText(), each.Shown);
    EXPECT_EQ(device.TargetFrameRate, each.Limit) << each.Typed;
  }
  panel.FrameLimiter->SetOn(false);
  EXPECT_EQ(device.TargetFrameRate, -1);
}

TEST_F(OverlayTest, DrawsHowLongFramesTook) {
  FpsServiceView& panel = Open<FpsServiceView>();
  panel.FpsBars[0].DisplayKey = 31;  // a frame of the stage lasts 31.25 ms
  panel.FpsBars[1].DisplayKey = 16;
  panel.Refresh();
  EXPECT_EQ(panel.FpsBars[0].BarRectangle->SizeDelta(), Vector2(10, 0));
  Tap(panel.EnableOrDisableButton);
  Wait(2.1f);
  EXPECT_EQ(panel.FpsBars[0].BarRectangle->SizeDelta(), Vector2(10, 200));
  EXPECT_EQ(panel.FpsBars[1].BarRectangle->SizeDelta(), Vector2(10, 0));
  EXPECT_FALSE(panel.TimingsAvailable->IsActive());
}

TEST_F(OverlayTest, ListsFilesAndServerMessages) {
  const FileOutputServiceView& files = Open<FileOutputServiceView>();
  const ServerOutputServiceView& server = Open<ServerOutputServiceView>();
  Profiling().Files.Append("text", "Notes");
  Step();
  const auto file = files.Rows->Rows.at(0);
  EXPECT_TRUE(file->SaveAndCloseButton->IsInteractable());
  EXPECT_EQ(file->PathText->GetText().find(Platform().Folders->Persistent + "/Notes-"), 0u);
  file->SaveAndCloseButton->Click();
  Step();
  EXPECT_FALSE(file->SaveAndCloseButton->IsInteractable());

  TestConnection();
  AnswerServer(500);
  ExpectError("500");
  Profiling().Counters.PrintToServer();
  Wait(5);
  const Color shown = server.Rows->Rows.at(0)->UrlText->Tint;
  EXPECT_NEAR(shown.R, 1, 0.01);
  EXPECT_NEAR(shown.G, 0, 0.01);
}

TEST_F(OverlayTest, ListsWhatTheDeviceTells) {
  const char* const activity = "com.orvane.application.ApplicationActivity";
  FakeJavaBridge& java = *Platform().Java;
  java.SetField(activity, "context", java.Object(activity));
  java.On(activity, "hasPermissionFor", [](const JavaArguments& arguments) -> JavaValue {
    return arguments.at(1).As<std::string>() == "android.permission.CAMERA";
  });
  const DeviceInfoView& panel = Open<DeviceInfoView>();
  EXPECT_EQ(panel.Owner().GetAllInChildren<PropertyView>(Search::All).size(), 118u);
  for (const auto& [label, value] : std::initializer_list<std::pair<const char*, const char*>>{
           {"Device Model", "Test Phone"},
           {"Supports Audio", "True"},
           {"Supports Vibration", "True"},
           {"Platform", "Android"},
           {"Camera Permission", "True"},
           {"Microphone Permission", "False"},
           {"Has User Authorization", "WebCam: True; Microphone: False; "},
           {"Vendor Identifier", "n/a"},
       }) {
    EXPECT_EQ(ValueOf(panel, label), value) << label;
  }
}

TEST_F(OverlayTest, WindowsStayOnTheScreen) {
  struct Case {
    Vector2 Share, Offset, Position;
  };
  for (const Case& each : {Case{{1, 1}, {0, 0}, {1080, 1920}},
                           {{-0.1f, 0.5f}, {0, 0}, {0, 960}},
                           {{1, 0}, {-20, 30}, {1040, 60}},
                           {{0.5f, 0.5f}, {-600, 0}, {0, 960}}}) {  // the bounds cross
    EXPECT_EQ(Draggable::PositionFor(each.Share, {1080, 1920}, each.Offset), each.Position);
  }

  GameObject* parent = &Canvas();
  for (int depth = 0; depth < 120; ++depth) parent = &parent->AddChild("Level");
  ExpectError("Draggable object Level failed to find a related canvas scaler");
  parent->Add<Draggable>();
}

}  // namespace
}  // namespace qs::qa
