/*
 * Runs one HTTP request to its end. Start takes the state from Scheduled to InProgress, repeats
 * Attempt for as long as the retry policy agrees, and finishes in Complete, Canceled or Failed.
 * Each of these changes goes through ChangeState, which raises StateChanged.
 */
#include "client/network/http_connection.h"

#include "base/enum_name.h"
#include "client/network/web_request_exceptions.h"

namespace qs::network {

HttpRequestInvalidStateException::HttpRequestInvalidStateException(HttpRequestState state)
    : ExceptionOf("Invalid state of the HttpRequest: " + EnumName(state)) {}

Task<> HttpConnection::Start(ProgressSink progress, CancellationToken cancellation) {
  // A connection can be started once: a second call finds another state than Scheduled and throws.
  if (_state != HttpRequestState::Scheduled) throw HttpRequestInvalidStateException(_state);
  ChangeState(HttpRequestState::InProgress);
  while (true) {
    // The sink and the token are copied into each attempt, since a later round needs them again.
    const Task<> attempt = Attempt(progress, cancellation);
    co_await attempt.Ended();
    if (!attempt.IsFailed()) co_return ChangeState(HttpRequestState::Complete);
    const std::exception_ptr failure = attempt.Failure();
    if (co_await _retryPolicy->TryRunningNextAttempt(failure, cancellation)) continue;
    // Stored before the state changes, so that a listener of StateChanged can already find the
    // reason.
    _exception = failure;
    ChangeState(IsCancellation(failure) ? HttpRequestState::Canceled : HttpRequestState::Failed);
    std::rethrow_exception(failure);
  }
}

Task<> HttpConnection::Attempt(ProgressSink progress, CancellationToken cancellation) {
  // A token cancelled between two attempts fails the new one here, before the runner is started.
  cancellation.ThrowIfCancelled();
  co_await _runner->Start(std::move(progress), std::move(cancellation));
}

void HttpConnection::ChangeState(HttpRequestState state) {
  _state = state;
  StateChanged();
}

// A megabyte is 1,000,000 bytes here: 5,000,000 bytes in 2 seconds give 2.5. A duration of zero
// gives 0 instead of a division by zero.
float HttpConnection::GetDownloadSpeedInMegabytesPerSecond() const {
  const double seconds = RequestDuration().TotalSeconds();
  return seconds == 0 ? 0 : static_cast<float>(static_cast<double>(DownloadedBytes()) / seconds / 1'000'000);
}

}  // namespace qs::network
