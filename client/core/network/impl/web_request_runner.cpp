/*
 * Runs one web request from sending to stored response. Start keeps the progress sink,
 * RunWebRequest supplies the engine request to ExecuteWebRequest, and Poll sends it and checks on
 * it once per frame. After a failure, too, FinishWebRequest stores a response before the exception
 * is rethrown. _webRequest is set only while the request runs, and RequestDuration relies on that.
 */
#include "client/core/network/web_request_runner.h"

#include <utility>

#include "base/clock.h"
#include "client/core/network/web_request_exceptions.h"
#include "client/core/utils/math_utils.h"
#include "engine/net/web_request.h"
#include "engine/waits.h"

namespace qs::network {
namespace {

api::HeaderMap HeadersOf(const WebAnswer& answer) { return {answer.Headers.begin(), answer.Headers.end()}; }

}  // namespace

std::exception_ptr DefaultEngineWebRequestResponseParser(const WebAnswer& answer) {
  const std::string& error = answer.Error;
  const std::int64_t status = answer.Status;
  switch (answer.Result) {
    case WebRequestResult::Success:
      return nullptr;
    case WebRequestResult::ProtocolError:
      return std::make_exception_ptr(WebRequestProtocolException(error, status, HeadersOf(answer)));
    case WebRequestResult::ConnectionError:
      return std::make_exception_ptr(WebRequestNetworkException(error, status));
    case WebRequestResult::DataProcessingError:
      return std::make_exception_ptr(WebRequestDataProcessingException(error, status));
    default:
      return std::make_exception_ptr(WebRequestFailedException(error, status));
  }
}

// Lets a protocol error through as an answer, so the caller reads the status from the response
// instead of catching an exception.
std::exception_ptr HttpErrorPassthroughResponseParser(const WebAnswer& answer) {
  return answer.Result == WebRequestResult::ProtocolError ? nullptr : DefaultEngineWebRequestResponseParser(answer);
}

BaseEngineWebRequestRunner::BaseEngineWebRequestRunner(std::shared_ptr<const api::HttpRequest> request,
                                                       std::shared_ptr<TimeOutPolicy> timeOutPolicy,
                                                       EngineWebRequestResponseParser parser)
    : _request(std::move(request)), _timeOutPolicy(std::move(timeOutPolicy)), _parser(parser) {}

BaseEngineWebRequestRunner::~BaseEngineWebRequestRunner() = default;

TimeSpan BaseEngineWebRequestRunner::RequestDuration() const {
  // Grows while the request runs and is fixed afterwards: started at 10 s and ended at 12.5 s, it
  // stays 2.5 s.
  return (_webRequest ? Clock::Current()->Monotonic() : _endedAt) - _startedAt;
}

Task<> BaseEngineWebRequestRunner::Start(ProgressSink progress, CancellationToken cancellation) {
  _progressSink = std::move(progress);
  return RunWebRequest(std::move(cancellation));
}

Task<> BaseEngineWebRequestRunner::ExecuteWebRequest(std::unique_ptr<WebRequest> webRequest,
                                                     CancellationToken cancellation) {
  _webRequest = std::move(webRequest);
  std::exception_ptr failure;
  try {
    co_await Poll(std::move(cancellation));
    // The parser returns its exception instead of throwing it, so both kinds of failure end up in
    // the same variable.
    failure = _parser(_webRequest->Answer());
    // Poll reads the progress before each wait, so its last report may be below 1.
    if (!failure) ReportProgressChange(1);
  } catch (...) {
    failure = std::current_exception();
  }
  // Must precede FinishWebRequest, which clears _webRequest.
  if (IsCancellation(failure)) {
    _webRequest->Abort();
    OnCancel();
  }
  FinishWebRequest();
  if (failure) std::rethrow_exception(failure);
}

Task<> BaseEngineWebRequestRunner::Poll(CancellationToken cancellation) {
  // Must come before the first Update, which reads the progress object stored by this call.
  _timeOutPolicy->RequestStarted(*this);
  _startedAt = Clock::Current()->Monotonic();
  _webRequest->Send();
  // A request that is done leaves the loop without another check, so a time-out or cancellation
  // due in that same frame no longer discards its answer.
  do {
    if (_timeOutPolicy->Update()) throw TimeoutException("The operation has timed out.");
    cancellation.ThrowIfCancelled();
    _downloadedBytes = _webRequest->Answer().DownloadedBytes;
    ReportProgressChange(_webRequest->Answer().Progress);
    co_await NextFrame();
  } while (!_webRequest->IsDone());
}

void BaseEngineWebRequestRunner::ReportProgressChange(float progress) {
  // Keeps the sink from being called in every frame while the progress stands still.
  if (utils::MathUtils::IsNearly(_progress, progress)) return;
  _progress = progress;
  _progressSink(progress);
}

void BaseEngineWebRequestRunner::FinishWebRequest() {
  // Clearing the member ends the running state, while the local variable keeps the answer alive
  // for the conversion below.
  const auto finished = std::exchange(_webRequest, nullptr);
  _endedAt = Clock::Current()->Monotonic();
  const auto response = ConvertResponse(finished->Answer());
  // Set here for every response type, so ConvertResponse only has to supply the body.
  response->StatusCode = finished->Answer().Status;
  response->Headers = HeadersOf(finished->Answer());
  _response = response;
}

}  // namespace qs::network
