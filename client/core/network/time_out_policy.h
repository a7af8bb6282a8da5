#pragma once

#include <cstdint>
#include <memory>

#include "base/time.h"

namespace qs::network {

struct NetworkingConstants {
  static constexpr int DefaultTimeOutInSeconds = 15;
};

// The progress of a running attempt.
class IRequestProgressData {
 public:
  virtual ~IRequestProgressData() = default;
  virtual std::int64_t DownloadedBytes() const = 0;
  virtual float Progress() const = 0;  // from 0 to 1
  virtual TimeSpan RequestDuration() const = 0;
};

// Detects a stalled request: one that transfers no bytes for a while. The total duration is not limited, and time in
// the background does not count.
class TimeOutPolicy {
 public:
  explicit TimeOutPolicy(TimeSpan timeOut) : _timeOut(timeOut) {}

  // Call at the start of each attempt. `progress` must outlive the attempt.
  void RequestStarted(const IRequestProgressData& progress);
  // Call once per frame. Returns true when the request has timed out.
  bool Update();

 private:
  const TimeSpan _timeOut;
  const IRequestProgressData* _progress = nullptr;
  std::int64_t _lastBytes = 0;
  double _lastProgressAt = 0;  // in the engine's time, which stands still in the background
};

}  // namespace qs::network
