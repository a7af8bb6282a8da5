/*
 * Decides whether a failed request gets another attempt, and holds that attempt back until the
 * network is reachable and the delay is over. ShouldRunNextAttempt judges the failure. For a busy
 * server, ShouldRetryAnswer also keeps it in _lastProtocolException, from which
 * NextAttemptStrategy picks the delay and which WaitForPlayer reports.
 */
#include "client/network/impl/retry_policy_with_reachability.h"

#include "client/app/ab_experiments.h"
#include "client/errors/server_busy_service.h"
#include "client/network/network_reachability.h"
#include "client/network/web_request_exceptions.h"
#include "engine/waits.h"

namespace qs::network {

using app::ServerBusyAbExperiment;

bool RetryPolicyWithReachability::ShouldRunNextAttempt(const std::exception_ptr& failure) {
  if (CurrentAttempt() >= AttemptCount || !failure) return false;
  if (As<WebRequestProtocolException>(failure)) return ShouldRetryAnswer(failure);
  return As<TimeoutException>(failure) || As<WebRequestNetworkException>(failure);
}

bool RetryPolicyWithReachability::ShouldRetryAnswer(const std::exception_ptr& failure) {
  const auto code = As<WebRequestProtocolException>(failure)->ResponseCode;
  // Only these three gateway and availability codes are retried; another answer, such as 404, is
  // final.
  if (code != 503 && code != 502 && code != 504) return false;
  // The player decides how often it is tried.
  if (HasServerBusyPopup()) ResetCurrentAttempt();
  _lastProtocolException = failure;
  return true;
}

Task<> RetryPolicyWithReachability::NextAttemptStrategy(CancellationToken cancellation) {
  // Counted before the delays are looked up, so that both escalations get the number of this
  // retry.
  ++_retries;
  _pingConnectivity.NetworkIsDown();
  // Asks once per frame and sets no time limit of its own; the token is handed to each wait.
  while (_pingConnectivity.NetworkReachableStatus() != ReachabilityState::Reachable) {
    co_await NextFrame(cancellation);
  }

  TimeSpan delay = _escalation.TimeForRetry(_retries);
  // The busy delay replaces the usual one and is not added to it. With the popup, the player's
  // consent comes first and the delay still follows.
  if (_lastProtocolException && ServerBusyAbExperiment::ShouldHaveServerBusyDelay(_abTestModel.ABTests())) {
    delay = _busyServerEscalation.TimeForRetry(_retries);
    if (HasServerBusyPopup()) co_await WaitForPlayer(cancellation);
  }
  if (delay > TimeSpan()) co_await RealDelay(delay, cancellation);
  // Without a delay the line above waits for nothing, so the token is checked once more before the
  // attempt.
  cancellation.ThrowIfCancelled();
}

bool RetryPolicyWithReachability::HasServerBusyPopup() const {
  return _serverBusyService && ServerBusyAbExperiment::ShouldHaveServerBusyPopup(_abTestModel.ABTests());
}

Task<> RetryPolicyWithReachability::WaitForPlayer(CancellationToken cancellation) {
  // The flag is shared with the callback, which may still be called after a cancelled wait has
  // ended this coroutine.
  const auto isRetryRequested = std::make_shared<bool>(false);
  _serverBusyService->ReportServerIsDown(_lastProtocolException, [isRetryRequested] { *isRetryRequested = true; });
  co_await WaitUntil([isRetryRequested] { return *isRetryRequested; }, cancellation);
}

}  // namespace qs::network
