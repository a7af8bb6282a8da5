/*
 * Holds the services that sample frame rate, memory, garbage collections and battery, and turn
 * their records into tab-separated text. They read the shared subject for the engine's figures and
 * the client's state, while the target frame rate and the battery come from the device. Memory
 * goes into a ring of fixed size, which the full log writes out each time it fills. Collections
 * and battery levels are recorded only when they change, in lists that grow until a reset.
 */
#include "client/features/qa/profiling/measuring_services.h"

#include "base/enum_name.h"
#include "base/format.h"
#include "client/features/qa/profiling/recording_services.h"
#include "engine/engine.h"
#include "engine/platform.h"

namespace qs::qa {
namespace {

constexpr double kUsableMilliseconds = 0.0001;
constexpr const char* kMemoryStopwatchName = "Memory Profiling Time";
constexpr const char* kMemoryFullLogStopwatchName = "Memory Full Log Time";
constexpr const char* kMemoryFullLogFileName = "MemoryFull";

}  // namespace

void FpsService::Sample() {
  const int target = Platform::Get<IDevice>().TargetFrameRate;
  // Dropped frames are reckoned over the whole total time with one target, so a new target has to
  // start the averages anew.
  if (std::exchange(_targetFrameRate, target) != target) _frames.ResetAverages();
  _frames.Sample();

  const FrameTimings now = _subject.Figures->Timings();
  // A reading below the threshold, such as the 0 of HeapFigures, leaves the last usable one in
  // place.
  if (now.CpuMilliseconds >= kUsableMilliseconds) _timings.CpuMilliseconds = now.CpuMilliseconds;
  if (now.GpuMilliseconds >= kUsableMilliseconds) _timings.GpuMilliseconds = now.GpuMilliseconds;
  _timings.CpuFrequency = now.CpuFrequency;
  _timings.GpuFrequency = now.GpuFrequency;

  const float total = _frames.TotalSeconds();
  // With a target of 60, a total of 2 seconds expects 120 frames: 110 logged ones give 10 dropped,
  // and 125 give -5.
  const auto expected = total * static_cast<float>(target);
  _droppedFrames = static_cast<int>(expected - static_cast<float>(_frames.NumberOfFramesLogged()));
  _droppedFramesPerMinute = static_cast<float>(std::int64_t{_droppedFrames} * target) / total;
}

void FpsService::ResetService() {
  _frames.Reset();
  _timings = {};
  _droppedFrames = 0;
}

std::string FpsService::ToText() const {
  std::string text = "Frame Time in ms\tFrame count\n";
  for (const auto& [milliseconds, count] : _frames.FramesWithFrameTime()) {
    text += Format("{0}\t{1}\n", milliseconds, count);
  }
  return text;
}

MemoryService::MemoryService(const ProfilingOutput& output, const ProfilingSubject& subject,
                             StopwatchService& stopwatches)
    : MeasuringService(output, subject, "MemorySnapshot"), _stopwatches(stopwatches) {}

void MemoryService::Sample() {
  // Sample 250 goes to slot 50 and overwrites sample 150.
  const int slot = static_cast<int>(_samples % kMemoryLogBufferSize);
  _last.LogNumber = _samples;
  _last.Moment = DateTime::UtcNow();
  _last.Sizes = _subject.Figures->Memory();
  _logs[slot] = _last;
  _logs[slot].State = _subject.CurrentGameState;
  FollowGrowth(_last.Sizes.ManagedUsedSize);
  ++_samples;
  // Last: a file that cannot be written must not stop the samples at this slot.
  if (_isFullLogOn && slot == kMemoryLogBufferSize - 1) PrintFullLog(kMemoryLogBufferSize);
}

void MemoryService::FollowGrowth(std::int64_t used) {
  const std::int64_t before = std::exchange(_lastUsed, used);
  // The first sample after a reset has nothing to compare with and only sets the baseline.
  if (before == 0) return;
  ++_framesOfThisSecond;
  _secondsOfThisSecond += Engine::Current().Time().Delta;
  if (used < before) {  // a collection has freed memory
    // The first fall only sets the floor. If use falls to 100, later to 130 and then to 120, the
    // sum goes from 0 to 30 and then to 20.
    if (_floor > 0.01) _leaked += static_cast<double>(used) - _floor;
    _floor = static_cast<double>(used);
  } else {
    _increaseOfThisSecond += used - before;
  }
  if (_secondsOfThisSecond < 1) return;

  const auto increase = static_cast<double>(std::exchange(_increaseOfThisSecond, 0));
  // At least 1, since this frame was counted above, so the division below is sound.
  const auto frames = static_cast<double>(std::exchange(_framesOfThisSecond, 0));
  const auto seconds = static_cast<double>(++_seconds);
  // Running averages that need no history: the old value moves towards the new one by 1/n. Seconds
  // with 600 and then 900 bytes give 600, then 600 + 300 / 2 = 750.
  _increasePerFrame += (increase / frames - _increasePerFrame) / seconds;
  _increasePerSecond += (increase - _increasePerSecond) / seconds;
  // Subtracts instead of clearing, so the excess counts towards the next second: 1.02 leaves 0.02.
  _secondsOfThisSecond -= 1;
}

void MemoryService::ResetService() {
  // Must come before the ring and the counter are cleared, because it still writes the samples
  // that the file lacks.
  if (_isFullLogOn) DisablePrintLogToFile();
  _logs.fill({});
  _last = {};
  _stopwatches.Reset(kMemoryStopwatchName);
  _stopwatches.Reset(kMemoryFullLogStopwatchName);
  _samples = _lastUsed = _seconds = _increaseOfThisSecond = _framesOfThisSecond = 0;
  _increasePerFrame = _increasePerSecond = _floor = _leaked = _secondsOfThisSecond = 0;
}

void MemoryService::EnableService() {
  ResetService();
  ServiceRunning = true;
  _stopwatches.Start(kMemoryStopwatchName);
}

void MemoryService::DisableService() {
  _stopwatches.Pause(kMemoryStopwatchName);
  _stopwatches.Pause(kMemoryFullLogStopwatchName);
  if (_isFullLogOn) DisablePrintLogToFile();
  ServiceRunning = false;
}

void MemoryService::EnablePrintLogToFile() {
  _isFullLogOn = _isFullLogNew = true;
  if (!ServiceRunning) return;
  _stopwatches.Reset(kMemoryFullLogStopwatchName);
  _stopwatches.Start(kMemoryFullLogStopwatchName);
}

void MemoryService::DisablePrintLogToFile() {
  _isFullLogOn = false;
  _stopwatches.Pause(kMemoryFullLogStopwatchName);
  // Full rounds were written as they filled, so only the begun one is left: after 230 samples
  // these are the first 30 slots.
  PrintFullLog(static_cast<int>(_samples % kMemoryLogBufferSize));
}

void MemoryService::PrintFullLog(int slots) {
  // The exchange gives the header to the first part only, and later parts add just rows.
  _output.Files.Append(TextOfFirst(slots, std::exchange(_isFullLogNew, false)), kMemoryFullLogFileName);
  // Reopening keeps the writer, so the next part goes to the same file.
  _output.Files.Save(kMemoryFullLogFileName, FileSaveAction::ReopenAfterSave);
}

double MemoryService::MemoryMeasurementTime() const { return _stopwatches.GetStopwatchTime(kMemoryStopwatchName); }

double MemoryService::MemoryFullLogTime() const { return _stopwatches.GetStopwatchTime(kMemoryFullLogStopwatchName); }

std::string MemoryService::TextOfFirst(int slots, bool hasHeader) const {
  std::string text;
  if (hasHeader) {
    text =
        "MemoryLogNumber\tDateTime\tUsedHeapSizeLong\tManagedHeapSizeLong\tManagedUsedSizeLong\tTempAllocatorSize\t"
        "TotalAllocatedMemoryLong\tTotalReservedMemoryLong\tTotalUnusedReservedMemoryLong\tState\n";
  }
  // Rows follow the slots, not time: after 250 samples, 200 to 249 stand before 150 to 199. Slots
  // not yet filled give rows of default values.
  for (int slot = 0; slot < slots; ++slot) {
    const MemoryLog& log = _logs[slot];
    const MemoryFigures& sizes = log.Sizes;
    text += Format("{0}\t{1}\t{2}\t{3}\t{4}\t{5}\t{6}\t{7}\t{8}\t{9}\n", log.LogNumber, TextOf(log.Moment),
                   sizes.UsedHeapSize, sizes.ManagedHeapSize, sizes.ManagedUsedSize, sizes.TempAllocatorSize,
                   sizes.TotalAllocated, sizes.TotalReserved, sizes.TotalUnusedReserved, log.State);
  }
  return text;
}

void GarbageCollectionService::Sample() {
  const std::vector<int> collections = _subject.Figures->Collections();
  // Known generations keep their state, and added ones start at 0 collections from now.
  _generations.resize(collections.size(), {.ChangedAt = DateTime::UtcNow()});
  for (int generation = 0; generation < static_cast<int>(collections.size()); ++generation) {
    GenerationState& known = _generations[generation];
    // Compares totals, so a rise from 3 to 5 between two samples makes one record, with 5.
    if (collections[generation] == known.Collections) continue;
    const DateTime now = DateTime::UtcNow();
    _logs.push_back(
        {now, generation, collections[generation], (now - known.ChangedAt).TotalSeconds(), _subject.CurrentGameState});
    known = {collections[generation], now};
  }
  // Counts records of all generations together: 3 in 90 seconds make 2 a minute.
  _perMinute = static_cast<double>(_logs.size()) * 60 / _sinceReset.Elapsed().TotalSeconds();
}

void GarbageCollectionService::Reset() {
  _logs.clear();
  _generations.assign(_subject.Figures->Collections().size(), {.ChangedAt = DateTime::UtcNow()});
  _sinceReset.Restart();
}

std::string GarbageCollectionService::ToText() const {
  std::string text =
      "DateTime\tGeneration\tCollections For Generation\tTime Since Last Collection For Generation\tState\n";
  for (const GarbageCollectionLog& each : _logs) {
    text += Format("{0}\t{1}\t{2}\t{3:0.####}\t{4}\n", TextOf(each.Moment), each.Generation, each.Collections,
                   each.SecondsSinceLast, each.State);
  }
  return text;
}

int BatteryService::Level() {
  const float share = Platform::Get<IDevice>().BatteryLevel();
  // A negative share means that there is no battery level, and becomes -1.
  return share < 0 ? -1 : static_cast<int>(share * 100.0f);  // in double precision, 0.06 would become 5 percent
}

BatteryService::BatteryLog BatteryService::Measure() const {
  const DateTime now = DateTime::UtcNow();
  return {now,
          Platform::Get<IDevice>().GetBatteryStatus(),
          Level(),
          (now - _lastLogAt).TotalSeconds(),
          (now - _startedAt).TotalSeconds(),
          _subject.CurrentGameState};
}

void BatteryService::AddLog() {
  // Measured before _lastLogAt moves, since the record holds the time since the previous one.
  _logs.push_back(Measure());
  _lastLogAt = DateTime::UtcNow();
}

void BatteryService::Sample() {
  const int level = Level();
  if (level != _current.Level) {
    AddLog();
    _current.Level = level;  // also if the file below cannot be written
    // Each new level from 5 down to 0 writes the log again, while -1 is left out.
    if (level >= 0 && level <= kLowPowerPercentage) PrintToFile();
  }
  // Refreshed at every sample, so status and times stay current between records.
  _current = Measure();
}

void BatteryService::ResetBatteryLogs() {
  _logs.clear();
  // Both times must be set before the measurement below, which subtracts them from now.
  _startedAt = _lastLogAt = DateTime::UtcNow();
  _current = Measure();
}

void BatteryService::EnableOrDisableService() {
  ServiceRunning = !ServiceRunning;
  if (!ServiceRunning) return;
  // Switching on starts both times anew and records the present level at once, but keeps the
  // earlier records.
  _startedAt = _lastLogAt = DateTime::UtcNow();
  AddLog();
}

std::string BatteryService::ToText() const {
  std::string text =
      "DateTime\tBattery Status\tBattery Level\tSeconds Since Last Log\tSeconds Since Logging Started\tState\n";
  for (const BatteryLog& each : _logs) {
    text += Format("{0}\t{1}\t{2}\t{3:0.####}\t{4:0.####}\t{5}\n", TextOf(each.Moment), EnumName(each.Status),
                   each.Level, each.SecondsSinceLastLog, each.SecondsSinceLoggingStarted, each.State);
  }
  return text;
}

}  // namespace qs::qa
