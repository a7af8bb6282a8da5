#pragma once

#include <cstdint>
#include <memory>

#include "base/time.h"

namespace qs::network {

struct NetworkingConstants {
  static constexpr int DefaultTimeOutInSeconds = 15;
};

// How far a running attempt is.
class IRequestProgressData {
 public:
  virtual ~IRequestProgressData() = default;
  virtual std::int64_t DownloadedBytes() const = 0;
  virtual float Progress() const = 0;  // from 0 to 1
  virtual TimeSpan RequestDuration() const = 0;
};

// Tells when a request has stalled: when no further byte came for a while, however long the whole may take.
class TimeOutPolicy {
 public:
  explicit TimeOutPolicy(TimeSpan timeOut);

  // Each attempt begins with it. The data must outlive the attempt.
  void RequestStarted(const IRequestProgressData& progress);
  // Asked once a frame; true when time is up.
  bool Update();

 private:
  const TimeSpan _timeOut;
  const IRequestProgressData* _progress = nullptr;
  std::int64_t _lastBytes = 0;
  TimeSpan _lastProgressAt;
};
using ITimeOutPolicy = TimeOutPolicy;

}  // namespace qs::network
