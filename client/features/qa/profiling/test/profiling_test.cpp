/*
 * Checks the profiling services on a stage with a simulated clock, device, file system and server.
 * Tests set figures on the fakes, then either move the clock by Pass and call Sample themselves,
 * or let Step and Wait run engine updates, which sample the services that are switched on. Results
 * are read back from rendered tables, saved files, the recorded log and the requests sent. The
 * exact dates expected rest on the stage's clock, which starts at noon on 2 March 2026.
 */
#include <gmock/gmock.h>

#include "base/text.h"
#include "client/features/qa/profiling/live_performance_service.h"
#include "client/features/qa/profiling/profiling_tools.h"
#include "engine/files/files.h"
#include "engine/files/folders.h"
#include "engine/platform.h"
#include "engine/testing/device/fake_device.h"
#include "engine/testing/device/fake_platform.h"
#include "engine/testing/device/recording_log.h"
#include "engine/testing/device/scripted_files.h"
#include "engine/testing/net/scripted_backend.h"
#include "engine/testing/stage.h"
#include "engine/testing/test_clock.h"

namespace qs::qa {
namespace {

using testing::Contains;
using testing::ElementsAre;
using testing::IsEmpty;
using testing::SizeIs;
using testing::StartsWith;

// What a runtime with managed memory would report.
struct ScriptedFigures final : IEngineFigures {
  std::int64_t Used = 0;
  std::vector<int> Counts;

  MemoryFigures Memory() const override { return {.ManagedUsedSize = Used}; }
  FrameTimings Timings() const override { return {}; }
  std::vector<int> Collections() const override { return Counts; }
};

class ProfilingTest : public testing::Test, protected Stage {
 protected:
  // The object is shared, so figures that a test changes later are seen by the next sample.
  ProfilingTest() { _tools.Subject.Figures = _figures; }

  void Pass(double milliseconds) { Clock().Advance(TimeSpan::FromMilliseconds(milliseconds)); }
  static std::vector<std::string> LinesOf(const std::string& text) {
    auto lines = Split(text, '\n');
    // Text that did not end in a line break would lose its last line here.
    lines.pop_back();  // what follows the last line's end
    return lines;
  }
  std::vector<std::string> SavedFiles(const std::string& name) {
    std::vector<std::string> contents;
    // The hyphen keeps Memory from also matching MemoryFull files.
    for (const FileInfo& each :
         qs::Platform::Get<IFiles>().ListFiles(Platform().Folders->Persistent, name + "-*.txt")) {
      contents.push_back(qs::Platform::Get<IFiles>().Read(each.Path));
    }
    return contents;
  }
  std::vector<std::string> Logged() { return Platform().Log->Texts(LogKind::Log); }

  const std::shared_ptr<ScriptedFigures> _figures = std::make_shared<ScriptedFigures>();
  ProfilingTools& _tools = Engine().Get<ProfilingTools>();
};

TEST_F(ProfilingTest, FramesAreCountedAgainstTheTargetRate) {
  Platform().Device->TargetFrameRate = 60;
  FpsService& fps = _tools.Fps;
  // The first sample has no frame before it and is logged with a length of 0 ms.
  fps.Sample();
  for (int frame = 0; frame < 60; ++frame) {
    Pass(16);
    fps.Sample();
  }
  EXPECT_NEAR(fps.Frames().TotalSeconds(), 0.96f, 1e-5);
  // At 60 fps, 0.96 s hold 57.6 frames, but 61 were logged, about 3 more than due. Per minute that
  // is -3 / 0.96 * 60 = -187.5, and the average is 61 / 0.96 = 63.54.
  EXPECT_EQ(fps.DroppedFrames(), -3);
  EXPECT_NEAR(fps.DroppedFramesPerMinute(), -187.5f, 0.01);
  EXPECT_NEAR(fps.Frames().AverageFps(), 63.54f, 0.01);
  EXPECT_NEAR(fps.Frames().FpsStandardDeviation(), 0.1265f, 0.0001);
  EXPECT_EQ(fps.ToText(), "Frame Time in ms\tFrame count\n0\t1\n16\t60\n");

  // A new target rate starts the frame count again, while the counts by length go on: 60 frames of
  // 16 ms and one more.
  Platform().Device->TargetFrameRate = 30;
  Pass(16);
  fps.Sample();
  EXPECT_EQ(fps.Frames().NumberOfFramesLogged(), 1);
  EXPECT_EQ(fps.Frames().MostFramesInALength(), 61);
}

TEST_F(ProfilingTest, MemoryIsKeptInARingWhoseFullLogGrowsInOneFile) {
  MemoryService& memory = _tools.Memory;
  memory.EnableService();
  EXPECT_THAT(LinesOf(memory.ToText())[1], "0\t0001-1-1 12-00-00.000000\t0\t0\t0\t0\t0\t0\t0\t");
  memory.EnablePrintLogToFile();
  _tools.Subject.CurrentGameState = "Lobby";
  for (int frame = 0; frame < 250; ++frame) memory.Sample();

  const auto lines = LinesOf(memory.ToText());
  ASSERT_THAT(lines, SizeIs(101));
  // The ring has 100 rows and numbers start at 0, so number 249 lies in slot 249 % 100 = 49, and
  // the next slot holds the oldest row left, 150.
  EXPECT_THAT(lines[1 + 49], StartsWith("249\t2026-3-2 12-00-00.000000\t"));
  EXPECT_THAT(lines[1 + 50], StartsWith("150\t"));
  memory.DisableService();
  ASSERT_THAT(SavedFiles("MemoryFull"), SizeIs(1));
  // The file has to keep all 250 rows, though the ring has overwritten 150 of them and the last 50
  // did not fill it again.
  EXPECT_THAT(LinesOf(SavedFiles("MemoryFull")[0]), SizeIs(1 + 250));
}

TEST_F(ProfilingTest, MemoryIsStillMeasuredWhenItsFileCannotBeWritten) {
  MemoryService& memory = _tools.Memory;
  memory.EnableService();
  memory.EnablePrintLogToFile();
  // The write comes with the hundredth sample, which fills the ring, so 99 pass without touching
  // the failing file.
  for (int frame = 0; frame < 99; ++frame) memory.Sample();
  const std::string file = "MemoryFull-2026-03-02-12-00-00.txt";
  Platform().Files->Fail(ScriptedFiles::Action::Write, file);
  EXPECT_THROW(memory.Sample(), IoException);
  // Number 99 was used up by the sample that threw, and the next one goes on with 100.
  memory.Sample();
  EXPECT_EQ(memory.LastMemoryLog().LogNumber, 100);
}

TEST_F(ProfilingTest, WhatRemainsAfterCollectionsCountsAsLeaked) {
  MemoryService& memory = _tools.Memory;
  memory.EnableService();
  // Each fall is taken for a collection: 9 to 7 million and 10 to 8 million leave 7 and 8 million
  // behind.
  for (const std::int64_t used : {9'000'000, 7'000'000, 10'000'000, 8'000'000}) {
    _figures->Used = used;
    memory.Sample();
  }
  EXPECT_EQ(memory.MemoryAfterLastGarbageCollection(), 8'000'000);
  EXPECT_EQ(memory.MemoryLeakedPerSecond(), 0);  // not even a second was measured
  for (int frame = 0; frame < 32; ++frame) {
    _figures->Used += 1000;
    Step();
  }
  // The million is what the second collection left above the first; the steady growth since then
  // has no fall and adds nothing.
  EXPECT_EQ(memory.MemoryLeakedPerSecond(), 1'000'000);
  // Rises count without the falls between them: 3 million from 7 to 10, plus 32 steps of 1000.
  EXPECT_GT(memory.MemoryIncreasePerSecond(), 3'000'000);
}

TEST_F(ProfilingTest, EachGenerationIsRecordedWhenItsCountChanges) {
  _figures->Counts = {3, 0};
  GarbageCollectionService& collections = _tools.GarbageCollections;
  collections.Reset();
  Pass(1500);
  collections.Sample();
  _figures->Counts = {4, 1};
  Pass(500);
  collections.Sample();
  // Three rows in 2 seconds make 90 a minute; the rise of generation 0 from 0 to 3 is one row.
  EXPECT_EQ(collections.GarbageCollectionsPerMinute(), 90);
  EXPECT_THAT(LinesOf(collections.ToText()),
              ElementsAre(StartsWith("DateTime\tGeneration\t"), "2026-3-2 12-00-01.500000\t0\t3\t1.5\t",
                          "2026-3-2 12-00-02.000000\t0\t4\t0.5\t", "2026-3-2 12-00-02.000000\t1\t1\t2\t"));
}

TEST_F(ProfilingTest, TheBatteryLogIsSavedBeforeThePhoneDies) {
  Platform().Device->Battery = 0.06f;
  BatteryService& battery = _tools.Battery;
  battery.ResetBatteryLogs();
  battery.EnableOrDisableService();
  EXPECT_EQ(battery.CurrentBatteryLog().Level, 6);
  Step();
  EXPECT_THAT(SavedFiles("Battery"), IsEmpty());
  // Saving starts at 5 percent, and three steps at that level still leave a single file.
  Platform().Device->Battery = 0.05f;
  Step(3);
  ASSERT_THAT(SavedFiles("Battery"), SizeIs(1));
  EXPECT_THAT(LinesOf(SavedFiles("Battery")[0]), SizeIs(3));
  EXPECT_THAT(Logged(), Contains(StartsWith("File Saved: ")));
}

TEST_F(ProfilingTest, AMissingBatteryHasNoLevel) {
  Platform().Device->Battery = 0.5f;
  _tools.Battery.ResetBatteryLogs();
  _tools.Battery.EnableOrDisableService();
  // A negative level means that there is none: it is passed on as -1, not scaled to -100, and does
  // not count as nearly empty.
  Platform().Device->Battery = -1;
  Step();
  EXPECT_EQ(_tools.Battery.CurrentBatteryLog().Level, -1);
  EXPECT_THAT(SavedFiles("Battery"), IsEmpty());
}

TEST_F(ProfilingTest, RecordingsBecomeTables) {
  _tools.Counters.Add("Example2", 2);
  _tools.Counters.Subtract("Example3", 5);
  _tools.Counters.Add("Most", INT32_MAX);
  _tools.Counters.Increment("Most");
  _tools.Counters.Increment("Gone");
  _tools.Counters.Reset("Gone");
  EXPECT_EQ(_tools.Counters.ToText(), "Counter\tValue\nExample2\t2\nExample3\t-5\nMost\t-2147483648\n");

  _tools.Stopwatches.Start("Uptime", 12.5);
  // Pause leaves an unknown name alone, while Reset creates Idle, which then shows up as paused.
  _tools.Stopwatches.Pause("Unknown");
  _tools.Stopwatches.Reset("Idle");
  Pass(250);
  // The starting time of 12.5 s is part of the milliseconds but not of the table, which shows the
  // measured 0.25 s.
  EXPECT_EQ(_tools.Stopwatches.Stopwatches().at("Uptime").ElapsedMilliseconds(), 12'750);
  EXPECT_EQ(_tools.Stopwatches.ToText(),
            "Stopwatch Name\tTotal Time\tIsRunning\nUptime\t0.25\tRunning\nIdle\t0\tPaused\n");

  for (const char* each : {"Loop", "LoopStart", "Loop"}) {
    _tools.Timestamps.LogNow(each);
    Pass(200);
  }
  // The entries lie at 0.25, 0.45 and 0.65 s; without the middle one the gap becomes 0.4 s.
  _tools.Timestamps.Remove(2);
  EXPECT_EQ(_tools.Timestamps.ToText(),
            "Datetime\tTimeSinceLastLog\tTimeSinceLastIdenticalLog\tLog\n"
            "2026-3-2 12-00-00.250000\t0\t0\tLoop\n2026-3-2 12-00-00.650000\t0.4\t0.4\tLoop\n");
}

TEST_F(ProfilingTest, AFileCollectsTextUntilItIsSaved) {
  FileOutputService& files = _tools.Files;
  files.Append("one ", "Notes");
  files.AppendLine("two", "Notes");
  files.Save("Other");
  EXPECT_EQ(files.TakeLastWriteState(), FileWriteState::None);
  files.Save("Notes", FileSaveAction::ReopenAfterSave);
  files.Append("three", "Notes");
  // File names carry the time to the second, so without this pause the text after the last save
  // would get the name of the first file.
  Pass(1000);
  files.Save("Notes");
  EXPECT_FALSE(files.IsOpen("Notes"));
  EXPECT_EQ(files.TakeLastWriteState(), FileWriteState::Success);
  EXPECT_EQ(files.TakeLastWriteState(), FileWriteState::NoChange);
  files.Append("four", "Notes");
  files.Save("Notes");
  EXPECT_THAT(SavedFiles("Notes"), ElementsAre("one two\nthree", "four"));
}

TEST_F(ProfilingTest, MessagesGoToATestedServerOneAtATime) {
  ServerOutputService& server = *_tools.Server;
  server.SetServerUrl("http://logger.test/log");
  _tools.Counters.Add("Spins", 3);
  // Dropped, since this address has not been tested.
  _tools.Counters.PrintToServer();
  EXPECT_THAT(server.ServiceCallLogs(), IsEmpty());

  Backend().Answer("POST http://logger.test/log", {.Status = 204});
  server.TestConnection();
  Wait(1);
  EXPECT_FALSE(server.IsTested());
  Backend().Answer("POST http://logger.test/log", {.Body = "thanks"});
  server.TestConnection();
  Wait(1);
  ASSERT_TRUE(server.IsTested());

  // Clears the requests of the two tests, so that only the message is counted below.
  Backend().TakeSent();
  _tools.Counters.PrintToServer(ServerSuccessAction::PrintUrlAndResponse);
  _tools.Stopwatches.PrintToServer();  // dropped
  EXPECT_EQ(server.TakeLastWriteState(), ServerWriteState::InProgress);
  Wait(1);
  const auto sent = Backend().TakeSent();
  ASSERT_THAT(sent, SizeIs(1));
  EXPECT_EQ(sent[0].Url, "http://logger.test/log?title=Counters");
  EXPECT_EQ(sent[0].Body, "Counter\tValue\nSpins\t3\n");
  EXPECT_EQ(server.TakeLastWriteState(), ServerWriteState::Success);
  // Still number 1, as dropped messages never reach Send, where numbers are given.
  EXPECT_THAT(Logged(), Contains("Result for message 1: thanks"));

  Backend().AnswerOnce("POST http://logger.test/log", {.Status = 201, .Body = "stored"});
  _tools.Counters.PrintToServer(ServerSuccessAction::PrintUrlAndStatusCode);
  Wait(1);
  EXPECT_THAT(Logged(), Contains("Result for message 2: Created"));

  Backend().AnswerOnce("POST http://logger.test/log", {.Fault = Mishap::Stall});
  ExpectError("timed out");
  _tools.Counters.PrintToServer();
  Wait(6);
  EXPECT_EQ(server.TakeStatus("Counters"), ServerCallStatus::Failure);

  // An answer of the old address says nothing about the new one.
  Backend().AnswerOnce("POST http://logger.test/log", {.Seconds = 1});
  server.TestConnection();
  server.ResetServerUrl();
  Wait(2);
  EXPECT_FALSE(server.IsTested());
}

TEST_F(ProfilingTest, APeriodOfPlayIsMeasured) {
  auto& service = Engine().Get<LivePerformanceService>();
  service.StartMeasurement("first");
  // Refused with a warning; the first measurement goes on.
  service.StartMeasurement("second");
  EXPECT_THAT(Platform().Log->Texts(LogKind::Warning), Contains(testing::HasSubstr("log descriptor: second")));
  Step(3);
  const LivePerformanceData data = service.EndMeasurement();
  EXPECT_EQ(data.LogDescriptor, "first");
  EXPECT_NEAR(data.MeasurementPeriodDuration, 0.062f, 1e-5);
  EXPECT_EQ(data.TotalReservedMemoryInPools, 200 << 20);
  EXPECT_EQ(service.EndMeasurement().MeasurementPeriodDuration, 0);

  std::vector<std::string> ended;
  service.StartMeasurement("timed", 1, [&](const LivePerformanceData& each) { ended.push_back(each.LogDescriptor); });
  Wait(0.9f);
  EXPECT_THAT(ended, IsEmpty());
  Wait(0.5f);
  EXPECT_THAT(ended, ElementsAre("timed"));
  EXPECT_FALSE(service.ServiceRunning());
}

TEST_F(ProfilingTest, ATestersScreenShowsWhatWasMeasured) {
  GameObject& screen = Open(*GrowTemplate(*ComponentType::Find("LivePerformanceServiceDemo"), "Demo"));
  Type({screen, "ManualMeasurementDescriptorInputField"}, "mine");
  Tap({screen, "StartMeasurementButton"});
  Wait(0.5f);
  Tap({screen, "EndMeasurementButton"});
  EXPECT_TRUE(Shows("Log Descriptor: mine\nAverage Fps: "));
  Type({screen, "MeasurementPeriodDurationInputField"}, "1");
  Tap({screen, "StartTimedMeasurementButton"});
  Wait(0.5f);
  // The period of 1 s has only half passed, so no result may be shown yet.
  EXPECT_EQ(TextOf({screen, "CallbackOutputText"}).find("Measurement Results"), std::string::npos);
  Wait(1);
  EXPECT_NE(TextOf({screen, "CallbackOutputText"}).find("Measurement Results"), std::string::npos);
}

}  // namespace
}  // namespace qs::qa
