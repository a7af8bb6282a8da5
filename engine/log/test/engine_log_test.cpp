/*
 * Checks which lines reach which listeners, when, and with what source and stack. Most tests write
 * to the fixture's log and collect what listeners receive in Heard, whose order shows the order of
 * delivery. Lines from other threads reach MessageReceived only when MainThread::Drain runs.
 */
#include "engine/log/engine_log.h"

#include <gmock/gmock.h>

#include <thread>

#include "base/exception.h"
#include "base/main_thread.h"
#include "engine/log/console_log.h"
#include "engine/testing/device/recording_log.h"

namespace qs {
namespace {

using testing::ElementsAre;
using testing::HasSubstr;

struct EngineLogTest : testing::Test {
  // The main thread's queue is shared between tests, and some leave lines in it, such as those of
  // the writer threads below.
  ~EngineLogTest() override { MainThread::Clear(); }

  const std::shared_ptr<RecordingLog> Log = std::make_shared<RecordingLog>();
  std::vector<std::string> Heard;

  Callback<const LogMessage&> Hear(const std::string& who) {
    return [this, who](const LogMessage& message) { Heard.push_back(who + message.Text); };
  }
};

TEST_F(EngineLogTest, ReachesListenersInsideTheCallOrWithTheNextFrame) {
  Log->MessageReceived += Hear("main:");
  Log->MessageReceivedThreaded += Hear("any:");
  Log->Info("a");
  // The threaded listener comes first although it was added second.
  EXPECT_THAT(Heard, ElementsAre("any:a", "main:a"));

  std::thread([&] { Log->Error("b"); }).join();
  EXPECT_THAT(Heard, ElementsAre("any:a", "main:a", "any:b"));
  MainThread::Drain();
  EXPECT_THAT(Heard, ElementsAre("any:a", "main:a", "any:b", "main:b"));
}

// Every listener answers each line with another, which would never end if running listeners were
// not skipped. The first line is heard by three, each answer by the two not running, and each
// answer to that by the last one: 3 + 6 + 6 = 15, below the limit of 30.
TEST_F(EngineLogTest, AListenerThatWritesKeepsNobodyBusy) {
  const auto echo = [&](const char* text) {
    return [this, text](const LogMessage& message) {
      Heard.push_back(message.Text);
      Log->Warning(text);
    };
  };
  Log->MessageReceived += echo("one");
  Log->MessageReceived += echo("two");
  Log->MessageReceivedThreaded += echo("three");
  Log->Info("start");
  EXPECT_THAT(Heard, testing::Contains("two"));
  EXPECT_LT(Heard.size(), 30u);
  const auto count = Heard.size();
  MainThread::Drain();
  // Lines written on the main thread were delivered inside the call, so draining adds nothing.
  EXPECT_EQ(Heard.size(), count);
}

TEST_F(EngineLogTest, AListenerThatFailsHarmsNobody) {
  // Added first, so that the second listener shows that delivery goes on after the exception.
  Log->MessageReceived += [](const LogMessage&) { throw Exception("broken"); };
  Log->MessageReceived += Hear("");
  testing::internal::CaptureStderr();
  EXPECT_NO_THROW(Log->Info("a"));
  EXPECT_THAT(testing::internal::GetCapturedStderr(), HasSubstr("broken"));
  EXPECT_THAT(Heard, ElementsAre("a"));
}

TEST_F(EngineLogTest, CanBeLimitedToErrors) {
  Log->SetMinimum(LogKind::Error);
  Log->MessageReceived += Hear("");
  Log->Info("a");
  Log->Warning("b");
  // Dropped, because Assert ranks just below Error.
  Log->Write(LogKind::Assert, "c");
  Log->Error("d");
  Log->Failure(std::make_exception_ptr(IoException("no room")));
  EXPECT_THAT(Heard, ElementsAre("d", "IoException: no room"));
  EXPECT_THAT(Log->Texts(LogKind::Exception), ElementsAre("IoException: no room"));
}

TEST_F(EngineLogTest, ErrorsTellWhereTheyCameFrom) {
  Log->Info("a", "WalletView");
  Log->Error("b");
  Log->SetStackTraceMode(LogKind::Error, StackTraceMode::None);
  Log->Error("c");
  const auto messages = Log->Messages();
  EXPECT_EQ(messages[0].Source, "WalletView");
  EXPECT_EQ(messages[0].Stack, "");
  // The stack is captured inside IEngineLog::Write, so that name appears in it.
  EXPECT_THAT(messages[1].Stack, HasSubstr("IEngineLog"));
  EXPECT_EQ(messages[2].Stack, "");
}

TEST_F(EngineLogTest, TheConsoleCanBeSwitchedOff) {
  const auto log = std::make_shared<ConsoleLog>();
  testing::internal::CaptureStderr();
  log->Warning("low on memory", "Engine");
  log->SetConsoleEnabled(false);
  log->Warning("unseen");
  EXPECT_EQ(testing::internal::GetCapturedStderr(), "[Warning] Engine: low on memory\n");
}

TEST_F(EngineLogTest, ListenersComeAndGoWhileOthersWrite) {
  std::atomic<int> heard = 0;
  // Kept in a variable, since removal looks for an equal callback.
  const Callback<const LogMessage&> listener = [&](const LogMessage&) { ++heard; };
  std::vector<std::thread> writers;
  for (int each = 0; each < 4; ++each) {
    writers.emplace_back([&] {
      for (int turn = 0; turn < 300; ++turn) Log->Info("x");
    });
  }
  for (int turn = 0; turn < 200; ++turn) {
    Log->MessageReceivedThreaded += listener;
    Log->MessageReceivedThreaded -= listener;
  }
  for (auto& each : writers) each.join();
  // How many lines were heard during the race is left to chance, so counting starts again once the
  // writers have finished and the listener is gone.
  heard = 0;
  Log->Info("after");
  EXPECT_EQ(heard, 0);
}

}  // namespace
}  // namespace qs
