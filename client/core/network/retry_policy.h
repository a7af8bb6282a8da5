#pragma once

#include <exception>

#include "base/cancellation.h"
#include "base/object.h"
#include "base/task.h"

namespace qs::network {

// Decides after each failed attempt of one request whether to retry.
class RetryPolicyBase : public Object {
 public:
  // The count includes the first attempt. Throws ArgumentException for less than one.
  explicit RetryPolicyBase(int attemptCount);

  // The failures counted so far.
  int CurrentAttempt() const { return _currentAttempt; }
  const int AttemptCount;

  // Completes with true when the next attempt may start, or with false if there is none.
  Task<bool> TryRunningNextAttempt(std::exception_ptr failure, CancellationToken cancellation);

  // Excludes the latest failure from the count.
  void ResetCurrentAttempt() { --_currentAttempt; }

 protected:
  virtual bool ShouldRunNextAttempt(const std::exception_ptr& failure) { return _currentAttempt < AttemptCount; }
  // What to wait for before the next attempt.
  virtual Task<> NextAttemptStrategy(CancellationToken cancellation) { return Task<>::FromResult(); }

 private:
  int _currentAttempt = 0;
};

}  // namespace qs::network
