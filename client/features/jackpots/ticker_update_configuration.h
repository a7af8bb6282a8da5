#pragma once

#include "base/time.h"

namespace qs::jackpots {

// The clock that all tiers share. Each poll starts a climb, in which the shown values rise to the polled ones.
class ITickerUpdateConfiguration {
 public:
  virtual ~ITickerUpdateConfiguration() = default;

  // The time between two polls. Zero until the catalogue is loaded.
  virtual TimeSpan UpdateInterval() const = 0;
  // The length of a climb. It includes the latency, so that values keep rising while the next response is on its way.
  virtual TimeSpan JackpotInterpolateRange() const = 0;
  virtual TimeSpan JackpotsUpdateIntervalLatency() const = 0;
  // Takes effect with the next SetUpdateInterval.
  virtual void SetJackpotsUpdateIntervalLatency(TimeSpan latency) = 0;
  // A tier's first climb starts at this percentage of its value, or at its starting fund if this is 0.
  virtual int InitialAmountPercents() const = 0;
  // The time until the current climb ends. Never negative.
  virtual TimeSpan SecondsLeftToUpdate() const = 0;

  virtual void SetJackpotsInitialAmountPercent(int percent) = 0;
  virtual void SetUpdateInterval(TimeSpan interval) = 0;
};

}  // namespace qs::jackpots
