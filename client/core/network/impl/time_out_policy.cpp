#include "client/core/network/time_out_policy.h"

#include "base/clock.h"

namespace qs::network {

TimeOutPolicy::TimeOutPolicy(TimeSpan timeOut) : _timeOut(timeOut), _lastProgressAt(Clock::Current()->Monotonic()) {}

void TimeOutPolicy::RequestStarted(const IRequestProgressData& progress) {
  _progress = &progress;
  _lastBytes = progress.DownloadedBytes();
  _lastProgressAt = Clock::Current()->Monotonic();
}

bool TimeOutPolicy::Update() {
  const TimeSpan now = Clock::Current()->Monotonic();
  const std::int64_t bytes = _progress->DownloadedBytes();
  // A lower byte count is progress too, because a new attempt starts again from zero.
  if (bytes == _lastBytes) return now - _lastProgressAt >= _timeOut;
  _lastBytes = bytes;
  _lastProgressAt = now;
  return false;
}

}  // namespace qs::network
