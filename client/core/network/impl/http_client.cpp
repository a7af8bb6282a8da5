/*
 * Sends requests over connections from a factory and turns the answers into records. Both public
 * paths go through Run, which starts the connection, deals with refusals and returns the text
 * response; SendFor then has it parsed on the thread pool. Protocol errors and parsing failures go
 * through the exception factory, if there is one.
 */
#include "client/core/network/http_client.h"

#include "base/scope_guard.h"
#include "base/task_threading.h"
#include "client/core/network/acting_requests.h"
#include "client/core/network/api_exception.h"
#include "client/core/network/web_request_exceptions.h"

namespace qs::network {

Task<> HttpClient::Send(std::shared_ptr<api::HttpRequest> request, CancellationToken cancellation) {
  co_await Run(std::move(request), std::move(cancellation));
}

Task<std::shared_ptr<const void>> HttpClient::SendFor(api::AnswerType type, std::shared_ptr<api::HttpRequest> request,
                                                      CancellationToken cancellation) {
  // The request is copied, not moved, because its RelativeUrl is needed after the call.
  auto response = co_await Run(request, cancellation);
  co_return co_await ParseResponse(type, request->RelativeUrl, std::move(response), std::move(cancellation));
}

Task<HttpClient::Response> HttpClient::Run(std::shared_ptr<api::HttpRequest> request, CancellationToken cancellation) {
  // The connection is created and started on the main thread, whichever thread the caller is on.
  co_await TaskThreading::SwitchToMainThread();
  if (request->Url.empty()) {
    throw ArgumentException("Request URL cannot be null or empty (Parameter 'request')");
  }
  const auto connection = _connections->Create<std::string>(request);
  // The guard runs on success and on failure alike, so the caller can read IsRepeated even after
  // an exception.
  const ScopeGuard tell([&] { request->IsRepeated = connection->IsRepeated(); });
  try {
    co_await connection->Start({}, std::move(cancellation));
  } catch (const WebRequestProtocolException& refusal) {
    // Integer division picks out the class of the status: 404 / 100 is 4, 500 / 100 is 5.
    const bool isRefused = refusal.ResponseCode / 100 == 4;
    // An earlier attempt may have been carried out although its answer was lost, and then the
    // refusal only means that the work is done already. The caller gets an empty success, which
    // SendFor parses as "{}".
    if (isRefused && connection->IsRepeated() && IsDoneOnce(*request)) {
      co_return std::make_shared<api::ResponseOf<std::string>>();
    }
    try {
      // Rethrow always throws. The inner try only marks an ApiException on its way out; other
      // exceptions pass unchanged.
      Rethrow(request->RelativeUrl, connection->Response().get());
    } catch (ApiException& named) {
      named.IsOfRepeatedRequest = connection->IsRepeated();
      throw;
    }
  }
  co_return connection->Response();
}

Task<std::shared_ptr<const void>> HttpClient::ParseResponse(api::AnswerType type, std::string methodName,
                                                            Response response, CancellationToken cancellation) {
  // The lambda captures copies instead of this, so the work on the pool thread does not depend on
  // the client.
  const auto read = [type, response, serializer = _serializer] {
    const std::string& body = *BodyOf<std::string>(response.get());
    // Treat a "null" body like an empty one, so that callers never get a null record.
    const auto answer = body.empty() ? nullptr : serializer->Deserialize(type, body);
    return answer ? answer : serializer->Deserialize(type, "{}");
  };
  try {
    co_return co_await TaskThreading::RunOnThreadPool(read, std::move(cancellation));
  } catch (...) {
    Rethrow(methodName, response.get());
  }
}

// Rethrows the current exception, translated into the backend's own error where possible.
void HttpClient::Rethrow(const std::string& methodName, const api::Response* response) const {
  // A bare throw needs an exception in flight, so this method may only be called from within a
  // catch block, as Run and ParseResponse do.
  if (!_exceptions) throw;
  std::rethrow_exception(_exceptions->GetException(methodName, std::current_exception(), response));
}

}  // namespace qs::network
