/*
 * Times the climb of the ticker values: SetLastUpdateTime sets a target time, and Progress tells
 * how much of the way to it has passed.
 */
#include "client/features/jackpots/impl/ticker_updater.h"

#include <algorithm>

#include "client/core/utils/timing/time_extensions.h"

namespace qs::jackpots {

TimeSpan JackpotTickerUpdater::SecondsLeftToUpdate() const {
  return _targetTime ? utils::GetRemainingTime(*_targetTime, DateTime::UtcNow()) : TimeSpan();
}

void JackpotTickerUpdater::SetUpdateInterval(TimeSpan interval) {
  _updateInterval = interval;
  // The latency is read only here, so a changed one takes effect with the next call.
  _interpolateRange = interval + _latency;
}

void JackpotTickerUpdater::SetLastUpdateTime() { _targetTime = DateTime::UtcNow() + _interpolateRange; }

float JackpotTickerUpdater::Progress() const {
  const TimeSpan left = SecondsLeftToUpdate();
  if (left == TimeSpan()) return 1;
  // With a range of 15 s and 6 s left, the result is 1 - 6/15 = 0.6.
  return std::clamp(1 - static_cast<float>(left.TotalSeconds() / _interpolateRange.TotalSeconds()), 0.0f, 1.0f);
}

}  // namespace qs::jackpots
