#pragma once

#include <exception>

#include "base/cancellation.h"
#include "base/object.h"
#include "base/task.h"

namespace qs::network {

// Decides after each failed attempt of one request whether there is another.
class RetryPolicyBase : public Object {
 public:
  // The first attempt counts too. Throws ArgumentException for less than one.
  explicit RetryPolicyBase(int attemptCount);

  // The failures counted so far.
  int CurrentAttempt() const { return _currentAttempt; }
  const int AttemptCount;

  // True once it is time for another attempt.
  Task<bool> TryRunningNextAttempt(std::exception_ptr failure, CancellationToken cancellation);

  // The failure just counted does not count.
  void ResetCurrentAttempt() { --_currentAttempt; }

 protected:
  virtual bool ShouldRunNextAttempt(const std::exception_ptr& failure) { return _currentAttempt < AttemptCount; }
  // What to wait for before the next attempt.
  virtual Task<> NextAttemptStrategy(CancellationToken cancellation) { return Task<>::FromResult(); }

 private:
  int _currentAttempt = 0;
};
using IRetryPolicy = RetryPolicyBase;

}  // namespace qs::network
