#pragma once

#include <array>
#include <cstdint>
#include <memory>
#include <string>
#include <vector>

#include "client/features/qa/profiling/engine_figures.h"
#include "client/features/qa/profiling/frame_statistics.h"
#include "client/features/qa/profiling/profiling_log.h"
#include "engine/device/device.h"

namespace qs::qa {

class StopwatchService;

// What the measuring services observe.
struct ProfilingSubject {
  std::shared_ptr<const IEngineFigures> Figures = std::make_shared<HeapFigures>();
  std::string CurrentGameState;  // the name of the client's state, which every record repeats
};

// Takes one sample a frame while it runs.
class MeasuringService : public ProfilingLog {
 public:
  bool ServiceRunning = false;

  virtual void Sample() = 0;

 protected:
  MeasuringService(const ProfilingOutput& output, const ProfilingSubject& subject, std::string title)
      : ProfilingLog(output, std::move(title)), _subject(subject) {}

  const ProfilingSubject& _subject;
};

class FpsService final : public MeasuringService {
 public:
  FpsService(const ProfilingOutput& output, const ProfilingSubject& subject)
      : MeasuringService(output, subject, "FPS") {}

  void Sample() override;
  void ResetService();

  const FrameStatistics& Frames() const { return _frames; }
  int DroppedFrames() const { return _droppedFrames; }  // against the target frame rate; negative if there are more
  float DroppedFramesPerMinute() const { return _droppedFramesPerMinute; }
  const FrameTimings& Timings() const { return _timings; }  // the last usable ones
  std::string ToText() const override;

 private:
  FrameStatistics _frames;
  FrameTimings _timings;
  int _droppedFrames = 0;
  float _droppedFramesPerMinute = 0;
  int _targetFrameRate = 0;
};

class MemoryService final : public MeasuringService {
 public:
  static constexpr int kMemoryLogBufferSize = 100;

  struct MemoryLog {
    std::int64_t LogNumber = 0;  // of the frame
    DateTime Moment;
    MemoryFigures Sizes;
    std::string State;
  };

  MemoryService(const ProfilingOutput& output, const ProfilingSubject& subject, StopwatchService& stopwatches);

  void Sample() override;
  void ResetService();
  void EnableService();  // also switches the full log off
  void DisableService();

  // The full log writes all samples to one growing file.
  void EnablePrintLogToFile();
  void DisablePrintLogToFile();
  bool PrintLogToFileEnabled() const { return _isFullLogOn; }

  const MemoryLog& LastMemoryLog() const { return _last; }
  // All in bytes of managed memory.
  double FrameToFrameMemoryIncrease() const { return _increasePerFrame; }
  double MemoryIncreasePerSecond() const { return _increasePerSecond; }
  double MemoryAfterLastGarbageCollection() const { return _floor; }
  double MemoryLeakedPerSecond() const { return _seconds == 0 ? 0 : _leaked / static_cast<double>(_seconds); }
  double MemoryMeasurementTime() const;  // in seconds
  double MemoryFullLogTime() const;

  std::string ToText() const override { return TextOfFirst(kMemoryLogBufferSize, true); }

 private:
  void FollowGrowth(std::int64_t used);
  void PrintFullLog(int slots);
  std::string TextOfFirst(int slots, bool hasHeader) const;

  StopwatchService& _stopwatches;
  std::array<MemoryLog, kMemoryLogBufferSize> _logs;  // a ring: the frame's number decides the slot
  MemoryLog _last;
  std::int64_t _samples = 0;
  bool _isFullLogOn = false;
  bool _isFullLogNew = false;

  double _increasePerFrame = 0;
  double _increasePerSecond = 0;
  double _floor = 0;
  double _leaked = 0;  // the sum of the floor's rises
  std::int64_t _lastUsed = 0;
  std::int64_t _seconds = 0;
  double _secondsOfThisSecond = 0;
  std::int64_t _increaseOfThisSecond = 0;
  std::int64_t _framesOfThisSecond = 0;
};

class GarbageCollectionService final : public MeasuringService {
 public:
  GarbageCollectionService(const ProfilingOutput& output, const ProfilingSubject& subject)
      : MeasuringService(output, subject, "GarbageCollection") {
    Reset();
  }

  void Sample() override;
  void Reset();

  int NumberOfTimesGarbageWasCollected() const { return static_cast<int>(_logs.size()); }
  double GarbageCollectionsPerMinute() const { return _perMinute; }
  std::string ToText() const override;

 private:
  struct GarbageCollectionLog {
    DateTime Moment;
    int Generation = 0;
    int Collections = 0;
    double SecondsSinceLast = 0;
    std::string State;
  };
  struct GenerationState {
    int Collections = 0;
    DateTime ChangedAt;
  };

  std::vector<GarbageCollectionLog> _logs;
  std::vector<GenerationState> _generations;
  Stopwatch _sinceReset;
  double _perMinute = 0;
};

class BatteryService final : public MeasuringService {
 public:
  static constexpr int kLowPowerPercentage = 5;

  struct BatteryLog {
    DateTime Moment;
    BatteryStatus Status = BatteryStatus::Unknown;
    int Level = 0;  // in percent, or -1 where there is no battery
    double SecondsSinceLastLog = 0;
    double SecondsSinceLoggingStarted = 0;
    std::string State;
  };

  BatteryService(const ProfilingOutput& output, const ProfilingSubject& subject)
      : MeasuringService(output, subject, "Battery") {
    ResetBatteryLogs();
  }

  // Records each new level. At a low one, it also writes the log to a file, before the phone dies.
  void Sample() override;
  void ResetBatteryLogs();
  void EnableOrDisableService();

  static int Level();
  const BatteryLog& CurrentBatteryLog() const { return _current; }
  const std::vector<BatteryLog>& BatteryLogs() const { return _logs; }
  std::string ToText() const override;

 private:
  BatteryLog Measure() const;
  void AddLog();

  BatteryLog _current;
  std::vector<BatteryLog> _logs;
  DateTime _lastLogAt;
  DateTime _startedAt;
};

}  // namespace qs::qa
