/*
 * Runs one request through as many attempts as its retry policy grants and announces each change
 * of state. The state goes from Scheduled to InProgress and ends as Complete, Canceled or Failed;
 * a retry stays InProgress and announces nothing.
 */
#include "client/core/network/http_connection.h"

#include "base/enum_name.h"
#include "client/core/network/web_request_exceptions.h"

namespace qs::network {

HttpRequestInvalidStateException::HttpRequestInvalidStateException(HttpRequestState state)
    : ExceptionOf("Invalid state of the HttpRequest: " + EnumName(state)) {}

Task<> HttpConnection::Start(ProgressSink progress, CancellationToken cancellation) {
  // A connection can be started only once, since nothing here leads back to Scheduled.
  if (_state != HttpRequestState::Scheduled) throw HttpRequestInvalidStateException(_state);
  ChangeState(HttpRequestState::InProgress);
  while (true) {
    // A catch block may not contain co_await, so the failure is carried out of it before the
    // policy is asked.
    std::exception_ptr failure;
    try {
      cancellation.ThrowIfCancelled();
      co_await _runner->Start(progress, cancellation);
    } catch (...) {
      failure = std::current_exception();
    }
    if (!failure) co_return ChangeState(HttpRequestState::Complete);
    if (co_await _retryPolicy->TryRunningNextAttempt(failure, cancellation)) {
      _isRepeated = true;
      continue;
    }
    // Set before the state changes, because subscribers such as the logging monitor read the
    // exception during the notification.
    _exception = failure;
    ChangeState(IsCancellation(failure) ? HttpRequestState::Canceled : HttpRequestState::Failed);
    std::rethrow_exception(failure);
  }
}

void HttpConnection::ChangeState(HttpRequestState state) {
  _state = state;
  StateChanged();
}

float HttpConnection::GetDownloadSpeedInMegabytesPerSecond() const {
  const double seconds = RequestDuration().TotalSeconds();
  // A megabyte is 1,000,000 bytes here: 25,000,000 bytes in 10 seconds give 2.5. A duration of
  // zero gives 0 instead of a division by zero.
  return seconds == 0 ? 0 : static_cast<float>(static_cast<double>(DownloadedBytes()) / seconds / 1'000'000);
}

}  // namespace qs::network
