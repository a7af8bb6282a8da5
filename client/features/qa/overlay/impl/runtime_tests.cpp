#include "client/features/qa/overlay/impl/runtime_tests.h"

#include "engine/engine.h"
#include "engine/log/engine_log.h"
#include "engine/platform.h"

namespace qs::qa {
namespace {

void Announce(const char* text) { Platform::Get<IEngineLog>().Info(text); }

}  // namespace

void PerformanceRuntimeTest::StartTests() {
  _tools.Fps.ResetService();
  _tools.GarbageCollections.Reset();
  _tools.Memory.ResetService();
  _tools.Fps.ServiceRunning = _tools.GarbageCollections.ServiceRunning = _tools.Memory.ServiceRunning = true;
  Announce("App Heartbeat Test Started");
  State = TestState::Running;
  _stopwatch.Restart();
}

void PerformanceRuntimeTest::ResetTest() {
  State = TestState::NotStarted;
  _stopwatch.Reset();
  _remaining = 0;
  _lobby = {};
}

void PerformanceRuntimeTest::Update() {
  if (!_stopwatch.IsRunning()) return;
  _remaining = kSeconds - _stopwatch.Elapsed().TotalSeconds();
  if (_remaining > 0) return;
  _stopwatch.Stop();
  const MemoryService& memory = _tools.Memory;
  _lobby = {.MemoryUsed = memory.MemoryAfterLastGarbageCollection(),
            .MemoryAllocatedPerSecond = memory.MemoryIncreasePerSecond(),
            .MemoryAllocatedPerFrame = memory.FrameToFrameMemoryIncrease(),
            .MemoryLeakedPerSecond = memory.MemoryLeakedPerSecond(),
            .Fps = _tools.Fps.Frames().AverageFps(),
            .GarbageCollectionFrequency = _tools.GarbageCollections.GarbageCollectionsPerMinute()};
  State = TestState::Completed;
}

void BatteryDischargeTest::StartTest() {
  _tools.Battery.ResetBatteryLogs();
  _tools.Battery.ServiceRunning = true;
  Platform::Get<IDevice>().SetSleepTimeout(IDevice::kNeverSleep);
  Announce("Battery Discharge Test Started");
  _state = TestState::Running;
  _startedAt = DateTime::UtcNow();
  _startLevel = BatteryService::Level();
  _stopwatch.Restart();
}

// The screen stays on, and the battery's service goes on.
void BatteryDischargeTest::ResetTest() {
  _stopwatch.Reset();
  _state = TestState::NotStarted;
  _startedAt = {};
  _startLevel = _lastLevel = -1;
}

void BatteryDischargeTest::Update() {
  const int level = _tools.Battery.CurrentBatteryLog().Level;
  if (_state != TestState::Running || std::exchange(_lastLevel, level) == level) return;
  _tools.Battery.PrintToFile();  // if that fails, the next file holds the whole log
}

void LongTermTest::StartTest(TestSavePattern pattern) {
  _pattern = pattern;
  _secondsToSave = kSaveInterval;
  _startedAt = _savedAt = DateTime::UtcNow();
  if (SaveGarbageCollectionServiceLog) {
    _tools.GarbageCollections.Reset();
    _tools.GarbageCollections.ServiceRunning = true;
  }
  if (SaveFpsServiceLog) {
    _tools.Fps.ResetService();
    _tools.Fps.ServiceRunning = true;
  }
  if (SaveBatteryServiceLog) {
    _tools.Battery.ResetBatteryLogs();
    _tools.Battery.ServiceRunning = true;
  }
  if (SaveMemoryServiceLog || SaveFullMemoryServiceLog) {
    _tools.Memory.ResetService();
    _tools.Memory.ServiceRunning = true;
  }
  if (SaveFullMemoryServiceLog) _tools.Memory.EnablePrintLogToFile();
  _lastLevel = _tools.Battery.CurrentBatteryLog().Level;
  Announce("Long Term Test Started");
  _state = TestState::Running;
}

void LongTermTest::Update(float seconds) {
  if (_state != TestState::Running) return;
  const int level = _tools.Battery.CurrentBatteryLog().Level;
  const bool hasLevelChanged = std::exchange(_lastLevel, level) != level;
  if (_pattern == TestSavePattern::SaveOnBatteryLevelChange ? hasLevelChanged : IsIntervalOver(seconds)) Save();
}

bool LongTermTest::IsIntervalOver(float seconds) {
  _secondsToSave -= seconds;
  if (_secondsToSave > 0) return false;
  _secondsToSave += kSaveInterval;
  return true;
}

void LongTermTest::Save() {
  _savedAt = DateTime::UtcNow();
  if (SaveMemoryServiceLog) _tools.Memory.PrintToFile();
  if (SaveFpsServiceLog) _tools.Fps.PrintToFile(FileSaveAction::None);
  if (SaveBatteryServiceLog) _tools.Battery.PrintToFile(FileSaveAction::None);
  if (SaveGarbageCollectionServiceLog) _tools.GarbageCollections.PrintToFile(FileSaveAction::None);
}

// Listens once for each test, so that one that cannot write its file does not stop the others.
RuntimeTests::RuntimeTests(Engine& engine)
    : Performance(engine.Get<ProfilingTools>()),
      BatteryDischarge(engine.Get<ProfilingTools>()),
      LongTerm(engine.Get<ProfilingTools>()) {
  Event<>& update = engine.At(Moment::Update);
  update += {this, [this] { Performance.Update(); }};
  update += {this, [this] { BatteryDischarge.Update(); }};
  update += {this, [this, &engine] { LongTerm.Update(engine.Time().Delta); }};
}

}  // namespace qs::qa
