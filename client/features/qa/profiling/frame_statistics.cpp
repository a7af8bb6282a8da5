/*
 * Builds a histogram of frame lengths and running totals from one call a frame. Two stopwatches
 * drive it: one times the single frame, the other closes each second to give the current rate.
 */
#include "client/features/qa/profiling/frame_statistics.h"

#include <algorithm>
#include <cmath>
#include <utility>

namespace qs::qa {

void FrameStatistics::Sample() {
  ++_framesThisSecond;
  if (_second.Elapsed() >= TimeSpan(TimeSpan::kTicksPerSecond)) {
    _second.Restart();
    _currentFps = std::exchange(_framesThisSecond, 0);
  }
  // Integer division cuts to whole milliseconds, so a frame of 16.7 ms counts as 16, both in the
  // histogram and in the total time.
  const std::int64_t milliseconds = _frame.Elapsed().Ticks() / TimeSpan::kTicksPerMillisecond;
  _totalSeconds += static_cast<float>(milliseconds) / 1000;
  _mostFramesInALength = std::max(_mostFramesInALength, ++_framesWithFrameTime[milliseconds]);
  ++_numberOfFramesLogged;
  _frame.Restart();
}

void FrameStatistics::Reset() {
  _framesWithFrameTime.clear();
  _mostFramesInALength = 0;
  _framesThisSecond = 0;
  ResetAverages();
  _frame.Reset();
  _second.Restart();
}

void FrameStatistics::ResetAverages() {
  _numberOfFramesLogged = 0;
  _totalSeconds = 0;
}

float FrameStatistics::FpsStandardDeviation() const {
  if (_numberOfFramesLogged < 2) return 0;
  return std::sqrt(_totalSeconds / static_cast<float>(_numberOfFramesLogged - 1));
}

}  // namespace qs::qa
