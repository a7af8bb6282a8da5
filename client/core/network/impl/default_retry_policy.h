#pragma once

#include "base/time.h"
#include "client/core/network/retry_policy.h"

namespace qs::network {

// Tries again at once after time-outs, lost connections and the errors of a server that may recover.
class DefaultRetryPolicy : public RetryPolicyBase {
 public:
  using RetryPolicyBase::RetryPolicyBase;

 protected:
  bool ShouldRunNextAttempt(const std::exception_ptr& failure) override {
    return RetryPolicyBase::ShouldRunNextAttempt(failure) && ShouldHandleException(failure);
  }
  virtual bool ShouldHandleException(const std::exception_ptr& failure) const;
};

// The same with a pause before each further attempt.
class RetryPolicyWithDelay final : public DefaultRetryPolicy {
 public:
  // In seconds. Throws ArgumentException for less than one.
  RetryPolicyWithDelay(int delayBetweenRetries, int attemptCount);

 protected:
  Task<> NextAttemptStrategy(CancellationToken cancellation) override;

 private:
  const TimeSpan _delay;
};

}  // namespace qs::network
