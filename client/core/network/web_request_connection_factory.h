#pragma once

#include <functional>
#include <memory>
#include <string>

#include "api/runtime/http_request.h"
#include "client/core/network/http_connection.h"
#include "client/core/network/request_monitor.h"

namespace qs {
class Bundle;
class Texture;
}  // namespace qs

namespace qs::network {

// Creates a connection for each request, with its own policies. The caller must start it:
//
//   const auto connection = _connections.Create<std::string>(request);
//   co_await connection->Start();
//   Use(*BodyOf<std::string>(connection->Response().get()));
class EngineWebRequestConnectionFactory final : public Object {
 public:
  using TimeOutSource = std::function<std::shared_ptr<ITimeOutPolicy>(const api::IHttpRequest& request)>;
  using RetrySource = std::function<std::shared_ptr<IRetryPolicy>(const api::IHttpRequest& request)>;

  EngineWebRequestConnectionFactory(std::shared_ptr<IRequestMonitor> monitor, TimeOutSource timeOuts,
                                    RetrySource retries)
      : _monitor(std::move(monitor)), _timeOuts(std::move(timeOuts)), _retries(std::move(retries)) {}

  // The response holds the body both as bytes and as text.
  std::shared_ptr<IHttpConnection> CreateNormalConnection(std::shared_ptr<const api::IHttpRequest> request) const;

  // The response is an api::IResponseOf<Content>. Content is std::string, std::shared_ptr<Bundle> or
  // std::shared_ptr<Texture>.
  template <class Content>
  std::shared_ptr<IHttpConnection> Create(std::shared_ptr<const api::IHttpRequest> request) const;

  // Downloads to a file, which appears at its path only when complete. With allowResumption, it continues an earlier
  // partial download.
  std::shared_ptr<IHttpConnection> Create(std::shared_ptr<const api::IDownloadRequest> request,
                                          bool allowResumption) const;
  // The same, with the URL and the headers of an ordinary request.
  std::shared_ptr<IHttpConnection> CreateDownloadConnection(const api::IHttpRequest& request,
                                                            std::string cachePath) const;

 private:
  std::shared_ptr<IHttpConnection> CreateConnection(std::shared_ptr<IHttpRequestRunner> runner) const;

  const std::shared_ptr<IRequestMonitor> _monitor;
  const TimeOutSource _timeOuts;
  const RetrySource _retries;
};
using IWebRequestConnectionFactory = EngineWebRequestConnectionFactory;

// Returns the body of a typed response; null if there is no response of that type.
template <class Content>
const Content* BodyOf(const api::IResponse* response) {
  const auto* typed = dynamic_cast<const api::IResponseOf<Content>*>(response);
  return typed ? &typed->Body : nullptr;
}

}  // namespace qs::network
