#pragma once

#include "base/time.h"
#include "client/features/qa/profiling/profiling_tools.h"

namespace qs::qa {

enum class TestState { NotStarted = 1, Running, Completed, CompletedAndLogged };
enum class TestSavePattern { SaveOnBatteryLevelChange = 1, SaveAtTimeIntervals };

// Measures memory and frame rate for five minutes.
class PerformanceRuntimeTest {
 public:
  static constexpr double kSeconds = 300;

  struct Results {
    double MemoryUsed = 0;
    double MemoryAllocatedPerSecond = 0;
    double MemoryAllocatedPerFrame = 0;
    double MemoryLeakedPerSecond = 0;
    double Fps = 0;
    double GarbageCollectionFrequency = 0;
  };

  explicit PerformanceRuntimeTest(ProfilingTools& tools) : _tools(tools) {}
  void StartTests();
  void ResetTest();
  void Update();

  TestState State = TestState::NotStarted;
  const Results& Lobby() const { return _lobby; }
  double TestTimeRemaining() const { return _remaining; }

 private:
  ProfilingTools& _tools;
  Stopwatch _stopwatch;
  double _remaining = 0;
  Results _lobby;
};

// Writes the log of the battery to a new file whenever the level changes, until somebody resets it.
class BatteryDischargeTest {
 public:
  explicit BatteryDischargeTest(ProfilingTools& tools) : _tools(tools) {}
  void StartTest();
  void ResetTest();
  void Update();

  TestState State() const { return _state; }
  DateTime TestStartDateTime() const { return _startedAt; }
  int TestStartBatteryLevel() const { return _startLevel; }
  int LastFrameBatteryLevel() const { return _lastLevel; }
  double ElapsedTime() const { return _stopwatch.Elapsed().TotalSeconds(); }

 private:
  ProfilingTools& _tools;
  TestState _state = TestState::NotStarted;
  Stopwatch _stopwatch;
  DateTime _startedAt;
  int _startLevel = -1;
  int _lastLevel = -1;
};

// Writes the logs of the chosen services to new files, until somebody resets it.
class LongTermTest {
 public:
  static constexpr float kSaveInterval = 300;  // in seconds

  explicit LongTermTest(ProfilingTools& tools) : _tools(tools) {}
  void StartTest(TestSavePattern pattern);
  void ResetTest() { _state = TestState::NotStarted; }
  void Update(float seconds);

  bool SaveFullMemoryServiceLog = true;
  bool SaveMemoryServiceLog = true;
  bool SaveFpsServiceLog = true;
  bool SaveBatteryServiceLog = true;
  bool SaveGarbageCollectionServiceLog = true;

  TestState State() const { return _state; }
  TestSavePattern Pattern() const { return _pattern; }
  DateTime TestStartTime() const { return _startedAt; }
  double TimeSinceTestStarted() const { return (DateTime::UtcNow() - _startedAt).TotalSeconds(); }
  double TimeSinceLastSave() const { return (DateTime::UtcNow() - _savedAt).TotalSeconds(); }

 private:
  bool IsIntervalOver(float seconds);
  void Save();

  ProfilingTools& _tools;
  TestState _state = TestState::NotStarted;
  TestSavePattern _pattern = TestSavePattern::SaveAtTimeIntervals;
  float _secondsToSave = 0;
  int _lastLevel = 0;
  DateTime _startedAt;
  DateTime _savedAt;
};

// All runtime tests: Engine::Current().Get<RuntimeTests>(). They go on while no panel shows them.
class RuntimeTests final : public Object {
 public:
  explicit RuntimeTests(Engine& engine);

  PerformanceRuntimeTest Performance;
  BatteryDischargeTest BatteryDischarge;
  LongTermTest LongTerm;
};

}  // namespace qs::qa
