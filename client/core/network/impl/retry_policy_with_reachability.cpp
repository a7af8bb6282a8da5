/*
 * Decides which failures deserve another attempt, and delays it until a ping has succeeded and the
 * account is confirmed. The decision stores a busy server's failure, which the wait then uses to
 * choose the delay and the popup.
 */
#include "client/core/network/impl/retry_policy_with_reachability.h"

#include "client/core/app/ab_experiments.h"
#include "client/core/errors/server_busy_service.h"
#include "client/core/network/network_reachability.h"
#include "client/core/network/web_request_exceptions.h"
#include "engine/waits.h"

namespace qs::network {

using app::ServerBusyAbExperiment;

namespace {

bool IsServerBusy(std::int64_t responseCode) {
  return responseCode == 503 || responseCode == 502 || responseCode == 504;
}

}  // namespace

bool RetryPolicyWithReachability::ShouldRunNextAttempt(const std::exception_ptr& failure) {
  if (CurrentAttempt() >= AttemptCount || !failure) return false;
  const auto* answered = As<WebRequestProtocolException>(failure);
  // Without an answer from the server, only time-outs and network errors are retried. With one,
  // only 502, 503 and 504 are, so a 404 ends here.
  if (!answered) return As<TimeoutException>(failure) || As<WebRequestNetworkException>(failure);
  if (!IsServerBusy(answered->ResponseCode)) return false;

  if (HasServerBusyPopup()) ResetCurrentAttempt();  // no limit: the player decides when to stop retrying
  _lastProtocolException = failure;
  return true;
}

Task<> RetryPolicyWithReachability::NextAttemptStrategy(CancellationToken cancellation) {
  ++_retries;
  _pingConnectivity.NetworkIsDown();
  // Unknown also keeps the request waiting, so before any ping has ended it needs a first success.
  while (_pingConnectivity.NetworkReachableStatus() != ReachabilityState::Reachable) {
    co_await NextFrame(cancellation);
  }

  TimeSpan delay = _escalation.TimeForRetry(_retries);
  if (_lastProtocolException && ServerBusyAbExperiment::ShouldHaveServerBusyDelay(_abTestModel.ABTests())) {
    delay = _busyServerEscalation.TimeForRetry(_retries);
    if (HasServerBusyPopup()) co_await WaitForPlayer(cancellation);
  }
  if (delay > TimeSpan()) co_await RealDelay(delay, cancellation);
  // Checked after the other waits, because the account may change during them.
  co_await RequireSameAccount(cancellation);
  cancellation.ThrowIfCancelled();
}

Task<> RetryPolicyWithReachability::RequireSameAccount(CancellationToken cancellation) {
  // An unchanged number of doubts since this policy was created spares the wait and the
  // comparison.
  if (_doubts == _account.Doubts()) co_return;
  co_await WaitUntil([this] { return _account.IsKnown(); }, std::move(cancellation));
  if (_accountId != _account.Id()) throw OperationCancelledException();
}

bool RetryPolicyWithReachability::HasServerBusyPopup() const {
  return ServerBusyAbExperiment::ShouldHaveServerBusyPopup(_abTestModel.ABTests());
}

Task<> RetryPolicyWithReachability::WaitForPlayer(CancellationToken cancellation) {
  // Shared with the callback, which may outlive this coroutine if the wait is cancelled.
  const auto isRetryRequested = std::make_shared<bool>(false);
  _serverBusyService.ReportServerIsDown(_lastProtocolException, [isRetryRequested] { *isRetryRequested = true; });
  co_await WaitUntil([isRetryRequested] { return *isRetryRequested; }, cancellation);
}

}  // namespace qs::network
