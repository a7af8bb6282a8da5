#pragma once

#include <algorithm>
#include <cmath>

#include "base/exception.h"
#include "base/time.h"

namespace qs::network::push {

// The delay before each attempt to reopen a lost connection.
class IReconnectDelayTime {
 public:
  virtual ~IReconnectDelayTime() = default;
  // The first attempt is 1.
  virtual TimeSpan GetDelay(int attempt) const = 0;
};

// Doubles the delay with each attempt, and stops growing at the last step.
class ExponentialReconnectDelayTime final : public IReconnectDelayTime {
 public:
  ExponentialReconnectDelayTime(int steps, float firstSeconds) : _maxRetries(steps), _timeout(firstSeconds) {}

  TimeSpan GetDelay(int attempt) const override {
    if (_maxRetries < 1) throw ArgumentException("There must be a first step.");
    return TimeSpan::FromSeconds(_timeout * std::exp2(std::clamp(attempt, 1, _maxRetries) - 1));
  }

 private:
  const int _maxRetries;
  const float _timeout;
};

class FixedReconnectDelayTime final : public IReconnectDelayTime {
 public:
  explicit FixedReconnectDelayTime(TimeSpan delay) : _delayTime(delay) {}
  TimeSpan GetDelay(int) const override { return _delayTime; }

 private:
  const TimeSpan _delayTime;
};

}  // namespace qs::network::push
