/*
 * Sorts failed attempts into those worth another try and those that are final, and supplies the
 * wait between tries.
 */
#include "client/core/network/impl/default_retry_policy.h"

#include <algorithm>

#include "client/core/network/web_request_exceptions.h"
#include "engine/waits.h"

namespace qs::network {

bool DefaultRetryPolicy::ShouldHandleException(const std::exception_ptr& failure) const {
  constexpr std::int64_t kPassing[] = {500, 503, 502, 504};
  // When the server has answered, its status alone decides: 503 is retried, 404 is not.
  if (const auto* answered = As<WebRequestProtocolException>(failure)) {
    return std::ranges::find(kPassing, answered->ResponseCode) != std::end(kPassing);
  }
  return As<TimeoutException>(failure) || As<WebRequestNetworkException>(failure);
}

RetryPolicyWithDelay::RetryPolicyWithDelay(int delayBetweenRetries, int attemptCount)
    : DefaultRetryPolicy(attemptCount), _delay(delayBetweenRetries * TimeSpan::kTicksPerSecond) {
  // _delay is already computed here, but the throw means that no policy with a delay of 0 or less
  // can exist.
  if (delayBetweenRetries < 1) throw ArgumentException("Must be greater than 0 (Parameter 'delayBetweenRetries')");
}

Task<> RetryPolicyWithDelay::NextAttemptStrategy(CancellationToken cancellation) {
  return RealDelay(_delay, std::move(cancellation));
}

}  // namespace qs::network
