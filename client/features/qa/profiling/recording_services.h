#pragma once

#include <cstdint>
#include <map>
#include <string>

#include "base/ordered_map.h"
#include "client/features/qa/profiling/profiling_log.h"
#include "client/features/qa/profiling/stopwatch.h"

namespace qs::qa {

// Named numbers that any code can count with. They wrap around.
class CounterService final : public ProfilingLog {
 public:
  explicit CounterService(const ProfilingOutput& output) : ProfilingLog(output, "Counters") {}

  void Add(const std::string& name, std::int32_t amount);
  void Subtract(const std::string& name, std::int32_t amount);
  void Increment(const std::string& name) { Add(name, 1); }
  void Decrement(const std::string& name) { Subtract(name, 1); }
  void Reset(const std::string& name) { _counters.erase(name); }
  void ResetCounters() { _counters.clear(); }

  const OrderedMap<std::string, std::int32_t>& Counters() const { return _counters; }
  std::string ToText() const override;

 private:
  OrderedMap<std::string, std::int32_t> _counters;
};

// Named stopwatches. All operations but Pause create a missing one.
class StopwatchService final : public ProfilingLog {
 public:
  // Shows more time than it has measured.
  struct StopwatchWithStartingTime : Stopwatch {
    TimeSpan StartingTime;
    std::int64_t ElapsedMilliseconds() const;
  };

  explicit StopwatchService(const ProfilingOutput& output) : ProfilingLog(output, "Stopwatches") {}

  // The starting time counts only for a new stopwatch.
  void Start(const std::string& name, double startingSeconds = 0);
  void Pause(const std::string& name);
  void Reset(const std::string& name) { _stopwatches[name].Reset(); }
  bool IsRunning(const std::string& name) { return _stopwatches[name].IsRunning(); }
  double GetStopwatchTime(const std::string& name) { return _stopwatches[name].Elapsed().TotalSeconds(); }
  void ResetStopwatches() { _stopwatches.clear(); }

  const OrderedMap<std::string, StopwatchWithStartingTime>& Stopwatches() const { return _stopwatches; }
  std::string ToText() const override;

 private:
  OrderedMap<std::string, StopwatchWithStartingTime> _stopwatches;
};

// Moments with a text each.
class TimestampService final : public ProfilingLog {
 public:
  struct TimestampLog {
    DateTime Moment;
    std::string Log;
    // In seconds; 0 if there is no such entry before.
    double SinceLastLog = 0;
    double SinceLastIdenticalLog = 0;
  };

  explicit TimestampService(const ProfilingOutput& output) : ProfilingLog(output, "Timestamps") {}

  void LogNow(const std::string& text) { _moments[++_lastUsedId] = {.Moment = DateTime::UtcNow(), .Log = text}; }
  void Remove(int id) { _moments.erase(id); }
  void Reset();

  // By id, which grows with time.
  std::map<int, TimestampLog> Timestamps() const;
  std::string ToText() const override;

 private:
  std::map<int, TimestampLog> _moments;  // without what depends on the entries before
  int _lastUsedId = 0;
};

}  // namespace qs::qa
