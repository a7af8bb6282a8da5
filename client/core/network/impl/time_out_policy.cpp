#include "client/core/network/time_out_policy.h"

#include "engine/engine.h"

namespace qs::network {

void TimeOutPolicy::RequestStarted(const IRequestProgressData& progress) {
  _progress = &progress;
  _lastBytes = progress.DownloadedBytes();
  _lastProgressAt = Engine::Current().Time().RealSinceStart;
}

bool TimeOutPolicy::Update() {
  const double now = Engine::Current().Time().RealSinceStart;
  const std::int64_t bytes = _progress->DownloadedBytes();
  // A lower byte count is progress too, because a new attempt starts again from zero.
  if (bytes == _lastBytes) return now - _lastProgressAt >= _timeOut.TotalSeconds();
  _lastBytes = bytes;
  _lastProgressAt = now;
  return false;
}

}  // namespace qs::network
