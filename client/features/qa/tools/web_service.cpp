/*
 * Sends a request to a web service and keeps the transfer apart from the judgement of its status.
 * SendToService waits for the answer and rethrows a failure of the transfer; BodyOf then yields
 * the body or turns an error answer into an exception.
 */
#include "client/features/qa/tools/web_service.h"

#define BOOST_BEAST_SEPARATE_COMPILATION
#include <boost/beast/http/status.hpp>
#include <utility>

#include "base/format.h"
#include "base/text.h"
#include "client/core/network/web_request_exceptions.h"
#include "client/core/network/web_request_runner.h"
#include "engine/net/url.h"
#include "engine/net/web_request.h"
#include "engine/waits.h"

namespace qs::qa {

Task<WebAnswer> SendToService(OutgoingRequest content) {
  WebRequest request(std::move(content.Url), std::move(content.Method));
  request.Headers = std::move(content.Headers);
  request.Body = std::move(content.Body);
  request.Send();
  // The lambda may hold a reference, because the request lives in the coroutine's frame and stays
  // there while it is suspended.
  co_await WaitUntil([&request] { return request.IsDone(); });
  if (const auto failure = network::HttpErrorPassthroughResponseParser(request.Answer())) {
    std::rethrow_exception(failure);
  }
  co_return request.Answer();
}

std::string BodyOf(const WebAnswer& answer) {
  if (answer.Result == WebRequestResult::Success) return answer.Body;
  namespace http = boost::beast::http;
  const std::string reason = http::obsolete_reason(http::int_to_status(static_cast<unsigned>(answer.Status)));
  throw network::WebRequestProtocolException(Format("{0}: {1} - {2}", answer.Status, reason, answer.Body),
                                             answer.Status, {answer.Headers.begin(), answer.Headers.end()});
}

// Escaping turns a slash into %2F, which is put back afterwards, so "a/b" stays "a/b".
std::string EscapeName(std::string_view name) { return ReplaceAll(EscapeUrl(name), "%2F", "/"); }

}  // namespace qs::qa
