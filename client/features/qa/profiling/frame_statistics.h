#pragma once

#include <cstdint>
#include <map>

#include "client/features/qa/profiling/stopwatch.h"

namespace qs::qa {

// The frame times of one measurement. A frame lasts from the end of one sample to the beginning of the next, so the
// first one after a reset counts as 0 ms.
class FrameStatistics {
 public:
  FrameStatistics() { Reset(); }

  void Sample();
  void Reset();
  // Starts the averages anew, but keeps the histogram.
  void ResetAverages();

  const std::map<std::int64_t, int>& FramesWithFrameTime() const { return _framesWithFrameTime; }  // by milliseconds
  int MostFramesInALength() const { return _mostFramesInALength; }  // the largest count in the histogram
  int CurrentFps() const { return _currentFps; }                    // of the last full second, also after a reset
  int NumberOfFramesLogged() const { return _numberOfFramesLogged; }
  float TotalSeconds() const { return _totalSeconds; }
  // Infinite until a frame took measurable time, but 0 without frames.
  float AverageFps() const { return _numberOfFramesLogged == 0 ? 0 : _numberOfFramesLogged / _totalSeconds; }
  float FpsStandardDeviation() const;

 private:
  std::map<std::int64_t, int> _framesWithFrameTime;
  int _mostFramesInALength = 0;
  int _currentFps = 0;
  int _numberOfFramesLogged = 0;
  int _framesThisSecond = 0;
  float _totalSeconds = 0;
  Stopwatch _frame;
  Stopwatch _second;
};

}  // namespace qs::qa
