/*
 * Validates the attempt limit and decides after a failure whether to try again, waiting first if
 * so.
 */
#include "client/core/network/retry_policy.h"

#include "base/exception.h"

namespace qs::network {

RetryPolicyBase::RetryPolicyBase(int attemptCount) : AttemptCount(attemptCount) {
  if (attemptCount < 1) throw ArgumentException("Must be greater than 0 (Parameter 'attemptCount')");
}

Task<bool> RetryPolicyBase::TryRunningNextAttempt(std::exception_ptr failure, CancellationToken cancellation) {
  // Counted before the check, so ShouldRunNextAttempt sees the raised number.
  ++_currentAttempt;
  if (!ShouldRunNextAttempt(failure)) co_return false;
  co_await NextAttemptStrategy(cancellation);
  co_return true;
}

}  // namespace qs::network
