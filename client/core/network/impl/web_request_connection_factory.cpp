/*
 * Assembles connections. Each way of creating one picks the runner that suits the kind of response
 * and gives it a time-out policy made for the request. All of them end in CreateConnection, which
 * adds the retries and registers the connection with the monitor.
 */
#include "client/core/network/web_request_connection_factory.h"

#include "client/core/network/impl/download_request_runner.h"
#include "client/core/network/impl/typed_request_runner.h"

namespace qs::network {

std::shared_ptr<HttpConnection> EngineWebRequestConnectionFactory::CreateNormalConnection(
    std::shared_ptr<const api::HttpRequest> request) const {
  // Needs its own statement: the next one moves the request away, and the order in which function
  // arguments are evaluated is not fixed.
  auto timeOut = _timeOuts(*request);
  return CreateConnection(Make<EngineWebRequestRunnerLegacy>(std::move(request), std::move(timeOut)));
}

template <class Content>
std::shared_ptr<HttpConnection> EngineWebRequestConnectionFactory::Create(
    std::shared_ptr<const api::HttpRequest> request) const {
  auto timeOut = _timeOuts(*request);
  return CreateConnection(Make<EngineWebRequestRunner<Content>>(std::move(request), std::move(timeOut)));
}
// The template is defined in this source file, so a content type used elsewhere needs an explicit
// instantiation here, or linking fails.
template std::shared_ptr<HttpConnection> EngineWebRequestConnectionFactory::Create<std::string>(
    std::shared_ptr<const api::HttpRequest>) const;
template std::shared_ptr<HttpConnection> EngineWebRequestConnectionFactory::Create<std::shared_ptr<Bundle>>(
    std::shared_ptr<const api::HttpRequest>) const;
template std::shared_ptr<HttpConnection> EngineWebRequestConnectionFactory::Create<std::shared_ptr<Texture>>(
    std::shared_ptr<const api::HttpRequest>) const;

std::shared_ptr<HttpConnection> EngineWebRequestConnectionFactory::Create(
    std::shared_ptr<const api::DownloadRequest> request, bool allowResumption) const {
  auto timeOut = _timeOuts(*request);
  return CreateConnection(Make<EngineDownloadRequestRunner>(std::move(request), std::move(timeOut), allowResumption));
}

// Takes only the URL and the headers from the request, and does not allow resumption.
std::shared_ptr<HttpConnection> EngineWebRequestConnectionFactory::CreateDownloadConnection(
    const api::HttpRequest& request, std::string cachePath) const {
  const auto download = std::make_shared<api::DownloadRequest>(request.Url, std::move(cachePath));
  if (request.Headers()) download->AddHeaders(*request.Headers());
  return Create(download, false);
}

std::shared_ptr<HttpConnection> EngineWebRequestConnectionFactory::CreateConnection(
    std::shared_ptr<BaseEngineWebRequestRunner> runner) const {
  // Reads the request while the runner is still owned here, before it moves into the connection.
  auto retries = _retries(runner->Request());
  auto connection = Make<HttpConnection>(std::move(runner), std::move(retries));
  _monitor->RegisterRequest(*connection);
  return connection;
}

}  // namespace qs::network
