#include "client/core/device/engine_helper.h"

#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include <thread>

#include "client/core/device/kernwell_singleton.h"
#include "engine/engine.h"
#include "engine/input/input_system.h"
#include "engine/testing/device/fake_device.h"
#include "engine/testing/device/fake_platform.h"
#include "engine/testing/device/fake_preferences.h"
#include "engine/testing/device/recording_log.h"

namespace qs::device {
namespace {

using testing::ElementsAre;

class EngineHelperTest : public testing::Test {
 protected:
  static EngineHelper& Helper() { return *KernwellSingleton::GetEngineComponentSingletonObject<EngineHelper>(false); }
  Action Note(const std::string& line) {
    return [this, line] { lines.push_back(line); };
  }

  FakePlatform platform;
  const std::shared_ptr<Engine> engine = Make<Engine>();
  std::vector<std::string> lines;
};

TEST_F(EngineHelperTest, PassesOnWhatHappensToTheApplication) {
  EngineHelper& helper = Helper();
  IEngineLifecycle& lifecycle = helper;
  lifecycle.OnUpdate += Note("update");
  helper.LateUpdated += Note("late update");
  lifecycle.ApplicationPaused += [&](bool paused) { lines.push_back(paused ? "paused" : "resumed"); };
  lifecycle.ApplicationFocused += [&](bool focused) { lines.push_back(focused ? "focused" : "unfocused"); };
  helper.ApplicationQuit += Note("quit");
  lifecycle.Destroyed += Note("destroyed");

  helper.BackButtonPressed += Note("back");

  engine->Step(0.01f);
  engine->Get<InputSystem>().PressKey(Key::Back);
  engine->Step(0.01f);
  engine->Step(0.01f);
  EXPECT_THAT(lines, ElementsAre("update", "late update", "update", "back", "late update", "update", "late update"));

  lines.clear();
  engine->Focus(false);
  engine->Pause(true);
  engine->Pause(false);
  engine->Quit();
  DestroyNow(helper.Owner());
  EXPECT_THAT(lines, ElementsAre("unfocused", "paused", "resumed", "quit", "destroyed"));
}

TEST_F(EngineHelperTest, TellsWhereItRuns) {
  const struct {
    RuntimePlatform Platform;
    const char* Model;
    bool IsAndroid, IsIos;
  } cases[] = {
      {RuntimePlatform::Android, "Test Phone", true, false},
      {RuntimePlatform::IPhone, "iPhone12,1", false, true},
      {RuntimePlatform::MacEditor, "iPad7,3", false, true},
  };
  for (const auto& each : cases) {
    platform.Device->Facts.Platform = each.Platform;
    platform.Device->Facts.Model = each.Model;
    platform.Device->Facts.IsEditor = each.Platform == RuntimePlatform::MacEditor;
    EXPECT_EQ(Helper().IsAndroid(), each.IsAndroid) << each.Model;
    EXPECT_EQ(Helper().IsIos(), each.IsIos) << each.Model;
    EXPECT_EQ(Helper().IsEditor(), platform.Device->Facts.IsEditor);
    DestroyNow(Helper().Owner());
  }

  IEngineApplication& application = Helper();
  application.OpenUrl("https://example.com");
  EXPECT_THAT(platform.Device->OpenedUrls, ElementsAre("https://example.com"));
  EXPECT_NE(application.ExtractStackTrace(), "");
  platform.Preferences->SetText("key", "text");
  EXPECT_EQ(Helper().GetPreferenceString("key"), "text");
  EXPECT_EQ(Helper().GetPreferenceString("other"), "");
}

TEST_F(EngineHelperTest, PassesOnTheEnginesLog) {
  EngineHelper& helper = Helper();
  helper.LogMessageReceived += [&](const std::string& text, const std::string&, LogLevel level) {
    EXPECT_TRUE(helper.IsMainThread());
    lines.push_back(text + " " + std::to_string(static_cast<int>(level)));
  };
  std::vector<std::string> threaded;
  helper.LogMessageReceivedThreaded +=
      [&](const std::string& text, const std::string&, LogLevel) { threaded.push_back(text); };

  std::thread([&] { platform.Log->Info("worker"); }).join();
  EXPECT_THAT(threaded, ElementsAre("worker"));
  EXPECT_TRUE(lines.empty());
  engine->Step(0.01f);
  for (const auto kind : {LogKind::Assert, LogKind::Warning, LogKind::Error, LogKind::Exception}) {
    platform.Log->Write(kind, "main");
  }
  EXPECT_THAT(lines, ElementsAre("worker 0", "main 1", "main 2", "main 3", "main 4"));
}

}  // namespace
}  // namespace qs::device
