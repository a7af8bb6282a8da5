/*
 * Tests the log targets that pass messages on to the engine's log and to Android's log. Each test
 * adds a target to the shared Logger, writes through Log and then reads what the fake platform
 * recorded.
 */
#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include <thread>

#include "base/log/log.h"
#include "base/main_thread.h"
#include "client/core/utils/log/console_log_target.h"
#include "client/core/utils/log/native_log_target.h"
#include "engine/engine.h"
#include "engine/scene/scene.h"
#include "engine/testing/device/fake_java_bridge.h"
#include "engine/testing/device/fake_platform.h"
#include "engine/testing/device/recording_log.h"

namespace qs::utils {
namespace {

using testing::ElementsAre;
using testing::EndsWith;

class Door : public Component {};

class LogTargetsTest : public testing::Test {
 protected:
  // The Logger is shared by the whole process, so a target left in it would also receive the
  // messages of later tests.
  ~LogTargetsTest() override { Logger::Instance().ClearLogTargets(); }
  void Use(std::shared_ptr<ILogTarget> target) { Logger::Instance().AddLogTarget(std::move(target)); }
  static void WriteAll() {
    // The level serves as the message text too, so an expectation such as "[W] 2" ties each tag to
    // its number.
    for (int level = 0; level <= 5; ++level) Log::LogWithLevel(static_cast<LogLevel>(level), nullptr, "{0}", level);
  }

  FakePlatform _platform;
};

TEST_F(LogTargetsTest, TheEnginesLogHearsEveryLevel) {
  Use(std::make_shared<SyncConsoleLogTarget>());
  WriteAll();
  // The six levels fall into three kinds: 0, 1 and 5 are plain messages, 2 is a warning, and 3 and
  // 4 are errors.
  EXPECT_THAT(_platform.Log->Texts(LogKind::Log),
              ElementsAre(EndsWith("[D] 0"), EndsWith("[I] 1"), EndsWith("[None] 5")));
  EXPECT_THAT(_platform.Log->Texts(LogKind::Warning), ElementsAre(EndsWith("[W] 2")));
  EXPECT_THAT(_platform.Log->Texts(LogKind::Error), ElementsAre(EndsWith("[E] 3"), EndsWith("[F] 4")));
}

TEST_F(LogTargetsTest, LinesOfTheSceneCarryItsNames) {
  Use(std::make_shared<ConsoleLogTarget>());
  const auto engine = Make<Engine>();
  Door& door = engine->GetScene().Create("front").Add<Door>();
  Log::Warn(&door, "open");
  // The fixture is not part of a scene, so this message has no source name, while the door's
  // carries the name of its object.
  Log::Warn(this, "closed");
  const auto messages = _platform.Log->Messages();
  ASSERT_EQ(messages.size(), 2u);
  EXPECT_EQ(messages[0].Source, "front");
  EXPECT_THAT(messages[0].Text, EndsWith("[W][Door] open"));
  EXPECT_EQ(messages[1].Source, "");
}

TEST_F(LogTargetsTest, ThePlatformsLogHearsItByChannel) {
  // The fake bridge gets an answer for each of the four methods the target may call.
  for (const char* method : {"d", "i", "w", "e"}) _platform.Java->Answer("android.util.Log", method, 1);
  Use(std::make_shared<NativeLogTarget>());
  WriteAll();
  std::thread([] { Log::Info(nullptr, "elsewhere"); }).join();
  const auto calls = _platform.Java->Calls();
  // WriteAll sends six messages and the thread a seventh, yet there are six calls: one level is
  // not passed on. The thread is joined first, so its call is certain to be last.
  ASSERT_EQ(calls.size(), 6u);
  EXPECT_TRUE(calls[0].starts_with("android.util.Log.d(\"Kernwell\", \"["));
  EXPECT_TRUE(calls[4].starts_with("android.util.Log.e("));
  EXPECT_THAT(calls[5], EndsWith("elsewhere\")"));
}

// No Java answers are set up here, and logging must still not throw.
TEST_F(LogTargetsTest, APlatformWithoutLogIsNoFailure) {
  Use(std::make_shared<NativeLogTarget>("games"));
  EXPECT_NO_THROW(WriteAll());
}

}  // namespace
}  // namespace qs::utils
