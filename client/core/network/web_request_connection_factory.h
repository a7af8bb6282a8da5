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
  using TimeOutSource = std::function<std::shared_ptr<TimeOutPolicy>(const api::HttpRequest& request)>;
  using RetrySource = std::function<std::shared_ptr<RetryPolicyBase>(const api::HttpRequest& request)>;

  EngineWebRequestConnectionFactory(std::shared_ptr<IRequestMonitor> monitor, TimeOutSource timeOuts,
                                    RetrySource retries)
      : _monitor(std::move(monitor)), _timeOuts(std::move(timeOuts)), _retries(std::move(retries)) {}

  // The response holds the body both as bytes and as text.
  std::shared_ptr<HttpConnection> CreateNormalConnection(std::shared_ptr<const api::HttpRequest> request) const;

  // The response is an api::IResponseOf<Content>. Content is std::string, std::shared_ptr<Bundle> or
  // std::shared_ptr<Texture>.
  template <class Content>
  std::shared_ptr<HttpConnection> Create(std::shared_ptr<const api::HttpRequest> request) const;

  // Downloads to a file, which appears at its path only when complete. With allowResumption, it continues an earlier
  // partial download.
  std::shared_ptr<HttpConnection> Create(std::shared_ptr<const api::DownloadRequest> request,
                                         bool allowResumption) const;
  // The same, with the URL and the headers of an ordinary request.
  std::shared_ptr<HttpConnection> CreateDownloadConnection(const api::HttpRequest& request,
                                                           std::string cachePath) const;

 private:
  std::shared_ptr<HttpConnection> CreateConnection(std::shared_ptr<BaseEngineWebRequestRunner> runner) const;

  const std::shared_ptr<IRequestMonitor> _monitor;
  const TimeOutSource _timeOuts;
  const RetrySource _retries;
};

// Returns the body of a typed response; null if there is no response of that type.
template <class Content>
const Content* BodyOf(const api::Response* response) {
  const auto* typed = dynamic_cast<const api::IResponseOf<Content>*>(response);
  return typed ? &typed->Body : nullptr;
}

}  // namespace qs::network
