#pragma once

#include <algorithm>
#include <cmath>

#include "base/time.h"

namespace qs::network {

// Delays that double with every retry. They stop growing at retry number `clamp`.
class ExponentialEscalationStrategy {
 public:
  constexpr ExponentialEscalationStrategy(double baseTimeSec, int clamp) : _baseTimeSec(baseTimeSec), _clamp(clamp) {}

  TimeSpan TimeForRetry(int retries) const {
    const int step = std::min(_clamp, retries);
    return step < 1 ? TimeSpan() : TimeSpan::FromSeconds(std::ldexp(_baseTimeSec, step - 1));
  }

 private:
  double _baseTimeSec;
  int _clamp;
};

}  // namespace qs::network
