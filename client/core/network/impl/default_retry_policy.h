#pragma once

#include "base/time.h"
#include "client/core/network/retry_policy.h"

namespace qs::network {

// Retries immediately after time-outs, lost connections and server errors that may be temporary.
class DefaultRetryPolicy : public RetryPolicyBase {
 public:
  using RetryPolicyBase::RetryPolicyBase;

 protected:
  bool ShouldRunNextAttempt(const std::exception_ptr& failure) override {
    return RetryPolicyBase::ShouldRunNextAttempt(failure) && ShouldHandleException(failure);
  }
  virtual bool ShouldHandleException(const std::exception_ptr& failure) const;
};

// Like DefaultRetryPolicy, with a delay before each retry.
class RetryPolicyWithDelay final : public DefaultRetryPolicy {
 public:
  // The delay is in seconds. Throws ArgumentException for less than one.
  RetryPolicyWithDelay(int delayBetweenRetries, int attemptCount);

 protected:
  Task<> NextAttemptStrategy(CancellationToken cancellation) override;

 private:
  const TimeSpan _delay;
};

}  // namespace qs::network
